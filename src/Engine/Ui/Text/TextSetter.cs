using System.Text;

namespace Saltwing.Engine.Ui;

/// <summary>A glyph and its left edge from the start of the line.</summary>
public readonly record struct SetGlyph(FontFace Face, int Glyph, float X);

/// <summary>Positions the glyphs of a line of text. Measuring and drawing both use it, so they always agree.</summary>
public sealed class TextSetter : ITextMeasure
{
    // The font's letter spacing looks too wide at large sizes and too tight at small ones.
    const float LargeFrom = 24f, LargeTracking = -0.012f, SmallTo = 12.5f, SmallTracking = 0.01f;

    readonly float[] widestDigits;

    public TextSetter(Typeface typeface)
    {
        Typeface = typeface;
        widestDigits = [.. Enum.GetValues<Weight>().Select(weight => "0123456789".Max(digit => typeface[weight].Advance(typeface[weight].Glyph(digit))))];
    }

    public Typeface Typeface { get; }

    public float Width(ReadOnlySpan<char> text, float size, Weight weight, bool equalDigits = false) => Set(text, size, weight, equalDigits, null);

    public float CapHeight(float size, Weight weight) => Typeface[weight].CapHeight * size;

    /// <param name="into">receives the glyphs from left to right; null to measure only</param>
    /// <returns>the width of the line</returns>
    public float Set(ReadOnlySpan<char> text, float size, Weight weight, bool equalDigits, List<SetGlyph>? into)
    {
        float tracking = size * (size >= LargeFrom ? LargeTracking : size <= SmallTo ? SmallTracking : 0);
        float digit = equalDigits ? widestDigits[(int)weight] * size : 0;
        float x = 0;
        (FontFace? Face, int Glyph) last = default;
        foreach (Rune character in text.EnumerateRunes())
        {
            if (Rune.IsControl(character))
                continue;
            var (face, glyph) = Typeface.Find(character, weight);
            float advance = face.Advance(glyph) * size, inset = 0;
            if (equalDigits && character.Value is >= '0' and <= '9')
            {
                (inset, advance) = ((digit - advance) / 2, digit);
                last = default;
            }
            else
            {
                if (last.Face == face)
                    x += face.Kerning(last.Glyph, glyph) * size;
                last = (face, glyph);
            }
            into?.Add(new SetGlyph(face, glyph, x + inset));
            x += advance + tracking;
        }
        return x == 0 ? 0 : x - tracking;
    }
}
