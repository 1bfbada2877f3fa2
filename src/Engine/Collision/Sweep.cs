using System.Numerics;
using System.Runtime.CompilerServices;

namespace Saltwing.Engine;

/// <summary>Finds the time at which a shape that moves in a straight line first touches another. Positions are relative to the second shape, to keep
/// precision far from the origin. A time below 0 means that they touched from the start.</summary>
static class Sweep
{
    public const float Inside = -1f;

    /// <summary>Edges closer to parallel than this give no separating axis.</summary>
    const float ParallelSine = 2e-6f;
    const float CloseEnough = 0.0004f;

    /// <param name="d">centre of a relative to the centre of b, at the start</param>
    /// <param name="way">movement of a relative to b</param>
    public static bool Test(in Body a, in Body b, Vector3 d, Vector3 way, out float time, out Vector3 normal)
    {
        time = 0f;
        normal = default;
        // early exit: most pairs never come near each other
        float reach = a.Reach + b.Reach, square = way.LengthSquared();
        float nearest = square > 0f ? Math.Clamp(-Vector3.Dot(d, way) / square, 0f, 1f) : 0f;
        if ((d + way * nearest).LengthSquared() > reach * reach)
            return false;
        if (a.Core == Core.Box && b.Core == Core.Box)
            return Boxes(a, b, d, way, out time, out normal);
        if (a.Reach == 0f && b.Core == Core.Box)
            return Dot(b, d, way, out time, out normal);
        return Rounds(a, b, d, way, out time, out normal);
    }

    struct Span
    {
        public float First, Last;
        public Vector3 Normal;

        /// <summary>Limits the overlap time to that along one axis. False when the shapes never overlap along it.</summary>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public bool Narrow(Vector3 axis, float reach, Vector3 d, Vector3 way)
        {
            float place = Vector3.Dot(d, axis), speed = Vector3.Dot(way, axis);
            if (MathF.Abs(speed) < 1e-12f)
                return MathF.Abs(place) <= reach;
            float turn = 1f / speed;
            float enter = (-reach - place) * turn, leave = (reach - place) * turn;
            if (speed < 0f)
                (enter, leave) = (leave, enter);
            if (enter > First)
            {
                First = enter;
                Normal = speed > 0f ? -axis : axis;
            }
            if (leave < Last)
                Last = leave;
            return First <= Last && Last >= 0f;
        }
    }

    static bool Boxes(in Body a, in Body b, Vector3 d, Vector3 way, out float time, out Vector3 normal)
    {
        time = 0f;
        normal = default;
        var span = new Span { First = float.NegativeInfinity, Last = 1f };
        if (!Axis(ref span, b.X, a, b, d, way) || !Axis(ref span, b.Y, a, b, d, way)
            || !Axis(ref span, b.Z, a, b, d, way) || !Axis(ref span, a.X, a, b, d, way)
            || !Axis(ref span, a.Y, a, b, d, way) || !Axis(ref span, a.Z, a, b, d, way)
            || !Edges(ref span, a.X, a, b, d, way) || !Edges(ref span, a.Y, a, b, d, way)
            || !Edges(ref span, a.Z, a, b, d, way))
            return false;
        time = span.First > 0f ? span.First : Inside;
        normal = Space.Normal(span.Normal);
        return true;
    }

    /// <summary>Tests a single point against a box, as for rays.</summary>
    static bool Dot(in Body b, Vector3 d, Vector3 way, out float time, out Vector3 normal)
    {
        var span = new Span { First = float.NegativeInfinity, Last = 1f };
        bool hit = span.Narrow(b.X, b.Half.X, d, way) && span.Narrow(b.Y, b.Half.Y, d, way)
            && span.Narrow(b.Z, b.Half.Z, d, way);
        time = span.First > 0f ? span.First : Inside;
        normal = span.Normal;
        return hit;
    }

    static bool Edges(ref Span span, Vector3 edge, in Body a, in Body b, Vector3 d, Vector3 way) =>
        Edge(ref span, Vector3.Cross(edge, b.X), a, b, d, way)
        && Edge(ref span, Vector3.Cross(edge, b.Y), a, b, d, way)
        && Edge(ref span, Vector3.Cross(edge, b.Z), a, b, d, way);

    static bool Edge(ref Span span, Vector3 axis, in Body a, in Body b, Vector3 d, Vector3 way)
    {
        float square = axis.LengthSquared();
        return square < ParallelSine || Axis(ref span, axis / MathF.Sqrt(square), a, b, d, way);
    }

    static bool Axis(ref Span span, Vector3 axis, in Body a, in Body b, Vector3 d, Vector3 way) =>
        span.Narrow(axis, Width(a, axis) + Width(b, axis), d, way);

    /// <summary>Half the extent of a box along an axis.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static float Width(in Body box, Vector3 axis) =>
        MathF.Abs(Vector3.Dot(box.X, axis)) * box.Half.X + MathF.Abs(Vector3.Dot(box.Y, axis)) * box.Half.Y
        + MathF.Abs(Vector3.Dot(box.Z, axis)) * box.Half.Z;

    /// <summary>Steps forward in time by the gap divided by the closing speed. The gap between two convex shapes is a convex function of time, so a
    /// step never passes the first contact.</summary>
    static bool Rounds(in Body a, in Body b, Vector3 d, Vector3 way, out float time, out Vector3 normal)
    {
        float round = a.Round + b.Round;
        time = 0f;
        for (int i = 0; ; i++)
        {
            float gap = Gap.Between(a, b, d + way * time, out normal) - round;
            if (gap <= CloseEnough || i == 24)
            {
                if (i == 0)
                    time = Inside;
                return true;
            }
            float speed = -Vector3.Dot(way, normal);
            if (speed <= 0f)
                return false;
            time += gap / speed;
            if (time > 1f)
                return false;
        }
    }
}
