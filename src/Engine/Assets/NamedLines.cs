using System.Globalization;

namespace Saltwing.Engine;

/// <summary>Reads text files of the form "name: description", one entry per line. A line that begins with a space continues the entry before it; #
/// begins a comment.</summary>
public static class NamedLines
{
    public readonly record struct Entry(string Name, string Text, int Line);

    public static IEnumerable<Entry> Read(string text)
    {
        Entry? current = null;
        int number = 0;
        foreach (string raw in text.Split('\n'))
        {
            number++;
            string line = raw.TrimEnd();
            if (line.Length == 0 || line[0] == '#')
                continue;
            if (char.IsWhiteSpace(line[0]) && current is { } open)
            {
                current = open with { Text = open.Text + " " + line.Trim() };
                continue;
            }
            if (current is { } done)
                yield return done;
            int colon = line.IndexOf(':');
            current = colon < 0 ? new Entry(line, "", number) : new Entry(line[..colon].Trim(), line[(colon + 1)..].Trim(), number);
        }
        if (current is { } last)
            yield return last;
    }

    internal static float Number(string word) => float.TryParse(word, CultureInfo.InvariantCulture, out float value) ? value
        : throw new FormatException($"a number is missing before {word}");
}
