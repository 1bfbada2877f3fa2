/*
 * Turns single samples into a stereo reverberation, one call of Step for each. The input loses its
 * lowest tones, is blurred by the smearers and enters eight delay lines, whose mixed outputs feed
 * back into them. Step returns the reverberation alone, so Layer.Roll adds the tail to the dry
 * sound itself. Filter, smearers and lines keep state between calls, so a Room serves one stream,
 * fed in order.
 */
namespace Saltwing.Sounds;

/// <summary>Reverberation: eight delay lines that feed each other, after a chain that blurs the onset of sounds.</summary>
sealed class Room
{
    static readonly double[] LineSeconds = [0.0371, 0.0437, 0.0513, 0.0589, 0.0677, 0.0761, 0.0853, 0.0967];
    static readonly double[] SmearSeconds = [0.0047, 0.0079, 0.0123, 0.0191];
    const double Smear = 0.62;
    const double LowestHertz = 150; // reverberation makes low tones muddy

    readonly Smearer[] smearers;
    readonly float[][] lines;
    readonly int[] places;
    readonly double[] keep;
    /// <summary>
    /// One value for each entry of LineSeconds, so the two sizes must change together.
    /// </summary>
    readonly double[] dull = new double[8];
    readonly double damping;
    /// <summary>
    /// Not readonly: Filter is a struct, and Step on a readonly field would change only a copy and
    /// lose the state.
    /// </summary>
    Filter entrance;

    /// <param name="seconds">time until a sound has decayed to a thousandth</param>
    /// <param name="brightHertz">frequency above which the reverberation fades faster</param>
    public Room(double seconds, double brightHertz, double size = 1, int rate = Audio.EffectRate)
    {
        lines = [.. LineSeconds.Select(length => new float[(int)(length * size * rate)])];
        places = new int[lines.Length];
        // Loss for one pass: a delay of 0.1 s with `seconds` = 2 keeps 10^-0.15 = 0.708, and 20
        // passes give a thousandth.
        keep = [.. LineSeconds.Select(length => Math.Pow(10, -3 * length * size / seconds))];
        smearers = [.. SmearSeconds.Select(length => new Smearer((int)(length * rate), Smear))];
        damping = 1 - Math.Exp(-2 * Math.PI * brightHertz / rate);
        entrance = new Filter(Cut.High, 0.707, rate);
        entrance.Tune(LowestHertz);
    }

    public (double Left, double Right) Step(double input)
    {
        double smeared = entrance.Step(input);
        foreach (Smearer? smearer in smearers) smeared = smearer.Step(smeared);

        double sum = 0, left = 0, right = 0;
        for (int i = 0; i < lines.Length; i++)
        {
            dull[i] += (lines[i][places[i]] - dull[i]) * damping;
            sum += dull[i];
            double sign = (i & 2) == 0 ? 1 : -1;
            if ((i & 1) == 0) left += dull[i] * sign; else right += dull[i] * sign;
        }
        // With eight lines this is a quarter of the sum. Subtracting it mixes the lines but keeps
        // their energy: a lone 1 becomes 0.75 and seven times -0.25, whose squares again add up to
        // 1.
        double shared = sum * 2 / lines.Length;
        for (int i = 0; i < lines.Length; i++)
        {
            lines[i][places[i]] = (float)((dull[i] - shared) * keep[i] + smeared);
            if (++places[i] == lines[i].Length) places[i] = 0;
        }
        return (left * 0.5, right * 0.5);
    }

    sealed class Smearer(int length, double amount)
    {
        readonly float[] line = new float[length];
        int place;

        public double Step(double input)
        {
            double old = line[place];
            double next = input + old * amount;
            line[place] = (float)next;
            if (++place == line.Length) place = 0;
            return old - next * amount;
        }
    }
}
