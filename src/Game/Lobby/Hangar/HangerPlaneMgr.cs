namespace Saltwing.Game;

/// <summary>The turntable of the hangar. It shows one item at a time: a plane with its weapons, or a weapon alone. Models are created once and kept.
/// Small items turn inside the window that describes them.</summary>
public sealed partial class HangerPlaneMgr : MonoSingleton<HangerPlaneMgr>
{
    /// <summary>The pedestal; its first child is the mount that carries the model.</summary>
    public SceneObject planePos = null!;

    /// <summary>Supports weapons without a plane, see <see cref="ArmsStand"/>.</summary>
    public SceneObject missileframeObj = null!;

    /// <summary>The model that is shown now.</summary>
    public SceneObject? planeObj { get; private set; }

    SceneObject Mount => planePos.Children[0];

    /// <summary>Shows an item. Returns null if its type is not shown here.</summary>
    /// <param name="skinId">paint of a plane, or 0 for its default one</param>
    public SceneObject? CreateOnScene(GoodsType goodsType, int id, int skinId, Vector3 position, Vector3 rotation, float scale)
    {
        FindHangarCamera();
        if (planeObj.Exists())
            planeObj.Active = false;
        planePos.SetPose(position, Space.Euler(rotation));
        planePos.LocalScale = new Vector3(scale);
        Mount.SetLocalPose(Vector3.Zero, Quaternion.Identity);
        bool stand = false;
        if (Make(goodsType, id, skinId, ref stand) is not { } made)
            return null;
        planeObj = made;
        missileframeObj.Active = stand;
        if (isSetCamera)
            SetShopCameraByType(goodsType);
        planeObj.Active = true;
        if (stand)
            missileframeObj.Get<ArmsStand>()!.Carry(planeObj);
        return planeObj;
    }

    /// <summary>Shows an item at the usual place of its type. Returns null if the type is not shown here.</summary>
    public SceneObject? CreateModelByPos(GoodsType goodsType, int id, int skinId = 0)
    {
        if (ShowPlaces.Of(goodsType) is not { } place)
            return null;
        return CreateOnScene(goodsType, id, skinId, place.Position, place.Rotation, place.Scale);
    }

    public override void Release()
    {
        if (Session.Exists)
            UIWindowManager.Instance.Shown -= FollowWindow;
    }

    protected override void Created()
    {
        UIWindowManager.Instance.Shown += FollowWindow;
        this.Listen(FightConst.HANGAR_PLANE_SELECTED, OnHangarPlaneSelected);
    }

    /// <summary>Previews a special weapon that hides the plane, even if the plane does not carry it.</summary>
    void OnHangarPlaneSelected(string planeId, string special, bool shown)
    {
        if (hangerPlanes.GetValueOrDefault(planeId) is { } plane && plane.Exists())
            plane.GetOrAdd<CloakShow>().Hide(shown);
    }

    SceneObject? Make(GoodsType type, int id, int skinId, ref bool stand)
    {
        var pose = new ModelPose(Vector3.Zero, Vector3.Zero, 1f);
        string key = id.ToString(CultureInfo.InvariantCulture);
        switch (type)
        {
            case GoodsType.PLANE_TYPE:
                return Named(ShowPlane(id, skinId),
                    PlaneConfigureMgr.Instance.GetPlaneCode(key) is null ? null : PlaneConfigureMgr.Instance.GetDisplayName(id));
            case GoodsType.SKIN_TYPE when PlaneSkinMgr.Instance.GetSkin(key) is { } skin:
                SceneObject? painted = Named(ShowPlane(int.Parse(skin.planeId, CultureInfo.InvariantCulture), id), skin.name);
                // a cloak that is still fading would change the colours of the paint
                painted?.Get<CloakShow>()?.Drop();
                return painted;
            case GoodsType.MISSILE_TYPE:
                stand = true;
                return Named(CreateMissile(key, Mount, pose), WeaponAttrMgr.Instance.Find(id)?.name);
            case GoodsType.CANNON_TYPE:
                stand = true;
                return Named(CreateCannon(key, Mount, pose), WeaponAttrMgr.Instance.Find(id)?.name);
            case GoodsType.FLAMEMISSILE_TYPE when SpecialWeaponMgr.Instance.GetById(id) is { } special:
                Mount.LocalPosition = Three(special.showOffset);
                stand = special.showKind == 1;
                return Named(CreateSpecialWeapon(key, Mount, pose), special.name);
            default:
                return null;
        }
    }

    SceneObject? ShowPlane(int id, int skinId)
    {
        string key = id.ToString(CultureInfo.InvariantCulture);
        if (PlaneConfigureMgr.Instance.GetPlaneCode(key) is not { } row)
            return null;
        string skin = (skinId == 0 ? row.defaultSkinId : skinId).ToString(CultureInfo.InvariantCulture);
        Mount.LocalPosition = Three(row.hangarOffset);
        if (GetPlaneObj(key, skin, Mount, new Vector3(0, 0, row.hangarDepth), new Vector3(row.hangarTilt, 0, 0), new Vector3(row.hangarScale)) is not { } model)
            return null;
        ChangeLayer(model, FightConst.LAYER_UNIT);
        Arm(model, BasicPlaneProxy.Instance.LoadoutOf(id) ?? new() { nPlaneId = id });
        return model;
    }

    static SceneObject? Named(SceneObject? thing, string? name)
    {
        if (thing is not null && name is not null)
            thing.Name = name;
        return thing;
    }

    static Vector3 Three(float[] cells) => cells.Length < 3 ? Vector3.Zero : new Vector3(cells[0], cells[1], cells[2]);
}
