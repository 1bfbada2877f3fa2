namespace Saltwing.Sounds;

/// <summary>Sounds of buttons and rewards.</summary>
static class Menu
{
    public static Clip Click() => Clip.Placed(
        Layer.Ring((1975, 0.045, 0), (3320, 0.03, -6), (620, 0.03, -8)) + Layer.Noise(0.006, 171).High(3000).Hit(0.0002, 0.0009).Level(-9));

    /// <summary>Something is equipped: a part snaps into its mount.</summary>
    public static Clip Equip() => Clip.Placed(
        Snap(0).Level(-3) + Snap(1).At(0.055) + (Tones.Glass(Tones.A4, 0.25) + Tones.Glass(Tones.D5, 0.3).At(0.05)).Level(-7).At(0.05));

    /// <summary>Something is equipped already: the same snap without the notes after it.</summary>
    public static Clip Equipped() => Clip.Placed(Snap(0).Low(3200));

    /// <summary>Something is still locked: a dull double knock.</summary>
    public static Clip Locked() => Clip.Placed(Knock() + Knock().Level(-3).At(0.085));

    static Layer Snap(int order) =>
        Layer.Ring((810 + 240 * order, 0.04, 0), (1760 + 310 * order, 0.035, -3), (3480, 0.02, -8))
            + Layer.Noise(0.01, 175 + order).High(1800).Hit(0.0002, 0.0012).Level(-5);

    static Layer Knock() => Layer.Ring((233, 0.07, 0), (352, 0.05, -5), (910, 0.02, -12)).Shape(t => Math.Min(1, t / 0.0008)).Level(0);

    /// <summary>A purchase: four coins, then a chime.</summary>
    public static Clip Purchase()
    {
        var coins = new Layer([0]);
        double[] strokes = [0, 0.07, 0.125, 0.19];
        for (int i = 0; i < strokes.Length; i++)
        {
            double size = 1 + 0.07 * (i * 5 % 4);
            coins += Layer.Ring((3520 * size, 0.2, 0), (5290 * size, 0.16, -3),
                (7730 * size, 0.1, -8)).Shape(t => Math.Min(1, t / 0.0005)).Level(-2 * (i % 2)).At(strokes[i]);
        }
        return Add(Chime(0.1, 0.9, (0.26, Tones.F5, -3), (0.33, Tones.C6, 0)), coins.Level(-9));
    }

    /// <summary>The prize wheel: its pin clicks through a little more than two turns, slower and slower.</summary>
    public static Clip Wheel()
    {
        const double Seconds = 2.5;
        const int Clicks = 25;
        var wheel = new Layer([0]);
        for (int i = 0; i <= Clicks; i++)
        {
            // The wheel slows down evenly, so its position follows a square root.
            double at = Seconds * (1 - Math.Sqrt(1 - i / (double)Clicks));
            wheel += (Layer.Ring((1320, 0.03, 0), (2480, 0.022, -3), (640, 0.03, -6)) + Layer.Noise(0.005, 190 + i).High(2500).Hit(0.0002, 0.0008).Level(-6))
                .Level(-6 + 6 * i / (double)Clicks).At(at);
        }
        return Clip.Placed(wheel);
    }

    public static Clip Confirm() => Chime(0.05, 0.5, (0, Tones.D5, -2), (0.075, Tones.A5, 0));

    public static Clip Reward() => Chime(0.16, 1.3,
        (0, Tones.C5, -5), (0.085, Tones.F5, -4), (0.17, Tones.A5, -3), (0.255, Tones.C6, -1.5), (0.38, Tones.G6, 0), (0.38, Tones.C6, -4));

    /// <summary>A new level: three rising chords (B flat, C, F), with a swell before them and high notes after the last.</summary>
    public static Clip LevelUp()
    {
        const double Step = 0.24, Home = Step * 2;
        Layer swell = Layer.Noise(Home, 181).Band(t => 600 + 9000 * t * t, 1.2).Shape(t => Math.Pow(t / Home, 2)).Level(-17);
        Layer thump = Layer.Tone(0.9, t => 43.65 + 50 * Math.Exp(-t / 0.03)).Hit(0.004, 0.25).Level(-5).At(Home);
        Clip chords = Chime(0.24, 2.2,
            (0, 233.08, -5), (0, Tones.F5, -5), (0, Tones.D5, -5),
            (Step, 261.63, -4), (Step, Tones.G5, -4), (Step, 659.26, -4),
            (Home, 174.61, -2), (Home, 349.23, -3), (Home, Tones.A5, -2), (Home, Tones.C6, -3), (Home, Tones.F6, -2),
            (Home + 0.12, Tones.C7, -9), (Home + 0.2, Tones.F6 * 2, -12), (Home + 0.3, Tones.C7, -14));
        return Add(chords, swell + thump);
    }

    /// <summary>Glass notes in a small bright room.</summary>
    static Clip Chime(double roomShare, double seconds, params (double At, double Hertz, double Decibels)[] notes)
    {
        var dry = new Layer([0]);
        foreach (var (at, hertz, decibels) in notes) dry += Tones.Glass(hertz, seconds).Level(decibels).At(at);
        var room = new Room(1.2, 6000, 0.6);
        Layer stretched = dry + new Layer(new float[dry.Length + Audio.EffectRate]);
        (double Left, double Right)[] wet = stretched.Samples.Select(x => room.Step(x)).ToArray();
        return Clip.Pair(
            stretched + new Layer([.. wet.Select(x => (float)(x.Left * roomShare))]),
            stretched + new Layer([.. wet.Select(x => (float)(x.Right * roomShare))]));
    }

    static Clip Add(Clip clip, Layer layer) => Clip.Pair(new Layer(clip.Channels[0]) + layer, new Layer(clip.Channels[1]) + layer);
}
