/*
 * Maps a pair of unit type and specific type to a record of two delegates: one puts the behaviour
 * on a unit's scene object, the other turns the ordered missile target type into the one that
 * applies. The table is filled once, when the class is initialised, and Find only reads it.
 * Building it creates no behaviour, as that waits until a caller invokes the delegate.
 */
namespace Saltwing.Battle;

/// <summary>What drives each kind of unit and how missiles may lock it. A new kind is one line here.</summary>
public static class UnitKinds
{
    public sealed record Kind(Func<SceneObject, UnitBehaviour> Behaviour, Func<MisTgtType, MisTgtType?> LockRule);

    /// <summary>
    /// Must stay above the table: static fields are initialised in textual order, so below it the
    /// records would hold null rules. Only asOrdered looks at its argument: air stays air, but
    /// cantLock becomes null.
    /// </summary>
    static readonly Func<MisTgtType, MisTgtType?> air = static _ => MisTgtType.air, never = static _ => null, hidden = static _ => MisTgtType.cantLock,
        asOrdered = static rule => rule == MisTgtType.cantLock ? null : rule;

    /// <summary>
    /// A repeated pair does not throw; the later line replaces the earlier one.
    /// </summary>
    static readonly Dictionary<(UnitType, UnitSpecificType), Kind> kinds = new()
    {
        [(UnitType.PlayerPlane, UnitSpecificType.Planes)] = Of<MyPlaneBehaviour>(never),
        [(UnitType.AIPlane, UnitSpecificType.Planes)] = Of<AIPlaneBehaviour>(air),
        [(UnitType.AIPlane, UnitSpecificType.RobotPlanes)] = Of<RobotPlaneBehaviour>(air),
        [(UnitType.AIPlane, UnitSpecificType.Pilotless)] = Of<PilotlessUnitAction>(air),
        [(UnitType.AIPlane, UnitSpecificType.UAV)] = Of<UAVUnitAction>(air),
        [(UnitType.AISea, UnitSpecificType.AirDefenseGun)] = Of<AirDefenseGunBehaviour>(asOrdered),
        [(UnitType.AISea, UnitSpecificType.AirDefenceMissile)] = Of<AirDefenseMissileBehaviour>(asOrdered),
        [(UnitType.AISea, UnitSpecificType.RadarUnit)] = Of<RadarUnitAction>(air),
        [(UnitType.AISea, UnitSpecificType.Ship)] = Of<ShipUnitAction>(air),
        [(UnitType.AISea, UnitSpecificType.LandMine)] = Of<LandmineUnitAction>(air),
        [(UnitType.AISea, UnitSpecificType.Missile)] = Of<MissileUnitAction>(air),
        [(UnitType.AISea, UnitSpecificType.Weakness)] = Of<WeaknessUnitAction>(air),
        [(UnitType.AISea, UnitSpecificType.WarShip)] = Of<WarShipUnitAction>(hidden),
        [(UnitType.AISea, UnitSpecificType.WarShip2)] = Of<WarShip2UnitAction>(air),
        [(UnitType.AIGround, UnitSpecificType.LockedTank)] = Of<LockedTankUnitAction>(air),
        [(UnitType.AIGround, UnitSpecificType.Stronghold)] = Of<StrongholdUnitAction>(hidden),
        [(UnitType.AIGround, UnitSpecificType.Lighthouse)] = Of<LighthouseUnitAction>(never),
        [(UnitType.AIGround, UnitSpecificType.Tank)] = Of<TankUnitAction>(air),
        [(UnitType.AIGround, UnitSpecificType.Building)] = Of<BuidingUnitAction>(air),
        [(UnitType.AIGround, UnitSpecificType.LaunchPad)] = Of<LaunchPadUnitAction>(air),
    };

    /// <summary>
    /// Null for a pair without a line, such as AIGround with LandMine, which is listed under AISea
    /// only.
    /// </summary>
    public static Kind? Find(UnitType type, UnitSpecificType specific) => kinds.GetValueOrDefault((type, specific));

    static Kind Of<T>(Func<MisTgtType, MisTgtType?> lockRule) where T : UnitBehaviour, new() =>
        new(static unit => unit.GetOrAdd<T>(), lockRule);
}
