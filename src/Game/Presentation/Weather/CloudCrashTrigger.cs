namespace Saltwing.Game;

/// <summary>A cloud that one can fly through. Wet ones leave drops on the lens and calm the air around the plane.</summary>
public sealed class CloudCrashTrigger : Component
{
    public enum CloudType { OnlyCloud, WaterCloud, RainCloud }

    public CloudType type { get; set; }

    /// <summary>Of all sprites of the cloud.</summary>
    public Colour color { get; set; } = Colour.White;

    public void ApplyColor()
    {
        var sprites = new List<Billboard>();
        Object.Collect(sprites);
        foreach (Billboard sprite in sprites)
            sprite.Colour = color;
    }

    protected override void OnContactEnter(in Contact contact) => Tell(contact.Other, true);

    protected override void OnContactLeave(Collider other) => Tell(other, false);

    void Tell(Collider other, bool inside)
    {
        if (type == CloudType.OnlyCloud || other.Object.Root.Get<UnitWrap>() is not { unitAction.unitType: UnitType.PlayerPlane })
            return;
        Messenger.BroadcastEvent(type == CloudType.RainCloud ? Constant.RainState : Constant.EnterCloudState, inside);
        Messenger.BroadcastEvent(Constant.PlayerPlaneAirFlowState, !inside);
    }
}
