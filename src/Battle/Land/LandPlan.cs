namespace Saltwing.Battle;

/// <summary>One hill of a plan: its middle, half its length and width, its height, and how it is turned (radians).</summary>
public readonly record struct Hill(float X, float Z, float Length, float Width, float Height, float Turn = 0f);

/// <summary>Levelled ground: camps, runways and strongholds stand on it.</summary>
public readonly record struct Field(float X, float Z, float Radius, float Height);

/// <summary>Land in a few rows of numbers. The shaper adds coasts, ridges and the work of the rain.</summary>
public sealed record LandPlan(string Name, Hill[] Hills)
{
    /// <summary>The land reaches so far from the middle of the map.</summary>
    public const float Half = 9600f;

    /// <summary>Height of the open ground between the hills; below 0 it is sea.</summary>
    public float Ground { get; init; } = -70f;

    /// <summary>Nothing lies lower: the floor of the sea, or of a desert.</summary>
    public float Lowest { get; init; } = -60f;

    /// <summary>Small waves of the open ground.</summary>
    public float Roughness { get; init; }

    /// <summary>Depth of the valleys that wind through the open ground.</summary>
    public float Canyons { get; init; }

    /// <summary>Water lies around it. Without it the ground goes on into the haze.</summary>
    public bool Sea { get; init; } = true;

    public Field[] Fields { get; init; } = [];

    public int Seed { get; init; } = 11;

    /// <summary>Moves the pattern of ridges and valleys below the hills: another place gives other peaks.</summary>
    public Vector2 Pattern { get; init; }

    /// <summary>How many drops of rain carve the hills.</summary>
    public int Drops { get; init; } = 260_000;
}
