/*
 * Gives the pilot and his plane a target on each call and returns false. A fixed target wins while
 * it exists; otherwise Nearest searches the candidates or, if there are none, the third-party
 * units and the opposing side. Within and Consider share the best unit so far and its squared
 * distance through nearest and nearestSqr.
 */
namespace Saltwing.Battle;

/// <summary>Chooses the plane's target: the one that the mission has set, otherwise the nearest enemy.</summary>
public sealed class S_PlaneAI_SetTarget : PlaneAIState
{
    readonly UnitList candidates = [];
    SceneObject? fixedTarget, nearest;
    float nearestSqr;

    public void SetFixed(SceneObject? target) => fixedTarget = target;

    public void SetCandidates(IEnumerable<SceneObject> targets)
    {
        candidates.Clear();
        // Objects that belong to no unit are dropped. If nothing remains, the search falls back to
        // the lists of the battle.
        foreach (SceneObject target in targets)
        {
            if (target.GetAbove<UnitWrap>() is { } unit)
                candidates.Add(unit);
        }
    }

    public void Enter(PlaneAITempData d) { }

    public bool Execute(PlaneAITempData d)
    {
        d.SetTarget(fixedTarget.Exists() ? fixedTarget : Nearest(d));
        d.plane.target = d.target;
        return false;
    }

    public void Exit(PlaneAITempData d) { }

    /// <summary>The nearest enemy. The distance of the current target limits the first search, so that most units are skipped.</summary>
    SceneObject? Nearest(PlaneAITempData d)
    {
        // The comparison in Consider is strict, so the factor keeps the current target itself
        // within the limit: at a distance of 1000 the limit is 1,001,000, not 1,000,000.
        SceneObject? found = d.target.Exists() ? Within(Vector3.DistanceSquared(d.target.Position, d.planeObject.Position) * 1.001f, d) : null;
        // The first search finds nothing if, for example, the current target can no longer be
        // locked and no other enemy is as close. Then the limit is lifted.
        return found ?? Within(float.MaxValue, d);
    }

    SceneObject? Within(float square, PlaneAITempData d)
    {
        nearest = null;
        nearestSqr = square;
        if (candidates.Count > 0)
        {
            Consider(candidates, d);
            return nearest;
        }
        FightUnitsInfo units = FightUnitsInfo.Instance;
        Consider(units.thirdPartyUnitMangerList, d);
        Consider(d.planeObject.Tag == FightConst.TAG_RED ? units.friendUnitMangerList : units.enemyUnitMangerList, d);
        return nearest;
    }

    void Consider(UnitList units, PlaneAITempData d)
    {
        Vector3 here = d.planeObject.Position;
        units.KnowPlaces(d.planeObject.World.Clock);
        // nearestSqr is passed anew at each step, so a unit that is accepted narrows the rest of
        // the search.
        for (int i = units.Before(units.Count, here, nearestSqr); i >= 0; i = units.Before(i, here, nearestSqr))
        {
            UnitWrap unit = units[i];
            if (!unit.Exists())
                continue;
            float square = Vector3.DistanceSquared(unit.Object.Position, here);
            if (square < nearestSqr && unit.unitAction is { } action && action.camp != d.plane.camp
                && unit.targetManager is { targetType: not MisTgtType.cantLock })
                (nearest, nearestSqr) = (unit.Object, square);
        }
    }
}
