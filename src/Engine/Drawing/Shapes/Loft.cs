using System.Numerics;

namespace Saltwing.Engine;

/// <summary>One cross-section of a body: its position, half its width, and its height above and below the centre. Roundness 1.8 gives a keeled nose,
/// 2 a tube, 6 a box with soft corners.</summary>
public readonly record struct Ring(float Z, float X, float Y, float Width, float Top, float Bottom, float Roundness = 2f)
{
    /// <summary>A round cross-section.</summary>
    public static Ring Round(float z, float x, float y, float radius) => new(z, x, y, radius, radius, radius);

    /// <summary>Cross-section of a body at z, interpolated linearly. The rings must run from the front (greatest z) to the back.</summary>
    public static Ring At(Ring[] rings, float z)
    {
        int i = 1;
        while (i < rings.Length - 1 && z < rings[i].Z)
            i++;
        (Ring a, Ring b) = (rings[i - 1], rings[i]);
        float t = Smooth.Clamp01((z - a.Z) / (b.Z - a.Z));
        float Between(float from, float to) => from + (to - from) * t;
        return new Ring(z, Between(a.X, b.X), Between(a.Y, b.Y), Between(a.Width, b.Width), Between(a.Top, b.Top), Between(a.Bottom, b.Bottom),
            Between(a.Roundness, b.Roundness));
    }

    internal Ring Drawn() => this with
    {
        Width = MathF.Max(Width, 0.001f),
        Top = MathF.Max(Top, 0.001f),
        Bottom = MathF.Max(Bottom, 0.001f),
        Roundness = MathF.Max(Roundness, 0.8f),
    };

    internal static Ring Curve(in Ring a, in Ring b, in Ring c, in Ring d, float t) => new(
        Bend(a.Z, b.Z, c.Z, d.Z, t), Bend(a.X, b.X, c.X, d.X, t), Bend(a.Y, b.Y, c.Y, d.Y, t),
        Bend(a.Width, b.Width, c.Width, d.Width, t), Bend(a.Top, b.Top, c.Top, d.Top, t),
        Bend(a.Bottom, b.Bottom, c.Bottom, d.Bottom, t), Bend(a.Roundness, b.Roundness, c.Roundness, d.Roundness, t));

    /// <summary>Interpolates smoothly between b and c; a and d are their neighbours.</summary>
    static float Bend(float a, float b, float c, float d, float t) =>
        b + 0.5f * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
}

public sealed partial class MeshBuilder
{
    const float Petals = 8f;

    /// <summary>Adds a smooth surface through the given cross-sections.</summary>
    /// <param name="rake">Tilt of the cross-sections, as for an intake whose upper edge lies further forward.</param>
    /// <param name="ripple">Depth of the folds between the petals of a nozzle.</param>
    public void Loft(Ring[] rings, int along, int around, float rake = 0f, float ripple = 0f, Paint? paint = null)
    {
        Vector3 On(float u, float v)
        {
            Ring r = At(rings, u);
            (float sin, float cos) = MathF.SinCos(v * MathF.Tau);
            float power = 2f / r.Roundness, fold = 1f + ripple * MathF.Abs(MathF.Sin(v * MathF.Tau * Petals));
            float x = MathF.CopySign(MathF.Pow(MathF.Abs(cos), power), cos) * r.Width * fold;
            float y = MathF.CopySign(MathF.Pow(MathF.Abs(sin), power), sin) * (sin > 0f ? r.Top : r.Bottom) * fold;
            return new Vector3(r.X + x, r.Y + y, r.Z + rake * y);
        }

        Vector3 Middle(float u, float v)
        {
            Ring r = At(rings, u);
            return new Vector3(r.X, r.Y, r.Z - (u < 0.01f ? 0.5f : 0f));
        }

        Patch(along, around, On, Middle, paint);
    }

    /// <summary>Adds a round rod with pointed ends.</summary>
    public void Rod(float x, float y, float front, float back, float radius, int around = 10) => Loft(
        [Ring.Round(front, x, y, 0.01f), Ring.Round(front - 0.4f, x, y, radius), Ring.Round(back + 0.3f, x, y, radius), Ring.Round(back, x, y, 0.01f)],
        8, around);

    static Ring At(Ring[] rings, float u)
    {
        float place = u * (rings.Length - 1);
        int i = Math.Min((int)place, rings.Length - 2);
        return Ring.Curve(rings[Math.Max(i - 1, 0)], rings[i], rings[i + 1], rings[Math.Min(i + 2, rings.Length - 1)], place - i).Drawn();
    }
}
