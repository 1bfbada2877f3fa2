namespace Saltwing.Sounds;

/// <summary>Special weapons and dropped loads.</summary>
static class Special
{
    /// <summary>A small rocket. Its motor is short, because several are launched one after the other.</summary>
    public static Clip Rocket(int seed)
    {
        Layer tube = Layer.Ring((310, 0.07, 0), (690, 0.06, -4), (1480, 0.04, -9)).Level(-9);
        Layer motor = Layer.Pink(1.1, seed).Low(t => 620 + 9000 * Math.Exp(-t / 0.16), 0.8).High(140)
            .Shape(t => Math.Exp(-t / 0.13) + 0.2 * Math.Exp(-t / 0.4)).Drive(7).Hit(0.006, 2).Level(0);
        return Clip.Placed((tube + Layer.Blast(0.0009).Level(-2) + motor.At(0.004)).Roll(-17, 2, 1300));
    }

    /// <summary>A torpedo: compressed air, bubbles, and a propeller that starts.</summary>
    public static Clip Torpedo(int seed)
    {
        Layer push = Layer.Tone(0.7, t => 62 + 70 * Math.Exp(-t / 0.06)).Hit(0.012, 0.15).Drive(4).Level(0);
        Layer air = Layer.Pink(1.4, seed).Low(t => 420 + 1300 * Math.Exp(-t / 0.25)).High(80).Hit(0.03, 0.3).Level(-3);
        Layer screw = Layer.Pink(2.4, seed + 1).Band(330, 0.9)
            .Shape(t => Math.Min(1, t / 0.6) * Math.Exp(-Math.Max(0, t - 1) / 0.45) * (1 + 0.8 * Math.Sin(2 * Math.PI * (9 * t + 7 * t * t)))).Level(-8);
        Layer hiss = Layer.Pink(1.2, seed + 3).Band(900, 0.5).Hit(0.02, 0.3).Level(-1);
        return Clip.Placed(push + air + hiss + Water.Bubbles(2, 150, seed + 2).Level(-8).At(0.1) + screw.At(0.3));
    }

    /// <summary>A jammer: three sweeps through the band, with an irregular rattle.</summary>
    public static Clip Jamming(int seed)
    {
        const double Wave = 0.34, Seconds = 3 * Wave;
        Layer sweep = Layer.Tone(Seconds, t => 240 + 1500 * Math.Pow(t % Wave / Wave, 2)).Shape(t => Math.Sin(Math.PI * (t % Wave) / Wave))
            .Drive(9).Band(900, 0.5).Level(-3);
        var chance = new Chance(seed);
        double step = 0;
        int left = 0;
        Layer rattle = Layer.From(Seconds, _ =>
        {
            if (left-- <= 0) (step, left) = (chance.Signed(), 20 + (int)(chance.Next() * 60));
            return step;
        }).High(700).Low(4200).Shape(t => 0.5 + 0.5 * Math.Sin(2 * Math.PI * 31 * t)).Level(-4);
        Layer push = Layer.Tone(0.6, t => 70 + 110 * Math.Exp(-t / 0.08)).Hit(0.01, 0.14).Level(-4);
        return Clip.Placed((sweep + rattle).Hit(0.02, 0.55) + push);
    }

    /// <summary>A cloak: glassy tones that sink and fade.</summary>
    public static Clip Cloak(int seed)
    {
        Layer Glass(double start, double level) =>
            Layer.Tone(1.5, t => start * (1 - 0.28 * t)).Shape(t =>
                Math.Min(1, t / 0.12) * Math.Exp(-t / 0.5) * (1 + 0.35 * Math.Sin(2 * Math.PI * 7 * t))).Level(level);
        Layer air = Layer.Pink(1.3, seed).Band(t => 3800 * Math.Exp(-t / 0.5) + 250, 1.6).Hit(0.08, 0.4).Level(-4);
        return Clip.Placed(Glass(523, -4) + Glass(784, -7).At(0.05) + Glass(1175, -10).At(0.1) + air);
    }

