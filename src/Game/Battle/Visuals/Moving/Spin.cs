namespace Saltwing.Game;

/// <summary>Turns an object steadily around its own axis, for instance a large propeller or a radar dish.</summary>
public sealed class Spin : Component
{
    /// <summary>Speed in degrees a second.</summary>
    public Vector3 Speed { get; init; } = new(0f, 0f, 430f);

    protected override void OnUpdate() => Object.Rotate(Speed * Clock.Delta);
}
