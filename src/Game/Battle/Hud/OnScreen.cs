namespace Saltwing.Game;

/// <summary>From places in the battle to places on the battle page.</summary>
static class OnScreen
{
    /// <summary>Where things wait that are not shown.</summary>
    public static readonly Vector2 Parked = new(0f, -200000f);

    /// <summary>False for what lies behind the camera.</summary>
    public static bool Find(Camera camera, Vector3 place, out Vector2 point)
    {
        Vector3 screen = camera.ToScreen(place);
        point = new Vector2(screen.X, camera.World.View.ScreenSize.Y - screen.Y);
        return screen.Z > 0f;
    }
}
