namespace Saltwing.Engine;

/// <summary>Quality settings of the picture. Lower levels drop first what players miss least.</summary>
public sealed record Quality(string Name)
{
    /// <summary>Width of a window in pixels above which its 3D picture gets fewer pixels.</summary>
    const int WidestFull = 3000;

    /// <summary>Greatest height of the 3D picture in pixels; the interface keeps the full resolution. 0: no limit.</summary>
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

    /// <summary>Height of the 3D picture in a window of this size, in pixels.</summary>
    public int SceneHeightIn(int width, int height)
    {
        int most = width > WidestFull ? 2 * (height / (width / 1000)) : height;
        return SceneHeight == 0 ? most : Math.Min(SceneHeight, most);
    }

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
