namespace Saltwing.Sounds;

/// <summary>Hits of rounds: on the player's own hull, on an enemy, and on stone.</summary>
static class Hits
{
    public static Clip OwnHull(int seed)
    {
        double size = new Chance(seed).Ratio(0.88, 1.14);
        Layer thump = Layer.Tone(0.5, t => (58 + 85 * Math.Exp(-t / 0.02)) * size).Hit(0.0015, 0.06).Drive(5).Level(-3);
        Layer tear = Layer.Pink(0.25, seed + 1).Band(850 * size, 0.4).Hit(0.0003, 0.05).Drive(8).Level(0);
        Layer rattle = Layer.Scatter(0.6, 14, seed + 2, c => 0.03 + 0.4 * Math.Pow(c.Next(), 1.6), c =>
            Layer.Ring((c.Ratio(700, 2600), 0.035, 0), (c.Ratio(2600, 5200), 0.02, -7)).Level(c.Between(-16, 0))).Level(-16);
        return Clip.Wide(thump + Hull(seed, size) + tear, rattle + Layer.Pink(0.35, seed + 3).Band(700, 0.5).Hit(0.002, 0.05).Level(-14));
    }

    /// <summary>Resonance of the player's hull: low modes ring on, high ones end at once.</summary>
    public static Layer Hull(int seed, double size)
    {
        var chance = new Chance(seed + 9);
        double Near(double hertz) => hertz * size * chance.Ratio(0.97, 1.03);
        return Layer.Ring((Near(147), 0.42, 0), (Near(236), 0.36, -2), (Near(391), 0.3, -3), (Near(587), 0.24, -6),
            (Near(964), 0.17, -8), (Near(1630), 0.1, -11), (Near(2750), 0.06, -14)).Level(-3);
    }

    /// <summary>A hit on an enemy. It is heard up to ten times a second, so it is short and quiet, and varies each time.</summary>
    public static Clip Enemy(int seed)
    {
        double size = new Chance(seed).Ratio(0.93, 1.08);
        Layer tick = Layer.Noise(0.03, seed + 1).Band(3100 * size, 0.9).Hit(0.0002, 0.003).Level(-2);
        Layer ping = Layer.Ring((1180 * size, 0.12, 0), (1890 * size, 0.1, -3), (3070 * size, 0.07, -6), (4730 * size, 0.045, -11)).Level(-4);
        Layer knock = Layer.Tone(0.08, t => 190 + 160 * Math.Exp(-t / 0.006)).Hit(0.0008, 0.012).Level(-9);
        return Clip.Placed(tick + ping + knock);
    }

    public static Clip Stone(int seed)
    {
        double size = new Chance(seed).Ratio(0.9, 1.12);
        Layer crack = Layer.Blast(0.0004).Level(-2) + Layer.Pink(0.12, seed + 1).Band(1500 * size, 0.6).Hit(0.0003, 0.011).Drive(6).Level(0);
        Layer chips = Layer.Scatter(0.5, 16, seed + 2, c => 0.03 + 0.35 * Math.Pow(c.Next(), 1.5), c =>
            Layer.Noise(0.02, (int)(c.Next() * 1e6)).Band(c.Ratio(1800, 5200), 2.5).Hit(0.0004, c.Ratio(0.001, 0.004)).Level(c.Between(-16, 0))).Level(-10);
        return Clip.Placed(crack + chips);
    }
}
