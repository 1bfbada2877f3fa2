namespace Saltwing.Sounds;

/// <summary>A finished or nearly finished sound of one or two channels.</summary>
public sealed class Clip(int rate, params float[][] channels)
{
    public int Rate => rate;
    public float[][] Channels => channels;
    public int Length => channels[0].Length;

    /// <summary>Makes a sound with one channel, which the game can place in the world.</summary>
    internal static Clip Placed(Layer layer) => new(Audio.EffectRate, layer.Samples);

    /// <summary>
    /// Makes a sound with two channels. The side is added on the left and subtracted on the right, so a single speaker plays everything except the side.
    /// </summary>
    internal static Clip Wide(Layer middle, Layer side) =>
        new(Audio.EffectRate, (middle + side).Samples, (middle + side.Map(x => -x)).Samples);

    internal static Clip Pair(Layer left, Layer right)
    {
        int length = Math.Max(left.Length, right.Length);
        return new(Audio.EffectRate, Stretch(left), Stretch(right));
        float[] Stretch(Layer layer) => (layer + new Layer(new float[length])).Samples;
    }

    internal Clip Lasting(double seconds)
    {
        int length = Math.Max(Length, (int)Math.Ceiling(seconds * rate));
        return new(rate, [.. channels.Select(channel => (float[])[.. channel, .. new float[length - channel.Length]])]);
    }

    public void Scale(double gain)
    {
        foreach (float[]? channel in channels)
            for (int i = 0; i < channel.Length; i++) channel[i] = (float)(channel[i] * gain);
    }

    /// <summary>The loudest sample of all channels at one moment.</summary>
    public double PeakAt(int i)
    {
        double peak = 0;
        foreach (float[]? channel in channels) peak = Math.Max(peak, Math.Abs(channel[i]));
        return peak;
    }
}
