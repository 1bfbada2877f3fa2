/*
 * Maps a unit kind to the factory that builds it, so callers need no switch over kinds. With a
 * SiteFactory, CreateUnit must come first, because SetupUnit works on the scene object that it
 * returned and fills in camp, target type and combat id.
 */
namespace Saltwing.Battle;

/// <summary>Who makes what. A new kind of unit is one line here and one in <see cref="UnitKinds"/>.</summary>
public sealed class UnitFactoryMgr : Singleton<UnitFactoryMgr>
{
    /// <summary>
    /// The UnitType given here only reaches UnitWrap.Init; it does not choose the body. Without a
    /// template the body path is BodyPaths.Unit plus the kind, while Building derives its model
    /// name from the order's grade.
    /// </summary>
    readonly Dictionary<UnitSpecificType, UnitFactory> factories = new()
    {
        [UnitSpecificType.Planes] = new AIPlaneFactory(),
        [UnitSpecificType.RobotPlanes] = new AIRobotFactory(),
        [UnitSpecificType.Pilotless] = new PilotlessUnitCreator(),
        [UnitSpecificType.UAV] = new SiteFactory(UnitType.AIPlane),
        [UnitSpecificType.AirDefenseGun] = new SiteFactory(UnitType.AISea),
        [UnitSpecificType.AirDefenceMissile] = new SiteFactory(UnitType.AISea),
        [UnitSpecificType.RadarUnit] = new SiteFactory(UnitType.AISea),
        [UnitSpecificType.Ship] = new SiteFactory(UnitType.AISea),
        [UnitSpecificType.LandMine] = new SiteFactory(UnitType.AISea),
        [UnitSpecificType.Missile] = new SiteFactory(UnitType.AISea),
        [UnitSpecificType.WarShip] = new SiteFactory(UnitType.AISea),
        [UnitSpecificType.WarShip2] = new SiteFactory(UnitType.AISea),
        [UnitSpecificType.Weakness] = new SiteFactory(UnitType.AISea),
        [UnitSpecificType.LockedTank] = new SiteFactory(UnitType.AIGround),
        [UnitSpecificType.Stronghold] = new SiteFactory(UnitType.AIGround),
        [UnitSpecificType.Lighthouse] = new SiteFactory(UnitType.AIGround),
        [UnitSpecificType.Tank] = new SiteFactory(UnitType.AIGround),
        [UnitSpecificType.LaunchPad] = new SiteFactory(UnitType.AIGround),
        [UnitSpecificType.Building] = new SiteFactory(UnitType.AIGround, static order => BodyPaths.Building + BuidingAttrMgr.GetInst().GetModelName(order.grade)),
    };

    /// <summary>
    /// Gives null for a kind that has no entry, so the caller must check the result.
    /// </summary>
    public UnitFactory? GetFactory(UnitSpecificType kind) => factories.GetValueOrDefault(kind);
}
