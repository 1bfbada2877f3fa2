namespace Saltwing.Sounds;

/// <summary>Basic tones of the cockpit and the interface. Their notes belong to D minor and F major, like the music.</summary>
static class Tones
{
    public const double A4 = 440, C5 = 523.25, D5 = 587.33, F5 = 698.46, G5 = 783.99, A5 = 880;
    public const double C6 = 1046.5, D6 = 1174.66, F6 = 1396.91, G6 = 1567.98, A6 = 1760, C7 = 2093;

    /// <summary>A soft glass tone, for rewards and buttons.</summary>
    public static Layer Glass(double hertz, double seconds) =>
        Layer.Ring((hertz, seconds, 0), (hertz * 2.003, seconds * 0.6, -9), (hertz * 3.01, seconds * 0.35, -15), (hertz * 5.43, seconds * 0.13, -17))
            .Shape(t => Math.Min(1, t / 0.0012));

    /// <summary>A buzzing tone with odd overtones, for signals and warnings.</summary>
    public static Layer Reed(double hertz, double seconds, int overtones = 4)
    {
        const double Edge = 0.004;
        return Layer.From(seconds, t =>
        {
            double sum = 0;
            for (int i = 0; i < overtones; i++) sum += Math.Sin(2 * Math.PI * hertz * (2 * i + 1) * t) / Math.Pow(2 * i + 1, 1.25);
            return sum * Math.Min(1, t / Edge) * Math.Min(1, (seconds - t) / Edge);
        });
    }
}
