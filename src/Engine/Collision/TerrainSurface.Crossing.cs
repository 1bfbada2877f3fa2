using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Finds where a line crosses the ground. The lowest and highest points of ever larger blocks of cells let the search skip blocks that the
/// line passes over.</summary>
public sealed partial class TerrainSurface
{
    /// <summary>Cells along one side of the smallest block.</summary>
    const int BlockCells = 4;
    /// <summary>Overlap of neighbouring cells, in cells. Without it, one line in 30,000 slips through between two of them.</summary>
    const float Seam = 0.0001f;

    readonly Blocks[] blocks;

    /// <summary>Lowest and highest points of all blocks of one size.</summary>
    sealed class Blocks(int side)
    {
        public readonly int Side = side;
        public readonly float[] Low = new float[side * side], High = new float[side * side];

        public static Blocks[] Build(float[] heights, int points)
        {
            var levels = new List<Blocks>();
            int cells = points - 1;
            var finest = new Blocks((cells + BlockCells - 1) / BlockCells);
            for (int z = 0; z < finest.Side; z++)
            {
                for (int x = 0; x < finest.Side; x++)
                {
                    float low = float.MaxValue, high = float.MinValue;
                    for (int pz = z * BlockCells; pz <= Math.Min((z + 1) * BlockCells, cells); pz++)
                    {
                        for (int px = x * BlockCells; px <= Math.Min((x + 1) * BlockCells, cells); px++)
                        {
                            low = MathF.Min(low, heights[pz * points + px]);
                            high = MathF.Max(high, heights[pz * points + px]);
                        }
                    }
                    finest.Low[z * finest.Side + x] = low;
                    finest.High[z * finest.Side + x] = high;
                }
            }
            levels.Add(finest);
            while (levels[^1].Side > 1)
                levels.Add(Halve(levels[^1]));
            return [.. levels];
        }

        static Blocks Halve(Blocks fine)
        {
            var coarse = new Blocks((fine.Side + 1) / 2);
            Array.Fill(coarse.Low, float.MaxValue);
            Array.Fill(coarse.High, float.MinValue);
            for (int z = 0; z < fine.Side; z++)
            {
                for (int x = 0; x < fine.Side; x++)
                {
                    int to = (z >> 1) * coarse.Side + (x >> 1), from = z * fine.Side + x;
                    coarse.Low[to] = MathF.Min(coarse.Low[to], fine.Low[from]);
                    coarse.High[to] = MathF.Max(coarse.High[to], fine.High[from]);
                }
            }
            return coarse;
        }
    }

    /// <summary>The path of a point over the field, in cells, and the first crossing found so far.</summary>
    ref struct Way
    {
        public float U, V, Y, AlongU, AlongV, AlongY, Best;
    }

    /// <summary>Upper limit of the ground height within a rectangle.</summary>
    public float HighestIn(float x0, float z0, float x1, float z1)
    {
        float u0 = (x0 - Corner.X) * inverseCell, u1 = (x1 - Corner.X) * inverseCell;
        float v0 = (z0 - Corner.Y) * inverseCell, v1 = (z1 - Corner.Y) * inverseCell;
        if (u1 < 0f || v1 < 0f || u0 > Points - 1 || v0 > Points - 1)
            return float.NegativeInfinity;
        (int level, int bu0, int bu1, int bv0, int bv1) = Cover(u0, u1, v0, v1);
        Blocks b = blocks[level];
        float high = float.NegativeInfinity;
        for (int v = bv0; v <= bv1; v++)
        {
            for (int u = bu0; u <= bu1; u++)
                high = MathF.Max(high, b.High[v * b.Side + u]);
        }
        return high;
    }

    /// <summary>Finds the first place where the path from one point to another goes down through the ground. A path that comes from below hits
    /// nothing.</summary>
    /// <param name="time">0 to 1 along the path</param>
    public bool Crossing(Vector3 from, Vector3 to, out float time)
    {
        var way = new Way
        {
            U = (from.X - Corner.X) * inverseCell,
            V = (from.Z - Corner.Y) * inverseCell,
            Y = from.Y,
            AlongU = (to.X - from.X) * inverseCell,
            AlongV = (to.Z - from.Z) * inverseCell,
            AlongY = to.Y - from.Y,
            Best = float.MaxValue,
        };
        time = 0f;
        float u0 = MathF.Min(way.U, way.U + way.AlongU), u1 = MathF.Max(way.U, way.U + way.AlongU);
        float v0 = MathF.Min(way.V, way.V + way.AlongV), v1 = MathF.Max(way.V, way.V + way.AlongV);
        if (u1 < 0f || v1 < 0f || u0 > Points - 1 || v0 > Points - 1 || MathF.Min(from.Y, to.Y) > Highest)
            return false;
        (int level, int bu0, int bu1, int bv0, int bv1) = Cover(u0, u1, v0, v1);
        for (int v = bv0; v <= bv1; v++)
        {
            for (int u = bu0; u <= bu1; u++)
                Search(ref way, level, u, v);
        }
        if (way.Best > 1f)
            return false;
        time = way.Best;
        return true;
    }

