namespace Saltwing.Battle.Tests;

public sealed class AutopilotTests
{
    /// <summary>A pilot who leaves the area low has no controls to save himself with.</summary>
    [Theory]
    [InlineData(-3757f, 60f, 8050f, 0f)]
    [InlineData(8050f, 386f, -4830f, 90f)]
    public void ItFliesOverWhatStandsBeyondTheEdge(float x, float y, float z, float heading)
    {
        using var field = new Skirmish(place: TerrainNames.Map_Plateau);
        field.AddPlayer(new Vector3(x, y, z));
        field.Player!.Object.Rotation = Space.Euler(0f, heading, 0f);
        PlayerPlaneFlightRange range = field.Player.Object.Get<PlayerPlaneFlightRange>()!;
        field.Run(0.8f);
        Assert.True(range.IsAutoPiloting);
        field.Run(10f, () => field.Player is not null && range.IsAutoPiloting);
        Assert.True(field.Player is not null, "it flew into a hill");
    }

    /// <summary>He left the area with the last enemy of the rain. Then he stands below the rocket, and has to see it.</summary>
    [Fact]
    public void ItLetsGoOfAPilotWhoIsPutBelowTheRocket()
    {
        const int Stage = 30002, Mission = 12, RocketWave = 11202;
        using var field = new Skirmish(1, TerrainNames.Map_Islandcloudy);
        FightMgr fight = FightMgr.Inst!;
        fight.Plan = new BattlePlan(Stage, GameModes.Map_Ship, Mission, TerrainNames.Map_Islandcloudy);
        int wave = 0;
        fight.Listen<WaveBegan>(begun => wave = begun.Wave);
        FightUnitsInfo.Instance.Pilot = new PlayerConfigure("1012", default, Quaternion.Identity, "");
        fight.Object.Add(Missions.Create(GameModes.Map_Ship, Mission)!);
        field.Run(100f, () =>
        {
            field.Player?.SetLockHp(field.Player.planeProperty.Hp);
            field.Player?.Object.Position = new Vector3(3000f, 1500f, -6000f);
            if (FightUnitsInfo.Instance.enemyUnitMangerList is not [var enemy, ..])
                return true;
            if (wave < RocketWave)
                enemy.Damage("", 1e6f, DamageSource.Missile, true);
            return wave < RocketWave;
        });
        field.Player!.Object.Position = TerrainFlyRange.centerPoint + new Vector3(0f, 0f, TerrainFlyRange.horizLimit.Y + 300f);
        field.Run(0.5f);
        Assert.True(field.Player!.Object.Get<PlayerPlaneFlightRange>()!.IsAutoPiloting);
        field.Run(1.5f);
        SceneObject rocket = FightUnitsInfo.Instance.enemyUnitMangerList[0].Object;
        Vector3 way = Vector3.Normalize(rocket.Position - field.Player.Object.Position);
        Assert.InRange(Vector3.Dot(field.Player.Object.Forward, way), 0.99f, 1.01f);
    }
}
