namespace Saltwing.Sounds;

/// <summary>Jet engine and wind: loops that the game mixes by speed and boost.</summary>
static class JetEngine
{
    const int Long = 1 << 18, Short = 1 << 17; // 5.9 and 3.0 seconds

    /// <summary>The jet's mixing noise: a broad hump around 150 Hz.</summary>
    public static Clip Roar() => Wide(Long, 11,
        Spectrum.Curve((22, -26), (45, -8), (90, 0), (190, 0), (420, -6), (1000, -14), (2500, -24), (6000, -37), (12000, -54), (18000, -72)),
        sideDecibels: -7, layer => layer.Steepen(9).Wander(1.5, 5, 12)).Halve();

    /// <summary>The fans: a few narrow tones with noise around them, above the faint growl of the shaft.</summary>
    public static Clip Whine() => Clip.Wide(Fans(21), Fans(23).Level(-10).Wander(2, 1, 22)).Halve();

    /// <summary>The afterburner: deeper and rougher, with steep crackling waves.</summary>
    public static Clip Burner() => Wide(Short, 31,
        Spectrum.Curve((20, -16), (35, -3), (60, 0), (120, 0), (300, -5), (800, -11), (2000, -20), (5000, -32), (12000, -52), (18000, -70)),
        sideDecibels: -8, layer => layer.Steepen(24, 12).Round(x => x.Low(6500)).Wander(3, 14, 32)).Halve();

    /// <summary>Air over the canopy.</summary>
    public static Clip Wind() => Wide(Long, 41,
        Spectrum.Curve((60, -22), (150, -9), (330, -2), (620, 0), (1200, -5), (2500, -11), (5000, -19), (10000, -30), (16000, -46)),
        sideDecibels: -3, layer => layer.Wander(3, 1.2, 42));

    /// <summary>Another plane, heard from outside: one channel, roar and fans together.</summary>
    public static Clip Other()
    {
        Layer roar = Spectrum.Loop(Short, 51, Spectrum.Curve(
            (30, -20), (70, -4), (130, 0), (300, -2), (800, -9), (2000, -17), (5000, -30), (12000, -52)))
            .Steepen(12).Round(x => x.Low(7000)).Wander(2.5, 8, 52);
        return Clip.Placed(roar + Fans(53).Level(-16)).Halve();
    }

    static Clip Wide(int length, int seed, Func<double, double> spectrum, double sideDecibels, Func<Layer, Layer> shape)
    {
        Layer middle = shape(Spectrum.Loop(length, seed, spectrum));
        Layer side = shape(Spectrum.Loop(length, seed + 1000, hertz => spectrum(hertz) + BassToMiddle(hertz)));
        return Clip.Wide(middle.Level(0), side.Level(sideDecibels));
    }

    /// <summary>Lowers the bass of the side channel, so that low tones come equally from both speakers.</summary>
    static double BassToMiddle(double hertz) => -12 * Math.Max(0, Math.Log2(260 / hertz));

    const double ShaftHertz = 118, FanHertz = 1416;

    /// <summary>The tones of the fans. Each comes from two engines with slightly different speeds, so that the tones drift in and out of phase.</summary>
    static Layer Fans(int seed)
    {
        var fans = new Layer(new float[Short]);
        foreach (var (ratio, decibels) in new[] { (1, 0), (1.57, -8), (2, -9), (2.79, -14), (4, -21) })
            fans += Whole(FanHertz * ratio, decibels) + Whole(FanHertz * ratio + 0.7, decibels - 9);
        for (int order = 3; order < 22; order++) fans += Whole(order * ShaftHertz, -25 - order * 0.4 - order * 7 % 5 * 2);
        Layer breath = Spectrum.Loop(Short, seed, hertz => 10 * Math.Log10(1e-9 + Bell(hertz, FanHertz, 50)
            + Bell(hertz, FanHertz * 2, 110) * 0.15 + Bell(hertz, FanHertz * 2.79, 180) * 0.06 + Bell(hertz, 590, 50) * 0.6));
        return fans + breath.Level(-9);
    }

    /// <summary>A tone at the nearest frequency that fits the loop a whole number of times.</summary>
    static Layer Whole(double hertz, double decibels)
    {
        double turns = Math.Round(hertz * Short / Audio.EffectRate), gain = Audio.Gain(decibels), start = hertz % 1;
        return new Layer([.. Enumerable.Range(0, Short).Select(i => (float)(gain * Math.Sin(2 * Math.PI * (turns * i / Short + start))))]);
    }

    static double Bell(double hertz, double at, double width) => Math.Exp(-Math.Pow((hertz - at) / width, 2));
}