    /// <summary>The smallest block size at which at most two by two blocks cover a rectangle given in cells.</summary>
    (int Level, int U0, int U1, int V0, int V1) Cover(float u0, float u1, float v0, float v1)
    {
        float most = Points - 1.001f;
        int a0 = (int)Math.Clamp(u0 - Seam, 0f, most) / BlockCells, a1 = (int)Math.Clamp(u1 + Seam, 0f, most) / BlockCells;
        int b0 = (int)Math.Clamp(v0 - Seam, 0f, most) / BlockCells, b1 = (int)Math.Clamp(v1 + Seam, 0f, most) / BlockCells;
        int level = 0;
        while (a1 - a0 > 1 || b1 - b0 > 1)
        {
            level++;
            a0 >>= 1;
            a1 >>= 1;
            b0 >>= 1;
            b1 >>= 1;
        }
        return (level, a0, a1, b0, b1);
    }

    void Search(ref Way way, int level, int bu, int bv)
    {
        Blocks b = blocks[level];
        int size = BlockCells << level;
        if (!Within(way, bu * size, bv * size, size, out float enter, out float leave))
            return;
        float a = way.Y + way.AlongY * enter, c = way.Y + way.AlongY * leave;
        int at = bv * b.Side + bu;
        if (MathF.Min(a, c) > b.High[at] || MathF.Max(a, c) < b.Low[at])
            return;
        if (level == 0)
        {
            SearchCells(ref way, bu * BlockCells, bv * BlockCells);
            return;
        }
        // nearer blocks first, so that the farther ones can be skipped
        int side = blocks[level - 1].Side, firstU = way.AlongU < 0f ? 1 : 0, firstV = way.AlongV < 0f ? 1 : 0;
        for (int i = 0; i < 4; i++)
        {
            int u = bu * 2 + ((i & 1) ^ firstU), v = bv * 2 + ((i >> 1) ^ firstV);
            if (u < side && v < side)
                Search(ref way, level - 1, u, v);
        }
    }

    void SearchCells(ref Way way, int u0, int v0)
    {
        int u1 = Math.Min(u0 + BlockCells, Points - 1), v1 = Math.Min(v0 + BlockCells, Points - 1);
        for (int v = v0; v < v1; v++)
        {
            for (int u = u0; u < u1; u++)
            {
                if (Within(way, u, v, 1, out float enter, out float leave))
                    SearchCell(ref way, u, v, enter, leave);
            }
        }
    }

    void SearchCell(ref Way way, int u, int v, float enter, float leave)
    {
        // the height over the ground changes linearly, except for a bend at the line between the two triangles
        float bend = way.AlongU == way.AlongV ? -1f : (way.V - v - (way.U - u)) / (way.AlongU - way.AlongV);
        float before = Over(way, u, v, enter);
        if (bend > enter && bend < leave)
        {
            float middle = Over(way, u, v, bend);
            if (Fall(ref way, enter, before, bend, middle))
                return;
            (enter, before) = (bend, middle);
        }
        Fall(ref way, enter, before, leave, Over(way, u, v, leave));
    }

    float Over(in Way way, int u, int v, float t) =>
        way.Y + way.AlongY * t - InCell(u, v, way.U + way.AlongU * t - u, way.V + way.AlongV * t - v);

    static bool Fall(ref Way way, float enter, float before, float leave, float after)
    {
        if (before < 0f || after >= 0f)
            return false;
        way.Best = MathF.Min(way.Best, enter + (leave - enter) * before / (before - after));
        return true;
    }

    /// <summary>The part of the path over a square of cells. False when there is none, or when a nearer crossing was already found.</summary>
    static bool Within(in Way way, int u, int v, int size, out float enter, out float leave)
    {
        enter = 0f;
        leave = MathF.Min(1f, way.Best);
        return Clip(way.U - u, way.AlongU, size, ref enter, ref leave)
            && Clip(way.V - v, way.AlongV, size, ref enter, ref leave);
    }

    static bool Clip(float place, float along, float size, ref float enter, ref float leave)
    {
        if (MathF.Abs(along) < 1e-9f)
            return place >= -Seam && place <= size + Seam;
        float turn = 1f / along;
        float a = (-Seam - place) * turn, b = (size + Seam - place) * turn;
        enter = MathF.Max(enter, MathF.Min(a, b));
        leave = MathF.Min(leave, MathF.Max(a, b));
        return enter <= leave;
    }
}
