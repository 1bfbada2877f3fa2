using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Planes as objects: the player's rig with a model in it, and models to look at.</summary>
public static partial class UnitsCreator
{
    /// <summary>A hair to the side, so that the tail does not cover the sight.</summary>
    static readonly Vector3 modelPlace = new(0.05f, 0f, 0f);

    public static SceneObject? BuildPlayerPlaneRig(string planeId, Vector3 position, Quaternion rotation, string skinId)
    {
        if (NewModel(planeId, skinId, wheels: false) is not { } model)
            return null;
        if (Templates.Create(FightConst.PATH_PLAYER_RIG, position, rotation) is not { } rig)
        {
            model.Destroy();
            return null;
        }
        model.SetParent(rig.FindDeep(PlayerRig.RealModel), keepWorldPose: false);
        model.SetLocalPose(modelPlace, Quaternion.Identity);
        rig.Get<PlayerPlaneCompentMgr>()!.PreInit();
        return rig;
    }

    /// <summary>A plane for the hangar, on its wheels.</summary>
    public static SceneObject? CreatePlaneModel(string planeId, Vector3 localPosition, Vector3 localEulerAngles, Vector3 localScale,
        string skinId, SceneObject? parent = null)
    {
        if (NewModel(planeId, skinId, wheels: true) is not { } model)
            return null;
        if (parent is not null)
            model.SetParent(parent);
        model.SetLocalPose(localPosition, Space.Euler(localEulerAngles));
        model.LocalScale = localScale;
        return model;
    }

    static SceneObject? NewModel(string planeId, string skinId, bool wheels)
    {
        if (PlaneConfigureMgr.GetInst().GetPlaneCode(planeId) is not { } row || Templates.Create(FightConst.PATH_PLANE_MODEL + row.model) is not { } model)
        {
            MyDebug.Debug.LogError($"plane {planeId} has no model");
            return null;
        }
        PlanePaint.Wear(model, skinId);
        return wheels ? PlaneModels.Park(model) : PlaneModels.Fly(model);
    }
}
