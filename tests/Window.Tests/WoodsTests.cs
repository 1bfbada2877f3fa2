using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window.Tests;

public sealed class WoodsTests
{
    /// <summary>A wooded plain with a camp. There must be no trees in the camp and dense woods around it, whichever square of the land it lies in.</summary>
    [Fact]
    public void TreesKeepOffCamps()
    {
        const float Apart = 8f;
        var camp = new Clearing(310f, -190f, 120f);
        var ground = new Ground(new Landscape(TerrainSurface.Measure(new Vector2(-600f), 1200f, 64, static (_, _) => 50f), new LandColours(), [camp]));
        int around = 0;
        for (int j = -70; j < 70; j++)
        {
            for (int i = -70; i < 70; i++)
            {
                if (Tree.Grow(ground, i, j, Apart, groups: false) is not { } tree)
                    continue;
                float away = Vector2.Distance(new Vector2(tree.Foot.X, tree.Foot.Z), new Vector2(camp.X, camp.Z));
                Assert.True(away > camp.Radius, $"a tree stands {away} m from the middle of the camp");
                around += away < camp.Radius * 2f ? 1 : 0;
            }
        }
        Assert.True(around > 100, $"only {around} trees stand around it");
    }
}
