namespace Saltwing.Game;

/// <summary>Flap over an engine's nozzle, which opens while the plane boosts.</summary>
public sealed class EjectorAnimation : SpeedFollower
{
    /// <summary>Angle of the open flap in degrees, at top speed.</summary>
    const float rotX = 15f;

    Vector3 initAngle;

    protected override void OnStarted()
    {
        base.OnStarted();
        initAngle = Object.LocalEulerAngles;
    }

    protected override void Show(float above, float below) => Object.LocalEulerAngles = initAngle with { X = initAngle.X + rotX * above };
}
