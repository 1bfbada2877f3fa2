namespace Saltwing.Battle;

/// <summary>The part of the player's view in which missiles lock.</summary>
public static class LockWindow
{
    extension(Utils)
    {
        /// <summary>Whether a unit is in the part of the screen in which the plane's missiles lock.</summary>
        public static bool InLockWindow(PlaneBehaviour plane, MisLockTgtBehaviour target, ISight sight)
        {
            SuppliesProperty window = plane.suppliesProperty;
            Vector3 low = target.isDiscoveryLock ? window.minDisLockRange : window.minLockRange;
            Vector3 high = target.isDiscoveryLock ? window.maxDisLockRange : window.maxLockRange;
            Vector3 at = sight.ToViewport(target.Object.Position);
            return at.X > low.X && at.Y > low.Y && at.X < high.X && at.Y < high.Y && at.Z > low.Z && at.Z < sight.Far;
        }
    }
}
