namespace Saltwing.Sounds;

/// <summary>How words are spoken: as listed, else as they are spelt.</summary>
/// <param name="words">a word a line with its sounds; a digit after a vowel is its stress: `pilot P AY1 L AX0 T`</param>
public sealed class Lexicon(IEnumerable<string> words)
{
    const string Stops = ",.!?;:";

    readonly Dictionary<string, string[]> listed = words
        .Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        .Where(parts => parts.Length > 1)
        .ToDictionary(parts => parts[0], parts => parts[1..]);

    /// <summary>The sounds of a sentence. A stop or comma is a short pause, and so is a dash.</summary>
    public string Sounds(string sentence)
    {
        var sounds = new List<string>();
        foreach (string word in sentence.ToLowerInvariant().Replace('-', ' ').Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            string bare = new([.. word.Where(char.IsAsciiLetter)]);
            if (bare.Length > 0) sounds.Add(string.Join(' ', listed.GetValueOrDefault(bare) ?? Spelling.Say(bare)));
            if (Stops.Contains(word[^1]) || bare.Length == 0) sounds.Add(",");
        }
        return string.Join(" | ", sounds);
    }

    internal static IReadOnlyList<(Phone Phone, int Stress, bool WordEnd)> Read(string sounds)
    {
        var signs = sounds.Split(' ');
        var phones = new List<(Phone, int, bool)>();
        for (int i = 0; i < signs.Length; i++)
        {
            string sign = signs[i];
            if (sign == "|") continue;
            bool vowel = char.IsDigit(sign[^1]), wordEnd = i == signs.Length - 1 || signs[i + 1] == "|";
            phones.Add(sign == "," ? (Phones.Pause, 0, true) : (Phones.Find(vowel ? sign[..^1] : sign), vowel ? sign[^1] - '0' : 0, wordEnd));
        }
        return phones;
    }
}
