using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Finds the parts of the picture around near planes and ships. Where every pixel costs time, only their edges are smoothed.</summary>
static class EdgeAreas
{
    const int Most = 6;

    /// <summary>Least size of an object as a share of the picture's height. Smaller objects have no long edges.</summary>
    const float Smallest = 0.03f;

    /// <param name="areas">receives the lower left and upper right corner of each part, 0 to 1; the parts may overlap</param>
    public static void Find(List<Vector4> areas, IReadOnlyList<(float Distance, MeshRenderer Renderer, Mesh Mesh)> seen, in Eye eye, int width, int height)
    {
        var things = new HashSet<SceneObject>();
        Vector4 size = new(width, height, width, height);
        foreach (var (_, renderer, mesh) in seen)
        {
            if (mesh.Radius / MathF.Max(1f, Vector3.Distance(renderer.Object.Position, eye.Position)) < Smallest * eye.Slope)
                continue;
            things.Add(renderer.Object.Root);
            if (things.Count > Most)
                break;
            Matrix4x4 toWorld = renderer.Object.Matrix;
            foreach (var (low, high) in mesh.Slices)
            {
                // rounded to whole pixels to avoid shifts at the border, plus one pixel for the other side of the edge
                if (Around(toWorld, low, high, eye.ToScreen) is { } a)
                    Add(areas, new Vector4(MathF.Floor(a.X * width) - 1f, MathF.Floor(a.Y * height) - 1f,
                        MathF.Ceiling(a.Z * width) + 1f, MathF.Ceiling(a.W * height) + 1f) / size);
            }
        }
    }

    /// <summary>Adds an area unless it lies inside another one. From behind, most slices of a plane do, and each one drawn costs time.</summary>
    static void Add(List<Vector4> areas, Vector4 area)
    {
        for (int i = areas.Count - 1; i >= 0; i--)
        {
            if (Holds(areas[i], area))
                return;
            if (Holds(area, areas[i]))
                areas.RemoveAt(i);
        }
        areas.Add(area);
    }

    static bool Holds(Vector4 large, Vector4 small) => large.X <= small.X && large.Y <= small.Y && large.Z >= small.Z && large.W >= small.W;

    static Vector4? Around(in Matrix4x4 toWorld, Vector3 boxLow, Vector3 boxHigh, in Matrix4x4 toScreen)
    {
        Vector2 low = new(1f), high = new(0f);
        for (int i = 0; i < 8; i++)
        {
            var corner = new Vector3((i & 1) == 0 ? boxLow.X : boxHigh.X, (i & 2) == 0 ? boxLow.Y : boxHigh.Y, (i & 4) == 0 ? boxLow.Z : boxHigh.Z);
            Vector4 p = Vector4.Transform(Vector4.Transform(new Vector4(corner, 1f), toWorld), toScreen);
            // partly behind the camera: use the whole picture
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
