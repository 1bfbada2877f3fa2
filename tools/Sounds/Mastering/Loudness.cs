namespace Saltwing.Sounds;

/// <summary>Loudness as people hear it (K-weighting), in LUFS.</summary>
static class Loudness
{
    const double BlockSeconds = 0.4, StepSeconds = 0.1;
    const double Offset = -0.691;         // makes a 997 Hz sine at full scale read -3.01
    const double SilenceGate = -70, RelativeGate = -10;

    /// <summary>Mean over all that is not silence: for loops and music.</summary>
    public static double Whole(Clip clip)
    {
        var blocks = Blocks(clip);
        var heard = blocks.Where(power => Reading(power) > SilenceGate).ToArray();
        if (heard.Length == 0) return SilenceGate;
        double gate = Reading(heard.Average()) + RelativeGate;
        return Reading(heard.Where(power => Reading(power) > gate).Average());
    }

    /// <summary>The loudest 0.4 seconds: for single sounds.</summary>
    public static double Loudest(Clip clip) => Reading(Blocks(clip).Max());

    static double Reading(double power) => Offset + 10 * Math.Log10(power + 1e-12);

    static double[] Blocks(Clip clip)
    {
        int block = (int)(BlockSeconds * clip.Rate), step = (int)(StepSeconds * clip.Rate);
        // A sound shorter than one block is followed by silence, as in the game.
        int count = Math.Max(0, clip.Length - block) / step + 1;
        var powers = new double[count];
        foreach (var channel in clip.Channels)
        {
            var sums = RunningPower(channel, clip.Rate);
            for (int i = 0; i < count; i++)
                powers[i] += (sums[Math.Min(channel.Length, i * step + block)] - sums[i * step]) / block;
        }
        // A single channel comes out of both speakers.
        if (clip.Channels.Length == 1) for (int i = 0; i < count; i++) powers[i] *= 2;
        return powers;
    }

    static double[] RunningPower(float[] channel, int rate)
    {
        var head = Section.Shelf(rate, 1681.974, 0.70718, 3.99984);
        var bass = Section.Bass(rate, 38.13547, 0.50033);
        var sums = new double[channel.Length + 1];
        for (int i = 0; i < channel.Length; i++)
        {
            double heard = bass.Step(head.Step(channel[i]));
            sums[i + 1] = sums[i] + heard * heard;
        }
        return sums;
    }

    /// <summary>One two-pole section with fixed numbers.</summary>
    struct Section(double b0, double b1, double b2, double a1, double a2)
    {
        double first, second;

        /// <summary>The lift that a head gives to high tones.</summary>
        public static Section Shelf(int rate, double hertz, double q, double decibels)
        {
            double k = Math.Tan(Math.PI * hertz / rate), high = Audio.Gain(decibels), middle = Math.Pow(high, 0.4996667);
            double scale = 1 + k / q + k * k;
            return new((high + middle * k / q + k * k) / scale, 2 * (k * k - high) / scale, (high - middle * k / q + k * k) / scale,
                2 * (k * k - 1) / scale, (1 - k / q + k * k) / scale);
        }

        /// <summary>The ear's weakness for the lowest tones.</summary>
        public static Section Bass(int rate, double hertz, double q)
        {
            double k = Math.Tan(Math.PI * hertz / rate), scale = 1 + k / q + k * k;
            return new(1, -2, 1, 2 * (k * k - 1) / scale, (1 - k / q + k * k) / scale);
        }

        public double Step(double input)
        {
            double output = b0 * input + first;
            first = b1 * input - a1 * output + second;
            second = b2 * input - a2 * output;
            return output;
        }
    }
}
