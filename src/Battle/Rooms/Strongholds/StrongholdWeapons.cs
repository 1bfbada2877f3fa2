/*
 * Aims and fires the guns and launchers of a stronghold. StartFire sets the target through Turn,
 * and OnAim then keeps the sight ahead of it, using the shot speed from the order. A gun fires its
 * rounds from OnAim until its time runs out, while a launcher releases one missile directly in
 * StartFire.
 */
namespace Saltwing.Battle;

/// <summary>Base of the weapons of a stronghold. They aim ahead of their target by themselves and fire on the room's command.</summary>
public abstract class StrongholdWeapon : Component
{
    public int aiGameId { get; set; }
    public int armoryId { get; set; }
    public StrongholdPvp myStrongHold { get; set; } = null!;

    /// <summary>
    /// Null when there is nothing to aim at. OnAim then makes the sight forget its target and fires
    /// nothing.
    /// </summary>
    protected SceneObject? Target { get; set; }

    protected abstract float ShotSpeed { get; }

    protected VirtualSight Sight => Get<VirtualSight>()!;

    /// <summary>Hides the weapon, which still works.</summary>
    public void UnShowWeapon()
    {
        if (Object.Find(StrongholdBodies.Shape) is { } shape)
            shape.Active = false;
    }

    protected void Turn(SceneObject target, int degreesPerSecond)
    {
        Target = target;
        Sight.SetRotateSpeed(degreesPerSecond);
        Sight.AimTargetImmediately(target.Position);
        // The base follows the weapon ordered last. A fort has no such part, so there the step is
        // skipped.
        myStrongHold.baseBuilding?.target = Sight.barrelTrans;
    }

    protected override void OnAim()
    {
        if (!Target.Exists())
        {
            Sight.Forget();
            return;
        }
        // While no time passes, the weapon neither aims nor fires.
        if (Clock.Delta <= 0f)
            return;
        Sight.AimAhead(Target, ShotSpeed);
        ShootBullet();
    }

    protected virtual void ShootBullet() { }
}

public sealed class StrongholdGun : StrongholdWeapon
{
    readonly CannAttribute gun = new() { id = WeaponAttrMgr.FreeCannon, bulletSize = 30f, speed = 1000f };
    double lastShot;
    /// <summary>
    /// A firing time of zero or less means the gun is silent.
    /// </summary>
    float interval = 0.1f, firingTimeLeft = -1f;

    protected override float ShotSpeed => gun.speed;

    /// <summary>Times in milliseconds. The first round comes one interval after the command.</summary>
    public void StartFire(int intervalMs, int durationMs, int turnSpeed, SceneObject target, float bulletSpeed, int bulletLifeMs)
    {
        (lastShot, interval, firingTimeLeft) = (Clock.Time, intervalMs * 0.001f, durationMs * 0.001f);
        (gun.speed, gun.fireRange) = (bulletSpeed, bulletSpeed * bulletLifeMs * 0.001f);
        Turn(target, turnSpeed);
    }

    public void StopFire()
    {
        (firingTimeLeft, Target) = (-1f, null);
        myStrongHold.baseBuilding?.target = null;
    }

    protected override void ShootBullet()
    {
        // An interval of 0 must be refused: neither lastShot nor the time left would advance, and
        // a round would leave at every call without end.
        if (firingTimeLeft <= 0f || interval <= 0f || Clock.Time < lastShot + interval)
            return;
        // Advancing by the interval instead of to the present keeps the rate. With 0.1 s between
        // rounds and a frame of 0.3 s, the missed rounds follow one per call.
        lastShot += interval;
        firingTimeLeft -= interval;
        SceneObject muzzle = Sight.muzzleTrans;
        Quaternion spread = Space.Euler(World.Chance.InSphere());
        BulletBehaviour round = ObjectPoolMgr.Instance.Pools[FightConst.POOL_BULLET]
            .Spawn(muzzle.Position, Quaternion.Normalize(muzzle.Rotation * spread)).Get<BulletBehaviour>()!;
        // the rounds hit only on the master's machine
        myStrongHold.FlownHere = RoomData.Instance.IsLocalMaster();
        round.Init(myStrongHold, gun, burstAtEnd: false);
        round.armoryId = armoryId;
        round.Move();
    }
}

public sealed class StrongholdMissile : StrongholdWeapon
{
    const float LaunchSpeed = 300f;

    float speed = 400f;

    protected override float ShotSpeed => speed;

    public void StartFire(int missileId, SceneObject target, int turnSpeed, MisAttribute kind)
    {
        speed = kind.speed;
        // Turn aims the barrel at once, so it must come before the missile is spawned at the
        // muzzle with the muzzle's rotation.
        Turn(target, turnSpeed);
        FireServerMissile(missileId, target, kind);
    }

    void FireServerMissile(int missileId, SceneObject target, MisAttribute kind)
    {
        SceneObject muzzle = Sight.muzzleTrans;
        MisBehaviorWrap missile = ObjectPoolMgr.Instance.Pools[FightConst.POOL_MISSILE].Spawn(muzzle.Position, muzzle.Rotation).Get<MisBehaviorWrap>()!;
        missile.CreateMissileBase(myStrongHold, kind, target, LaunchSpeed);
        missile.armoryId = armoryId;
        // Filed under the room's own number, not the armoryId, since one launcher can fire many
        // missiles.
        RoomMissiles.Add(missileId, missile);
    }
}
