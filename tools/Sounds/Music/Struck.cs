/*
 * Computes piano and bell notes sample by sample and adds them to a Stage. Piano first sums fading
 * sines into one buffer per channel through Add, then shapes the buffers with a hammer knock, the
 * damper and panning. Glass needs no buffers, since it gets its overtones by shaking the phase of
 * a sine. Both fade their last samples to nearly nothing, because the cut at the end would click
 * otherwise.
 */
namespace Saltwing.Sounds;

/// <summary>Struck instruments, built from single overtones.</summary>
static class Struck
{
    const int Rate = Audio.MusicRate;

    /// <summary>A soft piano with stiff strings, two per note and slightly detuned.</summary>
    public static void Piano(Played note, Stage stage)
    {
        const double Stiffness = 0.00035, StringCents = 0.7, HammerPlace = 0.13, Damper = 0.09, Highest = 9000;
        // At 220 hertz this gives 5.5 seconds, at 110 about 8 and at 440 about 3.8. The note stops
        // at this time or five damper times after its release, whichever comes first.
        double ring = 5.5 * Math.Pow(220 / note.Hertz, 0.55); // low strings ring longer
        int length = (int)(Math.Min(ring, note.Seconds + Damper * 5) * Rate);
        var left = new double[length];
        var right = new double[length];
        for (int order = 1; order <= 16; order++)
        {
            // Stiffness pulls overtones sharp, the high ones most: the 16th lies about 4 percent
            // above 16 times the base. The pitch rises with the order, so the loop can stop at the
            // first one that is too high.
            double hertz = order * note.Hertz * Math.Sqrt(1 + Stiffness * order * order);
            if (hertz > Highest) break;
            // Soft playing has few overtones.
            double loud = Math.Abs(Math.Sin(Math.PI * order * HammerPlace)) * Math.Exp(-(order - 1) * (0.8 - 0.65 * note.Force)) * note.Force;
            // The base tone falls by a factor of e seven times within the ring, to about a
            // thousandth; higher overtones die sooner.
            double fall = ring / 7 / (1 + 0.28 * (order - 1));
            Add(left, hertz * Math.Pow(2, -StringCents / 1200), loud, fall);
            Add(right, hertz * Math.Pow(2, StringCents / 1200), loud, fall * 0.93);
        }

        var chance = new Chance(note.Seed);
        double felt = 0;
        var (panLeft, panRight) = Voices.Sides(note.Pan + (note.Hertz > 300 ? 0.12 : -0.12));
        for (int n = 0; n < length; n++)
        {
            double t = n / (double)Rate;
            felt += (chance.Signed() - felt) * 0.12;
            double knock = felt * 0.35 * note.Force * Math.Exp(-t / 0.012);
            double hold = Math.Min(1, t / 0.003) * (t < note.Seconds ? 1 : Math.Exp(-(t - note.Seconds) / Damper)) * Math.Min(1, (length - n) / 300.0);
            stage.Add(note.Start + n, (left[n] + knock) * hold * panLeft, (right[n] + knock) * hold * panRight);
        }
    }

    /// <summary>A glass bell: one sine changes the phase of another, most strongly at the stroke.</summary>
    public static void Glass(Played note, Stage stage)
    {
        const double Ratio = 3.01, Spread = 0.0006, Fall = 0.75, BrightFall = 0.16;
        var (panLeft, panRight) = Voices.Sides(note.Pan);
        // A bell isn't damped: it rings for 4.5 seconds whatever the length of the written note.
        int length = (int)(Fall * 6 * Rate);
        for (int n = 0; n < length; n++)
        {
            double t = n / (double)Rate;
            double loud = note.Force * Math.Min(1, t / 0.002) * Math.Exp(-t / Fall) * Math.Min(1, (length - n) / 2000.0);
            double shake = (0.25 + 1.5 * note.Force * Math.Exp(-t / BrightFall)) * Math.Sin(2 * Math.PI * note.Hertz * Ratio * t);
            double left = Math.Sin(2 * Math.PI * note.Hertz * (1 - Spread) * t + shake);
            double right = Math.Sin(2 * Math.PI * note.Hertz * (1 + Spread) * t + shake);
            stage.Add(note.Start + n, left * loud * panLeft, right * loud * panRight);
        }
    }

    /// <summary>Adds a fading sine. It rotates a vector a little with each sample, which is faster than calling Sin.</summary>
    static void Add(double[] target, double hertz, double loud, double fall)
    {
        // The vector shrinks by `keep` with each sample, so after `fall` seconds 1/e of it is
        // left. It starts with y = 0, so the sine begins without a jump.
        double keep = Math.Exp(-1 / (fall * Rate)), angle = 2 * Math.PI * hertz / Rate;
        double turnX = Math.Cos(angle) * keep, turnY = Math.Sin(angle) * keep, x = loud, y = 0;
        for (int n = 0; n < target.Length; n++)
        {
            target[n] += y;
            (x, y) = (x * turnX - y * turnY, x * turnY + y * turnX);
        }
    }
}
