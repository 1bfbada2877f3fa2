namespace Saltwing.Sounds;

/// <summary>The cannon of the player's plane.</summary>
static class Cannon
{
    /// <summary>The pitch at which the game plays the burst. The file is written that much slower.</summary>
    public const double PlayedAt = 1.6;

    const double ShotsPerSecond = 25;
    const int ShotsInLoop = 48; // a shorter loop would be heard as a rhythm of its own
    const int LoopLength = (int)(Audio.EffectRate * ShotsInLoop / ShotsPerSecond);

    public static Clip Burst()
    {
        var left = new Layer(new float[LoopLength]);
        Layer right = left;
        for (int i = 0; i < ShotsInLoop; i++)
        {
            // Shots differ a little, or the burst would sound like a single tone.
            Layer shot = Shot(700 + i);
            Layer room = Layer.Noise(0.16, 900 + i).Band(900, 0.6).Hit(0.004, 0.035).Level(-17);
            left += (shot + room).At(i / ShotsPerSecond);
            right += (shot + room.Map(x => -x)).At(i / ShotsPerSecond);
        }
        return Clip.Pair(Finish(left), Finish(right)).FromQuietest();

        static Layer Finish(Layer side) => side.Fold(LoopLength).Drive(5).Round(x => x.High(45).Low(11000));
    }

    /// <summary>Follows the burst when the trigger is released: the last echo, and barrels that run down.</summary>
    public static Clip Tail(int seed)
    {
        Layer echo = Layer.Pink(1.5, seed + 1).Low(t => 350 + 5000 * Math.Exp(-t / 0.12)).High(90).Hit(0.002, 0.16).Level(-4);
        Layer middle = (Shot(seed) + echo).Roll(-13, 2, 1500);
        Layer barrels = Layer.From(1.1, t => Math.Sin(2 * Math.PI * (430 * t - 150 * t * t)) * (1 + 0.6 * Math.Sin(2 * Math.PI * (62 * t - 24 * t * t))))
            .Hit(0.03, 0.25).Drive(6).Band(900, 0.8).Level(-21);
        return Clip.Wide(middle + barrels, Layer.Pink(1.5, seed + 2).Low(t => 500 + 4000 * Math.Exp(-t / 0.15)).High(250).Hit(0.003, 0.18).Level(-11));
    }

    /// <summary>The cannon is too hot: the bolt stops, metal ticks and steam escapes.</summary>
    public static Clip Overheat()
    {
        Layer bolt = Layer.Ring((310, 0.12, 0), (742, 0.16, -3), (1390, 0.2, -6), (2630, 0.15, -10), (4120, 0.09, -14)).Level(-2)
            + Layer.Blast(0.0008).Level(-4);
        Layer steam = Layer.Noise(1.2, 111).Band(t => 5200 - 2300 * t, 0.9).High(1500)
            .Shape(t => 1 + 0.25 * Math.Sin(t * 230)).Hit(0.03, 0.3).Level(-5);
        Layer ticks = Layer.Scatter(1.2, 9, 112, chance => 0.25 + 0.8 * chance.Next(), chance =>
            Layer.Ring((chance.Ratio(2400, 4300), 0.03, 0), (chance.Ratio(5000, 7000), 0.02, -6)).Level(chance.Between(-14, -4))).Level(-13);
        // Two falling notes mean "no" in all cockpit sounds.
        Layer no = Tones.Reed(Tones.D5, 0.1) + Tones.Reed(Tones.A4, 0.16).At(0.12);
        return Clip.Placed(bolt + steam.At(0.03) + ticks + no.Level(-13).At(0.05));
    }

    static Layer Shot(int seed)
    {
        var chance = new Chance(seed);
        double size = chance.Ratio(0.94, 1.06);
        Layer muzzle = (Layer.Blast(0.00032 * size) + Layer.Blast(0.0009 * size)).Level(0);
        Layer crack = Layer.Pink(0.06, seed + 500).High(350).Hit(0.0002, 0.008).Drive(6).Level(-3);
        Layer punch = Layer.Tone(0.07, t => (95 + 190 * Math.Exp(-t / 0.007)) / size).Hit(0.001, 0.011).Level(-6);
        Layer action = Layer.Ring((940 * size, 0.035, 0), (1720, 0.03, -2), (3350 / size, 0.025, -3)).Level(-15).At(0.012);
        return (muzzle + crack + punch + action).Level(chance.Between(-1.2, 0));
    }
}
