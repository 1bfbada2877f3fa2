namespace Saltwing.Game;

/// <summary>How far the player pushes, as the parts of his plane follow it.</summary>
static class PlaneStick
{
    /// <summary>x right, y down, each −1 to 1; nothing while the plane does not fly yet.</summary>
    public static Vector2 Read()
    {
        if (!PlayerPlaneGenReady.isExisted || !FlyCtrlOutput.Exist)
            return Vector2.Zero;
        Vector3 output = FlyCtrlOutput.Instance.GetCtlOuput(), full = PlayerPlaneFlightCtrl.ControlLimit;
        return new Vector2(output.X / full.X, output.Y / full.Y);
    }
}
