namespace Saltwing.Engine;

/// <summary>Random landscapes that are the same everywhere: a number for each place, 0 to 1.</summary>
public static class Noise
{
    /// <summary>Scrambles the bits of a number.</summary>
    static uint Hash(uint x)
    {
        x ^= x >> 16;
        x *= 0x7feb352d;
        x ^= x >> 15;
        x *= 0x846ca68b;
        return x ^ x >> 16;
    }

    /// <summary>Unrelated numbers for neighbouring places.</summary>
    public static float Random(int x, int y, int seed = 0) =>
        (Hash((uint)x * 73856093u ^ (uint)y * 19349663u ^ (uint)seed * 83492791u) & 0xffffff) / 16777216f;

    /// <summary>Soft hills, one to each unit.</summary>
    public static float Hills(float x, float y, int seed = 0)
    {
        int i = (int)MathF.Floor(x), j = (int)MathF.Floor(y);
        float u = Ease(x - i), v = Ease(y - j);
        float low = Random(i, j, seed), high = Random(i, j + 1, seed);
        low += (Random(i + 1, j, seed) - low) * u;
        high += (Random(i + 1, j + 1, seed) - high) * u;
        return low + (high - low) * v;
    }

    /// <summary>Hills with smaller hills on them, and so on.</summary>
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

    /// <summary>Sharp crests with side crests; valleys stay smooth.</summary>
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

    /// <summary>0 below a, 1 above b, a soft slope between; also the other way round.</summary>
    public static float Step(float a, float b, float x)
    {
        x = Smooth.Clamp01((x - a) / (b - a));
        return x * x * (3f - 2f * x);
    }

    static float Ease(float t) => t * t * t * (t * (t * 6f - 15f) + 10f);

    /// <summary>Turned as well, or the grids of all layers would show.</summary>
    static (float X, float Y) Finer(float x, float y) => (x * 1.6f - y * 1.2f + 7.3f, x * 1.2f + y * 1.6f + 3.1f);
}
