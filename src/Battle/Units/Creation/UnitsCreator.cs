namespace Saltwing.Battle;

/// <summary>Creates the units of a battle, ordered by missions, buffs and units that launch others.</summary>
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

    /// <summary>Creates an AI plane that flies towards a place.</summary>
    public static SceneObject? SendPlane(int grade, Camps camp, Vector3 from, Vector3 toward) => CreateUnit(new UnitCreateInfo
    {
        specificType = UnitSpecificType.Planes, grade = grade, camp = camp, position = from, rotation = Space.Look(toward - from),
    });

    /// <summary>Completes a unit that was created with isLock.</summary>
    public static void SetupUnit(SceneObject unit, UnitCreateInfo order) =>
        UnitFactoryMgr.GetFactory(order.specificType)?.SetupUnit(unit, order);

    internal static int LocalUser => FightUnitsInfo.Instance.Pilot.UserNumber;

    /// <summary>Tag of a camp as the player sees it: the player's own camp is always blue.</summary>
    public static string TagOf(Camps camp) => camp == Camps.Yellow ? FightConst.TAG_YELLOW
        : camp == FightUnitsInfo.Instance.camp ? FightConst.TAG_BLUE
        : FightConst.TAG_RED;

    public static void RegisterInCamp(SceneObject unit, Camps camp, UnitWrap wrap)
    {
        unit.Tag = TagOf(camp);
        FightUnitsInfo.Instance.GetUnitByCamp(camp)?.Add(wrap);
    }
}
