using System.Numerics;
using Saltwing.Engine.Ui;

namespace Saltwing.Window.Interface;

/// <summary>A glyph in the atlas and its position relative to the pixel at which the line begins.</summary>
readonly record struct LineGlyph(Vector2 Low, Vector2 High, Vector2 From, Vector2 To);

/// <summary>The glyphs of a line of text and the area that they cover.</summary>
sealed record SetLine(LineGlyph[] Glyphs, Vector2 Low, Vector2 High);

/// <summary>A cache of laid-out lines of text, because most of them are the same in every frame.</summary>
sealed class SetLines(Atlas atlas, GlyphSheet glyphs, TextSetter text)
{
    /// <summary>Number of lines at which the cache is cleared. Changing numbers leave many unused lines in it.</summary>
    const int Most = 2000;

    /// <param name="Quarter">fraction of a pixel at which the line begins, in quarters</param>
    public readonly record struct Look(float Size, Weight Weight, bool EqualDigits, bool Rim, int Quarter);

    readonly Dictionary<Look, Dictionary<string, SetLine>> lines = [];
    readonly List<SetGlyph> setting = [];
    int count;

    public void Clear()
    {
        lines.Clear();
        count = 0;
    }

    /// <param name="scale">physical pixels per unit of the font size</param>
    public SetLine Find(ReadOnlySpan<char> characters, in Look look, float scale)
    {
        if (!lines.TryGetValue(look, out Dictionary<string, SetLine>? alike))
            lines[look] = alike = [];
        var known = alike.GetAlternateLookup<ReadOnlySpan<char>>();
        if (known.TryGetValue(characters, out SetLine? line))
            return line;
        if (++count > Most)
        {
            Clear();
            return Find(characters, look, scale);
        }
        return known[characters] = Set(characters, look, scale);
    }

    SetLine Set(ReadOnlySpan<char> characters, in Look look, float scale)
    {
        setting.Clear();
        text.Set(characters, look.Size, look.Weight, look.EqualDigits, setting);
        float size = GlyphSheet.Step(look.Size * scale);
        var placed = new List<LineGlyph>(setting.Count);
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var (face, glyph, x) in setting)
        {
            // Chinese characters are only placed at whole pixels, because variants in between would need four times the space in the atlas
            bool exact = GlyphSheet.IsSmall(size) && face == text.Typeface[look.Weight];
            float at = look.Quarter / (float)GlyphSheet.Shifts + x * scale, whole = exact ? MathF.Floor(at) : MathF.Round(at);
            int shift = exact ? (int)((at - whole) * GlyphSheet.Shifts) : 0;
            var (cell, left, top) = glyphs.Find(face, glyph, size, shift, look.Weight, look.Rim);
            if (cell.Width == 0)
                continue;
            var corner = new Vector2(whole + left, top);
            var (from, to) = atlas.Uv(cell);
            placed.Add(new LineGlyph(corner, corner + new Vector2(cell.Width, cell.Height), from, to));
            (low, high) = (Vector2.Min(low, placed[^1].Low), Vector2.Max(high, placed[^1].High));
        }
        return new SetLine([.. placed], low, high);
    }
}
