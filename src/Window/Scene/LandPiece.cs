using System.Numerics;

namespace Saltwing.Window;

/// <summary>One square of land with its meshes from fine to coarse.</summary>
sealed class LandPiece
{
    /// <summary>Land below this is hidden by the sea.</summary>
    const float Hidden = -1.5f;

    /// <summary>Coarse pieces hang down at their border, so that no gap opens to a finer neighbour in front of them.</summary>
    const float Hem = 6f;

    readonly Ground ground;
    readonly int left, low, side;
    readonly int[] steps;
    readonly GpuMesh?[] meshes;
    readonly bool[] cut;

    public LandPiece(Ground ground, int left, int low, int side, int[] steps)
    {
        (this.ground, this.left, this.low, this.side, this.steps) = (ground, left, low, side, steps);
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
        Vector3 a = At(0, 0) with { Y = MathF.Max(lowest, Hidden) }, b = At(side, side) with { Y = highest };
        Centre = (a + b) / 2f;
        Radius = Vector3.Distance(a, b) / 2f;
    }

    public bool AboveWater { get; }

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
        var points = new Vector3[row * row];
        for (int j = 0; j <= count; j++)
        {
            for (int i = 0; i <= count; i++)
            {
                bool border = i == 0 || j == 0 || i == count || j == count;
                Vector3 point = At(i * step, j * step);
                if (border && step > steps[0])
                    point.Y -= Hem * step / steps[^1];
                points[j * row + i] = point;
            }
        }
        var corners = new List<ushort>();
        for (int j = 0; j < count; j++)
        {
            for (int i = 0; i < count; i++)
            {
                int a = j * row + i, b = a + 1, c = a + row, d = c + 1;
                if (MathF.Max(MathF.Max(points[a].Y, points[b].Y), MathF.Max(points[c].Y, points[d].Y)) < Hidden)
                    continue;
                // cut from the corner of least x and z, like the ground that planes crash into
                corners.AddRange([(ushort)a, (ushort)c, (ushort)d, (ushort)a, (ushort)d, (ushort)b]);
            }
        }
        return corners.Count == 0 ? null : new GpuMesh(points, [.. corners]);
    }

    Vector3 At(int i, int j) => new(
        ground.Corner.X + (left + i) * ground.Cell, ground[left + i, low + j], ground.Corner.Y + (low + j) * ground.Cell);
}
