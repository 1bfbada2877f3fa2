using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Stencilled letters for planes and weapons, made of strokes on a grid of four by six.</summary>
public static class Stencil
{
    const float Grid = 6f;

    /// <summary>Distance from one letter to the next, in letter heights.</summary>
    public const float Step = 5.4f / Grid;

    static readonly Dictionary<char, (Vector2 From, Vector2 To)[]> strokes = new Dictionary<char, string>
    {
        ['A'] = "0026 2640 1232", ['B'] = "0006 0636 3645 4544 4433 3303 3342 4241 4130 3000", ['C'] = "4536 3616 1605 0501 0110 1030 3041",
        ['D'] = "0006 0626 2644 4442 4220 2000", ['E'] = "4606 0600 0040 0333", ['F'] = "4606 0600 0333",
        ['G'] = "4536 3616 1605 0501 0110 1030 3041 4143 4323", ['H'] = "0006 4046 0343",
        ['I'] = "2026", ['K'] = "0006 0246 1340", ['L'] = "0600 0040", ['N'] = "0006 0640 4046", ['O'] = "1636 3645 4541 4130 3010 1001 0105 0516",
        ['P'] = "0006 0636 3645 4544 4433 3303",
        ['R'] = "0006 0636 3645 4544 4433 3303 2340", ['S'] = "4536 3616 1605 0504 0413 1333 3342 4241 4130 3010 1001", ['T'] = "0646 2620",
        ['U'] = "0601 0110 1030 3041 4146", ['V'] = "0620 2046", ['W'] = "0610 1023 2330 3046", ['Y'] = "0623 2346 2320",
        ['M'] = "0006 0623 2346 4640", ['1'] = "1526 2620 1030", ['2'] = "0516 1636 3645 4544 4400 0040", ['3'] = "0646 4623 2333 3342 4241 4130 3010 1001",
        ['7'] = "0646 4610",
    }.ToDictionary(static s => s.Key, static s => s.Value.Split(' ').Select(static line =>
        (new Vector2(line[0] - '0', line[1] - '0'), new Vector2(line[2] - '0', line[3] - '0'))).ToArray());

    /// <summary>Amount of paint at a point of a text, 0 to 1. The coordinates are in letter heights, x from the first letter and y from the baseline.</summary>
    public static float At(string text, float x, float y, float thick, float soft)
    {
        int letter = (int)MathF.Floor(x / Step);
        if (y < -0.2f || y > 1.2f || letter < 0 || letter >= text.Length)
            return 0f;
        var place = new Vector2((x - letter * Step) * Grid, y * Grid);
        float nearest = float.MaxValue;
        foreach (var (a, b) in strokes.GetValueOrDefault(text[letter], []))
        {
            float t = Smooth.Clamp01(Vector2.Dot(place - a, b - a) / (b - a).LengthSquared());
            nearest = MathF.Min(nearest, Vector2.Distance(place, a + (b - a) * t));
        }
        return Smooth.Clamp01((thick * Grid - nearest) / (soft * Grid) + 0.5f);
    }

    /// <summary>Start and end of every stroke of a text, in letter heights.</summary>
    internal static IEnumerable<(Vector2 From, Vector2 To)> Lines(string text)
    {
        for (int i = 0; i < text.Length; i++)
        {
            Vector2 start = new(i * Step, 0f);
            foreach (var (from, to) in strokes.GetValueOrDefault(text[i], []))
                yield return (start + from / Grid, start + to / Grid);
        }
    }
}
