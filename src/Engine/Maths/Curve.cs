using System.Numerics;

namespace Saltwing.Engine;

/// <summary>A smooth curve through points with given slopes.</summary>
public sealed class Curve(params Curve.Key[] keys)
{
    public readonly record struct Key(float Time, float Value, float In = 0f, float Out = 0f);

    public static readonly Curve Straight = new(new(0f, 0f, Out: 1f), new(1f, 1f, In: 1f));

    /// <summary>Samples a formula between 0 and 1 at so many points.</summary>
    public static Curve Of(Func<float, float> formula, int steps)
    {
        const float Near = 0.001f;
        return new([.. Enumerable.Range(0, steps + 1).Select(i =>
        {
            float at = i / (float)steps, slope = (formula(at + Near) - formula(at - Near)) / (2f * Near);
            return new Key(at, formula(at), slope, slope);
        })]);
    }

    /// <summary>Value at a time. The curve is level before its first point and after its last.</summary>
    public float At(float time)
    {
        int next = Array.FindIndex(keys, key => key.Time > time);
        if (next <= 0)
            return next == 0 ? keys[0].Value : keys[^1].Value;
        var (from, to) = (keys[next - 1], keys[next]);
        float span = to.Time - from.Time, t = (time - from.Time) / span, t2 = t * t, t3 = t2 * t;
        return (2f * t3 - 3f * t2 + 1f) * from.Value + (t3 - 2f * t2 + t) * span * from.Out + (3f * t2 - 2f * t3) * to.Value + (t3 - t2) * span * to.In;
    }
}

/// <summary>Colours of light at points from 0 to 1, blended in between.</summary>
public sealed class Gradient(params (float Time, Vector3 Colour)[] stops)
{
    public Vector3 At(float time)
    {
        int next = Array.FindIndex(stops, stop => stop.Time > time);
        if (next <= 0)
            return next == 0 ? stops[0].Colour : stops[^1].Colour;
        var (from, to) = (stops[next - 1], stops[next]);
        return Vector3.Lerp(from.Colour, to.Colour, (time - from.Time) / (to.Time - from.Time));
    }
}
