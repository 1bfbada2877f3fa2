using System.Globalization;

namespace Saltwing.Server;

/// <summary>Tells which names look alike. Lookalikes.txt lists the characters that the game draws alike, and explains its lines.</summary>
public sealed class Lookalikes
{
    const string File = "Lookalikes.txt";

    /// <summary>Lazy, because the error of a static field would not name the wrong line.</summary>
    static readonly Lazy<Lookalikes> instance = new(static () =>
    {
        using var text = new StreamReader(typeof(Lookalikes).Assembly.GetManifestResourceStream(File)!);
        return new Lookalikes(text.ReadToEnd());
    });

    readonly Dictionary<char, char> letters = [], looks = [];
    readonly Dictionary<char, string> joined = [];

    /// <exception cref="FormatException">when a line is wrong; the message names it</exception>
    public Lookalikes(string text)
    {
        char above = default;
        foreach (var (index, line) in text.Split('\n').Index())
        {
            string[] words = line.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
                continue;
            char letter = words[0][0];
            if (line[0] == ' ')
                looks[letter] = above;
            else
                above = letter;
            foreach (string word in words)
            {
                bool isNew = word is [var one, '=', _, ..] ? joined.TryAdd(one, word[2..])
                    : word.All(sign => sign != '=' && !char.IsSurrogate(sign) && letters.TryAdd(sign, letter));
                if (!isNew)
                    throw new FormatException($"{File}:{index + 1}: {word} must be characters up to U+FFFF that are not listed yet, or of the form Ⅱ=II");
            }
        }
    }

    public static Lookalikes Instance => instance.Value;

    /// <summary>
    /// Simplified form of a name. Names that look alike have the same form. So have some others, such as Neil and Nell, because i and l count as one letter.
    /// </summary>
    public string Look(string name) => string.Concat(Letters(name).Select(letter => looks.GetValueOrDefault(letter.Shown, letter.Shown)));

    /// <summary>
    /// Whether a name can be taken for another one with the same look. Each letter must be drawn like the other one, or be the same but for its case. An i and an l
    /// differ, unless both are drawn as a stroke: as I and l.
    /// </summary>
    public bool AreAlike(string name, string other) => Vowels(name).SequenceEqual(Vowels(other))
        && Letters(name).Zip(Letters(other)).All(static pair => pair.First.Shown == pair.Second.Shown || pair.First.Capital == pair.Second.Capital
            || (pair.First.IsStroke && pair.Second.IsStroke));

    /// <summary>
    /// Vowels that are signs on a letter, as in Hindi and Thai, with the number of that letter. Only they tell राम from रीमा. Their order is that of the characters,
    /// because nobody sees in which order the signs of a letter were typed.
    /// </summary>
    static IEnumerable<(int Letter, char Sign)> Vowels(string name) => name
        .Select((sign, place) => (Letter: name.Take(place).Count(char.IsLetterOrDigit), Sign: sign))
        .Where(static one => one.Sign is >= '\u0900' and <= '\u17ff'
            && CharUnicodeInfo.GetUnicodeCategory(one.Sign) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark)
        .Order();

    /// <summary>The letters of a name, each as the small letter that it is drawn like.</summary>
    List<(char Shown, char Capital, bool IsStroke)> Letters(string name)
    {
        name = string.Concat(name.Select(sign => joined.GetValueOrDefault(sign) ?? sign.ToString()));
        // among capitals, a stroke is read as I
        bool capitals = name.Count(char.IsUpper) > 1 && !name.Any(letter => char.IsLower(letter) && letter != 'l');
        var result = new List<(char, char, bool)>();
        foreach (char written in name)
        {
            // Asian keyboards type full-width forms of the ASCII characters
            char plain = written is >= '！' and <= '～' ? (char)(written - '！' + '!') : written;
            char shown = letters.GetValueOrDefault(plain, plain);
            bool stroke = shown is 'I' or 'l';
            if (char.IsLetterOrDigit(shown) || char.IsSurrogate(shown))
                result.Add((stroke && capitals ? 'i' : char.ToLowerInvariant(shown), char.ToUpperInvariant(written), stroke));
        }
        return result;
    }
}
