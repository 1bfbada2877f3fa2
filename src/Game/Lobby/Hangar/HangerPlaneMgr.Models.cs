using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>What hangs on the special positions of a shown plane; 0 for nothing.</summary>
public sealed class HangarSpecialWeapon
{
    public int pos1ID, pos2ID;
}

/// <summary>The models, each made when it is first wanted.</summary>
public sealed partial class HangerPlaneMgr
{
    /// <summary>Planes are shown a little smaller than the tables say.</summary>
    const float PlaneShare = 0.72f;

    readonly Dictionary<string, SceneObject> hangerPlanes = [], hangerMissile = [], hangerWeapon = [];
    readonly Dictionary<int, SceneObject> hangerEquipment = [], hangerItem = [];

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
        if (skin.Length > 0)
            model.Get<SkinChg>()?.ChgSkinId(skin);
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

    public SceneObject? CreateEquipment(int id, SceneObject? parent, in ModelPose pose) =>
        Cached(hangerEquipment, id, parent, pose, static id => EquipmentMgr.Instance.GetById(id) is { } row ? DisplayModels.RefitCard(row) : null);

    public SceneObject? CreateItem(int id, GoodsType type, SceneObject? parent, in ModelPose pose) =>
        Cached(hangerItem, id, parent, pose, id => DisplayModels.Item(id, type));

    /// <summary>Paints a plane that was shown before.</summary>
    public void ChgPlaneSkin(string planeId, string skin)
    {
        if (hangerPlanes.GetValueOrDefault(planeId) is { } model && model.Exists())
            model.Get<SkinChg>()?.ChgSkinId(skin);
    }

    public void EquipMissile(string planeId, SceneObject model, string missileId)
    {
        if (PlaneConfigureMgr.Instance.GetPlaneCode(planeId) is { showMissile: true })
            PlaneOutSideCtrl.MountMissiles(model, missileId);
    }

    public void UnEquipMissile(SceneObject model) => PlaneOutSideCtrl.UnmountMissiles(model);

    /// <summary>What hangs there already stays.</summary>
    public void EquipSpecial(string planeId, SceneObject model, int specialId, int position)
    {
        if (!hangerSpeWeapons.TryGetValue(planeId, out HangarSpecialWeapon? mounted))
            hangerSpeWeapons[planeId] = mounted = new();
        ref int place = ref position == 2 ? ref mounted.pos2ID : ref mounted.pos1ID;
        if (place == specialId)
            return;
        place = specialId;
        PlaneOutSideCtrl.SetupSpecialWeapon(specialId.ToString(CultureInfo.InvariantCulture), model, position);
    }

    /// <summary>The thing itself comes last, so that nothing below it is missed.</summary>
    public static void ChangeLayer(SceneObject thing, int layer)
    {
        foreach (SceneObject child in thing.Children)
            ChangeLayer(child, layer);
        thing.Layer = layer;
    }

    /// <summary>Lets a thing turn that a window shows inside itself.</summary>
    public static void ShowModel(SceneObject thing, GoodsType type)
    {
        const float aTurn = 5f, slowTurn = 20f;
        switch (type)
        {
            case 0:
                break;
            case GoodsType.CHIP_TYPE:
                thing.Add(new Turning(Vector3.UnitZ * 360f / aTurn));
                break;
            case GoodsType.PLANE_EXP:
                thing.Add(new Turning(Vector3.UnitY * 360f / aTurn));
                break;
            case GoodsType.BOX_TYPE:
                thing.Add(new Turning(Vector3.UnitY * 360f / slowTurn));
                break;
            default:
                foreach (SceneObject part in thing.Children.Take(2))
                    part.Add(new Turning(Vector3.UnitY * 360f / aTurn));
                break;
        }
    }

    /// <summary>Shows a plane with arms that it may not have yet.</summary>
    public void ShowArmed(int planeId, int skinId, int missile, int firstSpecial, int secondSpecial)
    {
        if (CreateModelByPos(GoodsType.PLANE_TYPE, planeId, skinId) is { } model)
            Arm(planeId.ToString(CultureInfo.InvariantCulture), model, missile, firstSpecial, secondSpecial);
    }

    /// <summary>The plane of the current loadout carries its arms.</summary>
    void Arm(int planeId, string key, SceneObject model)
    {
        MSG_QX_PLANE_CFG_DATA_R loadout = BasicPlaneProxy.Instance.curEquipedPlaneData;
        if (loadout.nPlaneId == planeId)
            Arm(key, model, loadout.nMisId, loadout.nSpecId0, loadout.nSpecId1);
    }

    void Arm(string key, SceneObject model, int missile, int firstSpecial, int secondSpecial)
    {
        EquipMissile(key, model, missile.ToString(CultureInfo.InvariantCulture));
        foreach (var (special, position) in ((int, int)[])[(firstSpecial, 1), (secondSpecial, 2)])
        {
            if (special >= 1)
                EquipSpecial(key, model, special, position);
            else
                PlaneOutSideCtrl.UnmountSpecialWeapon(key, model, position);
        }
    }

    static SceneObject? Cached<TKey>(Dictionary<TKey, SceneObject> made, TKey id, SceneObject? parent, in ModelPose pose, Func<TKey, SceneObject?> make)
        where TKey : notnull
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

    /// <summary>Boxes stand in brighter light than everything else.</summary>
    static void Light(SceneObject thing, GoodsType type)
    {
        const float boxLight = 1.6f;
        float light = type == GoodsType.BOX_TYPE ? boxLight : 1f;
        var parts = new List<MeshRenderer>();
        thing.Collect(parts);
        foreach (MeshRenderer part in parts)
            part.Material.Tint = new Colour(light, light, light);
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
