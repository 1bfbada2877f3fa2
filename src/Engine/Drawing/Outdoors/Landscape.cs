namespace Saltwing.Engine;

/// <summary>The land of a scene: its shape, its colours, and the clearings without trees.</summary>
public sealed record Landscape(TerrainSurface Surface, LandColours Colours, IReadOnlyList<Clearing> Clearings);

/// <summary>Ground without trees: a camp, a runway or a yard.</summary>
public readonly record struct Clearing(float X, float Z, float Radius);
