namespace Saltwing.Game;

/// <summary>A propeller. Its speed swings slowly, so that the eye sees it turn forwards, stand and turn back.</summary>
public sealed class PropellerRotate : Component
{
    const float Idle = 60f, IdleSeconds = 6f, Spun = -2000f, SpunSeconds = 8f, SpinUp = 0.1f;

    float elapsed, speed = Idle;
    bool spinning;

    protected override void OnUpdate()
    {
        float dt = Clock.Delta;
        elapsed += dt;
        speed = spinning ? Smooth.Lerp(speed, Spun, SpinUp * dt) : Smooth.Lerp(speed, Idle, dt);
        if (elapsed >= (spinning ? SpunSeconds : IdleSeconds))
        {
            speed = spinning ? -Spun : -1f;
            (spinning, elapsed) = (!spinning, 0f);
        }
        Object.Rotate(new Vector3(0f, 0f, speed * dt));
    }
}
