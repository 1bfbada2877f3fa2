namespace Saltwing.Game;

/// <summary>Turns steadily about its own axis: large propellers, radar dishes.</summary>
public sealed class Spin : Component
{
    /// <summary>Degrees a second.</summary>
    public Vector3 Speed { get; init; } = new(0f, 0f, 430f);

    protected override void OnUpdate() => Object.Rotate(Speed * Clock.Delta);
}
