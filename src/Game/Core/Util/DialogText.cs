namespace Saltwing.Game;

/// <summary>Line of a dialogue with a flag. Not used by the game.</summary>
public record struct DialogText(string text, int flag);
