namespace Saltwing.Sounds;

/// <summary>Warnings and signals of the cockpit.</summary>
static class Cockpit
{
    /// <summary>Missile warning. It is repeated up to ten times a second, so it must be shorter than a tenth.</summary>
    public static Clip MissileWarning() => Clip.Placed(
        Tones.Reed(Tones.A6, 0.042, 3) + Tones.Reed(Tones.D6 * 1.0595, 0.042, 4).At(0.044));

    /// <summary>Target locked: a step up to a note that is held.</summary>
    public static Clip Locked() => Clip.Placed(
        Tones.Reed(Tones.A5, 0.06, 3) + Tones.Reed(Tones.D6, 0.4, 3).Shape(t => Math.Exp(-t / 0.22) * (0.8 + 0.2 * Math.Cos(2 * Math.PI * 25 * t))).At(0.07));

    /// <summary>Too little energy: a falling tone.</summary>
    public static Clip LowEnergy() => Clip.Placed(
        Tones.Reed(Tones.A4, 0.09, 3) + Sag().At(0.12));

    static Layer Sag()
    {
        const double Seconds = 0.34;
        return Layer.From(Seconds, t =>
        {
            double turns = 349.23 * t - 150 * t * t; // an F that falls to the B below
            return (Math.Sin(2 * Math.PI * turns) + Math.Sin(6 * Math.PI * turns) / 4) * Math.Min(1, t / 0.004) * Math.Min(1, (Seconds - t) / 0.12);
        });
    }

    /// <summary>Click of a radio switch.</summary>
    public static Layer Contact(int seed) =>
        (Layer.Noise(0.02, seed).Hit(0.0002, 0.0012) + Layer.Ring((1340, 0.02, -4), (2210, 0.014, -8))).High(500).Low(3800).Level(0);
}
