namespace Saltwing.Sounds;

/// <summary>What the plane tells its pilot.</summary>
static class Cockpit
{
    /// <summary>Repeats up to ten times a second, so it must be over in less than a tenth.</summary>
    public static Clip MissileWarning() => Clip.Placed(
        Tones.Reed(Tones.A6, 0.042, 3) + Tones.Reed(Tones.D6 * 1.0595, 0.042, 4).At(0.044));

    /// <summary>While the seeker searches: one endless second of soft double pulses.</summary>
    public static Clip LockSearch()
    {
        const int Pulses = 4;
        var pulse = Tones.Reed(Tones.A5, 0.05, 2) + Tones.Reed(Tones.A5, 0.03, 2).Level(-7).At(0.075);
        var loop = new Layer(new float[Audio.EffectRate]);
        for (int i = 0; i < Pulses; i++) loop += pulse.At(0.02 + i / (double)Pulses);
        return Clip.Placed(loop);
    }

    /// <summary>Locked: up a fourth, and it stays there.</summary>
    public static Clip Locked() => Clip.Placed(
        Tones.Reed(Tones.A5, 0.06, 3) + Tones.Reed(Tones.D6, 0.4, 3).Shape(t => Math.Exp(-t / 0.22) * (0.8 + 0.2 * Math.Cos(2 * Math.PI * 25 * t))).At(0.07));

    /// <summary>The stick asks for more than is left: a tone that sags.</summary>
    public static Clip LowEnergy() => Clip.Placed(
        Tones.Reed(Tones.A4, 0.09, 3) + Sag().At(0.12));

    static Layer Sag()
    {
        const double Seconds = 0.34;
        return Layer.From(Seconds, t =>
        {
            double turns = 349.23 * t - 150 * t * t; // an F that loses a third on its way
            return (Math.Sin(2 * Math.PI * turns) + Math.Sin(6 * Math.PI * turns) / 4) * Math.Min(1, t / 0.004) * Math.Min(1, (Seconds - t) / 0.12);
        });
    }

    /// <summary>A transmission begins: contact, then a breath of noise through a small speaker.</summary>
    public static Clip RadioOpen() => Clip.Placed(
        Contact(161) + Static(162, 0.11, t => Math.Min(1, t / 0.004) * Math.Exp(-t / 0.035)).At(0.014));

    public static Clip RadioClose() => Clip.Placed(
        Static(163, 0.17, t => Math.Min(1, t / 0.01) * Math.Exp(-Math.Max(0, t - 0.07) / 0.02)) + Contact(164).Level(-3).At(0.085));

    static Layer Static(int seed, double seconds, Func<double, double> envelope) =>
        Layer.Noise(seconds, seed).Band(1400, 0.5).Drive(8).High(420).High(420, 0.9).Low(3000).Low(3000, 1.1).Shape(envelope).Level(-5);

    public static Layer Contact(int seed) =>
        (Layer.Noise(0.02, seed).Hit(0.0002, 0.0012) + Layer.Ring((1340, 0.02, -4), (2210, 0.014, -8))).High(500).Low(3800).Level(0);
}
