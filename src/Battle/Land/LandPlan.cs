namespace Saltwing.Battle;

/// <summary>A hill of a plan: its centre, half its length and width, its height, and its rotation in radians.</summary>
public readonly record struct Hill(float X, float Z, float Length, float Width, float Height, float Turn = 0f);

/// <summary>Levelled ground for camps, runways and strongholds.</summary>
public readonly record struct Field(float X, float Z, float Radius, float Height);

/// <summary>A land described by a few numbers. <see cref="LandShaper"/> adds coasts, ridges and erosion.</summary>
public sealed record LandPlan(string Name, Hill[] Hills)
{
    /// <summary>Half the side length of the map, in metres.</summary>
    public const float Half = 9600f;

    /// <summary>Width in metres of the strip along the edges of the map that lies outside the battle areas.</summary>
    public const float Rim = 1400f;

    /// <summary>Height of the open ground between the hills; below 0 it is sea.</summary>
    public float Ground { get; init; } = -70f;

    /// <summary>Lowest height of the land: the floor of the sea, or of a desert.</summary>
    public float Lowest { get; init; } = -60f;

    /// <summary>Height of the small bumps in the open ground.</summary>
    public float Roughness { get; init; }

    /// <summary>Depth of the valleys that wind through the open ground.</summary>
    public float Canyons { get; init; }

    /// <summary>True if the land is surrounded by water. Otherwise the ground continues into the haze.</summary>
    public bool Sea { get; init; } = true;

    public Field[] Fields { get; init; } = [];

    public int Seed { get; init; } = 11;

    /// <summary>Offset into the noise pattern of ridges and valleys. Another offset gives other peaks.</summary>
    public Vector2 Pattern { get; init; }

    /// <summary>Number of simulated raindrops that erode the hills.</summary>
    public int Drops { get; init; } = 260_000;
}
