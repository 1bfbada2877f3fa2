namespace Saltwing.Battle;

/// <summary>The player's rig with a model in it, if somebody wants to see one.</summary>
public static partial class UnitsCreator
{
    /// <summary>A hair to the side, so that the tail does not cover the sight.</summary>
    static readonly Vector3 modelPlace = new(0.05f, 0f, 0f);

    public static SceneObject? BuildPlayerPlaneRig(string planeId, Vector3 position, Quaternion rotation)
    {
        if (PlaneConfigureMgr.GetInst().GetPlaneCode(planeId) is not { } row)
        {
            MyDebug.Debug.LogError($"there is no plane {planeId}");
            return null;
        }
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
}
