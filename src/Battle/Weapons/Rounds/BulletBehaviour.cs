namespace Saltwing.Battle;

/// <summary>Sent when a cannon round is fired.</summary>
public readonly record struct RoundFired(SceneObject Round, UnitBehaviour Shooter, float Speed);

/// <summary>Sent when a cannon round has done damage.</summary>
public readonly record struct RoundHit(UnitBehaviour Shooter, UnitBehaviour Victim);

/// <summary>A pooled cannon round.</summary>
public sealed class BulletBehaviour : StraightShot
{
    bool burstAtEnd;

    /// <summary>True for one of the hot rounds of the gun pods.</summary>
    public bool IsSpecial { get; private set; }

    /// <param name="special">whether it is one of the hot rounds of the gun pods</param>
    public void Init(UnitBehaviour shooter, CannAttribute gun, bool burstAtEnd = false, bool special = false)
    {
        (this.burstAtEnd, IsSpecial) = (burstAtEnd, special);
        Load(shooter, gun.speed, gun.fireRange / gun.speed, gun.bulletSize, special ? gun.GetSpecialDamage() : gun.GetDamage());
        Messenger.Tell(new RoundFired(Object, shooter, gun.speed));
    }

    protected override void Ended()
    {
        if (burstAtEnd)
            BurstMgr.Instance.ArtilleryShellExplosion(Object.Position, Object.Rotation);
    }

    /// <summary>Rounds pass through friendly guns and launchers on the ground, because these stand close together.</summary>
    protected override bool Passes(SceneObject other) =>
        other.Layer == FightConst.LAYER_UNIT && other.Tag == attackerTag
        && other.Get<UnitWrap>()?.unitAction is { specificType: UnitSpecificType.AirDefenseGun or UnitSpecificType.AirDefenceMissile };

    protected override void HitThing(SceneObject thing, Vector3 here)
    {
        switch (thing.Layer)
        {
            case FightConst.LAYER_WATER: BurstMgr.Instance.C_WaterExplosion(here with { Y = thing.Position.Y + 1f }); break;
            case FightConst.LAYER_TERRAIN: BurstMgr.Instance.C_TerrainExplosion(here); break;
            default: BurstMgr.Instance.C_Explosion(here, Object.Rotation); break;
        }
        if (thing.Layer == FightConst.LAYER_16)
            Messenger.Tell(new Heard(SoundKey.RoundHitScenery, here));
    }

    protected override void HitWall(Vector3 here)
    {
        BurstMgr.Instance.C_Explosion(here, Object.Rotation);
        Messenger.Tell(new Heard(SoundKey.RoundHitStronghold, here));
    }

    protected override void HitUnit(UnitWrap unit, Vector3 here)
    {
        if (Strike(unit, DamageSource.Cannon, shooter.unitType == UnitType.PlayerPlane))
            Messenger.Tell(new RoundHit(shooter, unit.unitAction));
        if (unit.unitAction.unitType != UnitType.PlayerPlane)
        {
            BurstMgr.Instance.C_Explosion(here, Object.Rotation);
            Messenger.Tell(new Heard(SoundKey.RoundHitUnit, here));
            return;
        }
        Messenger.BroadcastEvent(FightConst.CAM_SHAKE, CamShakeEffect.CanDmg);
        Messenger.BroadcastEvent(FightConst.PLAYER_CANNON_HIT);
        Messenger.Tell(new Heard(SoundKey.RoundHitPlayer, here));
    }
}
