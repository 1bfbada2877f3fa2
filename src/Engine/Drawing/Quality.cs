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

    /// <summary>Halls are drawn so many times larger each way and averaged down: no edge of the plane shows its steps.</summary>
    public int HallFineness { get; init; } = 1;

    /// <summary>Most smoke balls, sparks and glows in one picture.</summary>
    public int Specks { get; init; } = 4000;

    public static readonly Quality Normal = new("normal");

    /// <summary>For graphics cards.</summary>
    public static readonly Quality High = new("high") { Reflections = true, HallFineness = 2 };

    public static readonly Quality Low = new("low")
    {
        SceneHeight = 480,
        Shadows = false,
        Bloom = false,
        SmoothEdges = false,
        Specks = 1500,
    };
}
