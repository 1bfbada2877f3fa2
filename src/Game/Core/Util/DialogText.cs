namespace Saltwing.Game;

/// <summary>A line of a dialogue with a mark of its own.</summary>
public record struct DialogText(string text, int flag);
