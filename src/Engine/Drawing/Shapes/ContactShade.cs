using System.Numerics;
using System.Runtime.InteropServices;

namespace Saltwing.Engine;

public sealed partial class MeshBuilder
{
    /// <summary>Below this a ray would hit the faces around its own start.</summary>
    const float Lift = 0.025f;

    /// <summary>Darkens places that others stand close to: looks from every vertex into the open half.</summary>
    /// <param name="reach">Things further away than this throw no contact shade.</param>
    /// <param name="others">Parts with a mesh of their own that stand around this one.</param>
    public void ContactShade(float reach, int rays = 40, params ReadOnlySpan<MeshBuilder> others)
    {
        var faces = new List<Face3>(Faces());
        foreach (MeshBuilder other in others)
        {
            if (other != this)
                faces.AddRange(other.Faces());
        }
        var open = new float[vertices.Count];
        Parallel.For(0, open.Length, i => open[i] = Openness(vertices[i], faces, reach, rays));
        Span<Vertex> all = CollectionsMarshal.AsSpan(vertices);
        for (int i = 0; i < all.Length; i++)
            all[i].Colour.W = open[i];
    }

    IEnumerable<Face3> Faces()
    {
        for (int i = 0; i < indices.Count; i += 3)
            yield return new Face3(vertices[indices[i]].Position, vertices[indices[i + 1]].Position, vertices[indices[i + 2]].Position);
    }

    static float Openness(in Vertex vertex, List<Face3> faces, float reach, int rays)
    {
        Vector3 up = vertex.Normal, eye = vertex.Position + up * Lift;
        var near = new List<Face3>();
        foreach (Face3 f in faces)
        {
            Vector3 way = f.Centre - eye;
            if (way.LengthSquared() < (reach + f.Radius) * (reach + f.Radius) && Vector3.Dot(way, up) > -f.Radius)
                near.Add(f);
        }
        Vector3 side = Space.Normal(Vector3.Cross(MathF.Abs(up.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX, up)), other = Vector3.Cross(up, side);
        float sum = 0f, weight = 0f;
        for (int r = 0; r < rays; r++)
        {
            // spread evenly over the half sphere, steep ones count more
            float y = 1f - (r + 0.5f) / rays, flat = MathF.Sqrt(1f - y * y), turn = r * 2.399963f;
            Vector3 direction = side * (flat * MathF.Cos(turn)) + up * y + other * (flat * MathF.Sin(turn));
            float free = reach;
            foreach (Face3 f in near)
                free = MathF.Min(free, f.Distance(eye, direction));
            sum += y * free / reach;
            weight += y;
        }
        return sum / weight;
    }

    readonly struct Face3
    {
        readonly Vector3 corner, edge1, edge2;
        public readonly Vector3 Centre;
        public readonly float Radius;

        public Face3(Vector3 a, Vector3 b, Vector3 c)
        {
            (corner, edge1, edge2, Centre) = (a, b - a, c - a, (a + b + c) / 3f);
            Radius = MathF.Sqrt(MathF.Max(Vector3.DistanceSquared(a, Centre),
                MathF.Max(Vector3.DistanceSquared(b, Centre), Vector3.DistanceSquared(c, Centre))));
        }

        /// <summary>Way along a ray to this face, or infinity.</summary>
        public float Distance(Vector3 from, Vector3 direction)
        {
            Vector3 p = Vector3.Cross(direction, edge2);
            float volume = Vector3.Dot(edge1, p);
            if (MathF.Abs(volume) < 1e-9f)
                return float.PositiveInfinity;
            Vector3 way = from - corner, q = Vector3.Cross(way, edge1);
            float u = Vector3.Dot(way, p) / volume, v = Vector3.Dot(direction, q) / volume;
            float distance = Vector3.Dot(edge2, q) / volume;
            return u < 0f || v < 0f || u + v > 1f || distance <= 0.001f ? float.PositiveInfinity : distance;
        }
    }
}
