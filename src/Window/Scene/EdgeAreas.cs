using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Finds the parts of the picture around near planes and ships: only their edges are worth smoothing where every
/// pixel costs.</summary>
static class EdgeAreas
{
    const int Most = 6;

    /// <summary>Shares of the picture's height: smaller things have no long edges, larger ones are walls.</summary>
    const float Smallest = 0.03f;

    public static List<Vector4> Find(IReadOnlyList<(float Distance, MeshRenderer Renderer, Mesh Mesh)> seen, in Eye eye, int width, int height)
    {
        var areas = new Dictionary<SceneObject, Vector4>();
        foreach (var (_, renderer, mesh) in seen)
        {
            if (mesh.Radius / MathF.Max(1f, Vector3.Distance(renderer.Object.Position, eye.Position)) < Smallest * eye.Slope)
                continue;
            if (Around(renderer.Object.Matrix, mesh, eye.ToScreen) is not { } box)
                continue;
            SceneObject root = renderer.Object.Root;
            areas[root] = areas.TryGetValue(root, out Vector4 old)
                ? new Vector4(MathF.Min(box.X, old.X), MathF.Min(box.Y, old.Y), MathF.Max(box.Z, old.Z), MathF.Max(box.W, old.W))
                : box;
            if (areas.Count == Most)
                break;
        }
        // whole pixels, so that nothing shifts at the border
        Vector4 size = new(width, height, width, height);
        return [.. areas.Values.Select(a => new Vector4(MathF.Floor(a.X * width), MathF.Floor(a.Y * height),
            MathF.Ceiling(a.Z * width), MathF.Ceiling(a.W * height)) / size)];
    }

    static Vector4? Around(in Matrix4x4 toWorld, Mesh mesh, in Matrix4x4 toScreen)
    {
        Vector2 low = new(1f), high = new(0f);
        for (int i = 0; i < 8; i++)
        {
            var corner = new Vector3((i & 1) == 0 ? mesh.Low.X : mesh.High.X, (i & 2) == 0 ? mesh.Low.Y : mesh.High.Y, (i & 4) == 0 ? mesh.Low.Z : mesh.High.Z);
            Vector4 p = Vector4.Transform(Vector4.Transform(new Vector4(corner, 1f), toWorld), toScreen);
            // partly behind the eye: take it all
            if (p.W <= 0.01f)
                return new Vector4(0, 0, 1, 1);
            Vector2 place = new(p.X / p.W * 0.5f + 0.5f, p.Y / p.W * 0.5f + 0.5f);
            low = Vector2.Min(low, place);
            high = Vector2.Max(high, place);
        }
        low = Vector2.Clamp(low, Vector2.Zero, Vector2.One);
        high = Vector2.Clamp(high, Vector2.Zero, Vector2.One);
        return high.X > low.X && high.Y > low.Y ? new Vector4(low, high.X, high.Y) : null;
    }
}
