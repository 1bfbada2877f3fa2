using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Paints the waves of the sea as a repeating tile: slope to the right, slope upwards, and height.</summary>
static class WavePainter
{
    const int Size = 512, Waves = 90;

    /// <summary>Version of the formulas, part of the cache key. Increase it when they change.</summary>
    public const string Version = "waves 1";

    public static Picture Paint(Action<float> progress)
    {
        var waves = new Wave[Waves];
        var random = new Random(9);
        for (int i = 0; i < Waves; i++)
            waves[i] = Wave.Pick(random);
        var heights = new float[Size * Size];
        Parallel.For(0, Size, j =>
        {
            for (int i = 0; i < Size; i++)
            {
                float sum = 0f;
                foreach (Wave w in waves)
                    sum += w.At(i, j);
                heights[j * Size + i] = sum;
            }
        });
        progress(0.9f);
        return new Picture(Size, Size, Slopes(heights));
    }

    static byte[] Slopes(float[] h)
    {
        float low = h.Min(), high = h.Max(), square = 0f;
        for (int k = 0; k < h.Length; k++)
        {
            float step = h[k / Size * Size + (k % Size + 1) % Size] - h[k];
            square += step * step;
        }
        float usual = MathF.Sqrt(square / h.Length);
        var pixels = new byte[h.Length * 4];
        for (int k = 0; k < h.Length; k++)
        {
            int i = k % Size, j = k / Size;
            float right = (h[j * Size + (i + 1) % Size] - h[j * Size + (i + Size - 1) % Size]) / 2f;
            float up = (h[(j + 1) % Size * Size + i] - h[(j + Size - 1) % Size * Size + i]) / 2f;
            pixels[k * 4] = (byte)(255 * Smooth.Clamp01(0.5f + right / usual * 0.13f));
            pixels[k * 4 + 1] = (byte)(255 * Smooth.Clamp01(0.5f + up / usual * 0.13f));
            pixels[k * 4 + 2] = (byte)(255 * (h[k] - low) / (high - low));
            pixels[k * 4 + 3] = 255;
        }
        return pixels;
    }

    /// <summary>A wave that fits into the tile a whole number of times, so that the tile repeats without a seam.</summary>
    readonly record struct Wave(int AcrossX, int AcrossY, float Height, float Phase)
    {
        public static Wave Pick(Random random)
        {
            float count = 2f + MathF.Pow(random.NextSingle(), 1.7f) * 46f;
            // most waves run with the wind, some across it
            float way = (random.NextSingle() + random.NextSingle() + random.NextSingle() - 1.5f) * 1.5f;
            return new Wave((int)MathF.Round(count * MathF.Cos(way)), (int)MathF.Round(count * MathF.Sin(way)),
                1f / MathF.Pow(count, 1.25f), random.NextSingle() * MathF.Tau);
        }

        /// <summary>Height of the wave at a pixel: a sine with its crests sharper than its troughs.</summary>
        public float At(int i, int j)
        {
            float sine = MathF.Sin((AcrossX * i + AcrossY * j) * MathF.Tau / Size + Phase);
            return Height * (sine * 0.75f + 0.55f * (1f - 2f * MathF.Sqrt(MathF.Abs(sine * 0.5f - 0.5f) + 0.02f)));
        }
    }
}
