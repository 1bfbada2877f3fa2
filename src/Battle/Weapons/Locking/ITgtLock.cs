namespace Saltwing.Battle;

/// <summary>Chooses and locks targets for one kind of missile. The current instance is updated in every frame.</summary>
public interface ITgtLock
{
    void UpdateLock();

    void ResetLocks();

    void RemoveTarget(MisLockTgtBehaviour target);

    /// <summary>Changes to the next candidate. Returns false if there is no other one.</summary>
    bool SwitchNext();

    List<MisLockTgtBehaviour> LockedTargets();

    bool LocksInvisible();
}
