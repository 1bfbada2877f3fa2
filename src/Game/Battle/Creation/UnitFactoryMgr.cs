namespace Saltwing.Game;

/// <summary>Who makes what. A new kind of unit is one line here and one in <see cref="UnitKinds"/>.</summary>
public sealed class UnitFactoryMgr : Singleton<UnitFactoryMgr>
{
    readonly Dictionary<UnitSpecificType, UnitFactory> factories = new()
    {
        [UnitSpecificType.Planes] = new AIPlaneFactory(),
        [UnitSpecificType.RobotPlanes] = new AIRobotFactory(),
        [UnitSpecificType.Pilotless] = new PilotlessUnitCreator(),
        [UnitSpecificType.UAV] = new SiteFactory(UnitType.AIPlane),
    };

    public UnitFactory? GetFactory(UnitSpecificType kind) => factories.GetValueOrDefault(kind);
}
