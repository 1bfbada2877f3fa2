namespace Saltwing.Battle;

public static partial class Utils
{
    /// <summary>Whether units with these tags fight each other.</summary>
    public static bool IsHostile(string a, string b) => a != b && IsCamp(a) && IsCamp(b);

    /// <summary>Whether a unit stands in the part of the screen where the plane's missiles lock.</summary>
    public static bool InLockWindow(MyPlaneBehaviour plane, MisLockTgtBehaviour target, ISight sight)
    {
        SuppliesProperty window = plane.suppliesProperty;
        Vector3 low = target.isDiscoveryLock ? window.minDisLockRange : window.minLockRange;
        Vector3 high = target.isDiscoveryLock ? window.maxDisLockRange : window.maxLockRange;
        Vector3 at = sight.ToViewport(target.Object.Position);
        return at.X > low.X && at.Y > low.Y && at.X < high.X && at.Y < high.Y && at.Z > low.Z && at.Z < sight.Far;
    }

    /// <summary>The speed that the player reads.</summary>
    public static int PlayerSpeed(MyPlaneBehaviour plane, PlayerPlaneCtrl controller)
    {
        float speed = PlayerPlaneGenReady.inst.IsFinished
            ? controller.speedCtrl.playerSpeed + controller.speedCtrl.currentGravitySpeed
            : plane.unitProperty.NormalSpeed;
        return (int)(speed * PlayerArgsMgr.GetInst().GetSpeedScale());
    }

    public static int PlayerHeight(PlayerPlaneCtrl controller) => (int)MathF.Round(controller.Object.Position.Y);

    static bool IsCamp(string tag) => tag is FightConst.TAG_RED or FightConst.TAG_BLUE or FightConst.TAG_YELLOW;
}
