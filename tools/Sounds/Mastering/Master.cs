/*
 * Brings a rendered clip to the wanted loudness and keeps its peaks under the limit. Single first
 * removes the offset, cuts the quiet end and fades both ends. Loop skips these steps, because they
 * would open a gap where its end meets its beginning. Both then use Match, which scales and limits
 * in turn. Limit works out one gain for each moment, smooths it with Lowest and Average, and
 * applies it to all channels alike, so the balance between the sides stays.
 */
namespace Saltwing.Sounds;

/// <summary>The last steps for every sound: clean ends, loudness and peaks.</summary>
static class Master
{
    public const double PeakLimit = -1.5; // decibels; leaves room for peaks between the samples
    const double LowestHertz = 24;
    const double SilentBelow = -62;       // decibels under the loudest sample: the end is cut there
    const double FadeOutSeconds = 0.04;
    const double FadeInSeconds = 0.0002;
    const double LookSeconds = 0.004;
    const int Rounds = 4;                 // limiting lowers the loudness, so it is set again in a few rounds

    public static Clip Single(Clip clip, double loudness, Func<Clip, double> measure)
    {
        var ended = new Clip(clip.Rate, [.. clip.Channels.Select(channel => WithoutOffset(channel, clip.Rate))]);
        // The offset must be gone before this, or a constant level in the tail would count as
        // sound. The fade comes after the cut, because it has to fall on the new end.
        ended = FadeEnds(CutSilence(ended));
        Match(ended, loudness, measure, wraps: false);
        return ended;
    }

    /// <summary>
    /// Changes the given clip in place and returns the same object; its length stays the same.
    /// </summary>
    public static Clip Loop(Clip clip, double loudness)
    {
        Match(clip, loudness, Loudness.Whole, wraps: true);
        return clip;
    }

    static void Match(Clip clip, double loudness, Func<Clip, double> measure, bool wraps)
    {
        // Stops early when nothing had to be limited, as the loudness just set then still holds.
        // Otherwise the last step is a limiting one, so the peaks are right even if the loudness
        // is slightly low.
        for (int i = 0; i < Rounds; i++)
        {
            clip.Scale(Audio.Gain(loudness - measure(clip)));
            if (!Limit(clip, wraps)) break;
        }
    }

    static float[] WithoutOffset(float[] channel, int rate)
    {
        var filter = new Filter(Cut.High, 0.707, rate);
        filter.Tune(LowestHertz);
        return [.. channel.Select(x => (float)filter.Step(x))];
    }

    static Clip CutSilence(Clip clip)
    {
        double peak = Enumerable.Range(0, clip.Length).Max(clip.PeakAt);
        double silent = peak * Audio.Gain(SilentBelow);
        // At least one sample stays. The comparison is strict, so a clip of pure zeros is not
        // shortened.
        int end = clip.Length;
        while (end > 1 && clip.PeakAt(end - 1) < silent) end--;
        end = Math.Min(clip.Length, end + (int)(FadeOutSeconds * clip.Rate));
        return new Clip(clip.Rate, [.. clip.Channels.Select(channel => channel[..end])]);
    }

    static Clip FadeEnds(Clip clip)
    {
        int fadeIn = (int)(FadeInSeconds * clip.Rate);
        int fadeOut = Math.Min(clip.Length / 12, (int)(FadeOutSeconds * clip.Rate));
        foreach (float[]? channel in clip.Channels)
        {
            for (int i = 0; i < fadeIn; i++) channel[i] *= i / (float)fadeIn;
            // The last sample becomes exactly 0, and the gain rises towards 1 further inside.
            for (int i = 0; i < fadeOut; i++) channel[^(i + 1)] *= (1 - MathF.Cos(MathF.PI * i / fadeOut)) / 2;
        }
        return clip;
    }

    /// <summary>Lowers the volume smoothly around each peak that is too high. False when there is none.</summary>
    static bool Limit(Clip clip, bool wraps)
    {
        int length = clip.Length, look = (int)(LookSeconds * clip.Rate);
        double ceiling = Audio.Gain(PeakLimit);
        var needed = new float[length];
        bool any = false;
        for (int i = 0; i < length; i++)
        {
            // With a ceiling of about 0.84, a peak of 1.2 needs a gain of 0.7. The tiny minimum
            // prevents a division by 0 in silence.
            needed[i] = (float)Math.Min(1, ceiling / Math.Max(clip.PeakAt(i), 1e-9));
            any |= needed[i] < 1;
        }
        if (!any) return false;

        // Both steps need the same reach: every value averaged at a peak has then already been
        // lowered to what that peak needs, so smoothing cannot lift the gain above it.
        float[] gains = Average(Lowest(needed, look, wraps), look, wraps);
        foreach (float[]? channel in clip.Channels)
            for (int i = 0; i < length; i++) channel[i] *= gains[i];
        return true;
    }

    /// <summary>
    /// At length 100, place -3 becomes 97 in a loop and 0 otherwise. The length is added because %
    /// keeps the minus sign.
    /// </summary>
    static int Place(int i, int length, bool wraps) => wraps ? (i % length + length) % length : Math.Clamp(i, 0, length - 1);

    static float[] Lowest(float[] values, int reach, bool wraps)
    {
        int length = values.Length;
        var lowest = new float[length];
        var waiting = new LinkedList<(int At, float Value)>(); // ascending values: the first is the lowest within reach
        for (int i = -reach; i < length + reach; i++)
        {
            // A waiting value that is not lower than this newer one can never be the lowest again,
            // so it is dropped. This keeps the work proportional to the length.
            float value = values[Place(i, length, wraps)];
            while (waiting.Last is { } last && last.Value.Value >= value) waiting.RemoveLast();
            waiting.AddLast((i, value));
            int centre = i - reach;
            while (waiting.First!.Value.At < centre - reach) waiting.RemoveFirst();
            if (centre >= 0) lowest[centre] = waiting.First.Value.Value;
        }
        return lowest;
    }

    static float[] Average(float[] values, int reach, bool wraps)
    {
        int length = values.Length;
        var averages = new float[length];
        double sum = 0;
        for (int i = -reach; i <= reach; i++) sum += values[Place(i, length, wraps)];
        for (int i = 0; i < length; i++)
        {
            averages[i] = (float)(sum / (2 * reach + 1));
            // Moves the window on by one: the next value enters and the oldest leaves.
            sum += values[Place(i + reach + 1, length, wraps)] - values[Place(i - reach, length, wraps)];
        }
        return averages;
    }
}
