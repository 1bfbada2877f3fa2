namespace Saltwing.Engine;

/// <summary>Reproducible random patterns: a number from 0 to 1 for every position.</summary>
public static class Noise
{
    /// <summary>Mixes the bits of a number.</summary>
    static uint Hash(uint x)
    {
        x ^= x >> 16;
        x *= 0x7feb352d;
        x ^= x >> 15;
        x *= 0x846ca68b;
        return x ^ x >> 16;
    }

    /// <summary>Random number for a grid point, unrelated to those of its neighbours.</summary>
    public static float Random(int x, int y, int seed = 0) =>
        (Hash((uint)x * 73856093u ^ (uint)y * 19349663u ^ (uint)seed * 83492791u) & 0xffffff) / 16777216f;

    /// <summary>Smooth noise with one random height per unit.</summary>
    public static float Hills(float x, float y, int seed = 0)
    {
        int i = (int)MathF.Floor(x), j = (int)MathF.Floor(y);
        float u = Ease(x - i), v = Ease(y - j);
        float low = Random(i, j, seed), high = Random(i, j + 1, seed);
        low += (Random(i + 1, j, seed) - low) * u;
        high += (Random(i + 1, j + 1, seed) - high) * u;
        return low + (high - low) * v;
    }

    /// <summary>Smooth noise in several layers, each finer and weaker than the one before.</summary>
    public static float Layers(float x, float y, int count, int seed = 0)
    {
        float share = 0.5f, sum = 0f, all = 0f;
        for (int i = 0; i < count; i++)
        {
            sum += share * Hills(x, y, seed + i);
            all += share;
            (x, y) = Finer(x, y);
            share *= 0.5f;
        }
        return sum / all;
    }

    /// <summary>Noise with sharp ridges and smooth valleys.</summary>
    public static float Ridges(float x, float y, int count, int seed = 0)
    {
        float share = 0.5f, sum = 0f, all = 0f, weight = 1f;
        for (int i = 0; i < count; i++)
        {
            float crest = 1f - MathF.Abs(2f * Hills(x, y, seed + i) - 1f);
            crest *= crest;
            sum += share * crest * weight;
            all += share;
            weight = Smooth.Clamp01(crest * 1.6f);
            (x, y) = Finer(x, y);
            share *= 0.5f;
        }
        return sum / all;
    }

    /// <summary>Smooth step: 0 below a, 1 above b; falling when a is greater than b.</summary>
    public static float Step(float a, float b, float x)
    {
        x = Smooth.Clamp01((x - a) / (b - a));
        return x * x * (3f - 2f * x);
    }

    static float Ease(float t) => t * t * t * (t * (t * 6f - 15f) + 10f);

    /// <summary>Coordinates of the next finer layer. They are rotated too, because the grid would show if all layers had the same one.</summary>
    static (float X, float Y) Finer(float x, float y) => (x * 1.6f - y * 1.2f + 7.3f, x * 1.2f + y * 1.6f + 3.1f);
}
