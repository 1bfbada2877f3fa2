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
}
