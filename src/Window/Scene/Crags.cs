using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Breaks the cells of steep rock into smaller faces: near by, straight edges of a cell's length make a mountain a cut stone.
/// Where the rules have a point of the ground, it stays.</summary>
/// <param name="corners">of a square piece of land, row by row; new ones are added</param>
/// <param name="count">cells to a side</param>
sealed class Crags(List<Spot> corners, int count, float cell)
{
    /// <summary>Where the land rises more steeply than this, rock is bare.</summary>
    const float Steep = 0.6f;

    /// <summary>Height of a crag, in lengths of a cell.</summary>
    const float Height = 0.5f;

    readonly Dictionary<(int, int), ushort> middles = [];

    /// <returns>false for a cell without rock</returns>
    public bool Break(int i, int j, List<ushort> faces)
    {
        int row = count + 1, a = j * row + i, b = a + 1, c = a + row, d = c + 1;
        bool own = IsRock(i, j);
        Span<int> ring = stackalloc int[8];
        int length = 0;
        foreach (var (from, to, x, y) in (ReadOnlySpan<(int, int, int, int)>)[(a, c, i - 1, j), (c, d, i, j + 1), (d, b, i + 1, j), (b, a, i, j - 1)])
        {
            ring[length++] = from;
            // what is seen from a neighbouring piece stays straight
            if (x >= 0 && y >= 0 && x < count && y < count && (own || IsRock(x, y)))
                ring[length++] = Middle(from, to);
        }
        if (length == 4)
            return false;
        int centre = own ? Middle(a, d) : Add(a, d, 0f);
        for (int n = 0; n < length; n++)
            faces.AddRange([(ushort)centre, (ushort)ring[n], (ushort)ring[(n + 1) % length]]);
        return true;
    }

    bool IsRock(int i, int j)
    {
        Vector4 a = corners[j * (count + 1) + i].Kind, d = corners[(j + 1) * (count + 1) + i + 1].Kind;
        return MathF.Max(a.X * a.X + a.Y * a.Y, d.X * d.X + d.Y * d.Y) > Steep * Steep;
    }

    /// <summary>The same for both cells at an edge.</summary>
    int Middle(int a, int b)
    {
        (int, int) edge = (Math.Min(a, b), Math.Max(a, b));
        if (!middles.TryGetValue(edge, out ushort known))
            middles[edge] = known = (ushort)Add(a, b, Height * cell);
        return known;
    }

    int Add(int a, int b, float height)
    {
        Vector3 place = (corners[a].Place + corners[b].Place) / 2f;
        Vector4 kind = (corners[a].Kind + corners[b].Kind) / 2f;
        // out of a wall, too, not only upwards
        Vector3 outwards = Vector3.Normalize(new Vector3(-kind.X, 1f, -kind.Y));
        corners.Add(new Spot(place + outwards * (height * (Noise.Random((int)place.X, (int)place.Z, 77) - 0.4f)), kind));
        return corners.Count - 1;
    }
}
