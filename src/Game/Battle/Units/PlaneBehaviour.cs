namespace Saltwing.Game;

/// <summary>Every armed unit: planes, guns, launchers, ships. Fires rounds and missiles out of their pools.</summary>
public abstract class PlaneBehaviour : UnitBehaviour
{
    public MisAttribute missilePropertyToAir { get; set; } = null!;
    public CannAttribute cannonProperty { get; set; } = null!;
    public SuppliesProperty suppliesProperty { get; set; } = null!;

    /// <summary>One step of firing the gun.</summary>
    public abstract void Cannon();

    /// <summary>One step of firing missiles.</summary>
    public abstract void Missile();

    /// <summary>The user who flies the plane in a battle among players, 0 otherwise.</summary>
    public virtual int GetPlaneUserID() => 0;

    public void FireBullet(CannAttribute gun, SceneObject shooter, SceneObject muzzle, bool local, bool artillery, bool special)
    {
        Quaternion spread = Space.Euler(World.Chance.InSphere());
        FireBulletAt(gun, shooter, muzzle.Position, Quaternion.Normalize(muzzle.Rotation * spread), local, artillery, special);
    }

    public void FireBulletAt(CannAttribute gun, SceneObject shooter, Vector3 position, Quaternion rotation, bool local, bool artillery, bool special)
    {
        if (ObjectPoolMgr.inst.Pools[FightConst.POOL_BULLET].Spawn(position, rotation).Get<BulletBehaviour>() is not { } round)
            return;
        round.Init(GetPlaneUserID(), shooter, gun, local, artillery, special);
        round.Move();
    }

    /// <summary>Launches along the shooter's own heading. Gives the missile's number in the room, −1 without a room.</summary>
    public int MissileFire_Base(MisAttribute missile, SceneObject shooter, bool ownPlayerMissile, SceneObject? target,
        SceneObject muzzle, Camps camp, bool local, bool ai, float launchSpeed, int fireId, int missileId)
    {
        Launch(muzzle.Position, shooter.Rotation)?.CreateMissileBase(
            fireId, target, shooter, ownPlayerMissile, missile, camp, missileId, launchSpeed, local, ai);
        return -1;
    }

    /// <summary>Launches from a place of its own, as sites on the ground do.</summary>
    public void FireMissileFromPose(MisAttribute missile, SceneObject shooter, SceneObject? target, Vector3 position,
        Quaternion rotation, Camps camp, int missileId, bool local, bool ai, float launchSpeed) =>
        Launch(position, rotation)?.CreateMissileBase(
            0, target, shooter, false, missile, camp, missileId, launchSpeed, local, ai);

    public void MDmgPerBuff(int percent) => missilePropertyToAir.damageAddPercent += percent / 100f;

    public void CDmgPerBuff(int percent) => cannonProperty.damageAddPercent += percent / 100f;

    static MisBehaviorWrap? Launch(Vector3 position, Quaternion rotation) =>
        ObjectPoolMgr.inst.Pools[FightConst.POOL_MISSILE].Spawn(position, rotation).Get<MisBehaviorWrap>();
}
