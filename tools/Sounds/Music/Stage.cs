namespace Saltwing.Sounds;

/// <summary>Two channels that form a loop: notes that ring past the end continue at the beginning.</summary>
sealed class Stage(int length)
{
    public readonly float[] Left = new float[length], Right = new float[length];
    public int Length => length;

    public void Add(int at, double left, double right)
    {
        int place = at % length;
        Left[place] += (float)left;
        Right[place] += (float)right;
    }

    public void Add(Stage other, double gain)
    {
        for (int i = 0; i < length; i++)
        {
            Left[i] += (float)(other.Left[i] * gain);
            Right[i] += (float)(other.Right[i] * gain);
        }
    }

    /// <summary>Runs everything through an effect. The effect gets the end of the loop first, so that its state fits the beginning.</summary>
    public Stage Through(double memorySeconds, Func<double, double, (double, double)> step)
    {
        var made = new Stage(length);
        int warm = (int)(memorySeconds * Audio.MusicRate);
        for (int i = -warm, place = (length - warm % length) % length; i < length; i++, place = place + 1 == length ? 0 : place + 1)
        {
            var (left, right) = step(Left[place], Right[place]);
            if (i < 0) continue;
            made.Left[i] = (float)left;
            made.Right[i] = (float)right;
        }
        return made;
    }

    /// <summary>Filters both channels in place. The filter gets the end of the loop first, too.</summary>
    public void Pass(Cut cut, double hertz, double memorySeconds)
    {
        int warm = Math.Min(length, (int)(memorySeconds * Audio.MusicRate));
        foreach (float[]? channel in new[] { Left, Right })
        {
            var filter = new Filter(cut, 0.707, Audio.MusicRate);
            filter.Tune(hertz);
            for (int i = length - warm; i < length; i++) filter.Step(channel[i]);
            for (int i = 0; i < length; i++) channel[i] = (float)filter.Step(channel[i]);
        }
    }

    public Clip ToClip() => new(Audio.MusicRate, Left, Right);
}
