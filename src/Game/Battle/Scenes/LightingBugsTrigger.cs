namespace Saltwing.Game;

/// <summary>A place full of fireflies; tells when the player's plane comes and goes.</summary>
public sealed class LightingBugsTrigger : Component
{
    protected override void OnContactEnter(in Contact contact) => Tell(contact.Other, true);

    protected override void OnContactLeave(Collider other) => Tell(other, false);

    static void Tell(Collider other, bool inside)
    {
        if (other.Object.Root.Get<UnitWrap>() is { unitAction.unitType: UnitType.PlayerPlane })
            Messenger.BroadcastEvent(Constant.LIGHTING_BUGS, inside);
    }
}
