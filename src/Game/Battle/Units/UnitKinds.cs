/*
 * Maps a pair of unit type and specific type to a factory for the unit's behaviour and a rule for
 * locking it. Callers go through Find and must handle null for a pair that is not in the table.
 */
namespace Saltwing.Game;

/// <summary>What drives each kind of unit and how missiles may lock it. A new kind is one line here.</summary>
public static class UnitKinds
{
    public sealed record Kind(Func<SceneObject, UnitBehaviour> Behaviour, Func<MisTgtType, MisTgtType?> LockRule);

    /// <summary>
    /// Both rules ignore the type they are given: one answers air whatever is passed, the other
    /// null.
    /// </summary>
    static readonly Func<MisTgtType, MisTgtType?> air = static _ => MisTgtType.air, never = static _ => null;

    static readonly Dictionary<(UnitType, UnitSpecificType), Kind> kinds = new()
    {
        [(UnitType.PlayerPlane, UnitSpecificType.Planes)] = Of<MyPlaneBehaviour>(never),
        [(UnitType.AIPlane, UnitSpecificType.Planes)] = Of<AIPlaneBehaviour>(air),
        [(UnitType.AIPlane, UnitSpecificType.RobotPlanes)] = Of<RobotPlaneBehaviour>(air),
        [(UnitType.AIPlane, UnitSpecificType.Pilotless)] = Of<PilotlessUnitAction>(air),
        [(UnitType.AIPlane, UnitSpecificType.UAV)] = Of<UAVUnitAction>(air),
    };

    public static Kind? Find(UnitType type, UnitSpecificType specific) => kinds.GetValueOrDefault((type, specific));

    static Kind Of<T>(Func<MisTgtType, MisTgtType?> lockRule) where T : UnitBehaviour, new() =>
        new(static unit => unit.GetOrAdd<T>(), lockRule);
}
