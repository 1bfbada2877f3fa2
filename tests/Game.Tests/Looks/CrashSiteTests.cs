namespace Saltwing.Game.Tests;

/// <summary>Wrecks can be seen for a while, but must be removed then, because they would fill up a long battle.</summary>
public sealed class CrashSiteTests
{
    [Theory]
    [InlineData(-1050f, -4750f, 1f, "CrashSite")]
    [InlineData(0f, -9000f, 1f, "BurningFuel")]
    [InlineData(-1050f, -4750f, 300f, null)]
    public void PlanesThatBurstOnTheGroundLeaveSomethingForAMinute(float x, float z, float above, string? left)
    {
        using var battle = new BattleStage();
        string? Seen() => battle.World.Scenes.Loaded.SelectMany(static scene => scene.RootObjects).FirstOrDefault(static thing =>
            thing.Name is "CrashSite" or "BurningFuel")?.Name;

        BurstMgr.Instance.BigExplosion(new Vector3(x, Ground.HeightAt(x, z) + above, z));
        battle.Run(1f);
        Assert.Equal(left, Seen());
        battle.Run(60f);
        Assert.Null(Seen());
    }
}
