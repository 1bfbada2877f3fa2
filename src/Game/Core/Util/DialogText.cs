namespace Saltwing.Game;

/// <summary>Line of a dialogue with a flag.</summary>
public record struct DialogText(string text, int flag);
