namespace Saltwing.Sounds;

/// <summary>Something heavy falls into the sea.</summary>
static class Water
{
    const double Seconds = 2.9;

    public static Clip Splash(int seed)
    {
        Layer slap = Layer.Pink(0.3, seed).Low(t => 700 + 7000 * Math.Exp(-t / 0.03)).High(70).Hit(0.0008, 0.045).Drive(5).Level(0)
            + Layer.Blast(0.0016).Level(-4);
        // The cavity in the water closes a quarter of a second later.
        Layer gulp = Layer.Tone(0.45, t => 85 + 160 * t).Hit(0.06, 0.08).Level(-11).At(0.19);
        return Clip.Placed(slap + gulp + Column(seed + 1));
    }

    /// <summary>A column of water: rising spray, then falling drops.</summary>
    public static Layer Column(int seed)
    {
        Layer spray = Layer.Pink(Seconds, seed).Low(t => 1800 + 5200 * Math.Exp(-t / 0.5)).High(t => 90 + 700 * t).Hit(0.05, 0.36).Level(-3);
        Layer rain = Layer.Pink(Seconds, seed + 1).High(2000).Low(9500)
            .Shape(t => Math.Pow(Math.Min(1, t / 0.7), 2)).Hit(0.7, 0.4).Level(-17);
        return spray + rain + Bubbles(Seconds, 620, seed + 2).Hit(0.3, 0.6).Level(-9);
    }

    public static Layer Bubbles(double seconds, int count, int seed) =>
        Layer.Scatter(seconds, count, seed, chance => 0.1 + (seconds - 0.5) * Math.Pow(chance.Next(), 1.6), Drop);

    /// <summary>A drop. Its sound comes from the air bubble that it pulls under water: small bubbles ring high and short, and rise a little.</summary>
    static Layer Drop(Chance chance)
    {
        double hertz = chance.Ratio(450, 5200), fall = 7 / hertz, rise = chance.Between(0.02, 0.2);
        return Layer.Tone(fall * 6, t => hertz * (1 + rise * t / fall)).Hit(0.0007, fall)
            .Level(chance.Between(-20, 0) - 8 * Math.Log10(hertz / 450));
    }
}
