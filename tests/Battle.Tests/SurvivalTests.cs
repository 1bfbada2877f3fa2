namespace Saltwing.Battle.Tests;

public sealed class SurvivalTests
{
    const int FirstOffer = 3;

    /// <summary>He falls before the choice of buffs, and comes back a moment after it was due.</summary>
    [Fact]
    public void NobodyOffersBuffsToAWreck()
    {
        using var field = new Field();
        Configs.SurvivalstageData run = SurvivalStageMgr.Instance.tableData.mDataMap.Values.First();
        FightMgr fight = FightMgr.Inst!;
        var player = new Steadfast();
        (fight.Show, field.Tables.Player) = (player, player);
        fight.Plan = new(run.stageId, GameModes.Map_Survival, run.missionIndex, Enum.Parse<TerrainNames>(run.terrainName));
        int waves = 0;
        var flies = new List<bool>();
        fight.Listen<SurvivalWaveBegan>(_ =>
        {
            if (++waves == FirstOffer)
                fight.After(1f, () => field.Player?.Damage("", 1e6f, DamageSource.Missile, false));
        });
        fight.Listen<BuffsOffered>(_ => flies.Add(field.Player is not null));
        fight.Object.Add(Missions.Create(GameModes.Map_Survival, run.missionIndex)!);
        field.Run(90f, () =>
        {
            foreach (UnitWrap enemy in FightUnitsInfo.Instance.enemyUnitMangerList.ToArray())
                enemy.Damage("", 1e6f, DamageSource.Missile, false);
            return waves <= FirstOffer;
        });
        Assert.Equal(FirstOffer + 1, waves);
        Assert.True(Assert.Single(flies));
    }

    sealed class Steadfast : IShow, IPlayerState
    {
        public long Gold => 1000;

        public PlayerConfigure Pilot() => new("1012", default, Quaternion.Identity, "") { MissileId = "2001", CannonId = "3001" };

        public IEnumerator<Wait> Opening()
        {
            yield break;
        }

        public void AskRevive(int reviveCount, Callback flyOn, Callback giveUp) => flyOn();
    }
}
