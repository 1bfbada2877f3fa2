/*
 * Turns the words of the command line into missions and option values in one pass. Read queues the
 * words and Take handles them one by one, removing a second word when an option needs a value. The
 * first error ends the loop, so Error has to be checked before the rest is used. Values stay text
 * until asked for, and NumberOf and NumbersOf rely on Take's checks.
 */
namespace Saltwing.Rehearsal;

/// <summary>Reads the missions and options of the command line. An error message names the wrong argument.</summary>
sealed class Arguments
{
    const string Nothing = "nothing", Number = "a whole number", Numbers = "whole numbers with commas between them", Text = "a word";

    static readonly Dictionary<string, string> known = new()
    {
        ["--seeds"] = Number, ["--from"] = Number, ["--skill"] = Text, ["--diary"] = Number, ["--feel"] = Nothing, ["--each"] = Nothing,
        ["--threads"] = Number, ["--parts"] = Number, ["--special"] = Numbers, ["--arms"] = Text, ["--trick"] = Text,
    };

    readonly Dictionary<string, string> values = [];

    public List<int> Missions { get; } = [];

    /// <summary>Message about the first wrong argument; null when all are valid.</summary>
    public string? Error { get; private set; }

    public static Arguments Read(string[] words)
    {
        var arguments = new Arguments();
        var rest = new Queue<string>(words);
        while (arguments.Error is null && rest.TryDequeue(out string? word))
            arguments.Take(word, rest);
        return arguments;
    }

    public bool Has(string option) => values.ContainsKey(option);

    public string? TextOf(string option) => values.GetValueOrDefault(option);

    public int NumberOf(string option, int usual) => TextOf(option) is { } told ? int.Parse(told, CultureInfo.InvariantCulture) : usual;

    public IEnumerable<int> NumbersOf(string option) => TextOf(option)?.Split(',').Select(static one => int.Parse(one, CultureInfo.InvariantCulture)) ?? [];

    void Take(string word, Queue<string> rest)
    {
        if (known.TryGetValue(word, out string? wanted))
        {
            // The next word becomes the value whatever it looks like: in "--seeds --feel", --feel
            // is taken and then refused as a number. An option that takes nothing is stored too,
            // so that Has finds it.
            string? value = wanted == Nothing ? "" : rest.TryDequeue(out string? next) ? next : null;
            if (value is null || wanted == Number && !IsNumber(value) || wanted == Numbers && !value.Split(',').All(IsNumber))
                Error = $"{word} takes {wanted}";
            else
                values[word] = value;
        }
        else if (IsNumber(word) && int.Parse(word, CultureInfo.InvariantCulture) is <= MissionRun.Last and var mission)
            Missions.Add(mission);
        else
            Error = $"{word} is neither a mission (1 to {MissionRun.Last}, {MissionRun.Survival} for survival) nor one of {string.Join(", ", known.Keys)}";
    }

    /// <summary>
    /// NumberStyles.None admits digits alone, so "-1" and " 1" are refused, as is a number above
    /// int.MaxValue.
    /// </summary>
    static bool IsNumber(string word) => int.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out _);
}
