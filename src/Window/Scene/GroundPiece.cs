using System.Numerics;
using System.Runtime.InteropServices;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>One square of land with its meshes from fine to coarse. Coarse ones have a wall hanging down from their border:
/// where a finer neighbour in front of them runs lower, one sees the wall, in the colours of the land, and no sea.</summary>
sealed class GroundPiece
{
    const float Hidden = -1.5f;

    /// <summary>Depth of the wall, in lengths of a cell: no ridge between two corners is higher.</summary>
    const float Wall = 1.6f;

    static readonly int[] fields = [3, 4];

    readonly Ground ground;
    readonly LandColours colours;
    readonly int left, low, side;
    readonly int[] steps;
    readonly GpuMesh?[] meshes;
    readonly bool[] cut;

    public GroundPiece(Ground ground, LandColours colours, int left, int low, int side, int[] steps)
    {
        (this.ground, this.colours, this.left, this.low, this.side, this.steps) = (ground, colours, left, low, side, steps);
        (meshes, cut) = (new GpuMesh?[steps.Length], new bool[steps.Length]);
        float lowest = float.MaxValue, highest = float.MinValue;
        for (int j = 0; j <= side; j++)
        {
            for (int i = 0; i <= side; i++)
            {
                float h = ground[left + i, low + j];
                lowest = MathF.Min(lowest, h);
                highest = MathF.Max(highest, h);
            }
        }
        AboveWater = highest > Hidden;
        HasShore = lowest < 1.5f;
        Vector3 a = At(0, 0) with { Y = MathF.Max(lowest, Hidden) }, b = At(side, side) with { Y = highest };
        Centre = (a + b) / 2f;
        Radius = Vector3.Distance(a, b) / 2f;
    }

    public bool AboveWater { get; }

    /// <summary>Some of it is so low that waves reach it.</summary>
    public bool HasShore { get; }

    public Vector3 Centre { get; }

    public float Radius { get; }

    public GpuMesh? Mesh(int level)
    {
        if (!cut[level])
        {
            cut[level] = true;
            meshes[level] = Cut(steps[level]);
        }
        return meshes[level];
    }

    public void Unload()
    {
        foreach (GpuMesh? mesh in meshes)
            mesh?.Unload();
    }

    GpuMesh? Cut(int step)
    {
        int count = side / step, row = count + 1;
        var points = new List<Corner>(row * row);
        for (int j = 0; j <= count; j++)
        {
            for (int i = 0; i <= count; i++)
                points.Add(CornerAt(i * step, j * step));
        }
        var corners = new List<ushort>();
        for (int j = 0; j < count; j++)
        {
            for (int i = 0; i < count; i++)
            {
                int a = j * row + i, b = a + 1, c = a + row, d = c + 1;
                if (MathF.Max(MathF.Max(points[a].Place.Y, points[b].Place.Y), MathF.Max(points[c].Place.Y, points[d].Place.Y)) < Hidden)
                    continue;
                // cut from the corner of least x and z, like the ground that planes crash into
                corners.AddRange([(ushort)a, (ushort)c, (ushort)d, (ushort)a, (ushort)d, (ushort)b]);
            }
        }
        if (corners.Count > 0)
        {
            float depth = Wall * step * ground.Cell;
            for (int n = 0; n < count; n++)
            {
                Hang(n + 1, n);
                Hang(count * row + n, count * row + n + 1);
                Hang(n * row, (n + 1) * row);
                Hang((n + 1) * row + count, n * row + count);
            }

            void Hang(int a, int b)
            {
                if (MathF.Max(points[a].Place.Y, points[b].Place.Y) < Hidden)
                    return;
                int c = points.Count;
                points.Add(points[a] with { Place = points[a].Place - new Vector3(0f, depth, 0f) });
                points.Add(points[b] with { Place = points[b].Place - new Vector3(0f, depth, 0f) });
                corners.AddRange([(ushort)a, (ushort)(c + 1), (ushort)b, (ushort)a, (ushort)c, (ushort)(c + 1)]);
            }
        }
        return corners.Count == 0 ? null : GpuMesh.Of<Corner>(CollectionsMarshal.AsSpan(points), fields, [.. corners]);
    }

    Corner CornerAt(int i, int j)
    {
        Vector3 place = At(i, j);
        int x = left + i, y = low + j, last = ground.Points - 1;
        // over two cells: the light on a mountain shall not show how it is cut
        float riseX = (ground[Math.Min(x + 1, last), y] - ground[Math.Max(x - 1, 0), y]) / (2f * ground.Cell);
        float riseZ = (ground[x, Math.Min(y + 1, last)] - ground[x, Math.Max(y - 1, 0)]) / (2f * ground.Cell);
        float slope = MathF.Sqrt(riseX * riseX + riseZ * riseZ);
        return new Corner(place, new Vector4(riseX, riseZ, Woods.At(place.X, place.Z, place.Y, slope, colours), 0f));
    }

    Vector3 At(int i, int j) => new(
        ground.Corner.X + (left + i) * ground.Cell, ground[left + i, low + j], ground.Corner.Y + (low + j) * ground.Cell);

    /// <summary>Kind: how much it rises along x and z, how much is wood.</summary>
    readonly record struct Corner(Vector3 Place, Vector4 Kind);
}

/// <summary>Where trees grow: the painter, the mesh and the trees themselves ask the same question.</summary>
static class Woods
{
    public static float At(float x, float z, float height, float slope, LandColours colours) => colours.Woods <= 0f || height < 5f ? 0f
        : colours.Woods * Noise.Step(5, 16, height) * Noise.Step(0.95f, 0.55f, slope + (Noise.Hills(x / 60, z / 60, 5) - 0.5f) * 0.35f)
            * Noise.Step(620, 430, height) * Noise.Step(0.34f, 0.52f, Noise.Layers(x / 310, z / 310, 4, 77) + 0.12f);
}
