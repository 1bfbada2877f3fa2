/*
 * Builds the scene objects of computer-flown planes in two steps: the body gets its identity
 * through UnitWrap.Init, then SeatPilot gives it orders, weapons and a place in its camp. Fighters
 * and robots take both steps inside Create, which returns null when the plane can't be made.
 * Drones split them: CreateUnit makes only the bare body, and SetupUnit must run on it before it
 * has a pilot.
 */
namespace Saltwing.Battle;

/// <summary>Base of the factories that create planes with an AI pilot.</summary>
public abstract class PilotedPlaneFactory : UnitFactory
{
    protected static SceneObject? Create(UnitCreateInfo order, string planeCode, string alias, bool expert)
    {
        if (PlaneConfigureMgr.Instance.GetPlaneCode(planeCode) is not { } plane
            || Make(FightConst.PATH_PLANE_BODY + plane.model, order, planeCode) is not { } made)
        {
            // Reached for an unknown code as well as for a body that could not be made.
            Log.Error($"there is no plane {planeCode}");
            return null;
        }
        UnitWrap wrap = made.Get<UnitWrap>()!;
        wrap.Init(UnitType.AIPlane, order.specificType, order.camp, planeCode, alias,
            UnitsCreator.LocalUser, MisTgtType.air, PlaneType.Fighter);
        // unitAction is read only after Init. A body with any other action can't take a pilot, so
        // it is destroyed rather than left in the scene without one.
        if (wrap.unitAction is not PlaneBehaviour action)
        {
            made.Destroy();
            return null;
        }
        action.SetGrade(order.grade);
        SeatPilot(made, action, order, FireType.All, expert);
        return made;
    }

    /// <summary>
    /// Expects a body that carries a PlaneAICtrl, and an action that already has its grade.
    /// </summary>
    protected static void SeatPilot(SceneObject plane, PlaneBehaviour action, UnitCreateInfo order, FireType weapons, bool expert)
    {
        PlaneAICtrl pilot = plane.Get<PlaneAICtrl>()!;
        pilot.Init(order.doAttack, weapons);
        pilot.SetGrade(order.grade, expert);
        pilot.SetActionAndProperty(action, order.grade);
        UnitsCreator.RegisterInCamp(plane, order.camp, action.unitManager);
        action.combatId = order.combatId;
    }
}

/// <summary>Creates enemy and friendly fighters. The model is picked at random from the planes of their grade.</summary>
public sealed class AIPlaneFactory : PilotedPlaneFactory
{
    public override SceneObject? CreateUnit(UnitCreateInfo order)
    {
        AiPlaneAttrMgr grades = AiPlaneAttrMgr.Instance;
        if (grades.GetById(order.grade) is not { planeCodes.Length: > 0 } row)
            return null;
        // Drawn once and used twice, so that the name belongs to the model.
        string code = grades.RandomPlaneCode(row);
        return Create(order, code, PlaneConfigureMgr.Instance.GetPlaneName(code), expert: false);
    }
}

/// <summary>Creates the robot planes of a mission, which fly like a human player.</summary>
public sealed class AIRobotFactory : PilotedPlaneFactory
{
    public override SceneObject? CreateUnit(UnitCreateInfo order) =>
        order.code is { } code ? Create(order, code, I18n.Translate("battle/robotName"), expert: true) : null;
}

/// <summary>Creates swarms of drones, which fly and fight as one plane.</summary>
public sealed class PilotlessUnitCreator : PilotedPlaneFactory
{
    public override SceneObject? CreateUnit(UnitCreateInfo order) =>
        Make(BodyPaths.Unit + UnitSpecificType.Pilotless, order);

    public override void SetupUnit(SceneObject unit, UnitCreateInfo order)
    {
        UnitWrap wrap = unit.Get<UnitWrap>()!;
        wrap.Init(UnitType.AIPlane, order.specificType, order.camp, "", "", UnitsCreator.LocalUser, MisTgtType.air, PlaneType.Fighter);
        // A hard cast, unlike the check in Create: a drone body with another kind of action throws
        // here.
        var action = (PlaneBehaviour)wrap.unitAction;
        action.SetGrade(order.grade);
        SeatPilot(unit, action, order, FireType.Cannon, expert: false);
    }
}
