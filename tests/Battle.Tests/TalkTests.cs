namespace Saltwing.Battle.Tests;

/// <summary>People talk while somebody fights, not all before it.</summary>
public sealed class TalkTests
{
    const int Stage = 10002, Mission = 2, Thoughtful = 1020102;

    [Fact]
    public void ALineFallsWhenHalfOfTheWaveIsDone()
    {
        using var field = new Skirmish(1, TerrainNames.Map_Coast);
        FightMgr fight = FightMgr.Instance!;
        fight.Plan = new BattlePlan(Stage, GameModes.Map_Ship, Mission, TerrainNames.Map_Coast);
        FightUnitsInfo.Instance.Pilot = new PlayerConfigure("1012", default, Quaternion.Identity, "");
        var said = new List<int>();
        Messenger.AddEventListener<Configs.FightStroyData, IEnumerator<Wait>?>(Constant.DIALOGUE_LINE, (line, then) =>
        {
            said.Add(line.storyId);
            if (then is not null)
                fight.Run(then);
        });
        fight.Object.Add(Missions.Create(GameModes.Map_Ship, Mission)!);
        static List<UnitWrap> Stores() =>
            FightUnitsInfo.Instance.enemyUnitMangerList.FindAll(static unit => unit.unitAction.specificType == UnitSpecificType.Building);
        field.Run(30f, () => Stores().Count < 3);
        for (int left = 3; left > 1; left--)
        {
            Assert.Equal(left, Stores().Count);
            Assert.DoesNotContain(Thoughtful, said);
            Stores()[0].Damage("", 1e6f, DamageSource.Missile, true);
            field.Run(0.5f);
        }
        Assert.Contains(Thoughtful, said);
    }
}
