namespace Saltwing.Engine;

/// <summary>A key that was struck, or letters that were written.</summary>
public readonly record struct Stroke(Key Key = Key.None, string Letters = "");
