namespace Saltwing.Battle;

/// <summary>The pilot has another target now, or none.</summary>
public readonly record struct TargetChosen(SceneObject? Unit);

/// <summary>The enemy that the pilot is after. He stays his when he leaves the picture, until he falls or another one takes his
/// place: one that the missiles have locked, unless he was chosen by hand.</summary>
public sealed class PilotsTarget
{
    MisLockTgtBehaviour? unit;
    bool choosing;

    public MisLockTgtBehaviour? Unit => unit.Exists() && unit.Object.IsThere() ? unit : null;

    public bool ByHand { get; private set; }

    /// <summary>The next target that he sees counts as chosen by hand.</summary>
    public void Choose()
    {
        Take(null);
        choosing = true;
    }

    /// <summary>Missiles begin to lock a target, or have locked it.</summary>
    public void See(MisLockTgtBehaviour seen, bool locked)
    {
        if (Unit is null || locked && !ByHand)
        {
            Take(seen);
            ByHand = choosing;
        }
        choosing = false;
    }

    /// <summary>The pilot has a target while there are enemies: without one, the nearest is next.</summary>
    public void Keep(MisTgtType missile, Vector3 here)
    {
        if (Unit is null && Next(missile, here))
            ByHand = false;
    }

    /// <summary>The next enemy, wherever he is; the nearest when there was none. False when there is no other.</summary>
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
