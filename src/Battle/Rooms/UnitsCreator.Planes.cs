/*
 * Builds the plane for a participant: the local player's own, a remote player's or a robot's. The
 * local plane comes from BuildPlayerPlaneRig and is recorded in FightUnitsInfo before PlayerReady
 * is told. Remote and robot planes share two steps: PlaceOther creates and names the body, then
 * Join initialises the unit, registers it in its camp and copies its health. Creation yields null
 * when no plane could be built, so callers must check the result.
 */
namespace Saltwing.Battle;

/// <summary>The player's plane is complete: whoever shows it can take it over.</summary>
public readonly record struct PlayerReady(SceneObject Plane);

/// <summary>The planes of players.</summary>
public static partial class UnitsCreator
{
    public static SceneObject? CreateRoomPlane(PlayerConfigure who, bool isLocal) =>
        isLocal ? CreatePlayerPlane(who) : CreateRemotePlane(who);

    /// <summary>The plane that is flown here.</summary>
    public static SceneObject? CreatePlayerPlane(PlayerConfigure who)
    {
        // Must come first: the camp is read below for the shared record, the registration and
        // Init, and none of them should see NULL.
        if (who.Camp == Camps.NULL)
            who.Camp = Camps.Blue;
        FightUnitsInfo units = FightUnitsInfo.inst;
        if (BuildPlayerPlaneRig(who.PlaneId, who.Position, who.Rotation) is not { } plane)
            return null;
        // The shared record is filled only once the rig exists, so a failed build leaves the
        // previous values in place.
        units.camp = who.Camp;
        units.CurrentPlaneName = who.PlaneId;
        units.Pilot = who;
        units.CurPlaneType = PlaneTypeOf(who);
        Messenger.BroadcastEvent(FightConst.PLAYER_PLANE_TYPE, units.CurPlaneType);
        plane.Name = who.UserId;
        UnitWrap wrap = plane.Get<UnitWrap>()!;
        RegisterInCamp(plane, who.Camp, wrap);
        wrap.Init(UnitType.PlayerPlane, UnitSpecificType.Planes, who.Camp, who.PlaneId, who.NickName, UserNumber(who), MisTgtType.air, units.CurPlaneType);
        UnitAttribute own = wrap.unitAction.unitProperty;
        // A positive MaxHp means that the configuration brings health, which is put on the plane.
        // With 0 the copy runs the other way, and the configuration takes the plane's own values.
        if (who.MaxHp > 0f)
            TakeHealth(wrap.unitAction, who);
        else
            (who.Hp, who.MaxHp, who.Shield, who.MaxShield) = (own.Hp, own.MaxHp, own.Shield, own.MaxShield);
        units.Player = plane;
        Messenger.Tell(new PlayerReady(plane));
        wrap.unitAction.id = who.ActorNumber;
        return plane;
    }

    /// <summary>Another player's plane; what it does comes over the net.</summary>
    public static SceneObject? CreateRemotePlane(PlayerConfigure who)
    {
        if (PlaceOther(who) is not { } plane)
            return null;
        // The body may carry an AI pilot, which would steer against the movements that arrive over
        // the net.
        if (plane.Get<PlaneAICtrl>() is { } pilot)
            pilot.Destroy();
        // When Join returns null it has already destroyed the plane, so nothing is left to clean
        // up here.
        return Join(plane, who, UnitType.RemotePlayerPlane, UnitSpecificType.Planes, PlaneTypeOfSpecials(who)) is null ? null : plane;
    }

    /// <summary>A robot in the place of a player.</summary>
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
        pilot.Enabled = aiEnabled;
        // Join has copied the health once already. It is copied again after the grade calls, so
        // that the configured values stand whatever those calls have set.
        TakeHealth(action, who);
        return plane;
    }

    /// <summary>Some special weapons make another kind of plane.</summary>
    public static PlaneType PlaneTypeOfSpecial(int specialWeaponId) =>
        specialWeaponId < 1 ? PlaneType.Fighter : SpecialWeaponMgr.GetInst().GetById(specialWeaponId)?.weaponType switch
        {
            nameof(SpecialWeaponType.UpSpeedInvisible) => PlaneType.InvisibleFighter,
            nameof(SpecialWeaponType.AntiInvisibleEquipment) => PlaneType.Scout,
            _ => PlaneType.Fighter,
        };

    /// <summary>
    /// A transport stays a transport whatever weapons it carries. Other planes, and ids without a
    /// row, are judged by their special weapons.
    /// </summary>
    static PlaneType PlaneTypeOf(PlayerConfigure who) =>
        PlaneConfigureMgr.GetInst().GetPlaneCode(who.PlaneId) is { planeType: (int)PlaneType.Transport }
            ? PlaneType.Transport
            : PlaneTypeOfSpecials(who);

    /// <summary>
    /// The first slot wins unless it yields Fighter. With ids 0 and 7, slot 0 gives Fighter because
    /// 0 is below 1, so weapon 7 decides.
    /// </summary>
    static PlaneType PlaneTypeOfSpecials(PlayerConfigure who)
    {
        PlaneType first = PlaneTypeOfSpecial(who.SpecialWeapon0);
        return first != PlaneType.Fighter ? first : PlaneTypeOfSpecial(who.SpecialWeapon1);
    }

    /// <summary>
    /// Creates the body from the model named in the plane's row. A missing row or template is
    /// logged and gives null.
    /// </summary>
    static SceneObject? PlaceOther(PlayerConfigure who)
    {
        if (who.Camp == Camps.NULL)
            who.Camp = Camps.Blue;
        if (PlaneConfigureMgr.GetInst().GetPlaneCode(who.PlaneId) is not { } row
            || Templates.Create(FightConst.PATH_PLANE_BODY + row.model, who.Position, who.Rotation) is not { } plane)
        {
            MyDebug.Debug.LogError($"there is no plane {who.PlaneId}");
            return null;
        }
        plane.Name = who.UserId;
        return plane;
    }

    static UnitBehaviour? Join(SceneObject plane, PlayerConfigure who, UnitType type, UnitSpecificType kind, PlaneType planeType)
    {
        UnitWrap wrap = plane.Get<UnitWrap>()!;
        wrap.Init(type, kind, who.Camp, who.PlaneId, who.NickName, UserNumber(who), MisTgtType.air, planeType);
        // Checked before the registration, so that a plane without a behaviour is destroyed
        // without having entered its camp.
        if (wrap.unitAction is not { } action)
        {
            plane.Destroy();
            return null;
        }
        RegisterInCamp(plane, who.Camp, wrap);
        (action.id, action.skin) = (who.ActorNumber, who.SkinId);
        TakeHealth(action, who);
        return action;
    }

    /// <summary>
    /// Copies the values unclamped, then refreshes armour and shield, which must follow the
    /// assignments to reflect them.
    /// </summary>
    static void TakeHealth(UnitBehaviour unit, PlayerConfigure who)
    {
        UnitAttribute own = unit.unitProperty;
        own.Hp = who.Hp;
        (own.MaxHp, own.Shield, own.MaxShield) = (who.MaxHp, who.Shield, who.MaxShield);
        unit.ArmorFresh();
        unit.RefreshShield();
    }

    internal static int LocalUser => UserNumber(FightUnitsInfo.inst.Pilot);

    /// <summary>
    /// Text that is no int gives 0: "42" becomes 42, while "abc", null and "3000000000", which
    /// overflows, become 0. Different users can therefore share the number 0.
    /// </summary>
    static int UserNumber(PlayerConfigure who) => int.TryParse(who.UserId, CultureInfo.InvariantCulture, out int id) ? id : 0;
}
