using System.Numerics;

namespace Saltwing.Sounds;

/// <summary>Makes noise loops without a seam: every frequency fits the loop a whole number of times.</summary>
static class Spectrum
{
    /// <summary>Noise with the given loudness at each frequency, in decibels per hertz.</summary>
    public static Layer Loop(int length, int seed, Func<double, double> decibelsAt)
    {
        var chance = new Chance(seed);
        var bins = new Complex[length];
        double hertzPerBin = Audio.EffectRate / (double)length;
        for (int i = 1; i < length / 2; i++)
        {
            // Normally distributed values make natural noise; a fixed size with a random phase sounds too even.
            double size = Math.Sqrt(-2 * Math.Log(chance.Next() + 1e-12));
            bins[i] = Complex.FromPolarCoordinates(size * Audio.Gain(decibelsAt(i * hertzPerBin)), chance.Next() * 2 * Math.PI);
        }
        Transform(bins);
        return new Layer([.. bins.Select(bin => (float)bin.Real)]).Level(0);
    }

    /// <summary>A curve through (hertz, decibels) points, straight on a logarithmic frequency axis.</summary>
    public static Func<double, double> Curve(params (double Hertz, double Decibels)[] points) => hertz =>
    {
        if (hertz <= points[0].Hertz) return points[0].Decibels;
        for (int i = 1; i < points.Length; i++)
        {
            if (hertz > points[i].Hertz) continue;
            double share = Math.Log(hertz / points[i - 1].Hertz) / Math.Log(points[i].Hertz / points[i - 1].Hertz);
            return points[i - 1].Decibels + share * (points[i].Decibels - points[i - 1].Decibels);
        }
        return points[^1].Decibels;
    };

    /// <summary>Fast Fourier transform in place; the length is a power of two.</summary>
    public static void Transform(Complex[] data)
    {
        int length = data.Length;
        for (int i = 1, mirror = 0; i < length; i++)
        {
            int bit = length >> 1;
            for (; (mirror & bit) != 0; bit >>= 1) mirror ^= bit;
            mirror |= bit;
            if (i < mirror) (data[i], data[mirror]) = (data[mirror], data[i]);
        }
        var turns = new Complex[length / 2];
        for (int i = 0; i < turns.Length; i++) turns[i] = Complex.FromPolarCoordinates(1, -2 * Math.PI * i / length);
        for (int size = 2; size <= length; size *= 2)
        {
            int half = size / 2, stride = length / size;
            for (int start = 0; start < length; start += size)
            for (int i = 0; i < half; i++)
            {
                Complex odd = data[start + i + half] * turns[i * stride];
                Complex even = data[start + i];
                data[start + i] = even + odd;
                data[start + i + half] = even - odd;
            }
        }
    }
}
