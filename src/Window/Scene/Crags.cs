using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Divides the cells of steep rock into smaller faces, because their long straight edges would show at close range. The original corners
/// keep their positions, which are also used for collisions.</summary>
/// <param name="corners">corners of a square piece of land, row by row; new ones are appended</param>
/// <param name="count">cells along one side</param>
sealed class Crags(List<Spot> corners, int count, float cell)
{
    /// <summary>Slope from which rock is bare.</summary>
    const float Steep = 0.6f;

    /// <summary>Height of a crag, relative to the size of a cell.</summary>
    const float Height = 0.5f;

    readonly Dictionary<(int, int), ushort> middles = [];

    /// <returns>false when the cell has no rock</returns>
    public bool Break(int i, int j, List<ushort> faces)
    {
        int row = count + 1, a = j * row + i, b = a + 1, c = a + row, d = c + 1;
        bool own = IsRock(i, j);
        Span<int> ring = stackalloc int[8];
        int length = 0;
        foreach (var (from, to, x, y) in (ReadOnlySpan<(int, int, int, int)>)[(a, c, i - 1, j), (c, d, i, j + 1), (d, b, i + 1, j), (b, a, i, j - 1)])
        {
            ring[length++] = from;
            // edges shared with a neighbouring piece stay straight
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

    /// <summary>The additional corner in the middle of an edge, shared by both cells.</summary>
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
        // moved along the normal, so that steep walls get crags too
        Vector3 outwards = Vector3.Normalize(new Vector3(-kind.X, 1f, -kind.Y));
        corners.Add(new Spot(place + outwards * (height * (Noise.Random((int)place.X, (int)place.Z, 77) - 0.4f)), kind));
        return corners.Count - 1;
    }
}
