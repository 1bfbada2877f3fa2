namespace Saltwing.Sounds;

/// <summary>Explosions, near and far. Scale 1 is a plane; smaller explosions are higher and shorter.</summary>
static class Explosion
{
    const double BodySeconds = 2.4;

    public static Clip Near(int seed, double scale = 1) => Clip.Placed(Raw(seed, scale).Roll(-13, 3.2, 1100));

    /// <summary>An explosion a kilometre away: no crack, a soft onset, and a long roll.</summary>
    public static Clip Far(int seed)
    {
        const double Metres = 1100;
        return Clip.Placed(Raw(seed, 1).Low(900).Through(Metres).Hit(0.02, 0.7).Roll(-4, 4, 420, 0.12));
    }

    /// <summary>The player's own plane: the hull tears, then the fuel explodes.</summary>
    public static Clip Own(int seed)
    {
        Layer hull = Hits.Hull(seed, 0.8).Level(-3);
        Layer tearing = Layer.Pink(0.5, seed + 7).Band(t => 900 - 900 * t, 0.8).Shape(t => 0.6 + 0.4 * Math.Sin(t * 190)).Hit(0.05, 0.14).Drive(9).Level(-5);
        return Clip.Placed(hull + tearing + Raw(seed, 1.25).At(0.09).Roll(-11, 3.6, 900));
    }

    /// <summary>A burning gun or launcher, whose ammunition explodes afterwards.</summary>
    public static Clip Ammunition(int seed)
    {
        Layer rounds = Layer.Scatter(2.6, 13, seed + 20, chance => 0.22 + 1.9 * Math.Pow(chance.Next(), 1.3), chance =>
            (Layer.Blast(chance.Ratio(0.0003, 0.0008)) + Layer.Pink(0.12, (int)(chance.Next() * 1e6)).Band(chance.Ratio(500, 1500), 0.6).Hit(0.0006, 0.02))
                .Level(chance.Between(-9, 0)));
        return Clip.Placed((Raw(seed, 0.8) + rounds.Level(-5)).Roll(-13, 3, 1100));
    }

    /// <summary>A tower that bursts at its foot and collapses.</summary>
    public static Clip Masonry(int seed)
    {
        Layer stones = Layer.Scatter(3.4, 90, seed + 20, chance => 0.35 + 2.4 * chance.Next(), Stone).Hit(0.6, 0.9);
        Layer slide = Layer.Pink(3.2, seed + 21).Low(1300).High(70).Shape(t => Math.Min(1, t / 0.7) * Math.Exp(-Math.Max(0, t - 1.1) / 0.55)).Level(-8);
        return Clip.Placed((Raw(seed, 0.9).Level(0) + stones.Level(-4) + slide.At(0.2)).Roll(-13, 3, 900));
    }

    static Layer Stone(Chance chance)
    {
        double hertz = chance.Ratio(90, 190);
        return (Layer.Tone(0.14, t => hertz * (1 + 0.5 * Math.Exp(-t / 0.01))).Hit(0.001, chance.Ratio(0.012, 0.03))
            + Layer.Noise(0.08, (int)(chance.Next() * 1e6)).Band(chance.Ratio(350, 1900), 1.1).Hit(0.0008, 0.011)).Level(chance.Between(-18, 0));
    }

    /// <summary>A submarine: a dull thump, a column of water, and groaning steel.</summary>
    public static Clip Submarine(int seed)
    {
        Layer push = Raw(seed, 1.3).Low(260).Low(420).Level(0);
        Layer groan = Layer.From(1.8, t => Math.Sin(2 * Math.PI * (210 * t - 38 * t * t) + 2.2 * Math.Sin(2 * Math.PI * 23 * t)))
            .Shape(t => Math.Min(1, t / 0.25) * Math.Exp(-Math.Max(0, t - 0.5) / 0.4)).Drive(7).Low(1500).Level(-18);
        return Clip.Placed((push + Water.Column(seed + 30).Level(-3).At(0.16) + groan.At(0.7)).Roll(-12, 3, 700));
    }

    /// <summary>An impact on land: earth without fire.</summary>
    public static Clip Ground(int seed)
    {
        Layer thump = Layer.Tone(0.7, t => 48 + 75 * Math.Exp(-t / 0.045)).Hit(0.003, 0.13).Drive(6).Level(-1);
        Layer burst = Layer.Blast(0.0011).Level(-2)
            + Layer.Pink(1.1, seed).Low(t => 260 + 3600 * Math.Exp(-t / 0.07)).High(60).Hit(0.004, 0.16).Drive(6).Level(-1);
        Layer earth = Layer.Scatter(2, 170, seed + 1, chance => 0.25 + 1.3 * Math.Pow(chance.Next(), 1.2), chance =>
            Layer.Noise(0.04, (int)(chance.Next() * 1e6)).Band(chance.Ratio(300, 2600), 1).Hit(0.0006,
                chance.Ratio(0.003, 0.012)).Level(chance.Between(-20, 0))).Hit(0.05, 0.45);
        Layer crunch = Layer.Pink(0.6, seed + 2).Band(800, 0.5).Hit(0.004, 0.12).Drive(4).Level(-2);
        return Clip.Placed((thump + burst + crunch + earth.Level(-9)).Roll(-14, 2.6, 900));
    }

    static Layer Raw(int seed, double scale)
    {
        double size = new Chance(seed).Ratio(0.85, 1.2) * scale;
        Layer front = (Layer.Blast(0.0006 * size) + Layer.Blast(0.0019 * size).At(0.001)).Level(0);
        Layer crack = Layer.Noise(0.09, seed + 2).High(900).Hit(0.0003, 0.012).Level(-7);
        // Fire: dense noise that gets duller while the ball of fire grows and cools. It starts a moment later, so that the onset is heard separately.
        Layer fire = Layer.Pink(BodySeconds, seed + 3).Low(t => 240 / Math.Sqrt(scale) + 5200 * Math.Exp(-t / (0.13 * size)), 0.8).High(55).Level(0)
            .Shape(t => 0.62 * Math.Exp(-t / 0.13) + 0.38 * Math.Exp(-t / (0.55 * scale))).Hit(0.022, 9)
            .Shape(Flicker(seed + 4)).Drive(11).Level(0);
        Layer thump = Layer.Tone(1.1, t => (43 + 85 * Math.Exp(-t / 0.07)) / size).Hit(0.005, 0.2 * scale).Drive(5).Level(-5).At(0.012);
        return front + crack + fire + thump + Debris(seed + 5).Level(-17);
    }

    /// <summary>The uneven burning of a ball of fire.</summary>
    static Func<double, double> Flicker(int seed)
    {
        var chance = new Chance(seed);
        double a = chance.Between(20, 34), b = chance.Between(50, 80), c = chance.Next() * 6;
        return t => 1 + Math.Min(1, t * 5) * (0.30 * Math.Sin(a * t + c) + 0.22 * Math.Sin(b * t + 2 * c));
    }

    static Layer Debris(int seed) => Layer.Scatter(BodySeconds, 110, seed,
        chance => 0.07 + 1.7 * Math.Pow(chance.Next(), 1.8),
        chance => Layer.Noise(0.05, (int)(chance.Next() * 1e6)).Band(chance.Ratio(900, 6500), 3)
            .Hit(0.0006, chance.Ratio(0.002, 0.011)).Level(chance.Between(-22, 0)))
        .Shape(t => Math.Exp(-t / 0.7));
}
