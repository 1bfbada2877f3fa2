namespace Saltwing.Battle.Tests;

public sealed class AutopilotTests
{
    /// <summary>The autopilot must clear the hills beyond the edge, because a player who has left the area cannot steer.</summary>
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

    /// <summary>
    /// The player is outside the area when the next wave moves the plane below the rocket. The autopilot must let go, so that the plane faces the rocket.
    /// </summary>
    [Fact]
    public void ItLetsGoOfAPilotWhoIsPutBelowTheRocket()
    {
        using Skirmish field = LeaveInWave(mission: 12, wave: 11202, awaitEnemy: true);
        field.Run(1.5f);
        SceneObject rocket = FightUnitsInfo.Instance.enemyUnitMangerList[0].Object;
        Vector3 way = Vector3.Normalize(rocket.Position - field.Player!.Object.Position);
        Assert.InRange(Vector3.Dot(field.Player.Object.Forward, way), 0.99f, 1.01f);
    }

    /// <summary>
    /// The film with the Admiral begins while the autopilot is turning the plane back. The plane must then fly level instead of staying banked.
    /// </summary>
    [Fact]
    public void ItLetsGoOfAPilotWhomTheAdmiralSpeaksTo()
    {
        using Skirmish field = LeaveInWave(mission: 20, wave: 12002, awaitEnemy: false);
        field.Run(5f);
        Assert.True(FightMgr.Inst!.isInMovie);
        float lean = field.Player!.Object.Get<PlayerPlaneCompentMgr>()!.FightRotate.LocalEulerAngles.Z;
        Assert.InRange(Smooth.DeltaAngle(lean, 0f), -5f, 5f);
    }

    /// <summary>Plays a mission until a wave begins, and then puts the player outside the area.</summary>
    /// <param name="awaitEnemy">whether to wait for the first enemy of the wave</param>
    static Skirmish LeaveInWave(int mission, int wave, bool awaitEnemy)
    {
        Skirmish field = Skirmish.OfMission(mission);
        field.Begin();
        field.Run(100f, () =>
        {
            field.Player?.SetLockHp(field.Player.planeProperty.Hp);
            field.Player?.Object.Position = new Vector3(3000f, 1500f, -6000f);
            if (FightUnitsInfo.Instance.enemyUnitMangerList is not [var enemy, ..])
                return field.Wave < wave || awaitEnemy;
            if (field.Wave < wave)
                enemy.Damage("", 1e6f, DamageSource.Missile, true);
            return field.Wave < wave;
        });
        field.Player!.Object.Position = TerrainFlyRange.centerPoint + new Vector3(0f, 0f, TerrainFlyRange.horizLimit.Y + 300f);
        field.Run(0.5f);
        Assert.True(field.Player!.Object.Get<PlayerPlaneFlightRange>()!.IsAutoPiloting);
        return field;
    }
}
