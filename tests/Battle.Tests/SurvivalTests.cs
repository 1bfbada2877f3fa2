namespace Saltwing.Battle.Tests;

public sealed class SurvivalTests
{
    const int FirstOffer = 3;

    /// <summary>The player's plane is destroyed before the choice of buffs. The choice must wait for the next plane.</summary>
    [Fact]
    public void BuffsAreNotOfferedToAWreck()
    {
        using Skirmish field = Begin();
        FightMgr fight = FightMgr.Inst!;
        int waves = 0;
        var flies = new List<bool>();
        fight.Listen<SurvivalWaveBegan>(_ =>
        {
            if (++waves == FirstOffer)
                fight.After(1f, () => field.Player?.Damage("", 1e6f, DamageSource.Missile, false));
        });
        fight.Listen<BuffsOffered>(_ => flies.Add(field.Player is not null));
        field.Run(90f, () =>
        {
            foreach (UnitWrap enemy in FightUnitsInfo.Instance.enemyUnitMangerList.ToArray())
                enemy.Damage("", 1e6f, DamageSource.Missile, false);
            return waves <= FirstOffer;
        });
        Assert.Equal(FirstOffer + 1, waves);
        Assert.True(Assert.Single(flies));
    }

    /// <summary>When the player is near the border or in a corner of the area, a wave must still begin at the usual distance and inside the area.</summary>
    [Theory]
    [InlineData(8000f, 0f, 90f)]
    [InlineData(8000f, -8000f, 135f)]
    [InlineData(-7000f, 7900f, 0f)]
    [InlineData(0f, 0f, 0f)]
    public void WavesComeInsideTheArea(float x, float z, float heading)
    {
        using Skirmish field = Begin();
        var places = new List<Vector3>();
        var here = new Vector3(x, 1500f, z);
        FightMgr.Inst!.Listen(FightConst.UNIT_ADDED, (unit, side) =>
        {
            if (side == PlayerType.Enemy)
                places.Add(unit.Object.Position);
        });
        field.Run(30f, () =>
        {
            field.Player?.Object.SetPose(here, Space.Euler(0f, heading, 0f));
            return places.Count == 0;
        });
        Assert.NotEmpty(places);
        Assert.All(places, place =>
        {
            Assert.True(TerrainFlyRange.IsOver(place, TerrainFlyRange.centerPoint, TerrainFlyRange.horizLimit), $"{place} is behind the fence");
            Assert.InRange(((place - here) with { Y = 0f }).Length(), 1900f, 4100f);
        });
    }

    /// <summary>The plane flies on for some seconds after the last wave, and the last enemy may have fired before he was shot down.</summary>
    [Fact]
    public void WhoHasWonIsNotShotDownAnyMore()
    {
        using Skirmish field = Begin();
        bool won = false;
        FightMgr.Inst!.Listen<SurvivalEnded>(end => won = end.Won);
        field.Run(900f, () =>
        {
            foreach (UnitWrap enemy in FightUnitsInfo.Instance.enemyUnitMangerList.ToArray())
            {
                if (field.Player is { } plane && FightUnitsInfo.Instance.EnemyUnitCount == 1)
                {
                    plane.HPRecoverPer(100f);
                    Vector3 behind = plane.Object.ToWorld(new Vector3(0f, 0f, -700f));
                    enemy.Get<AIPlaneBehaviour>()!.FireMissileFromPose(plane.Object, behind, plane.Object.Rotation, 300f);
                }
                enemy.Damage("", 1e6f, DamageSource.Missile, false);
            }
            return !won;
        });
        Assert.True(won);
        float hull = field.Player!.planeProperty.Hp;
        field.Run(7f);
        Assert.Equal(hull, field.Player?.planeProperty.Hp);
    }

    static Skirmish Begin()
    {
        Skirmish field = Skirmish.OfMission(MissionRun.Survival);
        var player = new Steadfast();
        (FightMgr.Inst!.Show, field.Tables.Player) = (player, player);
        field.Begin();
        return field;
    }
}
