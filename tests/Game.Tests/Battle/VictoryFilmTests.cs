namespace Saltwing.Game.Tests;

public sealed class VictoryFilmTests
{
    /// <summary>The last picture of a mission must not show where the desert ends. Over the sea, the plane flies home from where it has won.</summary>
    [Theory]
    [InlineData(TerrainNames.Map_Gobi, -6500f, -1500f, -90f)]
    [InlineData(TerrainNames.Map_Gobi, -8000f, 1000f, 90f)]
    [InlineData(TerrainNames.Map_Gobi, 7000f, 7500f, 20f)]
    [InlineData(TerrainNames.Map_Islandday, 7000f, 7500f, 20f)]
    public void TheWayHomeStaysAwayFromTheEdgeOfADesert(TerrainNames terrain, float x, float z, float heading)
    {
        const float Seen = 4000f;
        using var battle = new BattleStage(terrain: terrain);
        SceneObject winner = battle.AddPlayer(new Vector3(x, 1000f, z), heading);
        battle.Run(0.5f);
        Vector3 won = winner.Position;
        FightMgr.Inst!.Object.Add(new VictoryFilm(null, winner));
        battle.Run(0.1f);
        bool moved = Vector3.Distance(winner.Position, won) > 100f;
        Assert.Equal(terrain == TerrainNames.Map_Gobi, moved);
        battle.Run(6.8f, () =>
        {
            if (moved)
                Assert.InRange(MathF.Max(MathF.Abs(winner.Position.X), MathF.Abs(winner.Position.Z)), 0f, LandPlan.Half - Seen);
            return true;
        });
    }

    /// <summary>The camera stands beside the plane. If the plane still rolled or dived, the whole picture would turn with it.</summary>
    [Theory]
    [InlineData(0f, 170f)]
    [InlineData(-70f, 90f)]
    [InlineData(60f, 0f)]
    public void TheFilmShowsThePlaneInLevelFlightFromTheBeginning(float pitch, float roll)
    {
        using var battle = new BattleStage();
        SceneObject winner = battle.AddPlayer(new Vector3(0f, 1000f, 0f));
        battle.Run(0.5f);
        winner.Rotation = Space.Euler(pitch, 0f, roll);
        FightMgr.Inst!.Object.Add(new VictoryFilm(null, winner));
        battle.Run(1.5f, () =>
        {
            Assert.InRange(winner.Up.Y, 0.95f, 1f);
            Assert.InRange(BattleCamMgr.Instance.movieCam.Object.Forward.Y, -0.3f, 0.3f);
            return true;
        });
    }
}
