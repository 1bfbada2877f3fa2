/*
 * Tests the loudness meter, the fault finder and the mastering on signals that are computed here,
 * so that the right result is known beforehand. Tone makes the signals, and Soft fades them so
 * that a test shows the fault it is about.
 */
namespace Saltwing.Sounds.Tests;

public sealed class MeasureTests
{
    const int Rate = 48000;

    static Clip Tone(double gain, double hertz, double seconds, Func<double, double>? shape = null) => new(Rate,
        [.. Enumerable.Range(0, (int)(seconds * Rate)).Select(i => i / (double)Rate)
            .Select(t => (float)(gain * Math.Sin(2 * Math.PI * hertz * t) * (shape?.Invoke(t) ?? 1)))]);

    /// <summary>The reference of the loudness standard: a 997 Hz sine at full scale on one of two channels reads -3.01.</summary>
    [Theory]
    [InlineData(1, -3.01)]
    [InlineData(0.1, -23.01)]
    public void LoudnessMeetsTheStandard(double gain, double loudness)
    {
        // The second channel is silent. A gain of 0.1 is 20 dB less, hence -3.01 - 20 = -23.01.
        float[] heard = Tone(gain, 997, 3).Channels[0];
        Assert.Equal(loudness, Loudness.Whole(new Clip(Rate, heard, new float[heard.Length])), 0.05);
    }

    /// <summary>
    /// Is 0 at each whole second, so tones of 1 or 2 seconds start and end in silence.
    /// </summary>
    static readonly Func<double, double> Soft = t => Math.Sin(Math.PI * t);

    /// <summary>
    /// The first tone still has half its strength when it stops. At 1000.5 Hz a second ends half a
    /// wave off, so the loop does not join.
    /// </summary>
    public static TheoryData<string, Clip, bool> Faulty => new()
    {
        { "clicks at an end", Tone(0.1, 1000, 1, t => t < 0.5 ? Soft(t) : 1 - t / 2), false },
        { "clicks at the seam", Tone(0.1, 1000.5, 1), true },
        { "peaks at", Tone(0.99, 1000, 1, Soft), false },
        { "is off centre", new Clip(Rate, [.. Tone(0.1, 1000, 1, Soft).Channels[0].Select((x, i) => x + 0.01f * (float)Soft(i / (double)Rate))]), false },
        { "LUFS", Tone(0.02, 1000, 1, Soft), false },
        { "not a number", new Clip(Rate, [0, float.NaN, 0]), false },
    };

    [Theory]
    [MemberData(nameof(Faulty))]
    public void AFaultIsNamed(string fault, Clip clip, bool loops) =>
        Assert.Contains(Measures.Of(clip, new Sound("test", -20, () => clip) { Loops = loops }).Faults, text => text.Contains(fault));

    /// <summary>Ten very loud single samples. The limiter must lower them without changing the loudness.</summary>
    [Fact]
    public void MasteringReachesTheLoudnessUnderThePeakLimit()
    {
        Clip spiky = Tone(0.2, 300, 2, Soft);
        // Puts nine samples of three times full scale 0.2 seconds apart.
        for (int i = 1; i < 10; i++) spiky.Channels[0][i * Rate / 5] = 3;
        var sound = new Sound("test", -16, () => spiky);
        Assert.Empty(sound.Record().Measures.Faults);
    }
}
