namespace Saltwing.Battle;

/// <summary>Sent when the player has another target, or none any more.</summary>
public readonly record struct TargetChosen(SceneObject? Unit);

/// <summary>The enemy that the player attacks. It stays the target when it leaves the screen, until it is destroyed, the missiles have locked another
/// one, or the player asks for the next one.</summary>
public sealed class PilotsTarget
{
    MisLockTgtBehaviour? unit;

    public MisLockTgtBehaviour? Unit => unit.Exists() && unit.Object.IsThere() ? unit : null;

    /// <summary>Called when missiles begin to lock on a target, and when they have locked it.</summary>
    public void See(MisLockTgtBehaviour seen, bool locked)
    {
        if (Unit is null || locked)
            Take(seen);
    }

    /// <summary>Chooses the nearest enemy if there is no target.</summary>
    public void Keep(MisTgtType missile, Vector3 here)
    {
        if (Unit is not null)
            return;
        MisLockTgtBehaviour? nearest = null;
        foreach (UnitWrap enemy in FightUnitsInfo.Instance.enemyUnitMangerList)
        {
            if (!enemy.Exists() || !enemy.CanLocked(missile) || enemy.targetManager is not { CanBeAttacked: true } target)
                continue;
            if (nearest is null || Vector3.DistanceSquared(target.Object.Position, here) < Vector3.DistanceSquared(nearest.Object.Position, here))
                nearest = target;
        }
        Take(nearest);
    }

    /// <summary>Drops the target. The next one in view takes its place.</summary>
    public void Drop() => Take(null);

    public void Forget(MisLockTgtBehaviour gone)
    {
        if (gone == unit)
            Drop();
    }

    void Take(MisLockTgtBehaviour? next)
    {
        if (next == unit)
            return;
        unit = next;
        Messenger.Tell(new TargetChosen(next?.Object));
    }
}
