using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>A mesh in the memory of the graphics card.</summary>
sealed unsafe class GpuMesh
{
    const int Float = 0x1406;

    /// <summary>Number of floats in each field of <see cref="Vertex"/>, in the same order.</summary>
    static readonly int[] Fields = [3, 3, 2, 4, 4];

    readonly uint array, vertexBuffer, indexBuffer;
    readonly int indexCount;

    public GpuMesh(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<ushort> indices, bool changes = false)
        : this(MemoryMarshal.AsBytes(vertices), Fields, indices, changes)
    {
    }

    /// <summary>Creates a mesh that has only positions.</summary>
    public GpuMesh(ReadOnlySpan<Vector3> points, ReadOnlySpan<ushort> indices, bool changes = false) : this(MemoryMarshal.AsBytes(points), [3], indices,
        changes)
    {
    }

    public GpuMesh(ReadOnlySpan<Spot> corners, ReadOnlySpan<ushort> indices, bool changes = false) : this(MemoryMarshal.AsBytes(corners), [3, 4], indices,
        changes)
    {
    }

    GpuMesh(ReadOnlySpan<byte> vertices, int[] fields, ReadOnlySpan<ushort> indices, bool changes)
    {
        indexCount = indices.Length;
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        fixed (byte* v = vertices)
            vertexBuffer = Rlgl.LoadVertexBuffer(v, vertices.Length, changes);
        int offset = 0, size = fields.Sum() * sizeof(float);
        for (uint field = 0; field < fields.Length; field++)
        {
            Rlgl.SetVertexAttribute(field, fields[field], Float, false, size, offset);
            Rlgl.EnableVertexAttribute(field);
            offset += fields[field] * sizeof(float);
        }
        fixed (ushort* i = indices)
            indexBuffer = Rlgl.LoadVertexBufferElement(i, indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    public GpuMesh(Mesh mesh) : this(mesh.Vertices, mesh.Indices)
    {
    }

    /// <summary>Number of the last frame in which the mesh was drawn.</summary>
    public int LastUsed { get; set; }

    /// <summary>Replaces the vertices. They must have the same type as those at creation.</summary>
    public void Update<T>(ReadOnlySpan<T> vertices) where T : unmanaged
    {
        fixed (T* v = vertices)
            Rlgl.UpdateVertexBuffer(vertexBuffer, v, vertices.Length * sizeof(T), 0);
    }

    public void Draw() => Draw(0, indexCount);

    public void Draw(int firstIndex, int count)
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArrayElements(firstIndex, count, null);
    }

    public void Unload()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(vertexBuffer);
        Rlgl.UnloadVertexBuffer(indexBuffer);
    }
}
