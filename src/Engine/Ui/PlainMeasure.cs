namespace Saltwing.Engine.Ui;

/// <summary>Estimates text widths when the fonts are missing. They are about as wide as in Inter.</summary>
public sealed class PlainMeasure : ITextMeasure
{
    public float Width(ReadOnlySpan<char> text, float size, Weight weight, bool equalDigits = false)
    {
        float width = 0f;
        foreach (char c in text)
        {
            width += c switch
            {
                'i' or 'l' or 'j' or '.' or ',' or ':' or '\'' or '|' or '!' => 0.26f,
                ' ' or 'f' or 't' or 'r' or '(' or ')' or '-' => 0.36f,
                'm' or 'w' or 'M' or 'W' => 0.86f,
                >= 'A' and <= 'Z' => 0.68f,
                >= '\u2E80' => 1f,
                _ => 0.58f,
            };
        }
        return width * size;
    }

    public float CapHeight(float size, Weight weight) => 0.727f * size;

    /// <summary>Measures with the real fonts if the content build has made them, otherwise with estimates.</summary>
    internal static ITextMeasure Best(World world)
    {
        try
        {
            return new TextSetter(new Typeface(world.Assets));
        }
        catch (FileNotFoundException)
        {
            return new PlainMeasure();
        }
    }
}
