namespace Saltwing.Battle;

/// <summary>Kind of target, both for a unit and for what a missile can lock on.</summary>
public enum MisTgtType { air, cantLock, invisible, invisibleBeAnti }

public enum MisLockState
{
    unlock, locking, locked,

    /// <summary>A target that had to be found and has been found; it is never locked again.</summary>
    findLocked,
}

/// <summary>Progress with a target that the player has to find.</summary>
public enum Discovery { Known, Searched, Watched, Lost, Found }

/// <summary>Sent when a lock has begun, is complete, or was lost.</summary>
public readonly record struct LockChanged(MisLockTgtBehaviour Target, MisLockState Before);

public readonly record struct DiscoveryChanged(MisLockTgtBehaviour Target, int Percent, Discovery Step);

/// <summary>Makes a unit a target for missiles: which ones can lock on it, how hard that is, and how far the lock has come.</summary>
public sealed class MisLockTgtBehaviour : Component
{
    /// <summary>Time at which the current lock is complete; infinite if there is none.</summary>
    double completeAt = double.PositiveInfinity;

    MisLockState lockState;
    bool canBeAttacked = true;

    public MisTgtType targetType { get; set; }

    /// <summary>Share by which the range for locking on this unit is reduced.</summary>
    public float interferMLockRng { get; set; }

    /// <summary>Share by which locking takes longer. For a target that has to be found, the seconds of watching.</summary>
    public float interferMLockSpd { get; set; }

    /// <summary>Distance from the player's plane at the last successful check.</summary>
    public float distance { get; set; }

    public bool isDiscoveryLock { get; set; }
    public float discoveryLockTime { get; set; }

    /// <summary>Seconds that the current lock takes.</summary>
    public float LockSeconds { get; private set; }

    /// <summary>False for a unit that a mission keeps out of the fight until its turn comes.</summary>
    public bool CanBeAttacked
    {
        get => canBeAttacked;
        set
        {
            canBeAttacked = value;
            Change(MisLockState.unlock);
        }
    }

    public bool CanBeLockedBy(MisTgtType missile) => IsMatchTarget(targetType, missile);

    public static bool IsMatchTarget(MisTgtType target, MisTgtType missile) =>
        target != MisTgtType.cantLock && (target != MisTgtType.invisible || missile == MisTgtType.invisible);

    public MisLockState GetLockState() => lockState;

    public void BeLocking(float distance, float seconds)
    {
        (this.distance, LockSeconds) = (distance, seconds);
        completeAt = Clock.Time + seconds;
        Change(MisLockState.locking);
    }

    public void BeDiscoveryLock() => Change(MisLockState.locking);

    public void BeDiscoveryLocked() => BeLockedByMis(MisLockState.findLocked);

    public void UnLocked()
    {
        bool held = lockState == MisLockState.locked;
        Open();
        if (held)
            Messenger.BroadcastEvent(Constant.MSG_MyMissileUnLocked);
    }

    /// <summary>Called when the unit has been destroyed. Its wreck may remain for a while, but missiles do not look for it.</summary>
    public void Release()
    {
        Open();
        Messenger.BroadcastEvent(FightConst.LOCK_TARGET_REMOVED, this);
    }

    public void SetDiscoveryTime(int percent, Discovery step) => Messenger.Tell(new DiscoveryChanged(this, percent, step));

    protected override void OnAwake() => this.Listen(FightConst.PLAYER_DEAD, UnLocked);

    protected override void OnUpdate()
    {
        if (Clock.Time >= completeAt)
            BeLockedByMis(MisLockState.locked);
    }

    protected override void OnRelease() => Messenger.BroadcastEvent(FightConst.LOCK_TARGET_REMOVED, this);

    /// <summary>Ends a lock. A target that has been found stays found.</summary>
    void Open()
    {
        completeAt = double.PositiveInfinity;
        Change(lockState == MisLockState.findLocked ? lockState : MisLockState.unlock);
    }

    void BeLockedByMis(MisLockState state)
    {
        completeAt = double.PositiveInfinity;
        Change(state);
        if (Get<UnitWrap>() is not { unitAction.playerType: PlayerType.Friend })
            Messenger.BroadcastEvent(Constant.MSG_MyMissileLocked);
        if (isDiscoveryLock)
            Messenger.BroadcastEvent(Constant.MSG_DiscoveryLocked, Object);
    }

    void Change(MisLockState to)
    {
        MisLockState before = lockState;
        lockState = to;
        Messenger.Tell(new LockChanged(this, before));
    }
}
