using System.Numerics;
using Saltwing.Engine.Ui;

namespace Saltwing.Window.Interface;

/// <summary>A rasterised glyph. Left and Top are the offset of its first pixel from the pen position on the baseline.</summary>
readonly record struct GlyphImage(float[] Cover, int Width, int Height, int Left, int Top);

/// <summary>Rasterises glyphs at a given size. Small letters are stretched to whole pixels in height, so that they look sharp.</summary>
static class GlyphShape
{
    const float Overshoot = 0.02f;

    /// <summary>Exponent that raises the opacity of edge pixels, because light text on a dark background looks thin.</summary>
    const float Boldness = 0.8f;

    /// <param name="size">font size in pixels</param>
    /// <param name="shift">horizontal offset as a fraction of a pixel</param>
    /// <param name="letters">font whose letter heights are used for the stretching; null for Chinese</param>
    /// <param name="thicker">increase of the stroke width as a share of the font size, for fonts without a bold variant</param>
    public static GlyphImage Draw(FontFace face, int glyph, float size, float shift, FontFace? letters, float thicker = 0)
    {
        Vector2[][] contours = face.Outline(glyph);
        if (thicker > 0)
            contours = [.. Thicken(contours, thicker / 2)];
        if (contours.Length == 0)
            return default;
        float top = contours.Max(contour => contour.Max(point => point.Y)) * size;
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (Vector2[]? contour in contours)
        {
            for (int i = 0; i < contour.Length; i++)
            {
                float y = contour[i].Y * size;
                contour[i] = new Vector2(contour[i].X * size + shift, -(letters is null ? y : Stretch(y, top, size, letters)));
                low = Vector2.Min(low, contour[i]);
                high = Vector2.Max(high, contour[i]);
            }
        }
        int left = (int)MathF.Floor(low.X), above = (int)MathF.Floor(low.Y);
        int width = (int)MathF.Ceiling(high.X) - left + 1, height = (int)MathF.Ceiling(high.Y) - above + 1;
        foreach (Vector2[]? contour in contours)
        {
            for (int i = 0; i < contour.Length; i++)
                contour[i] -= new Vector2(left, above);
        }
        float[] cover = CoverageFill.Fill(contours, width, height);
        for (int i = 0; i < cover.Length; i++)
            cover[i] = MathF.Pow(cover[i], Boldness);
        return new GlyphImage(cover, width, height, left, above);
    }

    /// <summary>Makes the strokes thicker by overlaying shifted copies of the glyph. Horizontal strokes grow less, because dense characters would
    /// otherwise become solid.</summary>
    static IEnumerable<Vector2[]> Thicken(Vector2[][] contours, float by)
    {
        Vector2[] ways = [new(by, 0), new(-by, 0), new(0, by / 2), new(0, -by / 2)];
        return ways.SelectMany(way => contours.Select(contour => contour.Select(point => point + way).ToArray()));
    }

    /// <summary>Stretches a height to whole pixels. Round letters extend slightly beyond flat ones, which is removed because it would only blur them
    /// at small sizes.</summary>
    static float Stretch(float y, float top, float size, FontFace letters)
    {
        float small = letters.XHeight * size, capital = letters.CapHeight * size, over = Overshoot * size;
        float wholeSmall = MathF.Round(small), wholeCapital = MathF.Round(capital);
        if (y < 0)
            return y > -over ? 0 : y;
        if (y <= small)
            return y * wholeSmall / small;
        if (top < small + over)
            return wholeSmall;
        if (y <= capital)
            return wholeSmall + (y - small) * (wholeCapital - wholeSmall) / (capital - small);
        return wholeCapital + (y - capital < over ? 0 : y - capital);
    }

    /// <summary>A dark, soft outline of the glyph, which keeps text readable in front of sky and sea.</summary>
    public static GlyphImage Rim(GlyphImage glyph, float size)
    {
        if (glyph.Width == 0)
            return default;
        float reach = MathF.Max(1.4f, size * 0.11f);
        int margin = (int)MathF.Ceiling(reach);
        int width = glyph.Width + 2 * margin, height = glyph.Height + 2 * margin;
        var cover = new float[width * height];
        for (int dy = -margin; dy <= margin; dy++)
        {
            for (int dx = -margin; dx <= margin; dx++)
            {
                float strength = Math.Clamp(reach + 0.5f - MathF.Sqrt(dx * dx + dy * dy), 0, 1);
                if (strength <= 0)
                    continue;
                for (int y = 0; y < glyph.Height; y++)
                {
                    int from = y * glyph.Width, to = (y + margin + dy) * width + margin + dx;
                    for (int x = 0; x < glyph.Width; x++)
                        cover[to + x] = MathF.Max(cover[to + x], glyph.Cover[from + x] * strength);
                }
            }
        }
        return new GlyphImage(cover, width, height, glyph.Left - margin, glyph.Top - margin);
    }
}
