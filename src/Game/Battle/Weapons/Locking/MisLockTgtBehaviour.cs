namespace Saltwing.Game;

public enum MisLockState
{
    unlock, locking, locked,

    /// <summary>A story target that has been found; never locked again.</summary>
    findLocked,
}

/// <summary>Makes a unit lockable: by which missiles, how hard it is, and how far a lock has come.</summary>
public sealed class MisLockTgtBehaviour : Component
{
    /// <summary>When the lock that is under way is complete; never when none is.</summary>
    double completeAt = double.PositiveInfinity;

    MisLockState lockState;

    public MisTgtType targetType { get; set; }

    /// <summary>Share taken off the range of whoever locks this unit.</summary>
    public float interferMLockRng { get; set; }

    /// <summary>Share by which locking takes longer; seconds of watching for a target that must be found.</summary>
    public float interferMLockSpd { get; set; }

    /// <summary>From the player's plane, at the last good test.</summary>
    public float distance { get; set; }

    public bool isDiscoveryLock { get; set; }
    public float discoveryLockTime { get; set; }

    TargetScreenInfo? Marker => Get<UnitWrap>()?.unitAction?.targetRect;

    /// <summary>Missions keep some units out of the fight until their turn comes.</summary>
    public bool CanBeAttacked => Marker is not { isLocked: true };

    public bool CanBeLockedBy(MisTgtType missile) => TgtLockBehaviour.IsMatchTarget(targetType, missile);

    public MisLockState GetLockState() => lockState;

    public void BeLocking(float distance, float seconds)
    {
        lockState = MisLockState.locking;
        completeAt = Clock.Time + seconds;
        Marker?.Locking(distance, seconds);
    }

    public void BeDiscoveryLock()
    {
        lockState = MisLockState.locking;
        Marker?.HideLockFrame();
    }

    public void BeDiscoveryLocked() => Complete(MisLockState.findLocked);

    public void UnLocked()
    {
        if (lockState == MisLockState.findLocked)
        {
            Marker?.HideLockFrame();
            return;
        }
        completeAt = double.PositiveInfinity;
        lockState = MisLockState.unlock;
        Marker?.UnLock();
    }

    public void SetDiscoveryTime(int percent, string? text, Colour colour) => Marker?.DiscoveryLockText(percent, text, colour);

    protected override void OnCreated() => this.Listen(FightConst.PLAYER_DEAD, UnLocked);

    protected override void OnUpdate()
    {
        if (Clock.Time >= completeAt)
            Complete(MisLockState.locked);
    }

    protected override void OnDestroyed() => Messenger.BroadcastEvent(FightConst.LOCK_TARGET_REMOVED, this);

    void Complete(MisLockState state)
    {
        completeAt = double.PositiveInfinity;
        lockState = state;
        Marker?.Locked();
    }
}
