namespace Saltwing.Sounds;

/// <summary>Steps for loops, whose end continues at the beginning.</summary>
static class Endless
{
    /// <summary>Makes the fronts of waves steeper, because high pressure travels faster than low. It gives the crackle of a strong jet.</summary>
    public static Layer Steepen(this Layer layer, double samplesAhead, int steps = 6)
    {
        float[] wave = layer.Level(0).Samples;
        for (int step = 0; step < steps; step++)
        {
            var next = new float[wave.Length];
            for (int i = 0; i < wave.Length; i++) next[i] = Read(wave, i + wave[i] * samplesAhead / steps);
            wave = next;
        }
        return new Layer(wave);
    }

    /// <summary>Runs a step on two rounds of the loop and keeps the second, so that the step's state fits the beginning.</summary>
    public static Layer Round(this Layer layer, Func<Layer, Layer> step) =>
        new(step(new Layer([.. layer.Samples, .. layer.Samples])).Samples[layer.Length..]);

    /// <summary>Varies the loudness by up to `decibels`, at speeds up to `hertz`.</summary>
    public static Layer Wander(this Layer layer, double decibels, double hertz, int seed)
    {
        float[] slow = Spectrum.Loop(layer.Length, seed, f => f < hertz ? 0 : -24 * Math.Log2(f / hertz)).Samples;
        var made = new float[layer.Length];
        for (int i = 0; i < made.Length; i++) made[i] = (float)(layer.Samples[i] * Audio.Gain(slow[i] * decibels));
        return new Layer(made);
    }

    /// <summary>Adds everything after the loop's end to its beginning.</summary>
    public static Layer Fold(this Layer layer, int length)
    {
        var made = new float[length];
        for (int i = 0; i < layer.Length; i++) made[i % length] += layer.Samples[i];
        return new Layer(made);
    }

    /// <summary>Halves the sample rate of a dull sound. The file is half as large, and nothing audible is lost.</summary>
    public static Clip Halve(this Clip clip)
    {
        const double Highest = 8500;
        return new Clip(clip.Rate / 2, [.. clip.Channels.Select(channel =>
        {
            float[] dull = new Layer(channel).Round(x => x.Low(Highest, 0.54).Low(Highest, 1.31)).Samples;
            return Enumerable.Range(0, dull.Length / 2).Select(i => dull[i * 2]).ToArray();
        })]);
    }

    /// <summary>Starts the loop at its quietest moment, so that it can begin there without a click.</summary>
    public static Clip FromQuietest(this Clip clip, double seconds = 0.004)
    {
        int length = clip.Length, reach = (int)(seconds * clip.Rate);
        double sum = Enumerable.Range(0, reach).Sum(clip.PeakAt), lowest = sum;
        int best = 0;
        for (int i = 1; i < length; i++)
        {
            sum += clip.PeakAt((i + reach - 1) % length) - clip.PeakAt(i - 1);
            if (sum < lowest) (lowest, best) = (sum, i);
        }
        best += reach / 2;
        return new Clip(clip.Rate, [.. clip.Channels.Select(c => Enumerable.Range(0, length).Select(i => c[(i + best) % length]).ToArray())]);
    }

    static float Read(float[] wave, double place)
    {
        double whole = Math.Floor(place);
        int i = ((int)whole % wave.Length + wave.Length) % wave.Length;
        float share = (float)(place - whole);
        return wave[i] + (wave[(i + 1) % wave.Length] - wave[i]) * share;
    }
}
