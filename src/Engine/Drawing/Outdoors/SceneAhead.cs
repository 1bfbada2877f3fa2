namespace Saltwing.Engine;

/// <summary>Contents of the next outdoor scene, so that its pictures can be painted in advance.</summary>
public sealed record SceneAhead(string Name, Mood Mood, Task<Landscape> Land, IReadOnlyList<Skin> Skins);
