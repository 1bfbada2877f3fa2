/*
 * Builds planes from a player's configuration in two steps that remote and robot planes share:
 * PlaceOther creates and names the body, then Join gives it its unit behaviour and registers it in
 * its camp. A remote plane loses its AI pilot in between, while a robot's pilot is set up
 * afterwards with the behaviour from Join. If either step fails, the result is null, so callers
 * must be ready for no plane.
 */
namespace Saltwing.Battle;

/// <summary>Creates the planes of other players and of robots.</summary>
public static class OtherPlanes
{
    extension(UnitsCreator)
    {
        public static SceneObject? CreateRoomPlane(PlayerConfigure who, bool isLocal) =>
            isLocal ? UnitsCreator.CreatePlayerPlane(who) : UnitsCreator.CreateRemotePlane(who);

        /// <summary>Creates another player's plane. Its actions come over the network.</summary>
        public static SceneObject? CreateRemotePlane(PlayerConfigure who)
        {
            if (PlaceOther(who) is not { } plane)
                return null;
            // The body may come with an AI pilot, which would compete with the poses that the room
            // sends.
            if (plane.Get<PlaneAICtrl>() is { } pilot)
                pilot.Destroy();
            return Join(plane, who, UnitType.RemotePlayerPlane, UnitSpecificType.Planes, UnitsCreator.PlaneTypeOfSpecials(who)) is null ? null : plane;
        }

        /// <summary>Creates the plane of a robot that takes the place of a player.</summary>
        public static SceneObject? CreateRobotPlane(PlayerConfigure who, bool aiEnabled)
        {
            if (PlaceOther(who) is not { } plane
                || Join(plane, who, UnitType.AIPlane, UnitSpecificType.RobotPlanes, PlaneType.Fighter) is not PlaneBehaviour action)
                return null;
            action.SetGrade(who.Grade);
            PlaneAICtrl pilot = plane.Get<PlaneAICtrl>()!;
            pilot.Init(true, FireType.All);
            pilot.SetGrade(who.Grade, false);
            pilot.SetActionAndProperty(action, who.Grade);
            // The pilot is set up in full either way; only its running depends on the caller.
            pilot.Enabled = aiEnabled;
            action.TakeHealth(who);
            return plane;
        }
    }

    static SceneObject? PlaceOther(PlayerConfigure who)
    {
        if (who.Camp == Camps.NULL)
            who.Camp = Camps.Blue;
        if (PlaneConfigureMgr.Instance.GetPlaneCode(who.PlaneId) is not { } row
            || Templates.Create(FightConst.PATH_PLANE_BODY + row.model, who.Position, who.Rotation) is not { } plane)
        {
            Log.Error($"there is no plane {who.PlaneId}");
            return null;
        }
        // Missile events name their target by this, so it has to be the user's id.
        plane.Name = who.UserId;
        return plane;
    }

    static UnitBehaviour? Join(SceneObject plane, PlayerConfigure who, UnitType type, UnitSpecificType kind, PlaneType planeType)
    {
        UnitWrap wrap = plane.Get<UnitWrap>()!;
        wrap.Init(type, kind, who.Camp, who.PlaneId, who.NickName, who.UserNumber, MisTgtType.air, planeType);
        if (wrap.unitAction is not { } action)
        {
            // The body is already in the scene and would stay there without a behaviour or a camp.
            plane.Destroy();
            return null;
        }
        UnitsCreator.RegisterInCamp(plane, who.Camp, wrap);
        (action.id, action.skin) = (who.ActorNumber, who.SkinId);
        action.TakeHealth(who);
        return action;
    }
}
