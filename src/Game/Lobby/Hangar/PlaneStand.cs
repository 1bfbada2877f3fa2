/*
 * Builds a new plane model from its configuration row, paints and parks it, and places it under
 * the parent if one is given; a plane without a row or model is logged and gives null.
 */
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Creates planes for display.</summary>
public static class PlaneStand
{
    /// <summary>Creates a plane that stands on its wheels.</summary>
    public static SceneObject? CreatePlaneModel(string planeId, Vector3 localPosition, Vector3 localEulerAngles, Vector3 localScale,
        string skinId, SceneObject? parent = null)
    {
        if (PlaneConfigureMgr.Instance.GetPlaneCode(planeId) is not { } row || Templates.Create(FightConst.PATH_PLANE_MODEL + row.model) is not { } model)
        {
            Log.Error($"plane {planeId} has no model");
            return null;
        }
        PlanePaint.Wear(model, skinId);
        PlaneModels.Park(model);
        if (parent is not null)
            model.SetParent(parent);
        // Set after the parent, because the pose is relative to it.
        model.SetLocalPose(localPosition, Space.Euler(localEulerAngles));
        model.LocalScale = localScale;
        return model;
    }
}
