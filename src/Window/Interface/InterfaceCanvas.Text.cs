/*
 * Draws text in one of two ways, chosen by whether the canvas is being scaled. Still text comes
 * from the cache of set lines and goes to the clipper as one line, while growing text is set again
 * on each call and drawn glyph by glyph. Both ways draw the rim before the letters, so that the
 * letters cover its inside. The transform, alpha and scale come from the canvas state, so Begin
 * must have run for the frame.
 */
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Engine.Ui;

namespace Saltwing.Window.Interface;

public sealed partial class InterfaceCanvas
{
    const float RimCover = 0.8f;

    /// <summary>
    /// Reused by each call of Text to save allocations. Its glyphs are valid only until the next
    /// call, and the rim and the letters of one text share them.
    /// </summary>
    readonly List<SetGlyph> growing = [];

    public override void Text(ReadOnlySpan<char> text, Vector2 baseline, in TextStyle style)
    {
        if (style.Colour.A * state.Alpha <= 0)
            return;
        Vector4 light = Light(style.Colour), rim = Light(Colour.Black.Fade(style.Colour.A * RimCover));
        if (state.IsStill(scale))
        {
            if (style.Outlined)
                Still(text, baseline, style, true, rim);
            Still(text, baseline, style, false, light);
            return;
        }
        growing.Clear();
        this.text.Set(text, style.Size, style.Weight, style.EqualDigits, growing);
        if (style.Outlined)
            Growing(baseline, style, true, rim);
        Growing(baseline, style, false, light);
    }

    /// <summary>Draws text aligned to whole pixels.</summary>
    void Still(ReadOnlySpan<char> text, Vector2 baseline, in TextStyle style, bool rim, Vector4 light)
    {
        Vector2 pen = state.Place(baseline.X, baseline.Y);
        // Splits the position into a whole pixel and a fraction that selects the glyph images. The
        // mask needs Shifts to be a power of two. With 4 shifts, x = 10.3 gives 41 quarters, so
        // quarter 1 from pixel 10; x = -0.25 gives -1, so quarter 3 from pixel -1.
        int quarters = (int)MathF.Round(pen.X * GlyphSheet.Shifts), quarter = quarters & (GlyphSheet.Shifts - 1);
        var begin = new Vector2((quarters - quarter) / GlyphSheet.Shifts, MathF.Round(pen.Y));
        SetLine line = lines.Find(text, new SetLines.Look(style.Size, style.Weight, style.EqualDigits, rim, quarter), scale);
        if (line.Glyphs.Length > 0)
            clipper.Add(atlas.Texture, line, begin, light);
    }

    /// <summary>Draws text while it is being scaled. It need not be aligned to pixels, but its size must change smoothly.</summary>
    void Growing(Vector2 baseline, in TextStyle style, bool rim, Vector4 light)
    {
        float size = GrowingSize(style.Size * state.Zoom), pixel = style.Size / size;
        foreach (var (face, glyph, x) in growing)
        {
            var (cell, left, top) = glyphs.Find(face, glyph, size, 0, style.Weight, rim);
            Image(cell, new Rect(baseline.X + x + left * pixel, baseline.Y + top * pixel, cell.Width * pixel, cell.Height * pixel), light);
        }
    }
}
