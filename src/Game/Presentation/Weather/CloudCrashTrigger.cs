namespace Saltwing.Game;

/// <summary>Cloud that planes can fly through. Wet ones put drops on the lens, and calm the streaks of air around the plane.</summary>
public sealed class CloudCrashTrigger : Component
{
    public enum CloudType { OnlyCloud, WaterCloud, RainCloud }

    bool entered;

    public CloudType type { get; set; }

    /// <summary>Colour of all sprites of the cloud.</summary>
    public Colour color { get; set; } = Colour.White;

    public void ApplyColor()
    {
        var sprites = new List<Billboard>();
        Object.Collect(sprites);
        foreach (Billboard sprite in sprites)
            sprite.Colour = color;
    }

    /// <summary>Ends the effects of the cloud when the player's plane is lost in it, because then it never leaves the cloud.</summary>
    protected override void OnAwake() => this.Listen(FightConst.PLAYER_DEAD, () =>
    {
        if (entered)
            Tell(false);
    });

    protected override void OnContactEnter(in Contact contact) => Meet(contact.Other, true);

    protected override void OnContactLeave(Collider other) => Meet(other, false);

    void Meet(Collider other, bool inside)
    {
        if (type != CloudType.OnlyCloud && other.Object.Root.Get<UnitWrap>() is { unitAction.unitType: UnitType.PlayerPlane })
            Tell(inside);
    }

    void Tell(bool inside)
    {
        entered = inside;
        Messenger.BroadcastEvent(type == CloudType.RainCloud ? Constant.RAIN_DAY : Constant.EnterCloudState, inside);
        Messenger.BroadcastEvent(Constant.AIRFLOW_ENABLE, !inside);
    }
}
