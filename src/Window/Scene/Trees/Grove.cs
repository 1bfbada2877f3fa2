using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>The trees of one square of land: single trees, or groups of six for the distance.</summary>
sealed class Grove
{
    /// <summary>Side length of a square in metres.</summary>
    public const float Side = 150f;

    /// <summary>Distance in metres between trees, and between groups.</summary>
    const float Apart = 8.6f, GroupsApart = 19f;

    static readonly Vector2[] ways = [Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY];

    readonly Ground ground;
    readonly int column, row;
    readonly bool groups;
    readonly WorkedMesh mesh;
    int cards, lone;

    public Grove(Ground ground, int column, int row, bool groups)
    {
        (this.ground, this.column, this.row, this.groups) = (ground, column, row, groups);
        mesh = new WorkedMesh(Plant);
    }

    /// <summary>Number of the last frame in which the grove was near.</summary>
    public int LastNear { get; set; }

    public Vector3 Centre { get; private set; }

    public float Radius { get; private set; }

    /// <summary>True when some trees stand alone, so that their shadows are visible.</summary>
    public bool HasLone => lone > 0;

    public bool IsReady() => mesh.IsReady() && cards > 0;

    /// <summary>Draws the trees from near to far, so that the pixels behind them are skipped.</summary>
    public void Draw(Vector3 look)
    {
        int way = MathF.Abs(look.X) > MathF.Abs(look.Z) ? look.X > 0f ? 0 : 1 : look.Z > 0f ? 2 : 3;
        mesh.Mesh!.Draw(way * cards * 6, cards * 6);
    }

    public void DrawLone() => mesh.Mesh!.Draw(ways.Length * cards * 6, lone * 6);

    public void Unload() => mesh.Unload();

    Cut? Plant()
    {
        int count = (int)(Side / (groups ? GroupsApart : Apart));
        var trees = new List<Tree>();
        for (int j = 0; j < count; j++)
        {
            for (int i = 0; i < count; i++)
            {
                if (Tree.Grow(ground, column * count + i, row * count + j, Side / count, groups) is { } tree)
                    trees.Add(tree);
            }
        }
        if (trees.Count == 0)
            return null;
        float low = trees.Min(t => t.Foot.Y), high = trees.Max(t => t.Foot.Y + 2f * t.Size);
        Centre = new Vector3((column + 0.5f) * Side, (low + high) / 2f, (row + 0.5f) * Side);
        Radius = new Vector3(Side, high - low, Side).Length() / 2f;
        // the same cards sorted for each of four viewing directions, followed by the trees that stand alone
        int[] all = [.. Enumerable.Range(0, trees.Count)], single = [.. all.Where(i => trees[i].Alone)];
        (cards, lone) = (trees.Count, single.Length);
        IEnumerable<int> order = ways.SelectMany(way => all.OrderBy(i => trees[i].Foot.X * way.X + trees[i].Foot.Z * way.Y)).Concat(single);
        return new Cut([.. trees.SelectMany(t => t.Corners())], [.. order.SelectMany(Faces)]);
    }

    static ushort[] Faces(int card)
    {
        int a = card * 4;
        return [(ushort)a, (ushort)(a + 1), (ushort)(a + 2), (ushort)a, (ushort)(a + 2), (ushort)(a + 3)];
    }
}
