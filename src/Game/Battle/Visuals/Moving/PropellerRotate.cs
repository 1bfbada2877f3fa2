namespace Saltwing.Game;

/// <summary>Turns a propeller. Its speed changes slowly between forwards and backwards, as a real one seems to do on film.</summary>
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
