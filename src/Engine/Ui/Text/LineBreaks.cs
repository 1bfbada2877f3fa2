namespace Saltwing.Engine.Ui;

/// <summary>Breaks text into lines of a given width.</summary>
public static class LineBreaks
{
    /// <summary>Punctuation that may not begin a line. Chinese has no spaces, so a line may break before any other character.</summary>
    const string NeverFirst = "，。、；：？！）》」』】…—·,.;:?!)";

    /// <summary>The lines as ranges of the text, without spaces and line feeds at their ends. A word that is wider than a line is broken.</summary>
    public static List<Range> Lines(this ITextMeasure measure, ReadOnlySpan<char> text, float width, float size, Weight weight,
        bool equalDigits = false)
    {
        var lines = new List<Range>();
        int paragraph = 0;
        while (paragraph <= text.Length)
        {
            int length = text[paragraph..].IndexOf('\n');
            int end = length < 0 ? text.Length : paragraph + length;
            int from = paragraph;
            do
            {
                int to = LineEnd(measure, text[from..end], width, size, weight, equalDigits) + from;
                int visible = to;
                while (visible > from && char.IsWhiteSpace(text[visible - 1]))
                    visible--;
                lines.Add(from..visible);
                from = to;
            }
            while (from < end);
            paragraph = end + 1;
        }
        return lines;
    }

    /// <summary>The parts of a text between which a line may break. A line feed is a part of its own.</summary>
    internal static IEnumerable<string> Words(string text)
    {
        for (int at = 0, end; at < text.Length; at = end)
        {
            int feed = text.IndexOf('\n', at);
            end = feed == at ? at + 1 : NextBreak(text.AsSpan(0, feed < 0 ? text.Length : feed), at);
            yield return text[at..end];
        }
    }

    /// <summary>Number of characters that the first line gets.</summary>
    internal static int LineEnd(ITextMeasure measure, ReadOnlySpan<char> text, float width, float size, Weight weight, bool equalDigits)
    {
        if (measure.Width(text, size, weight, equalDigits) <= width)
            return text.Length;
        int end = 0;
        for (int next = NextBreak(text, 0); ; next = NextBreak(text, next))
        {
            if (measure.Width(text[..next].TrimEnd(), size, weight, equalDigits) > width)
                break;
            end = next;
            if (next == text.Length)
                return end;
        }
        if (end > 0)
            return end;

        // not even the first word fits, so the line gets as many characters as fit, but at least one
        end = Character(text, 0);
        while (end < text.Length && measure.Width(text[..(end + Character(text, end))], size, weight, equalDigits) <= width)
            end += Character(text, end);
        return end;
    }

    static int Character(ReadOnlySpan<char> text, int at) => char.IsHighSurrogate(text[at]) && at + 1 < text.Length ? 2 : 1;

    static int NextBreak(ReadOnlySpan<char> text, int at)
    {
        for (int i = at + 1; i < text.Length; i++)
        {
            if (char.IsWhiteSpace(text[i]))
                continue;
            bool afterSpace = char.IsWhiteSpace(text[i - 1]);
            bool inChinese = (IsChinese(text[i]) || IsChinese(text[i - 1])) && !NeverFirst.Contains(text[i]);
            if (afterSpace || inChinese || text[i - 1] == '-' && char.IsLetter(text[i]))
                return i;
        }
        return text.Length;
    }

    /// <summary>Whether a character is an ideograph, kana or their punctuation.</summary>
    static bool IsChinese(char c) => c is >= '\u2E80' and <= '\u9FFF' or >= '\uF900' and <= '\uFAFF' or >= '\uFF00' and <= '\uFF60';
}
