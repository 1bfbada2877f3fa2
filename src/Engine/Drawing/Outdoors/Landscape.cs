namespace Saltwing.Engine;

/// <summary>Land as it is painted, cut and planted: its shape, its colours, and where no tree grows.</summary>
public sealed record Landscape(TerrainSurface Surface, LandColours Colours, IReadOnlyList<Clearing> Clearings);

/// <summary>Open ground: a camp, a runway, the yard of a house.</summary>
public readonly record struct Clearing(float X, float Z, float Radius);
