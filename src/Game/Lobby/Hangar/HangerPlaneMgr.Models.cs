using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Special weapons on a plane in the hangar, or 0 for an empty pylon.</summary>
public sealed class HangarSpecialWeapon
{
    public int pos1ID, pos2ID;

    /// <summary>The ordinary missile of the loadout. Some special weapons show more of these.</summary>
    public int missileID;
}

/// <summary>Models of the hangar, created when they are first needed.</summary>
public sealed partial class HangerPlaneMgr
{
    /// <summary>Scale of planes in the hangar, relative to the table.</summary>
    const float PlaneShare = 0.72f;

    readonly Dictionary<string, SceneObject> hangerPlanes = [], hangerMissile = [], hangerWeapon = [];

    public Dictionary<string, HangarSpecialWeapon> hangerSpeWeapons { get; } = [];

    public SceneObject? GetPlaneObj(string planeId, string skin, SceneObject? parent, Vector3 position, Vector3 rotation, Vector3 scale)
    {
        scale *= PlaneShare;
        if (!hangerPlanes.TryGetValue(planeId, out SceneObject? model) || !model.Exists())
        {
            model = PlaneStand.CreatePlaneModel(planeId, position, rotation, scale, skin, parent);
            if (model is null)
                return null;
            PlaneModels.Park(model);
            model.Add(new SkinChg(skin));
            return hangerPlanes[planeId] = model;
        }
        ChgPlaneSkin(planeId, skin);
        if (parent is not null)
            model.SetParent(parent);
        model.SetLocalPose(position, Space.Euler(rotation));
        model.LocalScale = scale;
        model.Active = true;
        return model;
    }

    public SceneObject? CreateMissile(string id, SceneObject? parent, in ModelPose pose) =>
        Cached(hangerMissile, id, parent, pose, static id => PlaneOutSideCtrl.CreateMissileModel(id));

    public SceneObject? CreateCannon(string id, SceneObject? parent, in ModelPose pose) =>
        Cached(hangerMissile, id, parent, pose, static id => PlaneOutSideCtrl.CreateCannonModel(id));

    public SceneObject? CreateSpecialWeapon(string id, SceneObject? parent, in ModelPose pose) =>
        Cached(hangerWeapon, id, parent, pose, static id => SpecialWeaponMgr.Instance.tableData.Find(id) is { } row ? DisplayModels.Special(row) : null);

    /// <summary>Changes the paint of a plane that was shown before.</summary>
    public void ChgPlaneSkin(string planeId, string skin)
    {
        if (skin.Length > 0)
            hangerPlanes[planeId].Get<SkinChg>()?.ChgSkinId(skin);
    }

    public void EquipMissile(string planeId, SceneObject model, string missileId)
    {
        if (PlaneConfigureMgr.Instance.GetPlaneCode(planeId) is { showMissile: true })
            PlaneOutSideCtrl.MountMissiles(model, missileId);
    }

    public void UnEquipMissile(SceneObject model) => PlaneOutSideCtrl.UnmountMissiles(model);

    /// <summary>Mounts a special weapon, unless it is already there.</summary>
    public void EquipSpecial(string planeId, SceneObject model, int specialId, int position, int missileId)
    {
        HangarSpecialWeapon mounted = hangerSpeWeapons.TryGetValue(planeId, out HangarSpecialWeapon? known) ? known : hangerSpeWeapons[planeId] = new();
        ref int place = ref position == 2 ? ref mounted.pos2ID : ref mounted.pos1ID;
        if (place == specialId && (mounted.missileID == missileId || SpecialWeaponMgr.Instance.GetById(specialId) is { modelIndex: > 0 }))
            return;
        place = specialId;
        PlaneOutSideCtrl.SetupSpecialWeapon(specialId.ToString(CultureInfo.InvariantCulture), model, position,
            missileId.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Sets the layer of an object and everything below it.</summary>
    public static void ChangeLayer(SceneObject thing, int layer)
    {
        foreach (SceneObject child in thing.Children)
            ChangeLayer(child, layer);
        thing.Layer = layer;
    }

    /// <summary>Lets a model turn inside a window. Chips only swing, because they are flat and have no back.</summary>
    public static void ShowModel(SceneObject thing, GoodsType type)
    {
        const float DegreesASecond = 40f, FlatDegrees = 38f, FlatSeconds = 7f;
        thing.Add(type == GoodsType.CHIP_TYPE ? new SlowDrift(FlatDegrees, FlatSeconds) : (Component)new Turning(Vector3.UnitY * DegreesASecond));
    }

    /// <summary>Shows the plane of a loadout with its weapons.</summary>
    public void ShowArmed(MSG_QX_PLANE_CFG_DATA_R loadout)
    {
        if (CreateModelByPos(GoodsType.PLANE_TYPE, loadout.nPlaneId, loadout.nSkin) is { } model)
            Arm(model, loadout);
    }

    /// <summary>Mounts the weapons of a loadout and removes all others.</summary>
    void Arm(SceneObject model, MSG_QX_PLANE_CFG_DATA_R loadout)
    {
        string plane = loadout.nPlaneId.ToString(CultureInfo.InvariantCulture);
        if (loadout.nMisId > 0)
            EquipMissile(plane, model, loadout.nMisId.ToString(CultureInfo.InvariantCulture));
        else
            UnEquipMissile(model);
        foreach (var (special, position) in ((int, int)[])[(loadout.nSpecId0, 1), (loadout.nSpecId1, 2)])
        {
            if (special >= 1)
                EquipSpecial(plane, model, special, position, loadout.nMisId);
            else
                PlaneOutSideCtrl.UnmountSpecialWeapon(plane, model, position);
        }
        if (hangerSpeWeapons.TryGetValue(plane, out HangarSpecialWeapon? mounted))
            mounted.missileID = loadout.nMisId;
    }

    static SceneObject? Cached(Dictionary<string, SceneObject> made, string id, SceneObject? parent, in ModelPose pose, Func<string, SceneObject?> make)
    {
        if (!made.TryGetValue(id, out SceneObject? model) || !model.Exists())
        {
            model = make(id);
            if (model is null)
                return null;
            made[id] = model;
        }
        model.Active = true;
        if (parent is not null)
            model.SetParent(parent);
        model.SetLocalPose(pose.Position, Space.Euler(pose.Rotation));
        model.LocalScale = new Vector3(pose.Scale);
        return model;
    }
}

/// <summary>Keeps the hangar's records of mounted weapons up to date.</summary>
public static partial class PlaneOutSideCtrl
{
    public static void UnmountSpecialWeapon(string planeId, SceneObject model, int position)
    {
        UnmountSpecialWeapon(model, position);
        if (!HangerPlaneMgr.Exist || !HangerPlaneMgr.Instance.hangerSpeWeapons.TryGetValue(planeId, out HangarSpecialWeapon? mounted))
            return;
        if (position == 2)
            mounted.pos2ID = 0;
        else
            mounted.pos1ID = 0;
    }
}
