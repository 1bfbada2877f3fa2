namespace Saltwing.Battle;

/// <summary>A cannon round leaves the muzzle.</summary>
public readonly record struct RoundFired(SceneObject Round, UnitBehaviour Shooter, float Speed);

/// <summary>A cannon round did its damage.</summary>
public readonly record struct RoundHit(UnitBehaviour Shooter, UnitBehaviour Victim);

/// <summary>A cannon round out of the pool: flies straight until its range is used up or it touches something.</summary>
public sealed class BulletBehaviour : Component
{
    float speed, damage, remainingTime, fireRange, bulletSize;
    bool ofPlayer, burstAtEnd, moving, hasHit;
    string attackerName = "", attackerTag = "";
    SceneObject attacker = null!;
    UnitBehaviour shooter = null!;

    public Collider myCollider { get; set; } = null!;

    /// <summary>The weapon of a stronghold that fired it; 0 for a plane's.</summary>
    public int armoryId { get; set; }

    public void Init(UnitBehaviour shooter, CannAttribute gun, bool burstAtEnd)
    {
        damage = gun.GetDamage();
        (speed, fireRange, bulletSize, this.burstAtEnd) = (gun.speed, gun.fireRange, gun.bulletSize, burstAtEnd);
        (this.shooter, attacker) = (shooter, shooter.Object);
        (attackerName, attackerTag) = (attacker.Name, attacker.Tag);
        ofPlayer = shooter.unitType == UnitType.PlayerPlane;
        armoryId = 0;
    }

    public void Move()
    {
        myCollider.Size = new Vector3(bulletSize);
        hasHit = false;
        moving = true;
        remainingTime = fireRange / speed;
        Messenger.Tell(new RoundFired(Object, shooter, speed));
    }

    public void EndMove()
    {
        if (!moving)
            return;
        moving = false;
        if (burstAtEnd)
            BurstMgr.inst.ArtilleryShellExplosion(Object.Position, Object.Rotation);
        ObjectPoolMgr.inst.Unspawn(FightConst.POOL_BULLET, Object);
    }

    protected override void OnUpdate()
    {
        if (!moving)
            return;
        if (remainingTime <= 0f)
        {
            EndMove();
            return;
        }
        if (!hasHit)
            Object.Position += Object.Forward * (speed * Clock.Delta);
        remainingTime -= Clock.Delta;
    }

    protected override void OnContactEnter(in Contact contact)
    {
        SceneObject other = contact.Other.Object;
        if (hasHit || !moving || other.Root == attacker.Root
            || other.Layer is FightConst.LAYER_17 or FightConst.LAYER_18 or FightConst.LAYER_25 || IsFriendlySite(other))
            return;
        hasHit = true;
        Object.Position = contact.OwnPosition;
        Hit(other);
        EndMove();
    }

    /// <summary>Own guns on the ground stand close together; their rounds pass each other.</summary>
    bool IsFriendlySite(SceneObject other) =>
        other.Layer == FightConst.LAYER_UNIT && other.Tag == attackerTag
        && other.Get<UnitWrap>()?.unitAction is { specificType: UnitSpecificType.AirDefenseGun or UnitSpecificType.AirDefenceMissile };

    void Hit(SceneObject other)
    {
        Vector3 here = Object.Position;
        switch (other.Layer)
        {
            case FightConst.LAYER_WATER:
                BurstMgr.inst.C_WaterExplosion(here with { Y = other.Position.Y + 1f });
                return;
            case FightConst.LAYER_TERRAIN:
                BurstMgr.inst.C_TerrainExplosion(here);
                return;
            case FightConst.LAYER_23:
                BurstMgr.inst.C_Explosion(here, Object.Rotation);
                return;
            case FightConst.LAYER_16:
                BurstMgr.inst.C_Explosion(here, Object.Rotation);
                Messenger.Tell(new Heard(SoundKey.RoundHitScenery, here));
                return;
        }
        bool hostile = Utils.IsHostile(attackerTag, other.Tag) || Utils.IsHostile(attackerTag, other.Root.Tag);
        if (!hostile)
            return;
        if ((other.Get<UnitWrap>() ?? other.Root.Get<UnitWrap>()) is { unitAction: not null } unit)
            HitUnit(unit, here);
        else
            BurstMgr.inst.C_Explosion(here, Object.Rotation);
    }

    void HitUnit(UnitWrap unit, Vector3 here)
    {
        // what others fire hits on their machine; here it only ends
        if (!shooter.FlownHere)
            return;
        if (BattleRules.Now.Counts(new(shooter, unit.unitAction, DamageSource.Cannon, this)))
        {
            unit.Damage(attackerName, damage, DamageSource.Cannon, ofPlayer);
            Messenger.Tell(new RoundHit(shooter, unit.unitAction));
        }
        if (unit.unitAction.unitType != UnitType.PlayerPlane)
        {
            BurstMgr.inst.C_Explosion(here, Object.Rotation);
            Messenger.Tell(new Heard(SoundKey.RoundHitUnit, here));
            return;
        }
        Messenger.BroadcastEvent(FightConst.CAM_SHAKE, CamShakeEffect.CanDmg);
        Messenger.BroadcastEvent(FightConst.PLAYER_CANNON_HIT);
        Messenger.Tell(new Heard(SoundKey.RoundHitPlayer, here));
    }
}
