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
    [InlineData(10204, 2031, true)]
    [InlineData(11403, 14022, false)]
    public void LeftoversCountOnlyWhereTheirKindIsNamed(int wave, int row, bool counts)
    {
        using var field = new Skirmish();
        Configs.MapStroyCombatData unit = MapStroyCombatMgr.Instance.GetById(row);
        Assert.Equal(counts, MapStroyMgr.Instance.tableData.Get(wave).Counts((UnitSpecificType)unit.unitSpecificType, (Camps)unit.camp, row));
    }
}
