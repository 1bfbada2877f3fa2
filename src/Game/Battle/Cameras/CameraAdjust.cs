namespace Saltwing.Game;

/// <summary>Widens or narrows a camera once for screens of another shape than the one it was set up on.</summary>
public sealed class CameraAdjust : Component
{
    const float DesignWidth = 1458f, DesignHeight = 640f, Narrowest = 60f, Widest = 80f;

    protected override void OnStarted()
    {
        if (Get<Camera>() is { } camera)
            camera.FieldOfView = Math.Clamp(camera.FieldOfView * Factor(World.View.ScreenSize), Narrowest, Widest);
    }

    public static float Factor(Vector2 screen)
    {
        float shape = screen.Y / screen.X, design = DesignHeight / DesignWidth;
        float height = shape > design ? MathF.Round(DesignWidth / screen.X * screen.Y)
            : shape < design ? MathF.Round(screen.X / DesignWidth * DesignHeight)
            : DesignHeight;
        return height / DesignHeight;
    }
}
