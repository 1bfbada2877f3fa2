namespace Saltwing.Battle;

/// <summary>A door through which missiles and drones leave. Its model follows <see cref="Share"/>.</summary>
public sealed class Hatch : Component
{
    const float Seconds = 0.8f;

    public bool isOpen { get; set; }

    /// <summary>Opening of the door, from 0 for closed to 1 for open.</summary>
    public float Share { get; private set; }

    protected override void OnUpdate() => Share = Smooth.Clamp01(Share + (isOpen ? 1f : -1f) * Clock.Delta / Seconds);
}
