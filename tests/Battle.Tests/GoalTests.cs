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
}
