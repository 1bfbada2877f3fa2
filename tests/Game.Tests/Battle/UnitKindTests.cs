namespace Saltwing.Game.Tests;

public sealed class UnitKindTests : IDisposable
{
    readonly BattleStage battle = new();

    public void Dispose() => battle.Dispose();

    /// <summary>Whatever can be ordered flies, is listed with its side, and is gone soon after its death.</summary>
    [Theory]
    [InlineData(UnitSpecificType.Planes, 2)]
    [InlineData(UnitSpecificType.RobotPlanes, 2003)]
    [InlineData(UnitSpecificType.Pilotless, 11)]
    [InlineData(UnitSpecificType.UAV, 1)]
    public void EveryKindLivesAndDies(UnitSpecificType kind, int grade)
    {
        var order = new UnitCreateInfo { specificType = kind, grade = grade, code = "1015", position = new Vector3(0f, 1500f, 3000f), combatId = 7 };
        UnitWrap unit = UnitsCreator.CreateUnit(order)!.Get<UnitWrap>()!;
        battle.AddPlane(21, Camps.Blue, new Vector3(0f, 1500f, 1500f));
        Assert.Equal([unit], FightUnitsInfo.inst.enemyUnitMangerList);
        Assert.Equal((FightConst.TAG_RED, 7), (unit.Object.Tag, unit.unitAction.combatId));
        Assert.True(unit.unitAction.unitProperty.Hp > 0f);
        battle.Run(5f);
        Assert.True(unit.Exists() && Space.IsFinite(unit.Object.Position));

        unit.Damage("", 1e6f, DamageSource.Missile, false);
        Assert.Empty(FightUnitsInfo.inst.enemyUnitMangerList);
        battle.Run(2f);
        Assert.False(unit.Exists());
    }

    [Fact]
    public void AUnitThatChangesSidesIsCountedOnce()
    {
        UnitWrap unit = battle.AddPlane(1, Camps.Yellow, new Vector3(0f, 1500f, 3000f));
        FightUnitsInfo units = FightUnitsInfo.inst;
        Assert.Equal([unit], units.thirdPartyUnitMangerList);
        units.ChuangeCamp(unit.Object, UnitSpecificType.Planes, Camps.Blue);
        Assert.Empty(units.thirdPartyUnitMangerList);
        Assert.Equal([unit], units.friendUnitMangerList);
        Assert.Equal((FightConst.TAG_BLUE, PlayerType.Friend), (unit.Object.Tag, unit.unitAction.playerType));
    }
}
