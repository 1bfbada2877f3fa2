namespace Saltwing.Battle;

/// <summary>Makes the units of a battle. Missions, buffs and units that launch others all order them here.</summary>
public static class UnitsCreator
{
    public static SceneObject? CreateUnit(UnitCreateInfo order)
    {
        if (UnitFactoryMgr.GetFactory(order.specificType) is not { } factory)
        {
            Log.Error($"nobody makes a {order.specificType}");
            return null;
        }
        if (UnitFactoryMgr.Find(order.specificType) is { Row: { } row } && row(order.grade) is null)
        {
            Log.Error($"there is no {order.specificType} {order.grade}: it is left out");
            return null;
        }
        SceneObject? unit = factory.CreateUnit(order);
        if (unit is not null && !order.isLock)
            factory.SetupUnit(unit, order);
        return unit;
    }

    /// <summary>A plane of the computer that comes flying toward something.</summary>
    public static SceneObject? SendPlane(int grade, Camps camp, Vector3 from, Vector3 toward) => CreateUnit(new UnitCreateInfo
    {
        specificType = UnitSpecificType.Planes, grade = grade, camp = camp, position = from, rotation = Space.Look(toward - from),
    });

    /// <summary>Completes a unit that was ordered locked.</summary>
    public static void SetupUnit(SceneObject unit, UnitCreateInfo order) =>
        UnitFactoryMgr.GetFactory(order.specificType)?.SetupUnit(unit, order);

    internal static int LocalUser => FightUnitsInfo.Instance.Pilot.UserNumber;

    /// <summary>Camps are seen from the player: his own is blue, whatever its name.</summary>
    public static string TagOf(Camps camp) => camp == Camps.Yellow ? FightConst.TAG_YELLOW
        : camp == FightUnitsInfo.Instance.camp ? FightConst.TAG_BLUE
        : FightConst.TAG_RED;

    public static void RegisterInCamp(SceneObject unit, Camps camp, UnitWrap wrap)
    {
        unit.Tag = TagOf(camp);
        FightUnitsInfo.Instance.GetUnitByCamp(camp)?.Add(wrap);
    }
}
