/*
 * Places the player near and far from the borders of the flying area and checks when AreaFence
 * draws its lines, and where.
 */
namespace Saltwing.Game.Tests;

public sealed class AreaFenceTests
{
    [Theory]
    [InlineData(0f, 1500f, 0f, false)]
    [InlineData(0f, 1500f, 7000f, true)]
    [InlineData(-7000f, 1500f, 0f, true)]
    [InlineData(0f, 4000f, 0f, true)]
    public void TheEdgeOfTheAreaIsSeenFromNearBy(float x, float y, float z, bool seen)
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(x, y, z));
        battle.Run(0.1f);
        var net = new List<Speck>();
        FightMainPageLogic.Instance.Object.Get<AreaFence>()!.Add(net, BattleCamMgr.Instance.CurrentCamera);
        // Only the first row is far from both sides and the ceiling. It yields an empty list, for
        // which the check below passes by itself.
        Assert.Equal(seen, net.Count > 0);
        // every line of the fence is at the border where planes are turned back
        Assert.All(net, thread => Assert.Contains([MathF.Abs(thread.Position.X) - TerrainFlyRange.horizLimit.X,
            MathF.Abs(thread.Position.Z) - TerrainFlyRange.horizLimit.Y, thread.Position.Y - TerrainFlyRange.maxHeigh], d => MathF.Abs(d) < 1f));
    }
}
