/*
 * Carries colours as immutable values: parsing, fading, blending and tinting each return a new
 * one, and no channel is clamped.
 */
using System.Globalization;

namespace Saltwing.Engine;

/// <summary>Red, green, blue and opacity, each 0 to 1. Colours of light may exceed 1.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1f)
{
    public static readonly Colour White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(0, 0, 0, 0);

    /// <summary>Parses "#EAF2F8" or "#EAF2F880".</summary>
    public static Colour Hex(ReadOnlySpan<char> text)
    {
        text = text.TrimStart('#');
        uint n = uint.Parse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        // Six digits carry no opacity, so they move up a byte and gain FF: EAF2F8 becomes
        // EAF2F8FF, fully opaque.
        if (text.Length <= 6)
            n = n << 8 | 0xFF;
        return new Colour((n >> 24) / 255f, (n >> 16 & 255) / 255f, (n >> 8 & 255) / 255f, (n & 255) / 255f);
    }

    public Colour Fade(float alpha) => this with { A = A * alpha };

    public static Colour Lerp(Colour a, Colour b, float t)
    {
        t = Smooth.Clamp01(t);
        return new Colour(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);
    }

    /// <summary>
    /// Opacity is multiplied too, so a factor with A = 0.5 also halves the opacity.
    /// </summary>
    public static Colour operator *(Colour a, Colour b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
}
