using Saltwing.Engine.Ui;

namespace Saltwing.Window.Interface;

/// <summary>A glyph in the atlas and its offset from the pen position, in physical pixels.</summary>
readonly record struct PlacedGlyph(AtlasCell Cell, int Left, int Top);

/// <summary>Glyphs in the atlas, rasterised when first used. Each size has its own, and small ones also have four variants for positions between two
/// pixels.</summary>
sealed class GlyphSheet(Atlas atlas, Typeface typeface)
{
    public const int Shifts = 4;
    const float SharpenedTo = 30f;

    /// <summary>Additional stroke width for each weight, so that installed fonts look as strong as Inter.</summary>
    static readonly float[] Thicker = [0, 0.015f, 0.035f, 0.05f];

    readonly record struct Key(FontFace Face, int Glyph, int Size, int Shift, float Thicker, bool Rim)
    {
        /// <summary>A fast hash, because glyphs are looked up for every letter of every frame.</summary>
        public override int GetHashCode() => (Glyph * 1021 + Size) * Shifts + Shift;
    }

    readonly Dictionary<Key, PlacedGlyph> glyphs = [];

    public void Clear() => glyphs.Clear();

    /// <summary>Rounds a font size to quarters of a pixel.</summary>
    public static float Step(float size) => MathF.Max(1, MathF.Round(size * 4) / 4);

    public static bool IsSmall(float size) => size <= SharpenedTo;

    public PlacedGlyph Find(FontFace face, int glyph, float size, int shift, Weight weight, bool rim)
    {
        bool own = face == typeface[weight];
        float thicker = own ? 0 : Thicker[(int)weight];
        var key = new Key(face, glyph, (int)(size * 4), shift, thicker, rim);
        if (glyphs.TryGetValue(key, out PlacedGlyph placed))
            return placed;
        GlyphImage image = GlyphShape.Draw(face, glyph, size, shift / (float)Shifts, own && IsSmall(size) ? face : null, thicker);
        if (rim)
            image = GlyphShape.Rim(image, size);
        AtlasCell cell = image.Width == 0 ? default : atlas.AddCover(image.Cover, image.Width, image.Height);
        return glyphs[key] = new PlacedGlyph(cell, image.Left, image.Top);
    }
}
