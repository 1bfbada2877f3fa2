namespace Saltwing.Engine;

/// <summary>Quality settings of the picture. Lower levels drop first what players miss least.</summary>
public sealed record Quality(string Name)
{
    /// <summary>Height of the 3D picture in pixels; the interface keeps the full resolution. 0: the height of the window.</summary>
    public int SceneHeight { get; init; }

    public bool Shadows { get; init; } = true;

    public bool Bloom { get; init; } = true;

    public bool SmoothEdges { get; init; } = true;

    /// <summary>True when the sea reflects land, ships and planes. The scene is then drawn twice.</summary>
    public bool Reflections { get; init; }

    /// <summary>Supersampling factor for halls: they are drawn so many times larger in each direction and scaled down, so that edges are smooth.</summary>
    public int HallFineness { get; init; } = 1;

    /// <summary>Greatest number of smoke balls, sparks and glows in one picture.</summary>
    public int Specks { get; init; } = 4000;

    public static readonly Quality Normal = new("normal");

    /// <summary>For computers with a graphics card.</summary>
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
