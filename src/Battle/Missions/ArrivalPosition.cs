namespace Saltwing.Battle;

/// <summary>A place of a mission that reports once that the player's plane has reached it.</summary>
public sealed class ArrivalPosition : Component
{
    bool arrived;

    /// <summary>Marker that shows the player the way to this place.</summary>
    internal UnitWrap? Mark { get; set; }

    protected override void OnContactEnter(in Contact contact)
    {
        SceneObject other = contact.Other.Object;
        if (arrived || other.Layer is FightConst.LAYER_17 or FightConst.LAYER_WATER or FightConst.LAYER_TERRAIN)
            return;
        bool hostile = Utils.IsHostile(Object.Tag, other);
        UnitWrap? unit = other.Get<UnitWrap>() ?? other.Root.Get<UnitWrap>();
        if (!hostile || unit is not { unitAction.unitType: UnitType.PlayerPlane })
            return;
        arrived = true;
        Messenger.BroadcastEvent(Constant.ARRIVAL_REACHED);
        Mark?.Clear();
        Object.Destroy();
        PlacesToReach.MarkNext();
    }
}
