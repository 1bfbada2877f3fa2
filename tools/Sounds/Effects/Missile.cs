namespace Saltwing.Sounds;

/// <summary>Missile launches from the player's plane and from others, a missile that flies past, and flares.</summary>
static class Missile
{
    /// <summary>A launch from the player's plane: the clamp opens, the motor ignites, and its noise moves away.</summary>
    public static Clip LaunchOwn(int seed)
    {
        Layer clamp = Layer.Ring((190, 0.11, 0), (433, 0.1, -2), (811, 0.09, -5), (1570, 0.07, -9), (2890, 0.05, -13)).Level(-6);
        Layer push = Layer.Tone(0.6, t => 58 + 90 * Math.Exp(-t / 0.05)).Hit(0.006, 0.12).Drive(4).Level(-7);
        Layer middle = clamp + (Layer.Blast(0.0016).Level(-3) + push + Motor(seed).Level(0)).At(0.07);
        Layer side = Motor(seed + 1).High(350).Level(-9).At(0.075);
        return Clip.Wide(middle.Roll(-17, 2.4, 1200), side);
    }

    public static Clip LaunchOther()
    {
        const double Metres = 280;
        return Clip.Placed((Layer.Blast(0.002).Level(-5) + Motor(131)).Low(2600).Through(Metres).Roll(-9, 2.6, 700));
    }

    public static Clip FlyBy()
    {
        Layer motor = Spectrum.Loop(1 << 17, 141, Spectrum.Curve((60, -18), (180, -3), (420, 0), (1100, -5), (3000, -13), (8000, -27), (16000, -45)))
            .Steepen(14).Wander(2, 20, 142).Level(0);
        Layer fins = Spectrum.Loop(1 << 17, 143, hertz => -Math.Pow((hertz - 1150) / 22, 2)).Level(-11);
        return Distance.Pass(motor + fins, speed: 215, nearestMetres: 17, nearestAt: 0.85, seconds: 2.6);
    }

    /// <summary>Four flares one after the other, alternating between left and right.</summary>
    public static Clip Flare(int seed)
    {
        var chance = new Chance(seed);
        double[] starts = [0, chance.Between(0.09, 0.15), chance.Between(0.21, 0.29), chance.Between(0.34, 0.46)];
        var left = new Layer([0]);
        Layer right = left;
        for (int i = 0; i < starts.Length; i++)
        {
            Layer flare = Cartridge(seed + i * 5).Level(-i * 1.3);
            // The sides differ only in loudness: a delay between them would sound hollow on a single speaker.
            double away = -7 - i * 1.3;
            left += (i % 2 == 0 ? flare : flare.Level(away)).At(starts[i]);
            right += (i % 2 == 0 ? flare.Level(away) : flare).At(starts[i]);
        }
        return Clip.Pair(left, right);
    }

    /// <summary>Noise of a motor that gets duller and deeper as it moves away.</summary>
    static Layer Motor(int seed)
    {
        const double Seconds = 2.8;
        var chance = new Chance(seed);
        double crackle = 0;
        Layer tearing = Layer.From(Seconds, _ => crackle += (chance.Signed() - crackle) * 0.02).Level(0);
        Layer noise = Layer.Pink(Seconds, seed).Low(t => 480 + 7500 * Math.Exp(-t / 0.33), 0.8).High(85);
        return new Layer([.. noise.Samples.Zip(tearing.Samples, (x, rough) => x * (1 + 1.6f * rough))])
            .Shape(t => 0.55 * Math.Exp(-t / 0.16) + 0.45 * Math.Exp(-t / 0.7)).Drive(6).Hit(0.018, 4).Level(0);
    }

    static Layer Cartridge(int seed)
    {
        Layer pop = Layer.Blast(0.0004).Level(-1) + Layer.Pink(0.12, seed + 2).Band(700, 0.5).Hit(0.001, 0.018).Level(-4)
            + Layer.Tone(0.14, t => 150 + 250 * Math.Exp(-t / 0.014)).Hit(0.001, 0.02).Level(-10);
        var chance = new Chance(seed);
        double hold = 0;
        // Burning metal hisses unevenly: the loudness jumps some hundred times a second.
        Layer spit = Layer.From(1.3, _ => chance.Next() < 0.012 ? hold = 0.25 + 0.75 * chance.Next() : hold);
        Layer fizz = Layer.Pink(1.3, seed + 1).High(900).Low(t => 3200 + 8000 * Math.Exp(-t / 0.3));
        return pop + new Layer([.. fizz.Samples.Zip(spit.Samples, (x, y) => x * y)])
            .Shape(t => Math.Min(1, t / 0.02) * Math.Exp(-t / 0.27)).Level(-8).At(0.012);
    }
}
