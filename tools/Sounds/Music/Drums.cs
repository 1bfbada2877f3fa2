/*
 * Builds drums and transition sounds from sine waves and filtered noise. Each voice prepares a
 * function that gives its value at a time, and Strike calls it once for each sample in order, then
 * applies force, panning and a short fade and adds the result to the stage. Most of these
 * functions carry state from sample to sample, such as a phase, a filter or a decay, so they must
 * be made anew for each stroke and never be called twice for one sample. Noise is seeded from the
 * note, which makes each stroke repeatable.
 */
namespace Saltwing.Sounds;

/// <summary>Drums, and sounds that lead from one section to the next.</summary>
static class Drums
{
    const int Rate = Audio.MusicRate;

    public static void Kick(Played note, Stage stage)
    {
        double turn = 0;
        Func<double> click = Noise(note.Seed, Cut.Band, 2600, 0.7);
        Strike(note, stage, 0.5, t =>
        {
            // Counts turns of the wave by adding frequency / Rate for each sample, so the phase
            // stays continuous while the pitch falls. At force 1 it drops from 366 to 46 hertz,
            // and a softer stroke starts lower.
            turn += (46 + 60 * Math.Exp(-t / 0.035) + 260 * note.Force * Math.Exp(-t / 0.006)) / Rate;
            // The decay is outside Tanh, so the tone keeps its distorted colour while it fades.
            double skin = Math.Tanh(2.2 * Math.Sin(2 * Math.PI * turn)) * Math.Exp(-t / 0.13);
            return skin + click() * note.Force * 0.9 * Math.Exp(-t / 0.003);
        });
    }

    public static void Snare(Played note, Stage stage)
    {
        Func<double> wires = Noise(note.Seed, Cut.High, 1500, 0.7);
        Func<double> body = Noise(note.Seed + 1, Cut.Band, 420, 0.6);
        Strike(note, stage, 0.45, t =>
        {
            // The bend is written straight into the phase: its slope starts at 182 + 0.9 / 0.012 =
            // 257 hertz and settles at 182.
            double skin = Math.Sin(2 * Math.PI * (182 * t - 0.9 * Math.Exp(-t / 0.012))) + 0.6 * Math.Sin(2 * Math.PI * 329 * t);
            // Harder strokes let the wires ring longer, with a span of 0.1 seconds at force 1 and
            // close to 0.04 for very soft ones.
            return Math.Tanh(1.6
                * (skin * 0.5 * Math.Exp(-t / 0.055) + wires() * 1.0 * Math.Exp(-t / (0.04 + 0.06 * note.Force)) + body() * Math.Exp(-t / 0.05)));
        });
    }

    public static void Rim(Played note, Stage stage) => Strike(note, stage, 0.09, t =>
        (Math.Sin(2 * Math.PI * 1690 * t) + 0.7 * Math.Sin(2 * Math.PI * 2480 * t) + 0.5 * Math.Sin(2 * Math.PI * 510 * t)) * Math.Exp(-t / 0.012));

    public static void Hat(Played note, Stage stage)
    {
        // A full stroke leaves the hi-hat half open.
        double fall = note.Force > 0.85 ? 0.09 : 0.022;
        Func<double> metal = Noise(note.Seed, Cut.High, 7200, 0.9);
        double[] plates = [3170, 4290, 5660, 7430];
        // Six spans bring the decay to 0.25 percent before the stroke ends: 0.54 seconds when half
        // open, otherwise 0.13. Sign turns the sines into square waves, which are rich in
        // overtones.
        Strike(note, stage, fall * 6, t => (metal() + 0.12 * plates.Sum(hertz => Math.Sign(Math.Sin(2 * Math.PI * hertz * t)))) * Math.Exp(-t / fall));
    }

    public static void Shaker(Played note, Stage stage)
    {
        Func<double> seeds = Noise(note.Seed, Cut.Band, 6800, 0.8);
        // The slow rise over 14 milliseconds makes it a swish instead of a hit.
        Strike(note, stage, 0.12, t => seeds() * Math.Min(1, t / 0.014) * Math.Exp(-t / 0.025));
    }

