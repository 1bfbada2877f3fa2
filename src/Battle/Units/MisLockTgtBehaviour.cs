namespace Saltwing.Battle;

/// <summary>What a target is, and what a missile may lock.</summary>
public enum MisTgtType { air, cantLock, invisible, invisibleBeAnti }

public enum MisLockState
{
    unlock, locking, locked,

    /// <summary>A story target that has been found; never locked again.</summary>
    findLocked,
}

/// <summary>How far the player is with a target that he has to find.</summary>
public enum Discovery { Known, Searched, Watched, Lost, Found }

/// <summary>A lock has begun, is complete, or was lost.</summary>
public readonly record struct LockChanged(MisLockTgtBehaviour Target, MisLockState Before);

public readonly record struct DiscoveryChanged(MisLockTgtBehaviour Target, int Percent, Discovery Step);

/// <summary>Makes a unit lockable: by which missiles, how hard it is, and how far a lock has come.</summary>
public sealed class MisLockTgtBehaviour : Component
{
    /// <summary>When the lock that is under way is complete; never when none is.</summary>
    double completeAt = double.PositiveInfinity;

    MisLockState lockState;
    bool canBeAttacked = true;

    public MisTgtType targetType { get; set; }

    /// <summary>Share taken off the range from which this unit can be locked.</summary>
    public float interferMLockRng { get; set; }

    /// <summary>Share by which locking takes longer; seconds of watching for a target that must be found.</summary>
    public float interferMLockSpd { get; set; }

    /// <summary>From the player's plane, at the last good test.</summary>
    public float distance { get; set; }

    public bool isDiscoveryLock { get; set; }
    public float discoveryLockTime { get; set; }

    /// <summary>How long the lock under way takes.</summary>
    public float LockSeconds { get; private set; }

    /// <summary>Missions keep some units out of the fight until their turn comes.</summary>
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

    /// <summary>Its unit is down. What is left of some lies there for a while, but no missile looks for it.</summary>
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

    /// <summary>What has been found stays found.</summary>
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
