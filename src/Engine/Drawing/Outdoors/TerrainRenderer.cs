using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Colours of the ground without any light.</summary>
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

    /// <summary>Brightness of the lowest ground, which is wet and therefore darker; 1 in a desert.</summary>
    public float WetShore { get; init; } = 0.72f;

    /// <summary>Share of the suitable ground that is covered by woods, 0 to 1.</summary>
    public float Woods { get; init; } = 1f;
}

/// <summary>Draws the land of the scene. The window paints and lights it while the scene loads.</summary>
public sealed class TerrainRenderer(Landscape land) : Component
{
    public TerrainRenderer(TerrainSurface surface) : this(new Landscape(surface, new LandColours(), []))
    {
    }

    public Landscape Land { get; } = land;

    public TerrainSurface Surface => Land.Surface;

    protected override void OnEnabled() => World.View.Terrain = this;

    protected override void OnDisabled()
    {
        if (World.View.Terrain == this)
            World.View.Terrain = null;
    }
}
