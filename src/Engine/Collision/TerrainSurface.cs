using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Ground heights over a square field. Each cell is two triangles, divided from the corner with the least x and z to the opposite one; the
/// drawn terrain is divided the same way.</summary>
public sealed partial class TerrainSurface
{
    readonly float[] heights;
    readonly float inverseCell;

    /// <param name="heights">row by row along x, with one point more than cells on each side</param>
    /// <param name="corner">corner with the least x and z</param>
    /// <param name="size">length of a side</param>
    public TerrainSurface(float[] heights, Vector2 corner, float size)
    {
        Points = (int)MathF.Round(MathF.Sqrt(heights.Length));
        if (Points < 2 || Points * Points != heights.Length)
            throw new ArgumentException($"{heights.Length} heights do not fill a square field");
        this.heights = heights;
        Corner = corner;
        Size = size;
        CellSize = size / (Points - 1);
        inverseCell = 1f / CellSize;
        blocks = Blocks.Build(heights, Points);
        Highest = blocks[^1].High[0];
    }

    public Vector2 Corner { get; }

    public float Size { get; }

    public float CellSize { get; }

    /// <summary>Number of heights along one side.</summary>
    public int Points { get; }

    /// <summary>All heights, row by row along x.</summary>
    public ReadOnlySpan<float> Heights => heights;

    public float Highest { get; }

    /// <summary>Samples a height function over a square field.</summary>
    public static TerrainSurface Measure(Vector2 corner, float size, int cells, Func<float, float, float> height)
    {
        int points = cells + 1;
        var heights = new float[points * points];
        for (int z = 0; z < points; z++)
        {
            for (int x = 0; x < points; x++)
                heights[z * points + x] = height(corner.X + size * x / cells, corner.Y + size * z / cells);
        }
        return new TerrainSurface(heights, corner, size);
    }

    /// <summary>Height at a grid point.</summary>
    public float this[int x, int z] => heights[z * Points + x];

    public bool Covers(float x, float z) =>
        x >= Corner.X && z >= Corner.Y && x <= Corner.X + Size && z <= Corner.Y + Size;

    /// <summary>Ground height at a position. Outside the field, the height of the nearest edge.</summary>
    public float HeightAt(float x, float z)
    {
        float u = Math.Clamp((x - Corner.X) * inverseCell, 0f, Points - 1);
        float v = Math.Clamp((z - Corner.Y) * inverseCell, 0f, Points - 1);
        int cx = Math.Min((int)u, Points - 2), cz = Math.Min((int)v, Points - 2);
        return InCell(cx, cz, u - cx, v - cz);
    }

    public Vector3 NormalAt(float x, float z)
    {
        float u = Math.Clamp((x - Corner.X) * inverseCell, 0f, Points - 1);
        float v = Math.Clamp((z - Corner.Y) * inverseCell, 0f, Points - 1);
        int cx = Math.Min((int)u, Points - 2), cz = Math.Min((int)v, Points - 2);
        int at = cz * Points + cx;
        float near = heights[at], far = heights[at + Points + 1];
        float alongX, alongZ;
        if (u - cx >= v - cz)
            (alongX, alongZ) = (heights[at + 1] - near, far - heights[at + 1]);
        else
            (alongX, alongZ) = (far - heights[at + Points], heights[at + Points] - near);
        return Vector3.Normalize(new Vector3(-alongX, CellSize, -alongZ));
    }

    float InCell(int cx, int cz, float u, float v)
    {
        int at = cz * Points + cx;
        float near = heights[at], far = heights[at + Points + 1];
        if (u >= v)
        {
            float side = heights[at + 1];
            return near + (side - near) * u + (far - side) * v;
        }
        else
        {
            float side = heights[at + Points];
            return near + (side - near) * v + (far - side) * u;
        }
    }
}
