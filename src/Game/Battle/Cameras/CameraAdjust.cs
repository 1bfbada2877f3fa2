namespace Saltwing.Game;

/// <summary>Adapts the field of view to the shape of the window, which may change during a battle. On screens that are narrower than the reference shape the
/// player sees more above and below.</summary>
public sealed class CameraAdjust : Component
{
    /// <summary>Height divided by width of the screen for which the cameras were set up.</summary>
    const float DesignShape = 640f / 1458f;
    const float Narrowest = 60f, Widest = 80f;

    Camera camera = null!;
    float setUp;

    public static float Fit(float fieldOfView, Vector2 screen) =>
        Math.Clamp(fieldOfView * MathF.Max(1f, screen.Y / screen.X / DesignShape), Narrowest, Widest);

    protected override void OnStarted()
    {
        camera = Get<Camera>()!;
        setUp = camera.FieldOfView;
        // markers are placed before the late update below
        OnLateUpdate();
    }

    protected override void OnLateUpdate() => camera.FieldOfView = Fit(setUp, World.View.ScreenSize);
}
