using System.Numerics;

namespace Saltwing.Server;

/// <summary>The path of a plane over the last seconds, as the other players have seen it.</summary>
public sealed class FlightPath
{
    const int Length = 80;

    readonly (double Time, Vector3 Position, Quaternion Rotation)[] samples = new (double, Vector3, Quaternion)[Length];
    int next, count;

    public FlightPath(double time, Vector3 position, Quaternion rotation) => Add(time, position, rotation);

    public (double Time, Vector3 Position, Quaternion Rotation) Last => samples[(next + Length - 1) % Length];

    /// <summary>Speed between the last two samples, in units a second.</summary>
    public float Speed
    {
        get
        {
            var before = samples[(next + Length - 2) % Length];
            return count < 2 || Last.Time <= before.Time ? 0f : Vector3.Distance(Last.Position, before.Position) / (float)(Last.Time - before.Time);
        }
    }

    public void Add(double time, Vector3 position, Quaternion rotation)
    {
        samples[next] = (time, position, rotation);
        next = (next + 1) % Length;
        count = Math.Min(count + 1, Length);
    }

    /// <summary>Position and rotation at a time. Before and after the known path, its nearer end is returned.</summary>
    public (Vector3 Position, Quaternion Rotation) At(double time)
    {
        var later = Last;
        for (int back = 1; back <= count; back++)
        {
            var sample = samples[(next + Length - back) % Length];
            if (sample.Time <= time)
            {
                double span = later.Time - sample.Time;
                float share = span > 0 ? (float)Math.Min((time - sample.Time) / span, 1) : 0;
                return (Vector3.Lerp(sample.Position, later.Position, share), Quaternion.Slerp(sample.Rotation, later.Rotation, share));
            }
            later = sample;
        }
        return (later.Position, later.Rotation);
    }

    /// <summary>Whether the plane turned hard or slid sideways between two times.</summary>
    public bool Swerves(double from, double to)
    {
        const double Apart = 0.2;
        const float HardTurn = 40f, Slide = 8f;
        var later = Last;
        for (int back = 2; back <= count && later.Time > from; back++)
        {
            var sample = samples[(next + Length - back) % Length];
            double span = later.Time - sample.Time;
            if (span < Apart)
                continue;
            Vector3 nose = Vector3.Transform(Vector3.UnitZ, later.Rotation), before = Vector3.Transform(Vector3.UnitZ, sample.Rotation);
            if (sample.Time < to && (Angle(nose, before) > HardTurn * span || Angle(nose + before, later.Position - sample.Position) > Slide))
                return true;
            later = sample;
        }
        return false;
    }

    /// <summary>Angle between two directions, in degrees.</summary>
    public static float Angle(Vector3 one, Vector3 other) =>
        MathF.Acos(Math.Clamp(Vector3.Dot(one, other) / MathF.Max(one.Length() * other.Length(), 0.001f), -1f, 1f)) * 180f / MathF.PI;

    /// <summary>The shortest distance between the plane and a place, between two times.</summary>
    public float Nearest(Vector3 place, double from, double to)
    {
        const double Step = 0.04;
        float nearest = float.MaxValue;
        for (double time = from; time <= to + Step; time += Step)
            nearest = Math.Min(nearest, Vector3.Distance(place, At(Math.Min(time, to)).Position));
        return nearest;
    }
}