    /// <summary>A drone: it leaves its rack and flies away with a buzz.</summary>
    public static Clip Wasp(int seed)
    {
        Layer buzz = Layer.Tone(1.5, t => 165 + 95 * Math.Min(1, t / 0.5)).Drive(12).Band(900, 0.6)
            .Shape(t => Math.Min(1, t / 0.1) * Math.Exp(-t / 0.55) * (0.75 + 0.25 * Math.Sin(2 * Math.PI * 23 * t))).Level(-2);
        Layer jet = Layer.Pink(1.4, seed).Band(t => 700 + 1500 * t, 0.8).Hit(0.2, 0.4).Level(-9);
        return Clip.Placed(Rack(0.8).Level(-2) + (buzz + jet).At(0.16));
    }

    /// <summary>Two empty tanks that are dropped one after the other and whistle as they fall.</summary>
    public static Clip Tanks(int seed)
    {
        Layer hollow = Layer.Ring((118, 0.35, 0), (236, 0.25, -5), (411, 0.18, -9)).Level(-2);
        Layer whistle = Layer.Noise(1.4, seed).Band(t => 900 - 380 * t, 9).Hit(0.2, 0.4).Level(-9);
        return Clip.Placed(Rack(1.3).Level(-2) + hollow + (Rack(1.2) + hollow).Level(-4).At(0.11) + whistle.At(0.15));
    }

    /// <summary>A missile with a heavy warhead: a deep thump under its motor, and a rising whistle.</summary>
    public static Clip Firework(int seed)
    {
        Layer thump = Layer.Tone(0.7, t => 48 + 120 * Math.Exp(-t / 0.05)).Hit(0.004, 0.22).Drive(5).Level(0);
        Layer motor = Layer.Pink(1.6, seed).Low(t => 500 + 6000 * Math.Exp(-t / 0.3), 0.8).High(90).Hit(0.01, 0.5).Drive(6).Level(-2);
        Layer whistle = Layer.Tone(1.4, t => 650 + 900 * t).Shape(t => Math.Min(1, t / 0.25) * Math.Exp(-t / 0.5)).Level(-13);
        return Clip.Placed(thump + motor + whistle.At(0.1));
    }

    /// <summary>A missile that skips from plane to plane: a motor, and four light knocks that get faster.</summary>
    public static Clip Stone(int seed)
    {
        Layer motor = Layer.Pink(1.3, seed).Low(t => 900 + 8000 * Math.Exp(-t / 0.2), 0.8).High(200).Hit(0.006, 0.32).Drive(5).Level(-3);
        Layer Touch(double pitch, double level) => Layer.Ring((pitch, 0.09, 0), (pitch * 2.76, 0.05, -7)).Level(level);
        return Clip.Placed(motor + Touch(540, -4).At(0.05) + Touch(640, -6).At(0.25) + Touch(760, -8).At(0.4) + Touch(900, -10).At(0.51));
    }

    /// <summary>A crate on a parachute: the rack, the fall, and the opening canopy.</summary>
    public static Clip Crate(int seed)
    {
        Layer rush = Layer.Pink(1, seed).Band(t => 450 + 500 * t, 0.7).Shape(t => Math.Min(1, t / 0.3) * Math.Min(1, (1 - t) * 6)).Level(-10);
        Layer canopy = Layer.Pink(0.7, seed + 1).Low(t => 500 + 2600 * Math.Exp(-t / 0.06)).High(70)
            .Shape(t => 1 + 0.6 * Math.Sin(2 * Math.PI * 19 * t)).Hit(0.012, 0.12).Drive(5).Level(-1);
        return Clip.Placed(Rack(1).Level(-3) + rush.At(0.1) + canopy.At(0.62));
    }

    /// <summary>A light bomb: the rack, then a whistle that falls with the bomb.</summary>
    public static Clip LightBomb(int seed)
    {
        Layer whistle = (Layer.Tone(1.5, t => 1650 - 520 * t) + Layer.Noise(1.5, seed).Band(t => 1650 - 520 * t, 14).Level(-2))
            .Hit(0.2, 0.4).Level(-10);
        return Clip.Placed(Rack(1.15).Level(0) + whistle.At(0.12));
    }

    static Layer Rack(double size) =>
        Layer.Ring((168 / size, 0.16, 0), (397 / size, 0.13, -2), (763 / size, 0.1, -5), (1490, 0.07, -9), (2810, 0.05, -13))
        + Layer.Tone(0.3, t => 70 + 70 * Math.Exp(-t / 0.02)).Hit(0.002, 0.05).Level(-2)
        + Layer.Ring((930, 0.05, -8), (2240, 0.04, -12)).At(0.07);
}
