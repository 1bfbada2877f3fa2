namespace Saltwing.Game;

/// <summary>Widens a camera once on screens that are higher than the one it was set up on: whoever has less to the sides
/// sees more above and below.</summary>
public sealed class CameraAdjust : Component
{
    /// <summary>Height by width.</summary>
    const float DesignShape = 640f / 1458f;
    const float Narrowest = 60f, Widest = 80f;

    protected override void OnStarted()
    {
        if (Get<Camera>() is { } camera)
            camera.FieldOfView = Fit(camera.FieldOfView, World.View.ScreenSize);
    }

    public static float Fit(float fieldOfView, Vector2 screen) =>
        Math.Clamp(fieldOfView * MathF.Max(1f, screen.Y / screen.X / DesignShape), Narrowest, Widest);
}
