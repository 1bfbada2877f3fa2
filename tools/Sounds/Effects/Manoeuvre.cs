namespace Saltwing.Sounds;

/// <summary>
/// Wind noise during a manoeuvre. It is described by the load on the wings at the end of each step (0 to 1) and by the number of rolls, which move the noise
/// past the ear.
/// </summary>
sealed record Manoeuvre(int Seed, double Rolls, params (double Seconds, double Load)[] Steps)
{
    public static readonly Manoeuvre
        AileronRolls = new(401, 2, (0.5, 0.7), (1.2, 0.85), (0.4, 0.55), (1.4, 0)),
        PullUp = new(411, 0, (0.5, 1), (0.4, 0.6), (0.3, 0.35), (0.5, 0)),
        HalfLoop = new(421, 0.5, (0.6, 0.9), (0.6, 1), (1.6, 0.45), (1.4, 0)),
        Cobra = new(431, 0, (0.5, 1), (0.4, 0.9), (0.5, 0.3), (0.7, 0.45), (0.8, 0)),
        Loop = new(441, 0, (0.8, 0.8), (0.8, 0.65), (0.9, 0.45), (1.3, 1), (0.6, 0)),
        YoYo = new(451, 0.7, (1.2, 0.85), (1, 0.35), (1.5, 0.8), (1.2, 0)),
        HardTurn = new(461, 0.3, (0.8, 0.8), (1.6, 1), (1.3, 0)),
        BarrelRoll = new(471, 1, (0.8, 0.65), (0.9, 0.8), (0.8, 0.65), (0.8, 0));

    public Clip Fly()
    {
        double seconds = Steps.Sum(step => step.Seconds);
        // The airflow separates in gusts, which are faster at a higher load.
        Layer rush = Layer.Pink(seconds, Seed).Band(t => 380 + 1500 * Load(t), 0.55).Shape(t => Math.Pow(Load(t), 1.3) * Sweep(t, seconds)).Level(0);
        Layer buffet = Layer.Pink(seconds, Seed + 1).Low(170).High(38)
            .Shape(t => Math.Pow(Load(t), 2) * (1 + 0.55 * Math.Sin(2 * Math.PI * 13 * t) + 0.3 * Math.Sin(2 * Math.PI * 21.7 * t))).Drive(4).Level(-6);
        Layer vapour = Layer.Noise(seconds, Seed + 2).High(2800).Low(8500).Shape(t => Math.Pow(Load(t), 3) * Sweep(t, seconds)).Level(-19);
        return Clip.Placed(rush + buffet + vapour);
    }

    double Load(double t)
    {
        double from = 0;
        foreach (var (seconds, load) in Steps)
        {
            if (t < seconds) return from + (load - from) * (1 - Math.Cos(Math.PI * t / seconds)) / 2;
            t -= seconds;
            from = load;
        }
        return 0;
    }

    double Sweep(double t, double seconds) => Rolls == 0 ? 1 : 0.72 - 0.28 * Math.Cos(2 * Math.PI * Rolls * t / (seconds * 0.75));
}
