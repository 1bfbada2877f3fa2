using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Distances between the cores of shapes: points, lines and boxes, but not between two boxes.</summary>
static class Gap
{
    /// <param name="d">centre of a relative to the centre of b</param>
    /// <param name="normal">from b towards a; zero when the cores overlap</param>
    public static float Between(in Body a, in Body b, Vector3 d, out Vector3 normal)
    {
        Vector3 way;
        if (b.Core == Core.Box)
            way = ToBox(a, b, d);
        else if (a.Core == Core.Box)
            way = -ToBox(b, a, -d);
        else
            way = Lines(a, b, d);
        float length = way.Length();
        normal = length > 1e-9f ? way / length : Vector3.Zero;
        return length;
    }

    /// <summary>The point of a shape closest to another point; both relative to the centre of the shape.</summary>
    public static Vector3 Closest(in Body shape, Vector3 place)
    {
        if (shape.Core == Core.Box)
        {
            return shape.X * Math.Clamp(Vector3.Dot(place, shape.X), -shape.Half.X, shape.Half.X)
                + shape.Y * Math.Clamp(Vector3.Dot(place, shape.Y), -shape.Half.Y, shape.Half.Y)
                + shape.Z * Math.Clamp(Vector3.Dot(place, shape.Z), -shape.Half.Z, shape.Half.Z);
        }
        Vector3 core = shape.Core == Core.Line
            ? shape.Z * Math.Clamp(Vector3.Dot(place, shape.Z), -shape.Half.Z, shape.Half.Z)
            : Vector3.Zero;
        Vector3 around = place - core;
        float length = around.Length();
        return length <= shape.Round ? place : core + around * (shape.Round / length);
    }

    static Vector3 Lines(in Body a, in Body b, Vector3 d)
    {
        float ha = a.Core == Core.Line ? a.Half.Z : 0f, hb = b.Core == Core.Line ? b.Half.Z : 0f;
        if (ha == 0f && hb == 0f)
            return d;
        // closest points d + s·u and t·v of two line segments, measured from their centres
        Vector3 u = a.Z, v = b.Z;
        float uv = Vector3.Dot(u, v), du = Vector3.Dot(d, u), dv = Vector3.Dot(d, v);
        float across = 1f - uv * uv;
        float s = ha == 0f ? 0f : across > 1e-6f ? Math.Clamp((uv * dv - du) / across, -ha, ha) : Math.Clamp(-du, -ha, ha);
        float t = Math.Clamp(dv + s * uv, -hb, hb);
        s = Math.Clamp(t * uv - du, -ha, ha);
        t = Math.Clamp(dv + s * uv, -hb, hb);
        return d + u * s - v * t;
    }

    /// <summary>Vector from the closest point of a box to the closest point of a point or line.</summary>
    static Vector3 ToBox(in Body a, in Body box, Vector3 d)
    {
        var p = new Vector3(Vector3.Dot(d, box.X), Vector3.Dot(d, box.Y), Vector3.Dot(d, box.Z));
        if (a.Core == Core.Line)
        {
            var u = new Vector3(Vector3.Dot(a.Z, box.X), Vector3.Dot(a.Z, box.Y), Vector3.Dot(a.Z, box.Z));
            p += u * AlongLine(p, u, a.Half.Z, box.Half);
        }
        Vector3 way = p - Vector3.Clamp(p, -box.Half, box.Half);
        return box.X * way.X + box.Y * way.Y + box.Z * way.Z;
    }

    /// <summary>The place on a line segment that is closest to an axis-aligned box. The slope of the distance rises steadily, and linearly between
    /// the places where the line crosses a side of the box.</summary>
    static float AlongLine(Vector3 p, Vector3 u, float half, Vector3 box)
    {
        float low = -half, high = half;
        float atLow = Slope(p, u, low, box), atHigh = Slope(p, u, high, box);
        if (atLow >= 0f)
            return low;
        if (atHigh <= 0f)
            return high;
        for (int side = 0; side < 6; side++)
        {
            int i = side >> 1;
            if (MathF.Abs(u[i]) < 1e-7f)
                continue;
            float s = (((side & 1) == 0 ? box[i] : -box[i]) - p[i]) / u[i];
            if (s <= low || s >= high)
                continue;
            float slope = Slope(p, u, s, box);
            if (slope == 0f)
                return s;
            if (slope < 0f)
                (low, atLow) = (s, slope);
            else
                (high, atHigh) = (s, slope);
        }
        return low - atLow * (high - low) / (atHigh - atLow);
    }

    static float Slope(Vector3 p, Vector3 u, float s, Vector3 box)
    {
        Vector3 q = p + u * s;
        return Vector3.Dot(q - Vector3.Clamp(q, -box, box), u);
    }

    /// <summary>Approximate contact point of two touching shapes, relative to the centre of b.</summary>
    public static Vector3 Touch(in Body a, in Body b, Vector3 d)
    {
        Vector3 onA = d, onB = default;
        for (int i = 0; i < 4; i++)
        {
            onB = Closest(b, onA);
            onA = d + Closest(a, onB - d);
        }
        return (onA + onB) * 0.5f;
    }
}
