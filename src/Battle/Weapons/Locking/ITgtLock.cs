namespace Saltwing.Battle;

/// <summary>Picks targets for one kind of missile. The current one is stepped every frame.</summary>
public interface ITgtLock
{
    void UpdateLock();

    void ResetLocks();

    void RemoveTarget(MisLockTgtBehaviour target);

    /// <summary>Gives the current target up for the next candidate; false when there is no other.</summary>
    bool SwitchNext();

    List<MisLockTgtBehaviour> LockedTargets();

    bool LocksInvisible();
}
