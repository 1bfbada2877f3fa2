namespace Saltwing.Game;

/// <summary>Area full of fireflies. It reports when the player's plane enters or leaves it.</summary>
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
