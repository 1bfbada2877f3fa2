using System.Numerics;
using System.Runtime.InteropServices;

namespace Saltwing.Engine;

/// <summary>One corner of a mesh. The cover of the colour holds how open the place is: 0 in a corner, 1 in the open.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex
{
    public Vector3 Position, Normal;
    public Vector2 Skin;
    public Vector4 Colour;
    public Surface Surface;
}

/// <summary>How a place of a mesh takes light. Painted: how much of the material's skin shows, 0 to 1.</summary>
public readonly record struct Surface(float Metal, float Rough, float Glow = 0f, float Painted = 0f);

/// <summary>A shape to draw. Triangles are counter-clockwise seen from outside.</summary>
public sealed class Mesh
{
    const int SliceCount = 10;

    (Vector3 Low, Vector3 High)[]? slices;

    public Mesh(Vertex[] vertices, ushort[] indices)
    {
        Vertices = vertices;
        Indices = indices;
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (Vertex v in vertices)
        {
            low = Vector3.Min(low, v.Position);
            high = Vector3.Max(high, v.Position);
        }
        if (vertices.Length == 0)
            low = high = Vector3.Zero;
        (Low, High) = (low, high);
        Centre = (low + high) / 2f;
        foreach (Vertex v in vertices)
            Radius = MathF.Max(Radius, Vector3.Distance(v.Position, Centre));
    }

    /// <summary>Nothing to draw: for parts that vanish in the distance.</summary>
    public static readonly Mesh Empty = new([], []);

    public Vertex[] Vertices { get; }

    public ushort[] Indices { get; }

    public int Triangles => Indices.Length / 3;

    /// <summary>The corners of the box around the mesh.</summary>
    public Vector3 Low { get; }

    public Vector3 High { get; }

    public Vector3 Centre { get; }

    public float Radius { get; }

    /// <summary>Boxes side by side from left to right, each just around its part: together far tighter than one around all.</summary>
    public IReadOnlyList<(Vector3 Low, Vector3 High)> Slices => slices ??= Cut();

    /// <summary>The same shape at another place.</summary>
    public Mesh Moved(Vector3 by) => new([.. Vertices.Select(v => v with { Position = v.Position + by })], Indices);

    (Vector3 Low, Vector3 High)[] Cut()
    {
        var found = new (Vector3 Low, Vector3 High)[SliceCount];
        Array.Fill(found, (new Vector3(float.MaxValue), new Vector3(float.MinValue)));
        float width = MathF.Max(High.X - Low.X, 1e-4f) / SliceCount;
        int SliceAt(float x) => Math.Clamp((int)((x - Low.X) / width), 0, SliceCount - 1);
        // a triangle's part within a slice has all its corners on the triangle's edges
        for (int i = 0; i < Indices.Length; i++)
        {
            Vector3 a = Vertices[Indices[i]].Position, b = Vertices[Indices[i % 3 == 2 ? i - 2 : i + 1]].Position;
            if (a.X > b.X)
                (a, b) = (b, a);
            int first = SliceAt(a.X), last = SliceAt(b.X);
            for (int k = first; k <= last; k++)
            {
                Vector3 from = k == first ? a : At(k), to = k == last ? b : At(k + 1);
                found[k] = (Vector3.Min(found[k].Low, Vector3.Min(from, to)), Vector3.Max(found[k].High, Vector3.Max(from, to)));
            }

            Vector3 At(int border) => Vector3.Lerp(a, b, Math.Clamp((Low.X + border * width - a.X) / (b.X - a.X), 0f, 1f));
        }
        return [.. found.Where(s => s.Low.X <= s.High.X)];
    }
}
