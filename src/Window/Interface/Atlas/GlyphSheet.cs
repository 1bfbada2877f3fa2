using Saltwing.Engine.Ui;

namespace Saltwing.Window.Interface;

/// <summary>A glyph in the atlas and where it stands from the pen, in physical pixels.</summary>
readonly record struct PlacedGlyph(AtlasCell Cell, int Left, int Top);

/// <summary>Glyphs in the atlas, filled when they are first needed: each for its exact size, and small ones for four places between two pixels.</summary>
sealed class GlyphSheet(Atlas atlas, Typeface typeface)
{
    public const int Shifts = 4;
    const float SharpenedTo = 30f;

    /// <summary>What makes a regular font of this computer as strong as Inter in each weight.</summary>
    static readonly float[] Thicker = [0, 0.015f, 0.035f, 0.05f];

    readonly record struct Key(FontFace Face, int Glyph, int Size, int Shift, float Thicker, bool Rim)
    {
        /// <summary>Looked up for each letter of each picture: these tell nearly all apart.</summary>
        public override int GetHashCode() => (Glyph * 1021 + Size) * Shifts + Shift;
    }

    readonly Dictionary<Key, PlacedGlyph> glyphs = [];

    public void Clear() => glyphs.Clear();

    /// <summary>Sizes in quarters of a pixel, so that 14 units at three quarters of the scale fit as well as at full.</summary>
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
