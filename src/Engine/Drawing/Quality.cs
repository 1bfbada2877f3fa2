namespace Saltwing.Engine;

/// <summary>What the picture may cost. Parts are dropped in the order in which they are missed least.</summary>
public sealed record Quality(string Name)
{
    /// <summary>Height of the 3D picture; the interface stays sharp. 0: as high as the window.</summary>
    public int SceneHeight { get; init; }

    public bool Shadows { get; init; } = true;

    public bool Bloom { get; init; } = true;

    public bool SmoothEdges { get; init; } = true;

    /// <summary>The sea mirrors land, ships and planes: the scene is drawn twice.</summary>
    public bool Reflections { get; init; }

    /// <summary>Most smoke balls, sparks and glows in one picture.</summary>
    public int Specks { get; init; } = 4000;

    public static readonly Quality Normal = new("normal");

    /// <summary>For graphics cards.</summary>
    public static readonly Quality High = new("high") { Reflections = true };

    public static readonly Quality Low = new("low")
    {
        SceneHeight = 540,
        Shadows = false,
        Bloom = false,
        SmoothEdges = false,
        Specks = 1500,
    };
}
