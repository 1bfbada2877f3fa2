namespace Saltwing.Game;

/// <summary>Widens the field of view of the player's camera while the plane is fast and narrows it while it is slow, so that speed can be felt.</summary>
public sealed class SpeedSight : Component
{
    /// <summary>Degrees that are added at top speed and at the lowest speed.</summary>
    const float Fast = 10f, Slow = -4f;

    /// <summary>Seconds in which the field of view follows the speed.</summary>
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
