namespace Saltwing.Battle;

/// <summary>Mathematical helpers, which the game does not use at present.</summary>
public static class Mathfx
{
    /// <summary>Linear interpolation that is not clamped: t may be below 0 or above 1.</summary>
    public static float Lerp(float start, float end, float t) => end * t + (1f - t) * start;

    /// <summary>The point of an infinite line that is closest to another point.</summary>
    public static Vector3 NearestPoint(Vector3 lineStart, Vector3 lineEnd, Vector3 point)
    {
        Vector3 way = Space.Normal(lineEnd - lineStart);
        return lineStart + way * Vector3.Dot(point - lineStart, way);
    }

    public static float Bounce(float x) => MathF.Abs(MathF.Sin(6.28f * (x + 1f) * (x + 1f)) * (1f - x));

    public static bool Approx(float a, float b, float range) => MathF.Abs(a - b) < range;

    public static bool Approx(Vector3 a, Vector3 b, float range) => (a - b).LengthSquared() < range * range;

    public static Vector2 Perpendicular(Vector2 v, bool clockwise) =>
        clockwise ? new Vector2(v.Y, -v.X) : new Vector2(-v.Y, v.X);

    public static Vector2 Rotate2D(float x, float y, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * Space.ToRadians);
        return new Vector2(x * cos - y * sin, x * sin + y * cos);
    }

    public static Vector3 Rotate2D(Vector2 v, float angle) => new(Rotate2D(v.X, v.Y, angle), 0f);

    /// <summary>Rotates a vector by an angle in degrees, counter-clockwise when looking against the axis. The axis must have length 1.</summary>
    public static Vector3 RotateAroundAxis(Vector3 v, Vector3 axis, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * Space.ToRadians);
        return v * cos + Vector3.Cross(axis, v) * sin + axis * (Vector3.Dot(axis, v) * (1f - cos));
    }
}
