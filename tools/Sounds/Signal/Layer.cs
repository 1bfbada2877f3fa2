namespace Saltwing.Sounds;

/// <summary>One channel of sound, with the steps that shape it. Each step makes a new layer.</summary>
sealed class Layer(float[] samples)
{
    const int Rate = Audio.EffectRate;
    const int TuneEvery = 16; // samples between two updates of a changing frequency

    public float[] Samples => samples;
    public int Length => samples.Length;
    public double Seconds => samples.Length / (double)Rate;

    // ---- sources ----

    public static Layer From(double seconds, Func<double, double> valueAt)
    {
        var made = new float[(int)(seconds * Rate)];
        for (int i = 0; i < made.Length; i++) made[i] = (float)valueAt(i / (double)Rate);
        return new Layer(made);
    }

    public static Layer Noise(double seconds, int seed)
    {
        var chance = new Chance(seed);
        return From(seconds, _ => chance.Signed());
    }

    /// <summary>Pink noise: equally strong in each octave, like most natural noise.</summary>
    public static Layer Pink(double seconds, int seed)
    {
        // Low-passed copies, each with four times the frequency and half the loudness of the one before, add up to the right slope.
        double[] corners = [30, 120, 480, 1920, 7680], shares = [.. corners.Select(hertz => 1 - Math.Exp(-2 * Math.PI * hertz / Rate))];
        var parts = new double[corners.Length];
        var chance = new Chance(seed);
        return From(seconds, _ =>
        {
            double white = chance.Signed(), sum = 0;
            for (int i = 0; i < parts.Length; i++)
            {
                parts[i] += (white - parts[i]) * shares[i];
                sum += parts[i] / (1 << i);
            }
            return sum;
        });
    }

    /// <summary>A sine whose frequency can change.</summary>
    public static Layer Tone(double seconds, Func<double, double> hertzAt)
    {
        double turn = 0;
        return From(seconds, t =>
        {
            turn += hertzAt(t) / Rate;
            return Math.Sin(2 * Math.PI * turn);
        });
    }

    /// <summary>Pressure of a blast: a jump, a quick fall, and a longer time below zero. Its spectrum peaks at 1 / (2 pi push).</summary>
    public static Layer Blast(double push) =>
        From(push * 12, t => (1 - t / push) * Math.Exp(-t / push) * Math.Min(1, t / 0.00008));

    /// <summary>A struck object. Each mode is (hertz, seconds until it has decayed to a thousandth, decibels).</summary>
    public static Layer Ring(params (double Hertz, double Seconds, double Decibels)[] modes)
    {
        double longest = modes.Max(mode => mode.Seconds);
        return From(longest, t => modes.Sum(mode =>
            Audio.Gain(mode.Decibels - 60 * t / mode.Seconds) * Math.Sin(2 * Math.PI * mode.Hertz * t)));
    }

    /// <summary>Many small sounds, spread over a time.</summary>
    public static Layer Scatter(double seconds, int count, int seed, Func<Chance, double> when, Func<Chance, Layer> grain)
    {
        var chance = new Chance(seed);
        var made = new float[(int)(seconds * Rate)];
        for (int i = 0; i < count; i++)
        {
            int start = (int)(when(chance) * Rate);
            float[] small = grain(chance).Samples;
            for (int j = 0; j < small.Length && start + j < made.Length; j++) made[start + j] += small[j];
        }
        return new Layer(made);
    }

    // ---- steps ----

    public Layer Low(double hertz, double q = 0.707) => Pass(Cut.Low, _ => hertz, q);
    public Layer Low(Func<double, double> hertzAt, double q = 0.707) => Pass(Cut.Low, hertzAt, q);
    public Layer High(double hertz, double q = 0.707) => Pass(Cut.High, _ => hertz, q);
    public Layer High(Func<double, double> hertzAt, double q = 0.707) => Pass(Cut.High, hertzAt, q);
    public Layer Band(double hertz, double q) => Pass(Cut.Band, _ => hertz, q);
    public Layer Band(Func<double, double> hertzAt, double q) => Pass(Cut.Band, hertzAt, q);

    Layer Pass(Cut cut, Func<double, double> hertzAt, double q)
    {
        var filter = new Filter(cut, q);
        var made = new float[Length];
        for (int i = 0; i < made.Length; i++)
        {
            if (i % TuneEvery == 0) filter.Tune(hertzAt(i / (double)Rate));
            made[i] = (float)filter.Step(samples[i]);
        }
        return new Layer(made);
    }

    public Layer Shape(Func<double, double> gainAt)
    {
        var made = new float[Length];
        for (int i = 0; i < made.Length; i++) made[i] = (float)(samples[i] * gainAt(i / (double)Rate));
        return new Layer(made);
    }

    /// <summary>Rises over `attack`, then falls to a third in each `fall`; the last fifth fades to nothing.</summary>
    public Layer Hit(double attack, double fall) =>
        Shape(t => Math.Min(1, t / attack) * Math.Exp(-Math.Max(0, t - attack) / fall) * Math.Min(1, 5 * (1 - t / Seconds)));

    /// <summary>Soft clipping: adds overtones and density. The drive is in decibels above the loudest sample.</summary>
    public Layer Drive(double decibels)
    {
        double push = Audio.Gain(decibels) / Peak();
        return Map(x => Math.Tanh(x * push));
    }

    /// <summary>Sets the level of the loudest sample, so that levels in a recipe can be compared.</summary>
    public Layer Level(double decibels)
    {
        double gain = Audio.Gain(decibels) / Peak();
        return Map(x => x * gain);
    }

    public Layer At(double seconds)
    {
        int shift = (int)(seconds * Rate);
        var made = new float[Length + shift];
        samples.CopyTo(made, shift);
        return new Layer(made);
    }

    /// <summary>Adds the echo from land and sea: a dull roll that starts late and fades slowly.</summary>
    public Layer Roll(double decibels, double seconds, double brightHertz, double after = 0.06)
    {
        const double OpenLand = 2.3; // distant echoes are further apart than those of a room
        var room = new Room(seconds, brightHertz, OpenLand);
        Layer stretched = this + new Layer(new float[Length + (int)(seconds * 0.8 * Rate)]);
        Layer tail = stretched.Map(x => room.Step(x).Left).Hit(0.05, seconds);
        double gain = Audio.Gain(decibels) * Peak() / tail.Peak();
        return this + tail.Map(x => x * gain).At(after);
    }

    public Layer Map(Func<double, double> change)
    {
        var made = new float[Length];
        for (int i = 0; i < made.Length; i++) made[i] = (float)change(samples[i]);
        return new Layer(made);
    }

    public static Layer operator +(Layer one, Layer other)
    {
        var (longer, shorter) = one.Length >= other.Length ? (one, other) : (other, one);
        var made = (float[])longer.Samples.Clone();
        for (int i = 0; i < shorter.Length; i++) made[i] += shorter.Samples[i];
        return new Layer(made);
    }

    double Peak() => Math.Max(1e-9, samples.Max(Math.Abs));
}
