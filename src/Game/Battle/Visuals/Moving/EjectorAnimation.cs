namespace Saltwing.Game;

/// <summary>A flap over a nozzle: it lifts while the plane boosts, and lets more air to the fire.</summary>
public sealed class EjectorAnimation : SpeedFollower
{
    /// <summary>Degrees at the top speed.</summary>
    const float rotX = 15f;

    Vector3 initAngle;

    protected override void OnStarted()
    {
        base.OnStarted();
        initAngle = Object.LocalEulerAngles;
    }

    protected override void Show(float above, float below) => Object.LocalEulerAngles = initAngle with { X = initAngle.X + rotX * above };
}
