/*
 * Creates the local player's plane and announces it with PlayerReady. CreatePlayerPlane builds the
 * rig, stores the pilot's choices in FightUnitsInfo, initialises the unit from them, settles its
 * health and only then publishes the plane as Player. The order matters, because the plane's Init
 * reads the stored choices. The plane type comes from the plane's table row if that is a
 * transport, otherwise from the two special weapons.
 */
namespace Saltwing.Battle;

/// <summary>Sent when the player's plane is complete and can be used by the camera and the display.</summary>
public readonly record struct PlayerReady(SceneObject Plane);

/// <summary>Creation of the local player's plane.</summary>
public static class PlayerPlanes
{
    /// <summary>Offset of the model, slightly to the side, so that the tail does not cover the gun sight.</summary>
    static readonly Vector3 modelPlace = new(0.05f, 0f, 0f);

    extension(UnitsCreator)
    {
        /// <summary>Creates the local player's plane.</summary>
        public static SceneObject? CreatePlayerPlane(PlayerConfigure who)
        {
            if (who.Camp == Camps.NULL)
                who.Camp = Camps.Blue;
            FightUnitsInfo units = FightUnitsInfo.Instance;
            // Built before anything is written to FightUnitsInfo, so an unknown plane id returns
            // null and leaves the stored name, pilot and type as they were.
            if (UnitsCreator.BuildPlayerPlaneRig(who.PlaneId, who.Position, who.Rotation) is not { } plane)
                return null;
            units.camp = who.Camp;
            // MyPlaneBehaviour.Init builds its attribute records from CurrentPlaneName and Pilot,
            // so both must be set before wrap.Init.
            units.CurrentPlaneName = who.PlaneId;
            units.Pilot = who;
            units.CurPlaneType = PlaneTypeOf(who);
            Messenger.BroadcastEvent(FightConst.PLAYER_PLANE_TYPE, units.CurPlaneType);
            plane.Name = who.UserId;
            UnitWrap wrap = plane.Get<UnitWrap>()!;
            UnitsCreator.RegisterInCamp(plane, who.Camp, wrap);
            wrap.Init(UnitType.PlayerPlane, UnitSpecificType.Planes, who.Camp, who.PlaneId, who.NickName, who.UserNumber, MisTgtType.air, units.CurPlaneType);
            UnitAttribute own = wrap.unitAction.unitProperty;
            // A positive MaxHp means that the configuration brings its own health, which replaces
            // the plane's. Otherwise the values go the other way, and who receives those of the
            // fresh records.
            if (who.MaxHp > 0f)
                wrap.unitAction.TakeHealth(who);
            else
                (who.Hp, who.MaxHp, who.Shield, who.MaxShield) = (own.Hp, own.MaxHp, own.Shield, own.MaxShield);
            units.Player = plane;
            Messenger.Tell(new PlayerReady(plane));
            wrap.unitAction.id = who.ActorNumber;
            return plane;
        }

        public static SceneObject? BuildPlayerPlaneRig(string planeId, Vector3 position, Quaternion rotation)
        {
            if (PlaneConfigureMgr.Instance.GetPlaneCode(planeId) is not { } row)
            {
                Log.Error($"there is no plane {planeId}");
                return null;
            }
            // A missing model is tolerated: the rig is still created, and its collider and
            // components come from the template that PlayerBody registers.
            SceneObject? model = Templates.Find(FightConst.PATH_PLANE_MODEL + row.model)?.Invoke();
            SceneObject rig = Templates.Create(FightConst.PATH_PLAYER_RIG, position, rotation)!;
            if (model is not null)
            {
                model.SetParent(rig.FindDeep(PlayerRig.RealModel), keepWorldPose: false);
                model.SetLocalPose(modelPlace, Quaternion.Identity);
            }
            rig.Get<PlayerPlaneCompentMgr>()!.PreInit();
            return rig;
        }

        /// <summary>Type of plane that results from a special weapon. Some special weapons turn a fighter into another type.</summary>
        public static PlaneType PlaneTypeOfSpecial(int specialWeaponId) =>
            specialWeaponId < 1 ? PlaneType.Fighter : SpecialWeaponMgr.Instance.GetById(specialWeaponId)?.weaponType switch
            {
                nameof(SpecialWeaponType.UpSpeedInvisible) => PlaneType.InvisibleFighter,
                nameof(SpecialWeaponType.AntiInvisibleEquipment) => PlaneType.Scout,
                _ => PlaneType.Fighter,
            };

        // The first slot wins if it changes the type. With UpSpeedInvisible in slot 0 and
        // AntiInvisibleEquipment in slot 1 the result is InvisibleFighter; with slot 0 empty (id
        // 0) it is Scout.
        internal static PlaneType PlaneTypeOfSpecials(PlayerConfigure who)
        {
            PlaneType first = UnitsCreator.PlaneTypeOfSpecial(who.SpecialWeapon0);
            return first != PlaneType.Fighter ? first : UnitsCreator.PlaneTypeOfSpecial(who.SpecialWeapon1);
        }
    }

    /// <summary>
    /// Transport is tested first, so special weapons cannot turn a transport into another type.
    /// PlayerPlaneCommondMgr refuses cannon, missiles and manoeuvres for that type.
    /// </summary>
    static PlaneType PlaneTypeOf(PlayerConfigure who) =>
        PlaneConfigureMgr.Instance.GetPlaneCode(who.PlaneId) is { planeType: (int)PlaneType.Transport }
            ? PlaneType.Transport
            : UnitsCreator.PlaneTypeOfSpecials(who);

    internal static void TakeHealth(this UnitBehaviour unit, PlayerConfigure who)
    {
        UnitAttribute own = unit.unitProperty;
        own.Hp = who.Hp;
        (own.MaxHp, own.Shield, own.MaxShield) = (who.MaxHp, who.Shield, who.MaxShield);
        // The player's plane broadcasts its current values in these two calls, so they must follow
        // the assignments. Init has already broadcast the HP of the fresh record.
        unit.ArmorFresh();
        unit.RefreshShield();
    }
}
