using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Heights of a square piece of land and the sea floor around it, on a grid. Outside there is deep sea.</summary>
public sealed class HeightField(float[] heights, int cells, Vector2 origin, float size)
{
    public const float SeaFloor = -60f;

    /// <summary>Row by row from the lowest z, each from the lowest x.</summary>
    public float[] Heights { get; } = heights;

    /// <summary>Points along one side.</summary>
    public int Cells { get; } = cells;

    /// <summary>x and z of the first point.</summary>
    public Vector2 Origin { get; } = origin;

    /// <summary>Length of one side.</summary>
    public float Size { get; } = size;

    public float CellSize => Size / (Cells - 1);

    public float At(float x, float z)
    {
        float u = (x - Origin.X) / CellSize, v = (z - Origin.Y) / CellSize;
        return u < 0f || v < 0f || u >= Cells - 1 || v >= Cells - 1 ? SeaFloor : Between(u, v, out _, out _);
    }

    /// <summary>Height at a place in grid steps, and how much it rises from one step to the next.</summary>
    public float Between(float u, float v, out float riseX, out float riseZ)
    {
        int i = (int)u, j = (int)v, k = j * Cells + i;
        (u, v) = (u - i, v - j);
        float a = Heights[k], b = Heights[k + 1], c = Heights[k + Cells], d = Heights[k + Cells + 1];
        riseX = (b - a) * (1 - v) + (d - c) * v;
        riseZ = (c - a) * (1 - u) + (d - b) * u;
        return (a * (1 - u) + b * u) * (1 - v) + (c * (1 - u) + d * u) * v;
    }
}

/// <summary>Colours of the ground, before any light falls on it.</summary>
public sealed record LandColours
{
    public Vector3 DarkRock { get; init; } = new(0.20f, 0.165f, 0.135f);

    public Vector3 LightRock { get; init; } = new(0.40f, 0.35f, 0.29f);

    public Vector3 DarkGrass { get; init; } = new(0.105f, 0.150f, 0.035f);

    public Vector3 LightGrass { get; init; } = new(0.23f, 0.235f, 0.075f);

    public Vector3 DarkWood { get; init; } = new(0.020f, 0.052f, 0.014f);

    public Vector3 LightWood { get; init; } = new(0.055f, 0.095f, 0.022f);

    public Vector3 DarkSand { get; init; } = new(0.66f, 0.55f, 0.37f);

    public Vector3 LightSand { get; init; } = new(0.80f, 0.70f, 0.50f);

    /// <summary>How much of the suitable ground is wood, 0 to 1.</summary>
    public float Woods { get; init; } = 1f;
}

/// <summary>The land of the scene. The window paints and lights it while the scene loads.</summary>
public sealed class TerrainRenderer : Component
{
    public TerrainRenderer()
    {
    }

    public TerrainRenderer(HeightField heights, LandColours? colours = null)
    {
        Heights = heights;
        Colours = colours ?? new LandColours();
    }

    public HeightField? Heights { get; private set; }

    public LandColours Colours { get; private set; } = new();

    protected override void OnEnabled() => World.View.Terrain = this;

    protected override void OnDisabled()
    {
        if (World.View.Terrain == this)
            World.View.Terrain = null;
    }

    protected internal override void CopyFrom(Component source)
    {
        var t = (TerrainRenderer)source;
        (Heights, Colours) = (t.Heights, t.Colours);
    }
}
