namespace Saltwing.Game;

/// <summary>Position of the player's stick, for the moving parts of his plane.</summary>
static class PlaneStick
{
    /// <summary>Reads the stick: x to the right, y down, each −1 to 1; zero while the plane does not fly yet.</summary>
    public static Vector2 Read()
    {
        if (!PlayerPlaneGenReady.isExisted || !FlyCtrlOutput.Exist)
            return Vector2.Zero;
        Vector3 output = FlyCtrlOutput.Instance.GetCtlOuput(), full = PlayerPlaneFlightCtrl.ControlLimit;
        return new Vector2(output.X / full.X, output.Y / full.Y);
    }
}
