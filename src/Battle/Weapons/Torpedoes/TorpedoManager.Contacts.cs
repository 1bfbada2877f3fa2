/*
 * Decides what a running torpedo does when its collider meets something. OnContactEnter sorts the
 * other object by kind: missiles are only watched until WatchMissile finds them near enough, while
 * flares of another camp, land, water and hostile units act at once. Explode shows its blast once
 * per launch and StopMissile returns the torpedo to its pool; Burst does both.
 */
namespace Saltwing.Battle;

/// <summary>Contacts of a torpedo with other objects.</summary>
public sealed partial class TorpedoManager
{
    /// <summary>A missile near the torpedo, which explodes when the missile comes close enough.</summary>
    Collider? observeMissileCollider;

    protected override void OnContactEnter(in Contact contact)
    {
        SceneObject thing = contact.Other.Object;
        // An object with its own UnitWrap stands for itself even below another root; any other
        // part stands for its root.
        SceneObject root = thing.Get<UnitWrap>() is null ? thing.Root : thing;
        if (!move || root == shooter.Object)
            return;
        if (thing.Get<MisBehaviorWrap>() is { missileBase: { } flight } && flight.shooterUnit != shooter)
        {
            // Only one missile is watched at a time; a newer one replaces it.
            observeMissileCollider = contact.Other;
            WatchMissile();
        }
        else if (thing.Get<FlameMissileTracer>() is { } flare)
        {
            if (flare.camp == camp)
                return;
            Burst();
            flare.EndMove();
        }
        else if (thing.Layer == FightConst.LAYER_TERRAIN)
        {
            BurstMgr.Instance.M_TerrainExplosion(contact.OwnPosition);
            StopMissile();
        }
        else if (thing.Layer == FightConst.LAYER_WATER)
        {
            BurstMgr.Instance.M_WaterExplosion(contact.OwnPosition with { Y = 0f });
            Messenger.Tell(new Heard(SoundKey.TorpedoSplash, contact.OwnPosition));
            StopMissile();
        }
        else if (Utils.IsHostile(root.Tag, damagerTag) && root.Get<UnitWrap>() is { unitAction: not null } unit)
        {
            HitUnit(unit);
        }
    }

    protected override void OnContactStay(in Contact contact)
    {
        if (contact.Other == observeMissileCollider)
            WatchMissile();
    }

    protected override void OnContactLeave(Collider other)
    {
        if (other == observeMissileCollider)
            observeMissileCollider = null;
    }

    void WatchMissile()
    {
        // Both sides are squared: a limit of 100 means a distance of 10.
        if (move && Vector3.DistanceSquared(observeMissileCollider!.Object.Position, Object.Position) <= WeaponComArgsMgr.Instance.GetTorpedoHitDistanceSq())
            Burst();
    }

    void HitUnit(UnitWrap unit)
    {
        if (!BattleRules.Now.Counts(new(shooter, unit.unitAction, DamageSource.Torpedo, this)))
            return;
        unit.Damage(damageName, property.GetDamage(), DamageSource.Torpedo, OfPlayer);
        // Read after Damage, so a unit that this hit kills gets no blast from here.
        if (!unit.IsDied)
            Explode();
        if (unit.unitAction.unitType == UnitType.AISea)
            StopMissile();
    }

    void Burst()
    {
        // Explode reads Object.Position, so it runs before StopMissile gives the object back to
        // the pool.
        Explode();
        StopMissile();
    }

    void Explode()
    {
        if (isExploded)
            return;
        isExploded = true;
        BurstMgr.Instance.M_E_Long(Object.Position);
        BurstMgr.Instance.M_WaterExplosion(Object.Position with { Y = 0f });
    }
}
