namespace Saltwing.Engine;

/// <summary>What the next scene outdoors will show. Its pictures are made before they are needed.</summary>
public sealed record SceneAhead(string Name, Mood Mood, Task<Landscape> Land, IReadOnlyList<Skin> Skins);
