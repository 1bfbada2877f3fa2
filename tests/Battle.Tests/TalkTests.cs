namespace Saltwing.Battle.Tests;

/// <summary>People talk while somebody fights, not all before it.</summary>
public sealed class TalkTests
{
    [Theory]
    [InlineData(10002, 2, TerrainNames.Map_Coast, UnitSpecificType.Building, 3, 1020102)]
    [InlineData(30005, 15, TerrainNames.Map_Islanddusk, UnitSpecificType.Weakness, 4, 1150102)]
    public void ALineFallsWhenHalfOfTheWaveIsDone(int stage, int mission, TerrainNames land, UnitSpecificType kind, int count, int line)
    {
        using var field = new Skirmish(1, land);
        FightMgr fight = FightMgr.Inst!;
        fight.Plan = new BattlePlan(stage, GameModes.Map_Ship, mission, land);
        FightUnitsInfo.Instance.Pilot = new PlayerConfigure("1012", default, Quaternion.Identity, "");
        var said = new List<int>();
        Messenger.AddEventListener<Configs.FightStroyData, IEnumerator<Wait>?>(Constant.DIALOGUE_LINE, (spoken, then) =>
        {
            said.Add(spoken.storyId);
            if (then is not null)
                fight.Run(then);
        });
        fight.Object.Add(Missions.Create(GameModes.Map_Ship, mission)!);
        List<UnitWrap> Targets() => FightUnitsInfo.Instance.enemyUnitMangerList.FindAll(unit => unit.unitAction.specificType == kind);
        field.Run(30f, () => Targets().Count < count);
        for (int left = count; left * 2 > count; left--)
        {
            Assert.Equal(left, Targets().Count);
            Assert.DoesNotContain(line, said);
            Targets()[0].Damage("", 1e6f, DamageSource.Missile, true);
            field.Run(0.5f);
        }
        Assert.Contains(line, said);
    }
}
