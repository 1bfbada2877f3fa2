using System.Numerics;

namespace Saltwing.Engine;

/// <summary>A smooth path through points. Equal shares of it have equal lengths.</summary>
public sealed class SmoothPath
{
    const int StepsBetween = 16;

    readonly Vector3[] places;
    readonly float[] lengths;

    public SmoothPath(ReadOnlySpan<Vector3> points)
    {
        if (points.IsEmpty)
            throw new ArgumentException("a path needs a point");
        places = new Vector3[(points.Length - 1) * StepsBetween + 1];
        lengths = new float[places.Length];
        places[^1] = points[^1];
        for (int i = 0; i + 1 < points.Length; i++)
        {
            Vector3 a = points[Math.Max(i - 1, 0)], b = points[i], c = points[i + 1];
            Vector3 d = points[Math.Min(i + 2, points.Length - 1)];
            for (int step = 0; step < StepsBetween; step++)
                places[i * StepsBetween + step] = Between(a, b, c, d, step / (float)StepsBetween);
        }
        for (int i = 1; i < places.Length; i++)
            lengths[i] = lengths[i - 1] + Vector3.Distance(places[i - 1], places[i]);
    }

    public float Length => lengths[^1];

    /// <summary>Position and direction after a share of the path, 0 to 1.</summary>
    public Vector3 At(float share, out Vector3 ahead)
    {
        float length = Math.Clamp(share, 0f, 1f) * Length;
        int next = Array.BinarySearch(lengths, length);
        next = Math.Clamp(next < 0 ? ~next : next, 1, Math.Max(1, places.Length - 1));
        if (places.Length == 1)
        {
            ahead = Vector3.Zero;
            return places[0];
        }
        float stretch = lengths[next] - lengths[next - 1];
        ahead = Space.Normal(places[next] - places[next - 1]);
        return stretch > 0f
            ? Vector3.Lerp(places[next - 1], places[next], (length - lengths[next - 1]) / stretch)
            : places[next];
    }

    /// <summary>Curve between b and c. The slopes depend on the distances, so that a short stretch beside a long one does not make a loop.</summary>
    static Vector3 Between(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t)
    {
        float before = Pace(a, b), own = Pace(b, c), after = Pace(c, d);
        Vector3 from = before > 0f ? own * ((b - a) / before - (c - a) / (before + own)) + c - b : c - b;
        Vector3 to = after > 0f ? own * ((d - c) / after - (d - b) / (own + after)) + c - b : c - b;
        Vector3 way = b - c;
        return b + from * t + (-3f * way - 2f * from - to) * (t * t) + (2f * way + from + to) * (t * t * t);
    }

    static float Pace(Vector3 from, Vector3 to) => MathF.Sqrt(Vector3.Distance(from, to));
}
