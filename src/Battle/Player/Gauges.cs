namespace Saltwing.Battle;

/// <summary>Speed and height as displayed to the player.</summary>
public static class Gauges
{
    extension(Utils)
    {
        /// <summary>Speed as displayed to the player.</summary>
        public static int PlayerSpeed(MyPlaneBehaviour plane, PlayerPlaneCtrl controller)
        {
            float speed = PlayerPlaneGenReady.Instance.IsFinished
                ? controller.speedCtrl.playerSpeed + controller.speedCtrl.currentGravitySpeed
                : plane.unitProperty.NormalSpeed;
            return (int)(speed * PlayerArgsMgr.Instance.GetSpeedScale());
        }

        public static int PlayerHeight(PlayerPlaneCtrl controller) => (int)MathF.Round(controller.Object.Position.Y);
    }
}
