using System.Numerics;

namespace Saltwing.Window;

/// <summary>One square of land with meshes from fine to coarse. Each mesh has a wall below its edges, which hides the gaps next to a neighbour of
/// another level.</summary>
sealed class LandPiece
{
    const float Hidden = -1.5f;

    /// <summary>Depth of the wall, relative to the size of a cell. No ridge between two corners is higher.</summary>
    const float Wall = 1.6f;

    readonly Ground ground;
    readonly int left, low, side;
    readonly WorkedMesh[] meshes;

    /// <param name="steps">cells between two corners, from fine to coarse</param>
    public LandPiece(Ground ground, int left, int low, int side, int[] steps)
    {
        (this.ground, this.left, this.low, this.side) = (ground, left, low, side);
        meshes = [.. steps.Select(step => new WorkedMesh(() => Cut(step)))];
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

    /// <summary>True when a part of the piece is low enough for waves.</summary>
    public bool HasShore { get; }

    public Vector3 Centre { get; }

    public float Radius { get; }

    /// <summary>Whether the coarsest mesh is ready. The others are built when they are requested.</summary>
    public bool IsReady() => meshes[^1].IsReady();

    /// <summary>The mesh for a level, or the finest coarser one that is ready.</summary>
    public GpuMesh? Mesh(int level)
    {
        while (!meshes[level].IsReady() && level < meshes.Length - 1)
            level++;
        return meshes[level].Mesh;
    }

    public void Unload()
    {
        foreach (WorkedMesh mesh in meshes)
            mesh.Unload();
    }

    Cut? Cut(int step)
    {
        int count = side / step, row = count + 1;
        var corners = new List<Spot>(row * row);
        for (int j = 0; j <= count; j++)
        {
            for (int i = 0; i <= count; i++)
                corners.Add(CornerAt(i * step, j * step));
        }
        var faces = new List<ushort>();
        Crags? crags = step == 1 ? new Crags(corners, count, ground.Cell) : null;
        for (int j = 0; j < count; j++)
        {
            for (int i = 0; i < count; i++)
            {
                int a = j * row + i, b = a + 1, c = a + row, d = c + 1;
                if (MathF.Max(MathF.Max(corners[a].Place.Y, corners[b].Place.Y), MathF.Max(corners[c].Place.Y, corners[d].Place.Y)) < Hidden)
                    continue;
                if (crags?.Break(i, j, faces) == true)
                    continue;
                // divided in the same direction as the surface for collisions
                faces.AddRange([(ushort)a, (ushort)c, (ushort)d, (ushort)a, (ushort)d, (ushort)b]);
            }
        }
        if (faces.Count == 0)
            return null;
        float depth = Wall * step * ground.Cell;
        for (int n = 0; n < count; n++)
        {
            Hang(corners, faces, n + 1, n, depth);
            Hang(corners, faces, count * row + n, count * row + n + 1, depth);
            Hang(corners, faces, n * row, (n + 1) * row, depth);
            Hang(corners, faces, (n + 1) * row + count, n * row + count, depth);
        }
        return new Cut([.. corners], [.. faces]);
    }

    static void Hang(List<Spot> corners, List<ushort> faces, int a, int b, float depth)
    {
        if (MathF.Max(corners[a].Place.Y, corners[b].Place.Y) < Hidden)
            return;
        int c = corners.Count;
        corners.Add(corners[a] with { Place = corners[a].Place - new Vector3(0f, depth, 0f) });
        corners.Add(corners[b] with { Place = corners[b].Place - new Vector3(0f, depth, 0f) });
        faces.AddRange([(ushort)a, (ushort)(c + 1), (ushort)b, (ushort)a, (ushort)c, (ushort)(c + 1)]);
    }

    /// <summary>Corner of the mesh. Its four numbers hold the slope along x and z, and the density of woods.</summary>
    Spot CornerAt(int i, int j)
    {
        Vector3 place = At(i, j);
        int x = left + i, y = low + j, last = ground.Points - 1;
        // measured over two cells, so that the lighting does not show the edges of the triangles
        float riseX = (ground[Math.Min(x + 1, last), y] - ground[Math.Max(x - 1, 0), y]) / (2f * ground.Cell);
        float riseZ = (ground[x, Math.Min(y + 1, last)] - ground[x, Math.Max(y - 1, 0)]) / (2f * ground.Cell);
        float slope = MathF.Sqrt(riseX * riseX + riseZ * riseZ);
        return new Spot(place, new Vector4(riseX, riseZ, ground.Woods.At(place.X, place.Z, place.Y, slope), 0f));
    }

    Vector3 At(int i, int j) => new(
        ground.Corner.X + (left + i) * ground.Cell, ground[left + i, low + j], ground.Corner.Y + (low + j) * ground.Cell);
}
