using System.Numerics;

namespace Saltwing.Engine;

/// <summary>One cross-section of a wing: its front, its back and half its thickness.</summary>
public readonly record struct Station(Vector3 Front, Vector3 Back, float Thickness);

public sealed partial class MeshBuilder
{
    const float Sunk = 0.85f;

    /// <summary>Adds a wing, tail or fin through the given cross-sections. Kinks in the outline stay sharp.</summary>
    /// <param name="up">The direction in which the foil is thick.</param>
    /// <param name="chord">Number of faces from front to back. They are narrower near the leading edge.</param>
    /// <param name="from">Share of the chord at which the foil begins; the piece in front of it is a separate part.</param>
    public void Foil(ReadOnlySpan<Station> stations, Vector3 up, int chord = 8, Paint? paint = null, float from = 0f, float to = 1f)
    {
        for (int k = 0; k + 1 < stations.Length; k++)
        {
            Station a = stations[k], b = stations[k + 1];
            Vector3 Middle(float u, float share) => Vector3.Lerp(Vector3.Lerp(a.Front, b.Front, u), Vector3.Lerp(a.Back, b.Back, u), share);
            Vector3 On(float u, float share, float side)
            {
                float thickness = a.Thickness + (b.Thickness - a.Thickness) * u;
                return Middle(u, share) + up * (side * thickness * 2.6f * MathF.Sqrt(share) * (1f - share));
            }

            float first = MathF.Sqrt(from), last = MathF.Sqrt(to);
            float Share(float v) => (first + (last - first) * v) * (first + (last - first) * v);
            for (int s = -1; s <= 1; s += 2)
            {
                int side = s;
                Patch(1, chord, (u, v) => On(u, Share(v), side), (u, v) => Middle(u, Share(v)) - up * (side * 0.02f) - Vector3.UnitZ * 0.01f, paint);
            }
            // close the cut at the front or back; the face lies slightly inside the skin, so that its edge does not show
            foreach (float cut in (ReadOnlySpan<float>)[from, to])
            {
                if (cut is > 0f and < 1f)
                    Face(On(0f, cut, -Sunk), On(0f, cut, Sunk), On(1f, cut, Sunk), On(1f, cut, -Sunk), Middle(0.5f, (from + to) / 2f));
            }
        }
    }

    /// <summary>Adds a flat round plate.</summary>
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
