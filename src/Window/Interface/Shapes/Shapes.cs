using System.Buffers;
using System.Numerics;

namespace Saltwing.Window.Interface;

/// <summary>Draws convex shapes and lines in physical pixels. Edges fade over one pixel, half of it on each side, so edges at whole pixels are sharp.</summary>
sealed class Shapes(Clipper clipper)
{
    const float Half = 0.5f;

    /// <summary>Texture of the next shapes. <see cref="Uv"/> maps a point of the screen to it, or is null for plain colours.</summary>
    public uint Texture { get; set; }
    public Vector2 White { get; set; }
    public Func<Vector2, Vector2>? Uv { get; set; }

    public void Quad(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Vector4 lightA, Vector4 lightB, Vector4 lightC, Vector4 lightD) =>
        clipper.Add(Texture, At(a, lightA), At(b, lightB), At(c, lightC), At(d, lightD));

    Corner At(Vector2 place, Vector4 light) => new(place, Uv?.Invoke(place) ?? White, light);

    public void Rectangle(Vector2 low, Vector2 high, Vector4 light) =>
        Quad(low, new(high.X, low.Y), high, new(low.X, high.Y), light, light, light, light);

    public void Convex(ReadOnlySpan<Vector2> corners, ReadOnlySpan<Vector4> lights)
    {
        int count = corners.Length;
        Vector2[] rented = ArrayPool<Vector2>.Shared.Rent(2 * count);
        Span<Vector2> inner = rented.AsSpan(0, count), outer = rented.AsSpan(count, count);
        Offset(corners, inner, -Half, closed: true);
        Offset(corners, outer, Half, closed: true);
        for (int i = 1; i + 1 < count; i += 2)
        {
            int last = Math.Min(i + 2, count - 1);
            Quad(inner[0], inner[i], inner[i + 1], inner[last], lights[0], lights[i], lights[i + 1], lights[last]);
        }
        for (int i = 0; i < count; i++)
        {
            int next = (i + 1) % count;
            Quad(inner[i], inner[next], outer[next], outer[i], lights[i], lights[next], default, default);
        }
        ArrayPool<Vector2>.Shared.Return(rented);
    }

    /// <param name="shift">distance of the line's centre outside the points</param>
    public void Line(ReadOnlySpan<Vector2> points, ReadOnlySpan<Vector4> lights, float width, bool closed, float shift = 0)
    {
        int count = points.Length;
        Vector2[] rented = ArrayPool<Vector2>.Shared.Rent(4 * count);
        Span<Vector2> outer = rented.AsSpan(0, count), full = rented.AsSpan(count, count), low = rented.AsSpan(2 * count, count),
            inner = rented.AsSpan(3 * count, count);
        float reach = width / 2, core = MathF.Max(0, reach - Half);
        Offset(points, outer, shift + reach + Half, closed);
        Offset(points, full, shift + core, closed);
        Offset(points, low, shift - core, closed);
        Offset(points, inner, shift - reach - Half, closed);
        for (int i = 0; i < (closed ? count : count - 1); i++)
        {
            int next = (i + 1) % count;
            var (here, there) = (lights[i], lights[next]);
            Quad(outer[i], outer[next], full[next], full[i], default, default, there, here);
            if (core > 0)
                Quad(full[i], full[next], low[next], low[i], here, there, there, here);
            Quad(low[i], low[next], inner[next], inner[i], here, there, default, default);
        }
        ArrayPool<Vector2>.Shared.Return(rented);
    }

    /// <summary>Draws a part of a ring. Angles are in degrees, clockwise from the top.</summary>
    public void Ring(Vector2 centre, float radius, float width, float from, float to, Vector4 light)
    {
        const float DegreesAStep = 6f;
        int steps = Math.Max(4, (int)(MathF.Abs(to - from) / (radius > 60 ? DegreesAStep / 2 : DegreesAStep)));
        Vector2[] rented = ArrayPool<Vector2>.Shared.Rent(steps + 1);
        Vector4[] lights = ArrayPool<Vector4>.Shared.Rent(steps + 1);
        bool whole = MathF.Abs(to - from) >= 360;
        int count = whole ? steps : steps + 1;
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos((from + (to - from) * i / steps) * MathF.PI / 180);
            rented[i] = centre + new Vector2(sin, -cos) * radius;
            lights[i] = light;
        }
        Line(rented.AsSpan(0, count), lights.AsSpan(0, count), width, whole);
        ArrayPool<Vector2>.Shared.Return(rented);
        ArrayPool<Vector4>.Shared.Return(lights);
    }

    /// <summary>Moves all edges of an outline outwards by the same distance.</summary>
    static void Offset(ReadOnlySpan<Vector2> points, Span<Vector2> moved, float by, bool closed)
    {
        int count = points.Length;
        if (closed && Area(points) < 0)
            by = -by;
        for (int i = 0; i < count; i++)
        {
            Vector2 before = closed || i > 0 ? Outward(points[(i + count - 1) % count], points[i]) : default;
            Vector2 after = closed || i + 1 < count ? Outward(points[i], points[(i + 1) % count]) : default;
            if (before == default)
                before = after;
            if (after == default)
                after = before;
            // limited to twice the distance, because the corner would otherwise move far away at a sharp angle
            moved[i] = points[i] + (before + after) * (2 * by / MathF.Max((before + after).LengthSquared(), 1f));
        }
    }

    static Vector2 Outward(Vector2 from, Vector2 to)
    {
        Vector2 way = to - from;
        float length = way.Length();
        return length < 1e-4f ? default : new Vector2(way.Y, -way.X) / length;
    }

    /// <summary>Signed area, positive when the points run clockwise on the screen.</summary>
    static float Area(ReadOnlySpan<Vector2> points)
    {
        float area = 0;
        for (int i = 0; i < points.Length; i++)
        {
            var (a, b) = (points[i], points[(i + 1) % points.Length]);
            area += a.X * b.Y - a.Y * b.X;
        }
        return area;
    }
}
