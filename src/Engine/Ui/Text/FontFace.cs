using System.Collections.Concurrent;
using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>A font for the interface: glyphs with their widths, kerning and outlines. All lengths are relative to the font size.</summary>
public sealed class FontFace
{
    readonly CharacterMap characters;
    readonly KerningTable? kerning;
    readonly IGlyphOutlines outlines;
    readonly FontTable widths;
    readonly int widthCount;
    readonly float unit;
    readonly int[] latin;
    readonly ConcurrentDictionary<int, float> pairs = [];

    /// <param name="index">number of the font in a collection</param>
    /// <exception cref="InvalidDataException">the file is not a font with outlines</exception>
    public FontFace(byte[] bytes, int index = 0)
    {
        try
        {
            var file = new FontFile(bytes, index);
            unit = 1f / file["head"].U16(18);
            characters = new CharacterMap(file["cmap"]);
            latin = [.. Enumerable.Range(0, 256).Select(characters.Glyph)];
            widths = file["hmtx"];
            widthCount = file["hhea"].U16(34);
            kerning = file.Has("GPOS") ? new KerningTable(file["GPOS"]) : null;
            outlines = file.Has("glyf") ? new QuadraticOutlines(file) : new CubicOutlines(file["CFF "]);

            // The first version of this table had no letter heights.
            FontTable metrics = file["OS/2"];
            bool hasHeights = metrics.U16(0) >= 2;
            XHeight = hasHeights ? metrics.I16(86) * unit : 0.5f;
            CapHeight = hasHeights ? metrics.I16(88) * unit : 0.7f;
        }
        catch (Exception e) when (e is ArgumentException or IndexOutOfRangeException)
        {
            throw new InvalidDataException("the font is cut off or damaged", e);
        }
    }

    public float XHeight { get; }
    public float CapHeight { get; }

    /// <summary>Glyph of a character, 0 when the font does not have it.</summary>
    public int Glyph(int character) => character < latin.Length ? latin[character] : characters.Glyph(character);

    public float Advance(int glyph) => widths.U16(4 * Math.Min(glyph, widthCount - 1)) * unit;

    public float Kerning(int left, int right)
    {
        if (kerning is null)
            return 0;
        // both glyph numbers fit into one int, because a font has at most 65,536 glyphs
        int pair = left << 16 | right;
        if (!pairs.TryGetValue(pair, out float distance))
            pairs[pair] = distance = kerning.Between(left, right) * unit;
        return distance;
    }

    /// <summary>Closed contours of a glyph, with y up from the baseline; empty for a space.</summary>
    public Vector2[][] Outline(int glyph)
    {
        var pen = new OutlinePen();
        outlines.Draw(glyph, pen);
        Vector2[][] contours = pen.Finish();
        foreach (Vector2[]? contour in contours)
        {
            for (int i = 0; i < contour.Length; i++)
                contour[i] *= unit;
        }
        return contours;
    }
}
