namespace Saltwing.Battle;

/// <summary>Contacts of a missile with other objects.</summary>
public abstract partial class MisBehaviour
{
    public void HandleTrigger(in Contact contact)
    {
        if (!canHit)
            return;
        SceneObject other = contact.Other.Object;
        SceneObject root = other.Get<UnitWrap>() is null ? other.Root : other;
        if (root == shooter || root == ingoreTrans)
            return;
        // the explosion belongs at the point of contact on the way of this step, not at the end of the step
        Vector3 ahead = Self.Position;
        Self.Position = contact.OwnPosition;
        OnHitCollider(contact.Other, root);
        if (active)
            Self.Position = ahead;
    }

    protected virtual void OnHitCollider(Collider other, SceneObject root)
    {
        SceneObject thing = other.Object;
        if (thing.Get<FlameMissileTracer>() is { } flare)
        {
            if (flare.camp != camp)
                HitFlare(flare);
            return;
        }
        bool scenery = thing.Layer is FightConst.LAYER_TERRAIN or FightConst.LAYER_WATER or FightConst.LAYER_16
            or FightConst.LAYER_21 or FightConst.LAYER_23 || UnitWrap.IsWaiting(thing);
        if (!scenery)
        {
            if (Utils.IsHostile(root.Tag, shooterTag))
                HitUnit(other, root);
            return;
        }
        Missed();
        ShowEnd(thing);
        StopFlight(thing.Layer == FightConst.LAYER_WATER ? MissileEnd.Water : MissileEnd.Ground);
    }

    /// <summary>Shows the end of a flight that has not hit a unit.</summary>
    /// <param name="thing">what the missile has hit; null at the end of its life</param>
    protected virtual void ShowEnd(SceneObject? thing)
    {
        switch (thing?.Layer)
        {
            case FightConst.LAYER_WATER: BurstMgr.Instance.M_WaterExplosion(Self.Position); break;
            case FightConst.LAYER_TERRAIN or FightConst.LAYER_16 or FightConst.LAYER_21: BurstMgr.Instance.M_TerrainExplosion(Self.Position); break;
            default: Explode(); break;
        }
    }

    void HitFlare(FlameMissileTracer flare)
    {
        ShowEnd(flare.Object);
        StopFlight(MissileEnd.Flare);
        flare.EndMove();
    }

    protected void Missed()
    {
        if (target.Exists() && isMyPlayerMis)
            Messenger.BroadcastEvent(Constant.BATTLE_INFO, HitPage.Missed);
    }
}
