/*
 * Turns a written word into sounds by rules read once from an embedded text, for words that
 * Lexicon has no entry for. Say walks through the word from left to right, lets the first fitting
 * rule speak for one or more letters, and hands the collected sounds to Stress, which marks each
 * vowel. Words must come in lower case with letters only, as Lexicon passes them.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace Saltwing.Sounds;

/// <summary>Guesses how a word sounds from how it is written.</summary>
static class Spelling
{
    const string Consonant = "[bcdfghjklmnpqrstvwxz]";
    /// <summary>
    /// Shorthand for the context around a rule's letters; any other character stands for itself.
    /// </summary>
    static readonly Dictionary<char, string> Signs = new()
    {
        ['_'] = "_",
        ['#'] = "[aeiouy]+",
        ['^'] = Consonant,
        [':'] = Consonant + "*",
        ['.'] = "[bdvgjlmnrwz]",
        ['+'] = "[eiy]",
        ['%'] = "(?:er|es|ed|ing|ely|e)",
        ['&'] = "(?:[scgzxj]|ch|sh)",
        ['@'] = "(?:[tsrdlznj]|th|ch|sh)",
    };

    sealed record Rule(Regex Place, int Letters, string[] Phones);

    /// <summary>By the first letter that a rule speaks for.</summary>
    static readonly ILookup<char, Rule> Rules = ReadRules();

    /// <summary>
    /// A rule reads left(letters)right, then a space and its sounds; without sounds the letters are
    /// silent. File order is kept within a first letter, so narrow rules must precede broad ones.
    /// </summary>
    static ILookup<char, Rule> ReadRules()
    {
        using var text = new StreamReader(typeof(Spelling).Assembly.GetManifestResourceStream("spelling.txt")!);
        return text.ReadToEnd().Split('\n').Where(line => line.Length > 0 && line[0] != ';').Select(line =>
        {
            int open = line.IndexOf('('), close = line.IndexOf(')'), space = line.IndexOf(' ');
            if (space < 0) space = line.Length;
            string letters = line[(open + 1)..close];
            // \G ties the match to the current letter, while the lookarounds check the context
            // without consuming it.
            var place = new Regex($"(?<={Pattern(line[..open])})\\G{letters}(?={Pattern(line[(close + 1)..space])})", RegexOptions.CultureInvariant);
            return (letters[0], new Rule(place, letters.Length, line[space..].Split(' ', StringSplitOptions.RemoveEmptyEntries)));
        }).ToLookup(pair => pair.Item1, pair => pair.Item2);
    }

    static string Pattern(string context)
    {
        var pattern = new StringBuilder();
        foreach (char sign in context) pattern.Append(Signs.GetValueOrDefault(sign, sign.ToString()));
        return pattern.ToString();
    }

    /// <summary>Sounds with a stress digit on each vowel.</summary>
    public static string[] Say(string word)
    {
        // The frame lets rules test for the start and end of a word, and puts the first letter at
        // index 1.
        string framed = $"_{word}_";
        var phones = new List<string>();
        for (int i = 1; i <= word.Length;)
        {
            var rule = Rules[framed[i]].FirstOrDefault(rule => rule.Place.Match(framed, i).Success);
            if (rule is not null) phones.AddRange(rule.Phones);
            // A letter that no rule fits is skipped in silence, so the loop always moves on.
            i += rule?.Letters ?? 1;
        }
        return Stress(word, phones);
    }

    /// <summary>The first full vowel is stressed, but not that of a prefix; before -tion and its like the last one is.</summary>
    static string[] Stress(string word, List<string> phones)
    {
        // Holds positions in phones, whereas main below counts within this list.
        var vowels = Enumerable.Range(0, phones.Count).Where(i => Phones.Find(phones[i]).IsVowel).ToList();
        if (vowels.Count == 0) return [.. phones];
        int main = vowels.FindIndex(i => phones[i] is not ("AX" or "IX"));
        if (main < 0) main = 0;
        // With four vowels, -tion stresses index 2 and -ity index 1; Math.Max covers words with
        // too few.
        if (vowels.Count > 1 && Regex.IsMatch(word, "(tion|sion|ic|ical|ity)s?$")) main = Math.Max(0, vowels.Count - (Regex.IsMatch(word, "(ical|ity)s?$") ? 3 : 2));
        else if (main == 0 && vowels.Count > 1 && Regex.IsMatch(word, "^(re|de|be|pre|un|en|ex|a)[bcdfghjklmnpqrstvwxz]")) main = 1;
        return [.. phones.Select((phone, i) => vowels.IndexOf(i) switch { < 0 => phone, var v when v == main => phone + "1", _ => phone + "0" })];
    }
}
