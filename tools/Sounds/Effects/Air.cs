namespace Saltwing.Sounds;

/// <summary>The sonic boom of the player's plane.</summary>
static class Air
{
    const double WaveSeconds = 0.105; // between the shocks of nose and tail

    public static Clip SonicBoom()
    {
        // Pressure jumps, sinks steadily below zero, and jumps back: two cracks a tenth of a second apart.
        Layer shocks = Layer.From(0.25, t => t < WaveSeconds ? 1 - 2 * t / WaveSeconds : 0).Low(3000).High(45).Level(0);
        Layer fronts = Front(61) + Front(62).Level(-2).At(WaveSeconds);
        Layer roll = Layer.Pink(2.2, 63).Low(t => 220 + 2600 * Math.Exp(-t / 0.2), 0.8).High(40).Hit(0.01, 0.42).Drive(4).Level(-5);
        Layer side = Layer.Pink(2.2, 65).Low(t => 500 + 2600 * Math.Exp(-t / 0.3)).High(140).Hit(0.03, 0.5).Level(-12);
        return Clip.Wide((shocks + fronts + roll).Roll(-15, 3, 900), side + Rush(64).Level(-15));
    }

    static Layer Front(int seed) => Layer.Blast(0.0012).Level(0) + Crack(seed)
        + Layer.Tone(0.6, t => 52 + 80 * Math.Exp(-t / 0.03)).Hit(0.003, 0.1).Drive(5).Level(-5);

    static Layer Crack(int seed) => Layer.Noise(0.12, seed).High(700).Low(7500).Hit(0.0003, 0.016).Level(-7);

    /// <summary>The rush of the vapour cone that passes the cockpit.</summary>
    static Layer Rush(int seed) => Layer.Noise(1.8, seed).Band(t => 500 + 2600 * Math.Exp(-t / 0.35), 0.8)
        .Shape(t => Math.Min(1, t / 0.05) * Math.Exp(-t / 0.4));
}
