namespace Saltwing.Battle;

/// <summary>A door that missiles and drones come out of. Its model turns the wings by how far it is open.</summary>
public sealed class Hatch : Component
{
    const float Seconds = 0.8f;

    public bool isOpen { get; set; }

    /// <summary>0 shut, 1 wide open.</summary>
    public float Share { get; private set; }

    protected override void OnUpdate() => Share = Smooth.Clamp01(Share + (isOpen ? 1f : -1f) * Clock.Delta / Seconds);
}
