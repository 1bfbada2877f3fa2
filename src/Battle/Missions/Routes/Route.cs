namespace Saltwing.Battle;

/// <summary>A route for <see cref="MoveByBezierControl"/>.</summary>
/// <param name="Points">at least two</param>
public sealed record Route(Vector3[] Points)
{
    /// <summary>Unit whose speed is used if there is no fixed step.</summary>
    public UnitWrap? Unit { get; init; }

    /// <summary>Metres per physics step; 0 uses the speed of the unit.</summary>
    public int FixedStep { get; init; }

    /// <summary>Turn rate in degrees per second.</summary>
    public float TurnRate { get; init; } = 60f;

    public bool Loops { get; init; }

    /// <summary>Whether the unit is moved to the first point at the start.</summary>
    public bool FromStart { get; init; }

    /// <summary>Whether the unit stays on the ground, whatever the height of the points.</summary>
    public bool Drives { get; init; }

    public Action? AtEnd { get; init; }
}
