using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>A repeating pattern of leaves. A crown that is cut out of it has whole leaves at its edge.</summary>
sealed class Foliage
{
    const int Across = 40;

    readonly int size;
    readonly Vector3[] tile;

    /// <param name="leaf">distance between leaves in pixels</param>
    public Foliage(float leaf)
    {
        size = (int)(Across * leaf);
        tile = new Vector3[size * size];
        Parallel.For(0, size, y =>
        {
            for (int x = 0; x < size; x++)
                tile[y * size + x] = Nearest(x / leaf, y / leaf) * new Vector3(leaf, leaf, 1f);
        });
    }

    /// <summary>Vector to the centre of the leaf at a pixel, and the brightness of the leaf from 0 to 1.</summary>
    public Vector3 At(int x, int y) => tile[y % size * size + x % size];

    static Vector3 Nearest(float x, float y)
    {
        Vector3 found = default;
        float least = float.MaxValue;
        for (int j = (int)y - 1; j <= (int)y + 1; j++)
        {
            for (int i = (int)x - 1; i <= (int)x + 1; i++)
            {
                int column = (i + Across) % Across, row = (j + Across) % Across;
                var way = new Vector2(i + Noise.Random(column, row, 1) - x, j + Noise.Random(column, row, 2) - y);
                if (way.LengthSquared() < least)
                    (least, found) = (way.LengthSquared(), new Vector3(way, Noise.Random(column, row, 3)));
            }
        }
        return found;
    }
}
