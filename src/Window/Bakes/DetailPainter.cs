using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Paints the texture for the ground at close range, as a repeating tile: slopes of broken rock (red, green), brightness of the stone
/// (blue), and tufts or trees as round tops with dark gaps (alpha). Each channel has an average of 0.5, so that the smaller mipmaps have no
/// effect.</summary>
static class DetailPainter
{
    const int Size = 1024;

    /// <summary>Version of the formulas, part of the cache key. Increase it when they change.</summary>
    public const string Version = "detail 6";

    public static Picture Paint(Action<float> progress)
    {
        float[] height = new float[Size * Size], stone = new float[Size * Size], tops = new float[Size * Size];
        Parallel.For(0, Size, j =>
        {
            for (int i = 0; i < Size; i++)
            {
                float x = i / (float)Size, y = j / (float)Size;
                float bentX = x + (Layers(x, y, 5, 4, 1) - 0.5f) * 0.09f, bentY = y + (Layers(x, y, 5, 4, 2) - 0.5f) * 0.09f;
                var (near, next, at) = Cells(bentX, bentY, 9, 3);
                var (near2, next2, at2) = Cells(bentX, bentY, 26, 4);
                float crack = Noise.Step(0f, 0.16f, next - near), crack2 = Noise.Step(0f, 0.2f, next2 - near2);
                float ridges = Ridges(x, y, 6, 6, 5);
                // blocks of different heights, with cracks between them
                height[j * Size + i] = at * 0.15f + at2 * 0.07f + crack * 0.04f + crack2 * 0.02f + ridges * 0.75f + Layers(x, y, 48, 4, 6) * 0.16f;
                stone[j * Size + i] = 0.13f * crack + 0.07f * crack2 + 0.24f * at2 + 0.55f * ridges + 0.8f * Layers(x, y, 12, 6, 7);
                var (top, edge, size) = Cells(x + (Layers(x, y, 40, 3, 8) - 0.5f) * 0.02f, y + (Layers(x, y, 40, 3, 9) - 0.5f) * 0.02f, 13, 10);
                tops[j * Size + i] = MathF.Sqrt(MathF.Max(0f, 1f - top * top * 2.1f)) * (0.6f + 0.4f * size)
                    * (0.5f + 0.5f * Noise.Step(0f, 0.35f, edge - top)) + 0.9f * Layers(x, y, 60, 4, 11);
            }
        });
        progress(0.8f);
        Spread(stone, 0.20f);
        Spread(tops, 0.22f);
        var pixels = new byte[Size * Size * 4];
        float[] right = new float[Size * Size], up = new float[Size * Size];
        for (int k = 0; k < height.Length; k++)
        {
            int i = k % Size, j = k / Size;
            right[k] = height[j * Size + (i + 1) % Size] - height[j * Size + (i + Size - 1) % Size];
            up[k] = height[(j + 1) % Size * Size + i] - height[(j + Size - 1) % Size * Size + i];
        }
        Spread(right, 0.17f);
        Spread(up, 0.17f);
        for (int k = 0; k < height.Length; k++)
            (pixels[k * 4], pixels[k * 4 + 1], pixels[k * 4 + 2], pixels[k * 4 + 3]) = (Store(right[k]), Store(up[k]), Store(stone[k]), Store(tops[k]));
        return new Picture(Size, Size, pixels);
    }

    static byte Store(float v) => (byte)(Smooth.Clamp01(v) * 255f + 0.5f);

    /// <summary>Shifts the average of the values to 0.5 and scales them to the given standard deviation.</summary>
    static void Spread(float[] values, float usual)
    {
        double sum = 0, square = 0;
        foreach (float v in values)
            sum += v;
        double mean = sum / values.Length;
        foreach (float v in values)
            square += (v - mean) * (v - mean);
        float scale = usual / (float)Math.Sqrt(square / values.Length);
        for (int k = 0; k < values.Length; k++)
            values[k] = 0.5f + (values[k] - (float)mean) * scale;
    }

    static float Hills(float x, float y, int cells, int seed)
    {
        x *= cells;
        y *= cells;
        int i = (int)MathF.Floor(x), j = (int)MathF.Floor(y);
        float u = x - i, v = y - j;
        u = u * u * (3f - 2f * u);
        v = v * v * (3f - 2f * v);
        float a = At(i, j, cells, seed), b = At(i + 1, j, cells, seed), c = At(i, j + 1, cells, seed), d = At(i + 1, j + 1, cells, seed);
        return (a + (b - a) * u) * (1f - v) + (c + (d - c) * u) * v;
    }

    static float At(int i, int j, int cells, int seed) => Noise.Random((i % cells + cells) % cells, (j % cells + cells) % cells, seed * 31 + cells);

    static float Layers(float x, float y, int cells, int count, int seed)
    {
        float share = 0.5f, sum = 0f, all = 0f;
        for (int n = 0; n < count; n++, cells *= 2, share *= 0.5f)
        {
            sum += share * Hills(x, y, cells, seed + n);
            all += share;
        }
        return sum / all;
    }

    static float Ridges(float x, float y, int cells, int count, int seed)
    {
        float share = 0.5f, sum = 0f, all = 0f, weight = 1f;
        for (int n = 0; n < count; n++, cells *= 2, share *= 0.55f)
        {
            float crest = 1f - MathF.Abs(2f * Hills(x, y, cells, seed + n) - 1f);
            crest *= crest;
            sum += share * crest * weight;
            all += share;
            weight = Smooth.Clamp01(crest * 1.6f);
        }
        return sum / all;
    }

    /// <summary>Distances to the nearest and the second nearest of scattered points, in cells, and a random number of the nearest one.</summary>
    static (float Near, float Next, float Own) Cells(float x, float y, int cells, int seed)
    {
        x *= cells;
        y *= cells;
        int i = (int)MathF.Floor(x), j = (int)MathF.Floor(y);
        float near = 9f, next = 9f, own = 0f;
        for (int b = j - 1; b <= j + 1; b++)
        {
            for (int a = i - 1; a <= i + 1; a++)
            {
                float dx = a + At(a, b, cells, seed) - x, dy = b + At(a, b, cells, seed + 100) - y, away = MathF.Sqrt(dx * dx + dy * dy);
                if (away < near)
                    (next, near, own) = (near, away, At(a, b, cells, seed + 200));
                else if (away < next)
                    next = away;
            }
        }
        return (near, next, own);
    }
}
