namespace Saltwing.Battle;

/// <summary>Sent when the player has another target, or none any more.</summary>
public readonly record struct TargetChosen(SceneObject? Unit);

/// <summary>The enemy that the player attacks. It stays the target when it leaves the screen, until it is destroyed or replaced by another one. An
/// enemy that the missiles have locked replaces it, unless the player has chosen it by hand.</summary>
public sealed class PilotsTarget
{
    MisLockTgtBehaviour? unit;
    bool choosing;

    public MisLockTgtBehaviour? Unit => unit.Exists() && unit.Object.IsThere() ? unit : null;

    public bool ByHand { get; private set; }

    /// <summary>Drops the target. The next one in view counts as chosen by hand.</summary>
    public void Choose()
    {
        Take(null);
        choosing = true;
    }

    /// <summary>Called when missiles begin to lock on a target, and when they have locked it.</summary>
    public void See(MisLockTgtBehaviour seen, bool locked)
    {
        if (Unit is null || locked && !ByHand)
        {
            Take(seen);
            ByHand = choosing;
        }
        choosing = false;
    }

    /// <summary>Chooses the nearest enemy if there is no target.</summary>
    public void Keep(MisTgtType missile, Vector3 here)
    {
        if (Unit is null && Next(missile, here))
            ByHand = false;
    }

    /// <summary>Chooses the next enemy, wherever it is, or the nearest one if there was no target. Returns false if there is no other enemy.</summary>
    public bool Next(MisTgtType missile, Vector3 here)
    {
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList;
        int last = enemies.Count - 1;
        while (last >= 0 && (Unit is null || enemies[last].targetManager != Unit))
            last--;
        UnitWrap? found = null;
        for (int i = 1; i <= enemies.Count; i++)
        {
            UnitWrap enemy = enemies[(last + i) % enemies.Count];
            if (!enemy.Exists() || !enemy.CanLocked(missile) || enemy.targetManager is not { CanBeAttacked: true } target || target == Unit)
                continue;
            if (found is null || last < 0 && Vector3.DistanceSquared(enemy.Object.Position, here) < Vector3.DistanceSquared(found.Object.Position, here))
                found = enemy;
        }
        if (found is null)
            return false;
        Take(found.targetManager);
        return ByHand = true;
    }

    public void Forget(MisLockTgtBehaviour gone)
    {
        if (gone == unit)
            Take(null);
    }

    void Take(MisLockTgtBehaviour? next)
    {
        if (next == unit)
            return;
        (unit, ByHand) = (next, false);
        Messenger.Tell(new TargetChosen(next?.Object));
    }
}
