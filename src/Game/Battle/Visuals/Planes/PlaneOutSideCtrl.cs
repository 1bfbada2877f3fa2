using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Attachments of a plane: lights, missiles, and the light of its shield.</summary>
public static partial class PlaneOutSideCtrl
{
    const string PointEffect = "lamp";

    public static SceneObject? AttachPlaneEffect(SceneObject plane) => Templates.Create(FightConst.PATH_PLANE_EFFECT, plane);

    public static void AttachPointEffects(SceneObject model)
    {
        AttachPointEffect(model, PlaneParts.EffectFront);
        AttachPointEffect(model, PlaneParts.EffectBack);
    }

    public static void AttachPointEffect(SceneObject model, string point)
    {
        if (model.FindDeep(point) is { } place)
            Templates.Create(FightConst.PATH_POINT_EFFECT + PointEffect, place);
        else
            MyDebug.Debug.LogWarning($"there is no point {point}", model);
    }

    /// <summary>Creates the light of a shield. It stays inactive until a hit.</summary>
    public static SceneObject? CreateShieldEffect(SceneObject parent, Vector3 place, Vector3 scale)
    {
        if (Templates.Create(FightConst.PATH_SHIELD_EFFECT, parent) is not { } effect)
            return null;
        effect.LocalPosition = place;
        effect.LocalScale = scale;
        effect.Active = false;
        return effect;
    }
}
