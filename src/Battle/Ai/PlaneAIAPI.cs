/*
 * Answers the questions about distance, angle and sector that a pilot's states ask before they
 * fire or change state. The queries here work from the current poses and store nothing in the
 * pilot's data. ChooseNextMove asks HoldsTail first when the pilot may attack, then passes squared
 * distance, sector and altitude on to pick a move.
 */
namespace Saltwing.Battle;

/// <summary>Queries and actions shared by all states of an AI pilot. Queries about the target return false when there is none.</summary>
public static partial class PlaneAIAPI
{
    const float CannonReachSqr = 1600f * 1600f, CannonCone = 15f;

    const float TailSqr = 1500f * 1500f, TailCone = 50f;

    public static float Altitude(PlaneAITempData d) => d.planeObject.Position.Y;

    /// <summary>
    /// Without a target the distance is the largest float, so that checks for nearness fail without
    /// a test of their own.
    /// </summary>
    public static float TargetDistanceSqr(PlaneAITempData d) =>
        d.target.Exists() ? Vector3.DistanceSquared(d.planeObject.Position, d.target.Position) : float.MaxValue;

    public static float TargetDistance(PlaneAITempData d) => MathF.Sqrt(TargetDistanceSqr(d));

    public static bool CanMissileHit(PlaneAITempData d)
    {
        if (!d.target.Exists())
            return false;
        Vector3 way = d.target.Position - d.planeObject.Position;
        float cut = d.targetUnit is { unitAction.unitProperty: { } numbers } ? numbers.InterferLockRange : 0f;
        // The target's InterferLockRange shortens the reach by a fraction: a lockRange of 2000
        // with 0.25 leaves 1500.
        float reach = d.lockRange * (1f - cut), square = way.LengthSquared();
        return square <= reach * reach && Space.Angle(d.planeObject.Forward, way) <= d.plane.missilePropertyToAir.GuessCone(MathF.Sqrt(square));
    }

    public static bool IsBehindTarget(PlaneAITempData d) =>
        d.target.Exists() && Vector3.Dot(d.target.Forward, d.target.Position - d.planeObject.Position) > 0f;

    public static bool IsTargetOnTail(PlaneAITempData d)
    {
        if (!d.target.Exists())
            return false;
        Vector3 forward = d.planeObject.Forward;
        // A dot product below -0.5 puts the target more than 120 degrees off the nose; the second
        // test demands that it flies roughly the same way.
        return Vector3.Dot(forward, Space.Normal(d.target.Position - d.planeObject.Position)) < -0.5f
            && Space.Angle(forward, d.target.Forward) < 55f;
    }

    public static bool IsTargetAhead(PlaneAITempData d) =>
        d.target.Exists() && Vector3.Dot(d.planeObject.Forward, d.target.Position - d.planeObject.Position) > 0f;

    public static bool CanFireCannon(PlaneAITempData d) =>
        d.doAttack && d.target.Exists() && TargetDistanceSqr(d) < CannonReachSqr
        && Space.Angle(d.planeObject.Forward, d.target.Position - d.planeObject.Position) < CannonCone;

    /// <summary>
    /// A missileChance of 0.3 needs a draw above 0.7. Each call draws anew, so calling more often
    /// fires more often.
    /// </summary>
    public static bool RollMissileFire(PlaneAITempData d) =>
        d.Chance.Value > 1f - d.missileChance && d.lastMissileTime + d.missileCooldown < d.Now;

    /// <summary>True while the plane is behind the player's plane and nearer to it than all other enemies. It then stays there instead of flying
    /// another move.</summary>
    public static bool HoldsTail(PlaneAITempData d)
    {
        if (!d.target.Exists() || d.targetUnit?.unitAction is not MyPlaneBehaviour || !IsOnTailOf(d.planeObject, d.target))
            return false;
        float own = TargetDistanceSqr(d);
        foreach (UnitWrap other in FightUnitsInfo.Instance.enemyUnitMangerList)
        {
            // A nearer plane counts only if it is on the tail itself. At equal distance neither
            // gives way.
            if (other.Object != d.planeObject && other.Exists() && other.unitAction.unitType == UnitType.AIPlane
                && Vector3.DistanceSquared(other.Object.Position, d.target.Position) < own && IsOnTailOf(other.Object, d.target))
                return false;
        }
        return true;
    }

    static bool IsOnTailOf(SceneObject hunter, SceneObject target)
    {
        Vector3 way = target.Position - hunter.Position;
        // Both angles are measured against the line from hunter to target, so the two headings may
        // differ by almost 100 degrees.
        return way.LengthSquared() < TailSqr && Space.Angle(way, target.Forward) < TailCone && Space.Angle(hunter.Forward, way) < TailCone;
    }

    public static bool MoveTimeUp(PlaneAITempData d) => d.searchLeftTime + d.movePhaseTime < d.Now;

    /// <summary>Sector around the target in which the plane is: 1 to 4 on the right from front to back, 8 to 5 on the left, 0 without a target.</summary>
    public static int TargetSector(PlaneAITempData d) => TargetSector(d.target, d.planeObject);

    public static int TargetSector(SceneObject? observer, SceneObject? subject)
    {
        if (!observer.Exists() || !subject.Exists())
            return 0;
        Vector3 way = (subject.Position - observer.Position) with { Y = 0f };
        // Each band spans 45 degrees: 100 degrees gives band 2, which is sector 3 on the right and
        // 6 on the left. Exactly 180 would give band 4, hence the cap at 3.
        int band = (int)(Space.Angle(observer.Forward with { Y = 0f }, way) / 45f);
        return Vector3.Dot(way, observer.Right) > 0f ? Math.Min(band, 3) + 1 : 8 - Math.Min(band, 3);
    }
}
