using System.Numerics;
using System.Runtime.InteropServices;

namespace Saltwing.Engine;

/// <summary>One corner of a mesh. The alpha of the colour holds how much open sky the corner has: 0 in a recess, 1 in the open.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex
{
    public Vector3 Position, Normal;
    public Vector2 Skin;
    public Vector4 Colour;
    public Surface Surface;
}

/// <summary>Reaction of a surface to light. Painted is the share of the material's skin that shows, 0 to 1.</summary>
public readonly record struct Surface(float Metal, float Rough, float Glow = 0f, float Painted = 0f);

/// <summary>Box around a part of a mesh.</summary>
public readonly record struct Slice(Vector3 Low, Vector3 High);

/// <summary>A triangle mesh. Triangles are counter-clockwise seen from outside.</summary>
public sealed class Mesh
{
    const int SliceCount = 10;

    readonly Vertex[] corners;
    readonly Lazy<Task>? shade;
    Slice[]? slices;

    /// <param name="openness">computes how open the first corners lie, from 0 in a recess to 1; called when the mesh is about to be drawn</param>
    public Mesh(Vertex[] vertices, ushort[] indices, Func<float[]>? openness = null)
    {
        corners = vertices;
        Indices = indices;
        if (openness is not null)
            shade = new Lazy<Task>(() => Task.Run(() => Shade(openness())));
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

    /// <summary>A mesh without triangles, for parts that vanish in the distance.</summary>
    public static readonly Mesh Empty = new([], []);

    /// <summary>The corners with their contact shade. Waits until that has been computed.</summary>
    public Vertex[] Vertices
    {
        get
        {
            Prepare().GetAwaiter().GetResult();
            return corners;
        }
    }

    /// <summary>Positions of the corners, available without waiting for the contact shade.</summary>
    public IEnumerable<Vector3> Places => corners.Select(static corner => corner.Position);

    public ushort[] Indices { get; }

    public int Triangles => Indices.Length / 3;

    /// <summary>Lower corner of the box around the mesh. <see cref="High"/> is the upper one.</summary>
    public Vector3 Low { get; }

    public Vector3 High { get; }

    public Vector3 Centre { get; }

    public float Radius { get; }

    /// <summary>Boxes side by side from left to right, each around its part of the mesh. Together they fit far more tightly than a single box.</summary>
    public IReadOnlyList<Slice> Slices => slices ??= Cut();

    /// <summary>The same shape at another position.</summary>
    public Mesh Moved(Vector3 by) => new([.. corners.Select(v => v with { Position = v.Position + by })], Indices,
        shade is null ? null : () => [.. Vertices.Select(static v => v.Colour.W)]);

    /// <summary>Lowest height of the mesh above a point of the ground plan; null outside the mesh.</summary>
    public float? FootAt(float x, float z)
    {
        float lowest = float.MaxValue;
        for (int i = 0; i < Indices.Length; i += 3)
        {
            Vector3 a = corners[Indices[i]].Position, b = corners[Indices[i + 1]].Position - a, c = corners[Indices[i + 2]].Position - a;
            float area = b.X * c.Z - b.Z * c.X, u = ((x - a.X) * c.Z - (z - a.Z) * c.X) / area, v = (b.X * (z - a.Z) - b.Z * (x - a.X)) / area;
            if (u >= 0f && v >= 0f && u + v <= 1f)
                lowest = MathF.Min(lowest, a.Y + u * b.Y + v * c.Y);
        }
        return lowest < float.MaxValue ? lowest : null;
    }

    /// <summary>Computes the contact shade on another thread, for a mesh that will soon be drawn.</summary>
    public Task Prepare() => shade?.Value ?? Task.CompletedTask;

    void Shade(float[] openness)
    {
        for (int i = 0; i < openness.Length; i++)
            corners[i].Colour.W = openness[i];
    }

    Slice[] Cut()
    {
        var found = new Slice[SliceCount];
        Array.Fill(found, new Slice(new(float.MaxValue), new(float.MinValue)));
        float width = MathF.Max(High.X - Low.X, 1e-4f) / SliceCount;
        int SliceAt(float x) => Math.Clamp((int)((x - Low.X) / width), 0, SliceCount - 1);
        // the extent of a triangle within a slice follows from its edges alone
        for (int i = 0; i < Indices.Length; i++)
        {
            Vector3 a = corners[Indices[i]].Position, b = corners[Indices[i % 3 == 2 ? i - 2 : i + 1]].Position;
            if (a.X > b.X)
                (a, b) = (b, a);
            int first = SliceAt(a.X), last = SliceAt(b.X);
            for (int k = first; k <= last; k++)
            {
                Vector3 from = k == first ? a : At(k), to = k == last ? b : At(k + 1);
                found[k] = new Slice(Vector3.Min(found[k].Low, Vector3.Min(from, to)), Vector3.Max(found[k].High, Vector3.Max(from, to)));
            }

            Vector3 At(int border) => Vector3.Lerp(a, b, Math.Clamp((Low.X + border * width - a.X) / (b.X - a.X), 0f, 1f));
        }
        return [.. found.Where(s => s.Low.X <= s.High.X)];
    }
}
