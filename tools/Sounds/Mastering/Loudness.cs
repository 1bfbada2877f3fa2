namespace Saltwing.Sounds;

/// <summary>Loudness as people hear it (K-weighting), in LUFS.</summary>
static class Loudness
{
    const double StepSeconds = 0.1;
    const int StepsInBlock = 4;
    const double Offset = -0.691;         // makes a 997 Hz sine at full scale read -3.01
    const double SilenceGate = -70, RelativeGate = -10;

    /// <summary>Average loudness without the silent parts, for loops and music.</summary>
    public static double Whole(Clip clip)
    {
        double[] blocks = Blocks(clip);
        double[] heard = blocks.Where(power => Reading(power) > SilenceGate).ToArray();
        if (heard.Length == 0) return SilenceGate;
        double gate = Reading(heard.Average()) + RelativeGate;
        return Reading(heard.Where(power => Reading(power) > gate).Average());
    }

    /// <summary>Loudness of the loudest 0.4 seconds, for single sounds.</summary>
    public static double Loudest(Clip clip) => Reading(Blocks(clip).Max());

    static double Reading(double power) => Offset + 10 * Math.Log10(power + 1e-12);

    static double[] Blocks(Clip clip)
    {
        int step = (int)(StepSeconds * clip.Rate), steps = (clip.Length + step - 1) / step;
        var sums = new double[Math.Max(steps, StepsInBlock)];
        foreach (float[]? channel in clip.Channels) AddPower(channel, clip.Rate, step, sums);
        // A single channel is played by both speakers.
        double share = (clip.Channels.Length == 1 ? 2.0 : 1.0) / (step * StepsInBlock);
        // A sound shorter than one block is followed by silence, as in the game.
        int count = Math.Max(0, clip.Length / step - StepsInBlock) + 1;
        return [.. Enumerable.Range(0, count).Select(i => sums.AsSpan(i, StepsInBlock).ToArray().Sum() * share)];
    }

    static void AddPower(float[] channel, int rate, int step, double[] sums)
    {
        Section head = Section.Shelf(rate, 1681.974, 0.70718, 3.99984);
        Section bass = Section.Bass(rate, 38.13547, 0.50033);
        for (int i = 0, at = 0; at < channel.Length; i++)
        {
            double sum = 0;
            for (int end = Math.Min(channel.Length, at + step); at < end; at++)
            {
                double heard = bass.Step(head.Step(channel[at]));
                sum += heard * heard;
            }
            sums[i] += sum;
        }
    }

    /// <summary>A two-pole filter with fixed coefficients.</summary>
    struct Section(double b0, double b1, double b2, double a1, double a2)
    {
        double first, second;

        /// <summary>High shelf: the head makes high tones louder.</summary>
        public static Section Shelf(int rate, double hertz, double q, double decibels)
        {
            double k = Math.Tan(Math.PI * hertz / rate), high = Audio.Gain(decibels), middle = Math.Pow(high, 0.4996667);
            double scale = 1 + k / q + k * k;
            return new((high + middle * k / q + k * k) / scale, 2 * (k * k - high) / scale, (high - middle * k / q + k * k) / scale,
                2 * (k * k - 1) / scale, (1 - k / q + k * k) / scale);
        }

        /// <summary>High pass: the ear is less sensitive to the lowest tones.</summary>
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