    /// <summary>Three players, slightly out of time with each other.</summary>
    public static void Taiko(Played note, Stage stage)
    {
        var chance = new Chance(note.Seed);
        foreach (double place in new[] { -0.5, 0.05, 0.55 })
        {
            double size = chance.Ratio(0.985, 1.015), turn = 0;
            // The place gives each player a different seed, with -50, 5 or 55 added. Equal noise
            // would make the three sound like one.
            Func<double> slap = Noise(note.Seed + (int)(place * 100), Cut.Band, 800 * size, 0.5);
            // Every call of Next moves a decay on by one sample, so each player needs its own
            // four, and each is read exactly once per sample.
            Fall bend = new(0.045), ring = new(0.09), body = new(0.2), hit = new(0.014);
            Played player = note with { Start = note.Start + (int)(chance.Next() * 0.011 * Rate), Pan = place };
            Strike(player, stage, 0.9, _ =>
            {
                turn += (64 + 48 * note.Force * bend.Next()) * size / Rate;
                double skin = Math.Sin(2 * Math.PI * turn) + 0.45 * Math.Sin(2 * Math.PI * turn * 1.59) * ring.Next();
                return Math.Tanh(1.4 * skin) * body.Next() + slap() * note.Force * 1.5 * hit.Next();
            });
        }
    }

    public static void Crash(Played note, Stage stage)
    {
        foreach (double side in new[] { -0.8, 0.8 })
        {
            // The two layers on the two sides add -8, 8, 42 and 58 to the seed. Unlike noise left
            // and right makes the crash wide.
            Func<double> metal = Noise(note.Seed + (int)(side * 10), Cut.High, 3200, 0.7);
            Func<double> wash = Noise(note.Seed + 50 + (int)(side * 10), Cut.Band, 5200, 0.5);
            // The bright layer dies within a moment and marks the hit, while the other carries the
            // long tail.
            Strike(note with { Pan = side }, stage, 3.4, t => metal() * Math.Exp(-t / 0.14) + wash() * 0.8 * Math.Exp(-t / 0.8));
        }
    }

    /// <summary>A deep, falling tone that marks a new section.</summary>
    public static void Boom(Played note, Stage stage)
    {
        double turn = 0;
        Func<double> dust = Noise(note.Seed, Cut.Low, 420, 0.8);
        Strike(note, stage, 2.4, t =>
        {
            // Falls from 96 to 36 hertz, with the phase added up as in Kick.
            turn += (36 + 60 * Math.Exp(-t / 0.12)) / Rate;
            return Math.Tanh(1.8 * Math.Sin(2 * Math.PI * turn)) * Math.Exp(-t / 0.5) + dust() * 1.4 * Math.Exp(-t / 0.3);
        });
    }

    /// <summary>Noise that rises for the length of its note, and then stops at once.</summary>
    public static void Riser(Played note, Stage stage)
    {
        foreach (double side in new[] { -0.7, 0.7 })
        {
            var air = new Filter(Cut.Band, 1.1, Rate);
            var chance = new Chance(note.Seed + (int)(side * 10));
            int step = 0;
            Strike(note with { Pan = side }, stage, note.Seconds, t =>
            {
                double share = t / note.Seconds;
                // Sweeps from 350 to 7000 hertz in even musical steps, passing about 1565 halfway.
                // The filter is tuned only every 16 samples to save time.
                if (step++ % 16 == 0) air.Tune(350 * Math.Pow(20, share));
                // The volume grows with the square of the time, a quarter at the middle. The last
                // fortieth of the note fades to 0, so the sudden stop does not click.
                return air.Step(chance.Signed()) * share * share * Math.Min(1, (1 - share) * 40);
            });
        }
    }

    /// <summary>
    /// The returned function owns its random numbers and its filter, and each call moves both on by
    /// one sample.
    /// </summary>
    static Func<double> Noise(int seed, Cut cut, double hertz, double q)
    {
        var chance = new Chance(seed);
        var filter = new Filter(cut, q, Rate);
        filter.Tune(hertz);
        return () => filter.Step(chance.Signed());
    }

    static void Strike(Played note, Stage stage, double seconds, Func<double, double> valueAt)
    {
        const double FadeSamples = 200;
        var (left, right) = Voices.Sides(note.Pan);
        int length = (int)(seconds * Rate);
        for (int n = 0; n < length; n++)
        {
            // The last 200 samples fade out, so a voice that has not died away by then ends
            // without a click. Force scales every voice here, in addition to what the voice itself
            // does with it.
            double value = valueAt(n / (double)Rate) * note.Force * Math.Min(1, (length - n) / FadeSamples);
            stage.Add(note.Start + n, value * left, value * right);
        }
    }

    /// <summary>
    /// Exponential decay, to a third in each span. It multiplies instead of calling Exp for each sample, which would take most of the time for long strokes.
    /// </summary>
    sealed class Fall(double seconds)
    {
        /// <summary>
        /// Multiplied once per sample, this factor reaches 1/e, about 0.37, after the given
        /// seconds.
        /// </summary>
        readonly double keep = Math.Exp(-1 / (seconds * Rate));
        double value = 1;

        public double Next()
        {
            // Returns the value from before the step, so the first sample gets the full 1.
            double now = value;
            value *= keep;
            return now;
        }
    }
}
