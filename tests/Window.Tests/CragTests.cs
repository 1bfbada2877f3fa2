using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window.Tests;

public sealed class CragTests
{
    /// <summary>
    /// A mountain has a gap wherever two faces do not share their whole edge. At the border to the next piece of land, the vertices must stay on the ground's
    /// grid.
    /// </summary>
    [Fact]
    public void BrokenRockHasNoGaps()
    {
        const int count = 12, Row = count + 1;
        const float Cell = 19f;
        var corners = new List<Spot>();
        for (int i = 0; i < Row * Row; i++)
        {
            // steep on one side only
            float rise = i % Row > 5 ? 1.4f : 0.1f;
            corners.Add(new Spot(new Vector3(i % Row * Cell, rise * (i % Row) * Cell, i / Row * Cell), new Vector4(rise, 0f, 0f, 0f)));
        }
        Spot[] grid = [.. corners];
        var crags = new Crags(corners, count, Cell);
        var faces = new List<ushort>();
        int broken = 0;
        for (int j = 0; j < count; j++)
        {
            for (int i = 0; i < count; i++)
            {
                if (crags.Break(i, j, faces))
                    broken++;
                else
                    faces.AddRange(Whole(j * Row + i, Row));
            }
        }
        Assert.InRange(broken, count * 6, count * 9);
        Assert.Equal(grid, corners.Take(grid.Length));
        var edges = new HashSet<(int, int)>();
        for (int n = 0; n < faces.Count; n++)
            Assert.True(edges.Add((faces[n], faces[n % 3 == 2 ? n - 2 : n + 1])));
        (int, int)[] open = [.. edges.Where(edge => !edges.Contains((edge.Item2, edge.Item1)))];
        Assert.Equal(4 * count, open.Length);
        Assert.All(open, edge => Assert.True(edge.Item1 < grid.Length && edge.Item2 < grid.Length));
    }

    static ushort[] Whole(int a, int row) => [(ushort)a, (ushort)(a + row), (ushort)(a + row + 1), (ushort)a, (ushort)(a + row + 1), (ushort)(a + 1)];
}
