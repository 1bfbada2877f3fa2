/*
 * Explosions and smoke trails are run through simulated time here, and then the scene is searched
 * for what they left. One test asks for root objects by name after 1 and 61 seconds. The other
 * moves a smoke column and measures the distances between its specks.
 */
using Saltwing.Game.Effects;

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

        // The height above the ground decides: a burst 1 unit up leaves a wreck or burning fuel,
        // depending on the place, and one 300 units up leaves nothing.
        BurstMgr.Instance.BigExplosion(new Vector3(x, Ground.HeightAt(x, z) + above, z));
        battle.Run(1f);
        Assert.Equal(left, Seen());
        battle.Run(60f);
        Assert.Null(Seen());
    }

    /// <summary>The destroyed engines of a flying boat smoke while she glides down.</summary>
    [Fact]
    public void TheSmokeOfAFastWreckHasNoGaps()
    {
        const float Size = 3f, Speed = 62f, Frame = 0.05f;
        using var stage = new GameStage();
        stage.World.View.Watched = true;
        Camera camera = new SceneObject("Eye").Add(new Camera());
        SceneObject smoke = Trails.Column(Size, burning: true);
        for (float t = 0f; t < 2f; t += Frame)
        {
            // Each frame moves the smoke 62 * 0.05 = 3.1 units, and neighbouring specks may be up
            // to 2 * 3 = 6 apart.
            smoke.Position += new Vector3(0f, 0f, Speed * Frame);
            stage.World.Step(Frame);
        }
        var specks = new List<Speck>();
        smoke.Find("Top")!.Get<ParticleSystem>()!.Add(specks, camera);
        float[] places = [.. specks.Select(static speck => speck.Position.Z).Order()];
        Assert.NotEmpty(places);
        Assert.All(places.Zip(places.Skip(1)), static pair => Assert.InRange(pair.Second - pair.First, 0f, 2f * Size));
    }
}
