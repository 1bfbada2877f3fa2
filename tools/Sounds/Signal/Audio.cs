namespace Saltwing.Sounds;

/// <summary>Sample rates and units for all sounds.</summary>
static class Audio
{
    public const int EffectRate = 44100;
    /// <summary>Sample rate of music. It keeps everything below 16 kHz, and files are a quarter smaller.</summary>
    public const int MusicRate = 32000;

    public static double Gain(double decibels) => Math.Pow(10, decibels / 20);
    public static double Decibels(double gain) => 20 * Math.Log10(Math.Max(gain, 1e-9));
}

/// <summary>A small, fast random number generator. The same seed gives the same sound on every machine.</summary>
sealed class Chance(int seed)
{
    uint state = (uint)seed * 2654435761u + 0x9E3779B9u;

    public double Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return state / 4294967296.0;
    }

    public double Signed() => Next() * 2 - 1;
    public double Between(double low, double high) => low + (high - low) * Next();
    /// <summary>A random value whose steps sound even: pitches and lengths are heard as ratios.</summary>
    public double Ratio(double low, double high) => low * Math.Pow(high / low, Next());
}
