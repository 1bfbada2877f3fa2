using System.Numerics;

namespace Saltwing.Engine;

/// <summary>One cut through a wing: its front, its back and half its thickness.</summary>
public readonly record struct Station(Vector3 Front, Vector3 Back, float Thickness);

public sealed partial class MeshBuilder
{
    /// <summary>A wing, tail or fin through stations. The outline keeps its kinks.</summary>
    /// <param name="up">The direction in which the foil is thick.</param>
    /// <param name="chord">Faces from front to back; narrower ones near the leading edge.</param>
    public void Foil(Station[] stations, Vector3 up, int chord = 8, Paint? paint = null)
    {
        for (int k = 0; k + 1 < stations.Length; k++)
        {
            Station a = stations[k], b = stations[k + 1];
            Vector3 Middle(float u, float v) =>
                Vector3.Lerp(Vector3.Lerp(a.Front, b.Front, u), Vector3.Lerp(a.Back, b.Back, u), v * v);
            for (int s = -1; s <= 1; s += 2)
            {
                int side = s;
                Vector3 On(float u, float v)
                {
                    float thickness = a.Thickness + (b.Thickness - a.Thickness) * u;
                    return Middle(u, v) + up * (side * thickness * 2.6f * v * (1f - v * v));
                }

                Patch(1, chord, On, (u, v) => Middle(u, v) - up * (side * 0.02f) - Vector3.UnitZ * 0.01f, paint);
            }
        }
    }

    /// <summary>A box by its middle and half its size; the top may be narrower than the bottom.</summary>
    public void Box(Vector3 centre, Vector3 half, float topX = 1f, float topZ = 1f)
    {
        Vector3 Corner(int x, int y, int z) => centre + new Vector3(
            x * half.X * (y > 0 ? topX : 1f), y * half.Y, z * half.Z * (y > 0 ? topZ : 1f));
        for (int s = -1; s <= 1; s += 2)
        {
            Face(Corner(s, -1, -1), Corner(s, 1, -1), Corner(s, 1, 1), Corner(s, -1, 1), centre);
            Face(Corner(-1, s, -1), Corner(1, s, -1), Corner(1, s, 1), Corner(-1, s, 1), centre);
            Face(Corner(-1, -1, s), Corner(1, -1, s), Corner(1, 1, s), Corner(-1, 1, s), centre);
        }
    }

    /// <summary>A round post between two points, as thick at each end as asked for, with closed ends.</summary>
    public void Post(Vector3 from, Vector3 to, float radius, float endRadius, int around = 10)
    {
        Vector3 axis = Space.Normal(to - from);
        Vector3 side = Space.Normal(Vector3.Cross(axis, MathF.Abs(axis.Y) > 0.9f ? Vector3.UnitZ : Vector3.UnitY));
        Vector3 other = Vector3.Cross(axis, side);
        Vector3 Edge(float v, float r) => (side * MathF.Cos(v * MathF.Tau) + other * MathF.Sin(v * MathF.Tau)) * r;
        Vector3 Axis(float u) => Vector3.Lerp(from, to, u);
        Patch(1, around, (u, v) => Axis(u) + Edge(v, radius + (endRadius - radius) * u), (u, _) => Axis(u));
        Disc(from, -axis, radius, around);
        Disc(to, axis, endRadius, around);
    }

    /// <summary>A flat round plate.</summary>
    public void Disc(Vector3 centre, Vector3 facing, float radius, int around = 10)
    {
        if (radius <= 0.001f)
            return;
        Vector3 side = Space.Normal(Vector3.Cross(facing, MathF.Abs(facing.Y) > 0.9f ? Vector3.UnitZ : Vector3.UnitY));
        Vector3 other = Vector3.Cross(facing, side);
        Patch(1, around, (u, v) => centre + (side * MathF.Cos(v * MathF.Tau) + other * MathF.Sin(v * MathF.Tau)) * (radius * u),
            (_, _) => centre - facing);
    }
}
