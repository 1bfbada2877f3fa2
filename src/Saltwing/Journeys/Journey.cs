using Saltwing.Engine;

namespace Saltwing.Journeys;

/// <summary>A script that plays the game as a person would, for tests. Each line is a command; # begins a comment.</summary>
sealed record Journey(string Name, IReadOnlyList<Journey.Line> Lines)
{
    public sealed record Line(int Number, string Text, string[] Words);

    /// <summary>Whether the journey begins as a new player with the flight lesson.</summary>
    public bool IsOfNewcomer => Lines.Any(static line => line.Text == "newcomer");

    /// <summary>Whether the journey uses the real mouse of the desktop, which nothing else may move meanwhile.</summary>
    public bool MovesRealMouse => Lines.Any(static line => line.Text == "hands desktop");

    public static Journey Read(string file)
    {
        var lines = new List<Line>();
        int number = 0;
        string script = TxtConfigFileReader.ReadText(file) ?? throw new FileNotFoundException($"there is no journey {file}");
        foreach (string raw in script.Split('\n'))
        {
            number++;
            string text = raw.Split('#')[0].Trim();
            if (text.Length > 0)
                lines.Add(new Line(number, text, text.Split(' ', StringSplitOptions.RemoveEmptyEntries)));
        }
        return new Journey(Path.GetFileNameWithoutExtension(file), lines);
    }
}

/// <summary>Ends a journey. The message says in one sentence what was expected and not found.</summary>
sealed class JourneyFailure(string message) : Exception(message);
