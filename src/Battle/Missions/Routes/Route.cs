namespace Saltwing.Battle;

/// <summary>A way for <see cref="MoveByBezierControl"/>.</summary>
/// <param name="Points">at least two</param>
public sealed record Route(Vector3[] Points)
{
    /// <summary>Whose speed it is, where no fixed step is given.</summary>
    public UnitWrap? Unit { get; init; }

    /// <summary>Units of way in each step of the physics; 0 = as fast as the unit moves.</summary>
    public int FixedStep { get; init; }

    /// <summary>Degrees a second.</summary>
    public float TurnRate { get; init; } = 60f;

    public bool Loops { get; init; }

    /// <summary>Begins on the first point, wherever the unit was.</summary>
    public bool FromStart { get; init; }

    /// <summary>Drives on the ground, however high the points are.</summary>
    public bool Drives { get; init; }

    public Action? AtEnd { get; init; }
}
