namespace Saltwing.Battle;

/// <summary>Base of all armed units: planes, guns, launchers and ships. Fires rounds and missiles out of their pools.</summary>
public abstract class PlaneBehaviour : UnitBehaviour
{
    public MisAttribute missilePropertyToAir { get; set; } = null!;
    public CannAttribute cannonProperty { get; set; } = null!;
    public SuppliesProperty suppliesProperty { get; set; } = null!;

    /// <summary>Runs one step of firing the gun.</summary>
    public abstract void Cannon();

    /// <summary>Runs one step of firing missiles.</summary>
    public abstract void Missile();

    /// <summary>Fires one round with a small random spread.</summary>
    /// <param name="burstAtEnd">whether the round explodes where it ends, whatever it has hit</param>
    /// <param name="special">whether it is one of the hot rounds of the gun pods</param>
    public void FireBullet(SceneObject muzzle, bool burstAtEnd = false, bool special = false) =>
        FireBulletAt(muzzle.Position, muzzle.Rotation, burstAtEnd, special);

    /// <summary>Fires one round from a position instead of a muzzle.</summary>
    public void FireBulletAt(Vector3 from, Quaternion heading, bool burstAtEnd = false, bool special = false)
    {
        Quaternion spread = Space.Euler(World.Chance.InSphere());
        BulletBehaviour round = ObjectPoolMgr.Instance.Pools[FightConst.POOL_BULLET]
            .Spawn(from, Quaternion.Normalize(heading * spread)).Get<BulletBehaviour>()!;
        round.Init(this, cannonProperty, burstAtEnd, special);
        round.Move();
        if (FlownHere)
            BattleRules.Now.Fired(this);
    }

    /// <summary>Launches a missile in the direction in which the unit flies.</summary>
    /// <param name="missile">null for the unit's ordinary missile</param>
    public MisBehaviorWrap MissileFire_Base(SceneObject? target, SceneObject muzzle, float launchSpeed, MisAttribute? missile = null) =>
        FireMissileFromPose(target, muzzle.Position, Object.Rotation, launchSpeed, missile);

    /// <summary>Launches a missile in any direction, as sites on the ground do.</summary>
    public MisBehaviorWrap FireMissileFromPose(SceneObject? target, Vector3 position, Quaternion rotation, float launchSpeed, MisAttribute? missile = null)
    {
        MisBehaviorWrap made = ObjectPoolMgr.Instance.Pools[FightConst.POOL_MISSILE].Spawn(position, rotation).Get<MisBehaviorWrap>()!;
        made.CreateMissileBase(this, missile ?? missilePropertyToAir, target, launchSpeed);
        return made;
    }

    /// <param name="ahead">velocity of the plane</param>
    /// <param name="aside">drift of the flare to the side</param>
    public void FireFlameTracer(Vector3 from, Quaternion heading, Vector3 ahead, Vector3 aside, float flyTime, float lureRange) =>
        ObjectPoolMgr.Instance.Pools[FightConst.POOL_FLAME_MISSILE].Spawn(from, heading).Get<FlameMissileTracer>()!.BeginMove(camp, ahead, aside, flyTime,
            lureRange);

    public void MDmgPerBuff(int percent) => missilePropertyToAir.damageAddPercent += percent / 100f;

    public void CDmgPerBuff(int percent) => cannonProperty.damageAddPercent += percent / 100f;
}
