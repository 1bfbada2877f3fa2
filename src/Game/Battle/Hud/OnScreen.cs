namespace Saltwing.Game;

/// <summary>Converts positions in the battle to positions on the battle page.</summary>
static class OnScreen
{
    /// <summary>Position far outside of the screen, for markers that are not shown.</summary>
    public static readonly Vector2 Parked = new(0f, -200000f);

    /// <summary>Finds the point on the page for a position in the battle. Returns false if it lies behind the camera.</summary>
    public static bool Find(Camera camera, Vector3 place, out Vector2 point)
    {
        Vector3 screen = camera.ToScreen(place);
        point = new Vector2(screen.X, camera.World.View.ScreenSize.Y - screen.Y);
        return screen.Z > 0f;
    }
}
