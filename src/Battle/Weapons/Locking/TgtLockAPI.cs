/*
 * Carries one current target from unlock through locking to locked, driven by UpdateLock once per
 * frame. Take must supply the missile's values first. UpdateLock drops a target that Canlock
 * refuses, picks another from a fresh candidate list, then acts on the state that the target
 * itself holds. The lists here only follow that state, so CancelLock clears both sides together.
 */
namespace Saltwing.Battle;

/// <summary>Target lock of the ordinary missiles. It locks on one target at a time and takes the next one by itself.</summary>
public sealed partial class TgtLockAPI(TgtLockBehaviour owner) : ITgtLock
{
    readonly List<MisLockTgtBehaviour> locked = [], locking = [], candidates = [];
    MisTgtType missileType;
    MisLockTgtBehaviour? current, previous;
    float lockDuration = 1f, lockRange;

    public void Take(MisAttribute missile)
    {
        (missileType, lockDuration, lockRange) = (missile.targetType, missile.lockDuration, missile.lockRange);
        ResetLocks();
    }

    /// <summary>
    /// Returns the list itself, not a copy, so its content changes with later updates.
    /// </summary>
    public List<MisLockTgtBehaviour> LockedTargets() => locked;

    public bool LocksInvisible() => missileType == MisTgtType.invisible;

    public void UpdateLock()
    {
        if (current is not null && !owner.Canlock(current, missileType, lockRange, checkTerrain: false))
        {
            CancelLock(current);
            current = null;
        }
        if (current is null)
        {
            RefreshCandidates();
            current = NextCandidate();
        }
        if (current is not { } target)
            return;
        if (target.GetLockState() == MisLockState.unlock)
            StartLocking(target);
        // The state can stay locked for many frames; the check on the list records the target and
        // informs Chosen once per lock.
        if (target.GetLockState() == MisLockState.locked && !locked.Contains(target))
            MarkLocked(target);
        if (target.GetLockState() == MisLockState.locking && target.isDiscoveryLock)
            TickDiscoveryLock(target, owner.Clock.Delta);
    }

    public void ResetLocks()
    {
        // Runs backwards because CancelLock removes the entry from this same list.
        for (int i = locked.Count - 1; i >= 0; i--)
            CancelLock(locked[i]);
        for (int i = locking.Count - 1; i >= 0; i--)
            CancelLock(locking[i]);
    }

    public void RemoveTarget(MisLockTgtBehaviour target)
    {
        locked.Remove(target);
        locking.Remove(target);
        candidates.Remove(target);
        if (current == target)
            current = null;
        if (previous == target)
            previous = null;
    }

    /// <summary>
    /// Only releases the current target; the next UpdateLock picks the new one, starting after
    /// previous. With one candidate or none, the existing lock stays untouched.
    /// </summary>
    public bool SwitchNext()
    {
        if (current is null)
            return false;
        RefreshCandidates();
        if (candidates.Count <= 1)
            return false;
        previous = current;
        CancelLock(current);
        current = null;
        return true;
    }

    MisLockTgtBehaviour? NextCandidate()
    {
        if (candidates.Count == 0)
            return null;
        // With candidates A, B, C, previous B leads to C, and previous C wraps round to A (3 % 3 =
        // 0). If previous is null or no longer a candidate, the first one is taken.
        int last = previous is null ? -1 : candidates.IndexOf(previous);
        return candidates[last < 0 ? 0 : (last + 1) % candidates.Count];
    }

    void RefreshCandidates()
    {
        candidates.Clear();
        FightUnitsInfo units = FightUnitsInfo.Instance;
        foreach (UnitWrap unit in units.enemyUnitMangerList)
            ConsiderCandidate(unit);
        foreach (UnitWrap unit in units.thirdPartyUnitMangerList)
            ConsiderCandidate(unit);
        foreach (UnitWrap unit in units.friendUnitMangerList)
        {
            // friendly units count only while the player has to find them
            if (unit.targetManager is { isDiscoveryLock: true })
                ConsiderCandidate(unit);
        }
    }

    void ConsiderCandidate(UnitWrap unit)
    {
        if (unit.CanLocked(missileType) && unit.targetManager is { } target && owner.Canlock(target, missileType, lockRange, checkTerrain: true))
            candidates.Add(target);
    }

    void StartLocking(MisLockTgtBehaviour target)
    {
        locking.Add(target);
        owner.Chosen.See(target, locked: false);
        if (!target.isDiscoveryLock)
        {
            // A lockDuration of 2 with interferMLockSpd 0.5 gives 3.
            target.BeLocking(owner.GetDistance(target.Object), lockDuration * (target.interferMLockSpd + 1f));
            return;
        }
        // Earlier progress counts again, but only in whole seconds: 3.7 resumes at 3.
        target.discoveryLockTime = MathF.Floor(target.discoveryLockTime);
        target.BeDiscoveryLock();
    }

    void MarkLocked(MisLockTgtBehaviour target)
    {
        locking.Remove(target);
        locked.Add(target);
        owner.Chosen.See(target, locked: true);
    }

    void CancelLock(MisLockTgtBehaviour target)
    {
        // The lists are cleaned before the existence check, so a destroyed target leaves no entry
        // behind.
        locking.Remove(target);
        locked.Remove(target);
        if (!target.Exists())
            return;
        target.UnLocked();
        if (target.isDiscoveryLock && target.GetLockState() != MisLockState.findLocked)
            target.SetDiscoveryTime(0, Discovery.Lost);
    }
}
