namespace Saltwing.Sounds;

/// <summary>Measured values of a finished sound, and its faults.</summary>
/// <param name="Peak">in decibels; 0 is full scale</param>
/// <param name="Loudness">LUFS</param>
/// <param name="Offset">mean of all samples; if it is not 0, it pushes the loudspeaker to one side</param>
/// <param name="Ends">level of the louder end in decibels, where 0 is the peak; a single sound must begin and end in silence</param>
/// <param name="Seam">how sharply the wave bends where a loop's end meets its beginning, relative to the sharpest bend elsewhere</param>
public sealed record Measures(double Peak, double Loudness, double Offset, double Ends, double Seam, IReadOnlyList<string> Faults)
{
    const double LoudnessSlack = 1, PeakSlack = 0.1;
    const double MostOffset = 0.0005;
    const double LoudestEnd = -50;
    const double SharpestSeam = 1;

    internal static Measures Of(Clip clip, Sound sound)
    {
        double peak = Audio.Decibels(Enumerable.Range(0, clip.Length).Max(clip.PeakAt));
        double loudness = sound.LoudnessOf(clip);
        double offset = clip.Channels.Max(channel => Math.Abs(channel.Sum())) / Math.Max(clip.Length, clip.Rate);
        double ends = Audio.Decibels(Math.Max(clip.PeakAt(0), clip.PeakAt(clip.Length - 1))) - peak;
        double seam = sound.Loops ? clip.Channels.Max(SeamOf) : 0;

        var faults = new List<string>();
        if (!double.IsFinite(peak + loudness)) faults.Add("is not a number somewhere");
        if (peak > Master.PeakLimit + PeakSlack) faults.Add($"peaks at {peak:0.0} dB, {Master.PeakLimit} is the limit");
        if (Math.Abs(loudness - sound.Loudness) > LoudnessSlack) faults.Add($"has {loudness:0.0} LUFS, {sound.Loudness} is wanted");
        if (offset > MostOffset) faults.Add($"is off centre by {offset:0.0000}");
        if (!sound.Loops && ends > LoudestEnd) faults.Add($"clicks at an end ({ends:0} dB)");
        if (seam > SharpestSeam) faults.Add($"clicks at the seam ({seam:0.00})");
        return new(peak, loudness, offset, ends, seam, faults);
    }

    static double SeamOf(float[] wave)
    {
        int length = wave.Length;
        double sharpest = 0, atSeam = 0;
        for (int i = 0; i < length; i++)
        {
            double bend = Math.Abs(wave[(i + 1) % length] - 2 * wave[i] + wave[(i + length - 1) % length]);
            if (i <= 1 || i >= length - 2) atSeam = Math.Max(atSeam, bend);
            else sharpest = Math.Max(sharpest, bend);
        }
        return atSeam / sharpest;
    }
}
