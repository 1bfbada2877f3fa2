namespace Saltwing.Game;

/// <summary>Opens the view of the player's camera while the plane is fast and narrows it while it is slow: speed is felt
/// before it is read.</summary>
public sealed class SpeedSight : Component
{
    /// <summary>Degrees at top speed, and at the slowest.</summary>
    const float Fast = 10f, Slow = -4f;

    /// <summary>Seconds in which the view follows.</summary>
    const float Lag = 0.25f;

    float velocity;

    SpeedCtrl Throttle = null!;

    protected override void OnStarted() => Throttle = Object.GetAbove<SpeedCtrl>()!;

    protected override void OnLateUpdate()
    {
        float speed = Throttle.playerSpeed + Throttle.currentGravitySpeed, cruise = Throttle.originSpeed;
        float wanted = Fast * Smooth.InverseLerp(cruise, Throttle.maxSpeed, speed) + Slow * Smooth.InverseLerp(cruise, Throttle.minSpeed, speed);
        CameraAdjust view = Get<CameraAdjust>()!;
        view.Opened = Smooth.Damp(view.Opened, wanted, ref velocity, Lag, Clock.SmoothDelta);
    }
}
