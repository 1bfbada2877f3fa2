namespace Saltwing.Game;

/// <summary>Base class for parts of a plane whose look depends on its speed. They are updated only when the speed changes.</summary>
public abstract class SpeedFollower : Component
{
    SpeedCtrl? speed;
    float last = float.NaN;

    /// <param name="above">0 at cruising speed, 1 at top speed</param>
    /// <param name="below">1 at cruising speed, 0 at the lowest speed</param>
    protected abstract void Show(float above, float below);

    protected override void OnStarted() => speed = Object.GetAbove<SpeedCtrl>();

    protected override void OnUpdate()
    {
        if (speed is null || speed.playerSpeed == last)
            return;
        last = speed.playerSpeed;
        float cruise = speed.originSpeed;
        if (last >= cruise)
            Show((last - cruise) / MathF.Max(speed.maxSpeed - cruise, 1e-3f), 1f);
        else
            Show(0f, (last - speed.minSpeed) / MathF.Max(cruise - speed.minSpeed, 1e-3f));
    }
}
