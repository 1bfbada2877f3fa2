namespace Saltwing.Game;

/// <summary>Widens a camera on screens that are higher than the one it was set up on: a player who sees less to the sides sees more above and below.
/// A window may change its shape in the middle of a battle.</summary>
public sealed class CameraAdjust : Component
{
    /// <summary>Height by width.</summary>
    const float DesignShape = 640f / 1458f;
    const float Narrowest = 60f, Widest = 80f;

    Camera camera = null!;
    float setUp;

    /// <summary>Degrees on top, for a while.</summary>
    public float Opened { get; set; }

    public static float Fit(float fieldOfView, Vector2 screen) =>
        Math.Clamp(fieldOfView * MathF.Max(1f, screen.Y / screen.X / DesignShape), Narrowest, Widest);

    protected override void OnStarted()
    {
        camera = Get<Camera>()!;
        setUp = camera.FieldOfView;
    }

    protected override void OnLateUpdate() => camera.FieldOfView = Fit(setUp, World.View.ScreenSize) + Opened;
}
