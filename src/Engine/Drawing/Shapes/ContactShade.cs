using System.Numerics;
using System.Runtime.InteropServices;

namespace Saltwing.Engine;

public sealed partial class MeshBuilder
{
    /// <summary>Below this a ray would hit the faces around its own start.</summary>
    const float Lift = 0.025f;

    /// <summary>Darkens places that others stand close to: looks from every vertex into the open half.</summary>
    /// <param name="reach">Things further away than this throw no contact shade.</param>
    public void ContactShade(float reach, int rays = 40) => ContactShade(reach, rays, this);

    /// <summary>The same for several parts that stand around each other.</summary>
    public static void ContactShade(float reach, int rays, params MeshBuilder[] parts)
    {
        var tree = new FaceTree(parts.SelectMany(p => p.Faces()));
        foreach (MeshBuilder part in parts)
        {
            var open = new float[part.vertices.Count];
            Parallel.For(0, open.Length, i => open[i] = Openness(part.vertices[i], tree, reach, rays));
            Span<Vertex> all = CollectionsMarshal.AsSpan(part.vertices);
            for (int i = 0; i < all.Length; i++)
                all[i].Colour.W = open[i];
        }
    }

    IEnumerable<(Vector3, Vector3, Vector3)> Faces()
    {
        for (int i = 0; i < indices.Count; i += 3)
            yield return (vertices[indices[i]].Position, vertices[indices[i + 1]].Position, vertices[indices[i + 2]].Position);
    }

    static float Openness(in Vertex vertex, FaceTree tree, float reach, int rays)
    {
        Vector3 up = vertex.Normal, eye = vertex.Position + up * Lift;
        Vector3 side = Space.Normal(Vector3.Cross(MathF.Abs(up.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX, up)), other = Vector3.Cross(up, side);
        float sum = 0f, weight = 0f;
        for (int r = 0; r < rays; r++)
        {
            // spread evenly over the half sphere, steep ones count more
            float y = 1f - (r + 0.5f) / rays, flat = MathF.Sqrt(1f - y * y), turn = r * 2.399963f;
            Vector3 direction = side * (flat * MathF.Cos(turn)) + up * y + other * (flat * MathF.Sin(turn));
            sum += y * tree.Distance(eye, direction, reach) / reach;
            weight += y;
        }
        return sum / weight;
    }
}
