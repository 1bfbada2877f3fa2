using System.Numerics;

namespace Saltwing.Engine;

public sealed partial class MeshBuilder
{
    /// <summary>Height of a ray's start above the surface. Lower, the ray would hit the faces around its own start.</summary>
    const float Lift = 0.025f;

    /// <summary>Computes the openness of all corners that existed when the shade was requested.</summary>
    Func<float[]>? openness;

    /// <summary>Darkens the recesses of the mesh. Rays from every corner measure the distance to other faces. That is slow, so it is only done when
    /// the mesh is about to be drawn.</summary>
    /// <param name="reach">Distance beyond which a face casts no contact shade.</param>
    public void ContactShade(float reach, int rays = 40) => ContactShade(reach, rays, this);

    /// <summary>Computes contact shade for several parts that stand close together and shade each other.</summary>
    public static void ContactShade(float reach, int rays, params MeshBuilder[] parts)
    {
        (Vector3, Vector3, Vector3)[] faces = [.. parts.SelectMany(static p => p.Faces())];
        var tree = new Lazy<FaceTree>(() => new FaceTree(faces));
        Vector3[] sky = [.. Enumerable.Range(0, rays).Select(r => Ray(r, rays))];
        foreach (MeshBuilder part in parts)
        {
            Vertex[] corners = [.. part.vertices];
            part.openness = () =>
            {
                var open = new float[corners.Length];
                Parallel.For(0, open.Length, i => open[i] = Openness(corners[i], tree.Value, reach, sky));
                return open;
            };
        }
    }

    IEnumerable<(Vector3, Vector3, Vector3)> Faces()
    {
        for (int i = 0; i < indices.Count; i += 3)
            yield return (vertices[indices[i]].Position, vertices[indices[i + 1]].Position, vertices[indices[i + 2]].Position);
    }

    /// <summary>One of a number of directions that are spread evenly over the hemisphere around y.</summary>
    static Vector3 Ray(int number, int all)
    {
        float y = 1f - (number + 0.5f) / all, flat = MathF.Sqrt(1f - y * y);
        (float sin, float cos) = MathF.SinCos(number * Space.GoldenAngle);
        return new(flat * cos, y, flat * sin);
    }

    static float Openness(in Vertex vertex, FaceTree tree, float reach, Vector3[] sky)
    {
        Vector3 up = vertex.Normal, eye = vertex.Position + up * Lift;
        Vector3 side = Space.Normal(Vector3.Cross(MathF.Abs(up.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX, up)), other = Vector3.Cross(up, side);
        float sum = 0f, weight = 0f;
        foreach (Vector3 ray in sky)
        {
            // steep rays count more
            sum += ray.Y * tree.Distance(eye, side * ray.X + up * ray.Y + other * ray.Z, reach) / reach;
            weight += ray.Y;
        }
        return sum / weight;
    }
}
