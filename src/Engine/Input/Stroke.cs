namespace Saltwing.Engine;

/// <summary>A key press or typed text.</summary>
public readonly record struct Stroke(Key Key = Key.None, string Letters = "");
