namespace Saltwing.Engine;

/// <summary>What the next scene outdoors will show. Its pictures are made while nobody needs them yet.</summary>
public sealed record SceneAhead(string Name, Mood Mood, Task<Landscape> Land, IReadOnlyList<Skin> Skins);
