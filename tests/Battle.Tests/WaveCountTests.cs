namespace Saltwing.Battle.Tests;

public sealed class WaveCountTests
{
    /// <summary>
    /// A wave that names no units only counts those that it brings itself. If units left from earlier waves counted, too, the wave could be won while its own
    /// targets remain.
    /// </summary>
    [Theory]
    [InlineData(11303, 13031, true)]
    [InlineData(11303, 13022, false)]
    [InlineData(11303, 13091, false)]
    [InlineData(10604, 6032, false)]
    [InlineData(10203, 2013, false)]
    [InlineData(10204, 2013, false)]
    [InlineData(10206, 2021, true)]
    [InlineData(11403, 14022, false)]
    public void LeftoversCountOnlyWhereTheirKindIsNamed(int wave, int row, bool counts)
    {
        using var field = new Skirmish();
        Configs.MapStroyCombatData unit = MapStroyCombatMgr.Instance.GetById(row);
        Assert.Equal(counts, MapStroyMgr.Instance.tableData.Get(wave).Counts((UnitSpecificType)unit.unitSpecificType, (Camps)unit.camp, row));
    }

    /// <summary>The ship of mission 3 sails in two parts, each with a percentage of its own. Under the same words, it would fall from 100 to 25.</summary>
    [Fact]
    public void NoPercentageFallsUnderTheSameWords()
    {
        using Skirmish field = Skirmish.OfMission(3);
        var pilot = new Steadfast();
        field.Tables.Player = pilot;
        FightMgr.Inst!.Show = pilot;
        var reached = new Dictionary<string, int>();
        var fallen = new HashSet<string>();
        Messenger.AddEventListener(Constant.OBJECTIVE_UPDATE, (task, done, of) =>
        {
            if (of == 100 && reached.GetValueOrDefault(task) > done)
                fallen.Add(task);
            reached[task] = done;
        });
        field.Begin();
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList;
        field.Run(500f, () =>
        {
            enemies.FindAll(static enemy => enemy.unitAction.specificType == UnitSpecificType.LandMine)
                .ForEach(static mine => mine.Damage("", 1e6f, DamageSource.Missile, fromPlayer: true));
            return field.Wave != 10307;
        });
        Assert.Equal(10307, field.Wave);
        Assert.Empty(fallen);
    }
}
