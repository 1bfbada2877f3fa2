namespace Saltwing.Game;

/// <summary>What hangs on the outside of a plane: effects, missiles, the shimmer of its shield.</summary>
public static class PlaneOutSideCtrl
{
    public static void AttachPlaneEffect(SceneObject plane) { }

    public static void AttachPointEffects(SceneObject model) { }

    public static SceneObject? CreateShieldEffect(SceneObject parent, Vector3 place, Vector3 scale) => null;
}
