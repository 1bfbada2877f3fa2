/*
 * Builds up locks one target at a time, driven by UpdateLock. Each call first drops targets that
 * can no longer be locked, then chooses a new current target if a place is free. The target itself
 * keeps the lock state: StartLocking sets it going, and a later call that finds it locked moves it
 * from locking to locked. Setup may be called again to change the missile, which releases all
 * locks held.
 */
namespace Saltwing.Battle;

/// <summary>Target lock of special missiles. It locks on several targets one after the other, the weakest first.</summary>
public sealed class MultiTgtLockAPI : ITgtLock
{
    readonly TgtLockBehaviour owner;
    readonly List<MisLockTgtBehaviour> locked = [], locking = [], candidates = [];
    /// <summary>
    /// Entry i belongs to candidates[i]. RefreshCandidates fills both lists together just before
    /// Choose reads them.
    /// </summary>
    readonly List<UnitWrap> units = [];
    readonly List<float> lockDurations = [];
    MisTgtType missileType;
    MisLockTgtBehaviour? current;
    float lockRange;

    public MultiTgtLockAPI(TgtLockBehaviour owner, MisTgtType missileType, IReadOnlyList<float> durations, float lockRange)
    {
        this.owner = owner;
        Setup(missileType, durations, lockRange);
    }

    /// <summary>
    /// Each duration allows one lock, so three durations allow three targets and an empty list
    /// allows none.
    /// </summary>
    int maxLocks => lockDurations.Count;

    /// <param name="durations">seconds for the first lock, the second, and so on</param>
    public void Setup(MisTgtType missileType, IReadOnlyList<float> durations, float lockRange)
    {
        (this.missileType, this.lockRange) = (missileType, lockRange);
        lockDurations.Clear();
        lockDurations.AddRange(durations);
        ResetLocks();
    }

    public List<MisLockTgtBehaviour> LockedTargets() => locked;

    public bool LocksInvisible() => missileType == MisTgtType.invisible;

    /// <summary>Not needed, because the next target is taken automatically.</summary>
    public bool SwitchNext() => false;

    public void UpdateLock()
    {
        DropLost(locking);
        DropLost(locked);
        if (locked.Count < maxLocks && current is null)
        {
            RefreshCandidates();
            current = Choose();
        }
        if (current is not { } target)
            return;
        if (!locking.Contains(target) && target.GetLockState() == MisLockState.unlock)
        {
            StartLocking(target);
        }
        else if (!locked.Contains(target) && target.GetLockState() == MisLockState.locked)
        {
            locking.Remove(target);
            locked.Add(target);
            // Frees the way for the next target, which is chosen in the next call.
            current = null;
        }
    }

    public void ResetLocks()
    {
        current = null;
        foreach (List<MisLockTgtBehaviour> held in (ReadOnlySpan<List<MisLockTgtBehaviour>>)[locked, locking])
        {
            for (int i = held.Count - 1; i >= 0; i--)
            {
                if (held[i].Exists())
                    held[i].UnLocked();
            }
            held.Clear();
        }
    }

    public void RemoveTarget(MisLockTgtBehaviour target)
    {
        locked.Remove(target);
        locking.Remove(target);
        candidates.Remove(target);
        if (current == target)
            current = null;
    }

    void DropLost(List<MisLockTgtBehaviour> held)
    {
        for (int i = held.Count - 1; i >= 0; i--)
        {
            MisLockTgtBehaviour target = held[i];
            // Terrain is not checked for a target already held, only for new candidates in
            // ConsiderCandidate.
            if (owner.Canlock(target, missileType, lockRange, checkTerrain: false))
                continue;
            held.RemoveAt(i);
            // Without this, the lost target would block the choice of another one.
            if (current == target)
                current = null;
            if (target.Exists())
                target.UnLocked();
        }
    }

    void RefreshCandidates()
    {
        candidates.Clear();
        units.Clear();
        foreach (UnitWrap unit in FightUnitsInfo.Instance.enemyUnitMangerList)
            ConsiderCandidate(unit);
        foreach (UnitWrap unit in FightUnitsInfo.Instance.thirdPartyUnitMangerList)
            ConsiderCandidate(unit);
    }

    void ConsiderCandidate(UnitWrap unit)
    {
        if (!unit.CanLocked(missileType) || unit.targetManager is not { } target || locked.Contains(target) || locking.Contains(target)
            || !owner.Canlock(target, missileType, lockRange, checkTerrain: true))
            return;
        candidates.Add(target);
        units.Add(unit);
    }

    /// <summary>
    /// Missiles of type invisible prefer hidden targets and fall back on the others. Types other
    /// than these two get no target.
    /// </summary>
    MisLockTgtBehaviour? Choose() => missileType switch
    {
        MisTgtType.air => Weakest(hiddenOnly: false),
        MisTgtType.invisible => Weakest(hiddenOnly: true) ?? Weakest(hiddenOnly: false),
        _ => null,
    };

    MisLockTgtBehaviour? Weakest(bool hiddenOnly)
    {
        int best = -1;
        for (int i = 0; i < candidates.Count; i++)
        {
            // The strict comparison keeps the earlier unit when HP is equal: with 30, 20 and 20
            // the second is chosen.
            if ((!hiddenOnly || candidates[i].targetType is MisTgtType.invisible or MisTgtType.invisibleBeAnti)
                && (best < 0 || units[i].unitAction.unitProperty.Hp < units[best].unitAction.unitProperty.Hp))
                best = i;
        }
        return best < 0 ? null : candidates[best];
    }

    void StartLocking(MisLockTgtBehaviour target)
    {
        locking.Add(target);
        // The number of finished locks selects the duration. With durations 3, 2, 1 and one target
        // locked, the base is 2 s, and an interferMLockSpd of 0.5 makes it 3 s.
        target.BeLocking(owner.GetDistance(target.Object), lockDurations[Math.Min(maxLocks - 1, locked.Count)] * (target.interferMLockSpd + 1f));
    }
}
