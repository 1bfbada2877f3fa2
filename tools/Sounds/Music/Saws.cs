/*
 * Turns one note into samples by mixing several detuned saw waves, filtering them and adding the
 * result to a Stage. The record holds only the settings of an instrument; everything that changes
 * during a note is local to Play, so one instance serves many notes. Play takes its wave from
 * SawTable, which builds tables on demand and keeps them for later notes, and asks Loud and Bend
 * for volume and pitch as time passes.
 */
namespace Saltwing.Sounds;

/// <summary>
/// The synthesizer of most instruments: detuned saw waves through a low-pass filter that moves with the note. Instruments differ only in these numbers. Times
/// are in seconds. The filter opens from Dull to Dull + Bright (in hertz; Bright counts in full at full force).
/// </summary>
sealed record Saws(
    int Count, double Cents, double Width,
    double Attack, double Decay, double Sustain, double Release,
    double Dull, double Bright, double Opens = 0.01, double Closes = 1e6, double Resonance = 0.8,
    double Sub = 0, double VibratoCents = 0, double ScoopCents = 0, double Breath = 0)
{
    const int Rate = Audio.MusicRate;
    /// <summary>
    /// Filter, pitch and volume are worked out once per 16 samples, because their exponentials and
    /// sines would be costly for each sample.
    /// </summary>
    const int TuneEvery = 16;
    const double VibratoHertz = 5.1, VibratoAfter = 0.35;
    const double ScoopSeconds = 0.05;
    const double KeyFollows = 1.2; // high notes keep their overtones

    public void Play(Played note, Stage stage)
    {
        var chance = new Chance(note.Seed);
        float[] table = SawTable.For(note.Hertz);
        var turns = new double[Count];
        var steps = new double[Count];
        var lefts = new double[Count];
        var rights = new double[Count];
        for (int i = 0; i < Count; i++)
        {
            // Spreads the saws evenly from -1 to 1: six saws with 11 cents lie at -11, -6.6, -2.2,
            // 2.2, 6.6 and 11 cents. A single saw is handled apart because the formula would
            // divide zero by zero.
            double place = Count == 1 ? 0 : 2.0 * i / (Count - 1) - 1; // -1 to 1
            turns[i] = chance.Next();
            // Neighbours in pitch sit on opposite sides.
            steps[i] = note.Hertz / Rate * Math.Pow(2, place * Cents / 1200);
            (lefts[i], rights[i]) = Voices.Sides(note.Pan + Width * place * (i % 2 == 0 ? 1 : -1));
        }

        var leftPass = new Filter(Cut.Low, Resonance, Rate);
        var rightPass = new Filter(Cut.Low, Resonance, Rate);
        // Saws with unrelated phases add up in power, so dividing by the root of Count keeps the
        // volume similar for any number of them. Even force 0 keeps a quarter of the volume.
        double bend = 1, breath = 0, subTurn = 0, loud = 0, rise = 0, scale = (0.25 + 0.75 * note.Force) / Math.Sqrt(Count);
        var (subLeft, subRight) = Voices.Sides(note.Pan * 0.3);
        // Five release times are added because Loud reaches zero exactly there; a shorter tail
        // would end in a click.
        int length = (int)((note.Seconds + Release * 5) * Rate);
        for (int n = 0; n < length; n++)
        {
            double t = n / (double)Rate;
            if (n % TuneEvery == 0)
            {
                double open = (1 - Math.Exp(-t / Opens)) * Math.Exp(-t / Closes);
                double hertz = Dull + note.Hertz * KeyFollows + Bright * note.Force * note.Force * open;
                leftPass.Tune(hertz);
                rightPass.Tune(hertz);
                bend = Bend(t);
                loud = Loud(t, note.Seconds) * scale;
                // The slope leads to the volume due 16 samples later, where the next block starts,
                // so the volume moves in a line and not in audible steps.
                rise = (Loud(t + TuneEvery / (double)Rate, note.Seconds) * scale - loud) / TuneEvery;
            }
            double left = 0, right = 0;
            for (int i = 0; i < Count; i++)
            {
                turns[i] += steps[i] * bend;
                if (turns[i] >= 1) turns[i]--;
                double wave = SawTable.Read(table, turns[i]);
                left += wave * lefts[i];
                right += wave * rights[i];
            }
            if (Breath > 0)
            {
                breath += (chance.Signed() - breath) * 0.5;
                left += breath * Breath;
                right += breath * Breath;
            }
            loud += rise;
            // The sub sine joins after the filter, so a dull setting doesn't weaken it, but it
            // shares the volume curve.
            double sub = 0;
            if (Sub > 0)
            {
                subTurn += note.Hertz * bend / Rate;
                sub = Math.Sin(2 * Math.PI * subTurn) * Sub;
            }
            stage.Add(note.Start + n, (leftPass.Step(left) + sub * subLeft) * loud, (rightPass.Step(right) + sub * subRight) * loud);
        }
    }

    double Loud(double t, double held)
    {
        // A note released during its attack goes on rising along this curve while the release
        // factor fades it.
        double loud = t < Attack ? t / Attack : Sustain + (1 - Sustain) * Math.Exp(-(t - Attack) / Decay);
        if (t <= held) return loud;
        double over = (t - held) / Release; // 0 to 5
        return loud * Math.Exp(-over) * Math.Min(1, 5 - over);
    }

    double Bend(double t)
    {
        double vibrato = VibratoCents * Math.Clamp((t - VibratoAfter) / 0.4, 0, 1) * Math.Sin(2 * Math.PI * VibratoHertz * t);
        return Math.Pow(2, (vibrato - ScoopCents * Math.Exp(-t / ScoopSeconds)) / 1200);
    }
}

/// <summary>One period of a saw wave for each third of an octave, with only those overtones that fit under half the sample rate.</summary>
static class SawTable
{
    const int Size = 2048, PerOctave = 3;
    const double LowestHertz = 20;
    static readonly float[]?[] Tables = new float[PerOctave * 10][];

    public static float[] For(double hertz)
    {
        // Rounds up, so that the table is made for a pitch at or above the note and its overtones
        // fit. For 440 hertz, log2(22) * 3 is 13.4, which gives step 14, made for about 508 hertz.
        int step = Math.Clamp((int)Math.Ceiling(Math.Log2(hertz / LowestHertz) * PerOctave), 0, Tables.Length - 1);
        return Tables[step] ??= Make((int)(Audio.MusicRate * 0.48 / (LowestHertz * Math.Pow(2, step / (double)PerOctave))));
    }

    public static double Read(float[] table, double turn)
    {
        // The turn must be at least 0 and below 1. The last index is then 2047, and its neighbour
        // 2048 is the extra entry, which repeats entry 0.
        double place = turn * Size;
        int i = (int)place;
        return table[i] + (table[i + 1] - table[i]) * (place - i);
    }

    static float[] Make(int overtones)
    {
        var table = new float[Size + 1];
        for (int order = 1; order <= Math.Max(1, overtones); order++)
            for (int i = 0; i <= Size; i++)
                table[i] += (float)(Math.Sin(2 * Math.PI * ((long)order * i % Size) / Size) / order * 0.6);
        return table;
    }
}
