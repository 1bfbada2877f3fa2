namespace Saltwing.Battle.Tests;

/// <summary>What the first task of a mission asks for is marked among those who may be left alone.</summary>
public sealed class GoalTests
{
    [Theory]
    [InlineData(18, TerrainNames.Map_Islandcloudy, 18011)]
    [InlineData(19, TerrainNames.Map_Gobi, 19011)]
    public void WhateverMissilesCanLockOfAGoalIsMarked(int number, TerrainNames land, int goal)
    {
        using var field = new Skirmish(1, land);
        FightMgr fight = FightMgr.Inst!;
        fight.Plan = new BattlePlan(40003, GameModes.Map_Ship, number, land);
        FightUnitsInfo.Instance.Pilot = new PlayerConfigure("1012", default, Quaternion.Identity, "");
        Messenger.AddEventListener(Constant.DIALOGUE_LINE, (_, then) => fight.Run(then ?? Enumerable.Empty<Wait>().GetEnumerator()));
        fight.Object.Add(Missions.Create(GameModes.Map_Ship, number)!);
        field.Run(12f);
        UnitBehaviour[] seen = [.. FightUnitsInfo.Instance.enemyUnitMangerList.Where(static unit => unit.targetManager is { CanBeAttacked: true })
            .Select(static unit => unit.unitAction).Where(unit => unit.combatId == goal || unit.parentAction?.combatId == goal)];
        Assert.NotEmpty(seen);
        Assert.All(seen, static unit => Assert.True(unit.isGoal));
    }

    /// <summary>Whoever opens the locks and spares their guns still finds them in the dark.</summary>
    [Fact]
    public void InTheLastNightAllWhoAreLeftAreMarkedAndCounted()
    {
        const int Towers = 20901;
        using var field = new Skirmish(1, TerrainNames.Map_Gobi_Night);
        FightMgr fight = FightMgr.Inst!;
        fight.Plan = new BattlePlan(40005, GameModes.Map_Ship, 20, TerrainNames.Map_Gobi_Night);
        FightUnitsInfo.Instance.Pilot = new PlayerConfigure("1012", default, Quaternion.Identity, "");
        (int Done, int Of) told = default;
        Messenger.AddEventListener(Constant.OBJECTIVE_UPDATE, (_, done, of) => told = (done, of));
        var mission = (StoryMission)fight.Object.Add(Missions.Create(GameModes.Map_Ship, 20)!);
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList;
        static bool IsTower(UnitWrap unit) => unit.unitAction.combatId == Towers;
        void Beat(Func<UnitWrap, bool> chosen, float seconds)
        {
            foreach (UnitWrap enemy in enemies.Where(chosen).ToArray())
                enemy.Damage("", 1e6f, DamageSource.Missile, true);
            field.Run(seconds);
        }
        for (int i = 0; i < 100 && !enemies.Exists(IsTower); i++)
            Beat(static _ => true, 1f);
        field.Run(2f);
        Beat(IsTower, 1f);
        Assert.Equal((0, enemies.Count), told);
        field.Run(6f);
        Assert.Equal((0, enemies.Count), told);
        Assert.All(enemies, static enemy => Assert.True(enemy.unitAction.isGoal));
        int left = enemies.Count;
        Beat(static _ => true, 1f);
        Assert.Equal((true, (left, left)), (mission.IsDecided, told));
    }
}
