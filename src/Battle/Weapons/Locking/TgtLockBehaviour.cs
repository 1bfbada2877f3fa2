namespace Saltwing.Battle;

/// <summary>Target lock of the player's plane. Holds the locks for each kind of missile and checks what can be locked from here.</summary>
public sealed class TgtLockBehaviour : Component
{
    readonly Dictionary<string, MultiTgtLockAPI> specialLockers = [];
    TgtLockAPI? normalLocker;
    PlainSight? plainSight;

    public PlaneBehaviour plane { get; private set; } = null!;

    public ITgtLock? nowTgtLocker { get; private set; }

    /// <summary>Takes the values of the plane's ordinary missiles and makes their lock the current one.</summary>
    public void SetPara(PlaneBehaviour owner, MisAttribute missile)
    {
        plane = owner;
        normalLocker ??= new TgtLockAPI(this);
        normalLocker.Take(missile);
        nowTgtLocker = normalLocker;
    }

    public void SetMultiPara(MultiMisAttribute missile) => SetSpecial(missile, missile.lockDurationList);

    public void SetChainPara(ChainiMisAttribute missile) => SetSpecial(missile, [missile.lockDuration]);

    public void SwitchToNormalAirTargetLocker() => SwitchTo(normalLocker);

    public void SwitchToSpecialAirTargetLocker(string id) => SwitchTo(specialLockers[id]);

    /// <summary>Switches target locking off, for weapons that fly straight.</summary>
    public void SwitchToNullLocker() => SwitchTo(null);

    /// <summary>The enemy that the player attacks, on the screen or outside of it.</summary>
    public PilotsTarget Chosen { get; } = new();

    /// <summary>Changes to the next enemy in view. Returns false if there is no other.</summary>
    public bool SwitchTarget()
    {
        if (nowTgtLocker != normalLocker || normalLocker is null)
            return true;
        if (!normalLocker.SwitchNext())
            return false;
        Chosen.Drop();
        return true;
    }

    /// <summary>The locked targets, or null while target locking is off.</summary>
    public List<MisLockTgtBehaviour>? GetAirTargets() => nowTgtLocker?.LockedTargets();

    public float GetDistance(SceneObject? thing) =>
        thing.Exists() ? Vector3.Distance(Object.Position, thing.Position) : float.MaxValue;

    /// <summary>Whether a target is in range, ahead, inside the lock window and not covered. Without the check for terrain, a target that is already
    /// being locked may pass behind an island.</summary>
    public bool Canlock(MisLockTgtBehaviour target, MisTgtType missileType, float lockRange, bool checkTerrain)
    {
        if (!target.Exists() || !target.Object.ActiveInHierarchy || target.GetLockState() == MisLockState.findLocked || !target.CanBeAttacked
            || !target.CanBeLockedBy(missileType))
            return false;
        Vector3 way = target.Object.Position - Object.Position;
        float distance = way.Length();
        ISight sight = FightUnitsInfo.Instance.Sight ?? (plainSight ??= new PlainSight(Object));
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

    void SetSpecial(MisAttribute missile, List<float> durations)
    {
        if (specialLockers.TryGetValue(missile.id, out MultiTgtLockAPI? known))
            known.Setup(missile.targetType, durations, missile.lockRange);
        else
            specialLockers[missile.id] = new MultiTgtLockAPI(this, missile.targetType, durations, missile.lockRange);
    }

    void SwitchTo(ITgtLock? next)
    {
        if (nowTgtLocker == next)
            return;
        nowTgtLocker?.ResetLocks();
        nowTgtLocker = next;
    }

    protected override void OnAwake() =>
        this.Listen(FightConst.LOCK_TARGET_REMOVED, target =>
        {
            nowTgtLocker?.RemoveTarget(target);
            Chosen.Forget(target);
        });

    protected override void OnUpdate()
    {
        nowTgtLocker?.UpdateLock();
        if (plane is not null)
            Chosen.Keep(plane.missilePropertyToAir.targetType, Object.Position);
    }
}
