using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>What hangs on the special positions of a shown plane; 0 for nothing.</summary>
public sealed class HangarSpecialWeapon
{
    public int pos1ID, pos2ID;

    /// <summary>The ordinary missile beside them: some carry more of it.</summary>
    public int missileID;
}

/// <summary>The models, each made when it is first wanted.</summary>
public sealed partial class HangerPlaneMgr
{
    /// <summary>Planes are shown a little smaller than the tables say.</summary>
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

    /// <summary>Paints a plane that was shown before.</summary>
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

    /// <summary>What hangs there already stays.</summary>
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

    /// <summary>The thing itself comes last, so that nothing below it is missed.</summary>
    public static void ChangeLayer(SceneObject thing, int layer)
    {
        foreach (SceneObject child in thing.Children)
            ChangeLayer(child, layer);
        thing.Layer = layer;
    }

    /// <summary>Lets a thing turn that a window shows inside itself. Chips are flat and have nothing on their back.</summary>
    public static void ShowModel(SceneObject thing, GoodsType type)
    {
        const float DegreesASecond = 40f, FlatDegrees = 38f, FlatSeconds = 7f;
        thing.Add(type == GoodsType.CHIP_TYPE ? new SlowDrift(FlatDegrees, FlatSeconds) : (Component)new Turning(Vector3.UnitY * DegreesASecond));
    }

    /// <summary>The plane of a loadout with the arms that hang on it there.</summary>
    public void ShowArmed(MSG_QX_PLANE_CFG_DATA_R loadout)
    {
        if (CreateModelByPos(GoodsType.PLANE_TYPE, loadout.nPlaneId, loadout.nSkin) is { } model)
            Arm(model, loadout);
    }

    /// <summary>Whatever hung there before goes, if the loadout does not have it.</summary>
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

/// <summary>The showroom remembers what hangs below its planes.</summary>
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
