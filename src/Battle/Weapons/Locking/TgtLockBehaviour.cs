namespace Saltwing.Battle;

/// <summary>The eyes of the player's missiles: owns the lockers and knows what can be locked from here.</summary>
public sealed class TgtLockBehaviour : Component
{
    TgtLockAPI? normalLocker;
    PlainSight? plainSight;

    public MyPlaneBehaviour plane { get; private set; } = null!;

    public ITgtLock? nowTgtLocker { get; private set; }

    public static bool IsMatchTarget(MisTgtType target, MisTgtType missile) =>
        target != MisTgtType.cantLock && (target != MisTgtType.invisible || missile == MisTgtType.invisible);

    /// <summary>Takes the values of the plane's ordinary missiles and makes their locker the current one.</summary>
    public void SetPara(MyPlaneBehaviour owner, MisAttribute missile)
    {
        plane = owner;
        normalLocker ??= new TgtLockAPI(this);
        normalLocker.Take(missile);
        nowTgtLocker = normalLocker;
    }

    public void SwitchToNormalAirTargetLocker()
    {
        if (nowTgtLocker == normalLocker)
            return;
        nowTgtLocker?.ResetLocks();
        nowTgtLocker = normalLocker;
    }

    public bool SwitchTarget() => nowTgtLocker != normalLocker || (normalLocker?.SwitchNext() ?? false);

    /// <summary>None while no locker is at work.</summary>
    public List<MisLockTgtBehaviour>? GetAirTargets() => nowTgtLocker?.LockedTargets();

    public float GetDistance(SceneObject? thing) =>
        thing.Exists() ? Vector3.Distance(Object.Position, thing.Position) : float.MaxValue;

    /// <summary>In reach, before the nose, inside the lock window and in plain sight. A target that is held already
    /// may pass behind an island.</summary>
    public bool Canlock(MisLockTgtBehaviour target, MisTgtType missileType, float lockRange, bool checkTerrain)
    {
        if (!target.Exists() || target.GetLockState() == MisLockState.findLocked || !target.CanBeAttacked || !IsMatchTarget(target.targetType, missileType))
            return false;
        Vector3 way = target.Object.Position - Object.Position;
        float distance = way.Length();
        ISight sight = FightUnitsInfo.inst.Sight ?? (plainSight ??= new PlainSight(Object));
        if (distance >= (1f - target.interferMLockRng) * lockRange
            || Space.Angle(way, Object.Forward) >= sight.FieldOfView
            || !Utils.InLockWindow(plane, target, sight))
            return false;
        int mask = checkTerrain ? Layers.LockSightOverLand : Layers.LockSight;
        if (World.Collision.Ray(Object.Position, way, distance, mask, out _, Object))
            return false;
        target.distance = distance;
        return true;
    }

    protected override void OnCreated() =>
        this.Listen<MisLockTgtBehaviour>(FightConst.LOCK_TARGET_REMOVED, target => nowTgtLocker?.RemoveTarget(target));

    protected override void OnUpdate() => nowTgtLocker?.UpdateLock();
}
