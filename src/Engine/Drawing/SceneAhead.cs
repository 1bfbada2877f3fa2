namespace Saltwing.Engine;

/// <summary>What the next scene outdoors will show. Its pictures are made while nobody needs them yet.</summary>
public sealed record SceneAhead(Mood Mood, Task<TerrainSurface> Land, LandColours Colours, IReadOnlyList<Skin> Skins);
