/*
 * Tells how strongly a place in a line of text is painted, by finding the letter there and
 * measuring the distance to its nearest stroke.
 */
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Letters sprayed on a plane, from strokes on a grid of four by six.</summary>
static class Stencil
{
    const float Grid = 6f, Step = 5.4f / Grid;

    /// <summary>
    /// Four digits give a stroke's two ends as x, y, x, y: "2620" runs from (2, 6) down to (2, 0).
    /// The ends must differ, as At divides by the squared length.
    /// </summary>
    static readonly Dictionary<char, string> strokes = new()
    {
        ['A'] = "0026 2640 1232", ['C'] = "4536 3616 1605 0501 0110 1030 3041", ['D'] = "0006 0626 2644 4442 4220 2000", ['E'] = "4606 0600 0040 0333",
        ['G'] = "4536 3616 1605 0501 0110 1030 3041 4143 4323",
        ['I'] = "2026", ['L'] = "0600 0040", ['N'] = "0006 0640 4046", ['O'] = "1636 3645 4541 4130 3010 1001 0105 0516",
        ['P'] = "0006 0636 3645 4544 4433 3303",
        ['R'] = "0006 0636 3645 4544 4433 3303 2340", ['S'] = "4536 3616 1605 0504 0413 1333 3342 4241 4130 3010 1001", ['T'] = "0646 2620",
        ['U'] = "0601 0110 1030 3041 4146", ['W'] = "0610 1023 2330 3046",
        ['M'] = "0006 0623 2346 4640", ['7'] = "0646 4610",
    };

    /// <summary>How much paint lies at a place: x from the first letter on, y up from the foot, in letter heights.</summary>
    public static float At(string text, float x, float y, float thick, float soft)
    {
        // Floor gives -1 just left of the text, where a plain cast would give letter 0.
        int letter = (int)MathF.Floor(x / Step);
        if (y < -0.2f || y > 1.2f || letter < 0 || letter >= text.Length || !strokes.TryGetValue(text[letter], out string? lines))
            return 0f;
        var place = new Vector2((x - letter * Step) * Grid, y * Grid);
        float nearest = float.MaxValue;
        // Steps over four digits and a space.
        for (int i = 0; i + 3 < lines.Length; i += 5)
        {
            Vector2 a = new(lines[i] - '0', lines[i + 1] - '0'), b = new(lines[i + 2] - '0', lines[i + 3] - '0');
            float t = Smooth.Clamp01(Vector2.Dot(place - a, b - a) / (b - a).LengthSquared());
            nearest = MathF.Min(nearest, Vector2.Distance(place, a + (b - a) * t));
        }
        // Paint is 0.5 at the stroke's edge and fades across a width of soft.
        return Smooth.Clamp01((thick * Grid - nearest) / (soft * Grid) + 0.5f);
    }
}
