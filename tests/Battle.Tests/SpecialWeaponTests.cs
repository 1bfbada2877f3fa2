namespace Saltwing.Battle.Tests;

/// <summary>Special weapons do what they are for, and nothing else.</summary>
public sealed class SpecialWeaponTests : IDisposable
{
    const int Flares = 5000001;

    readonly Field battle = new();

    public void Dispose() => battle.Dispose();

    MyPlaneBehaviour Plane => battle.Player!;

    void Fly(int special1, int special2 = 0)
    {
        battle.AddPlayer(new Vector3(0f, 1500f, 0f), special1, special2);
        battle.Run(0.5f);
    }

    [Fact]
    public void FlaresDrawMissilesAwayAndBurstThem()
    {
        Fly(Flares);
        UnitWrap enemy = battle.AddPlane(3, Camps.Red, new Vector3(0f, 1500f, -700f));
        enemy.Get<PlaneAICtrl>()!.Enabled = false;
        var shooter = (PlaneBehaviour)enemy.unitAction;
        float hp = Plane.planeProperty.Hp;
        shooter.MissileFire_Base(Plane.Object, enemy.Object, 300f);
        MisBehaviorWrap missile = Assert.Single(FightMgr.Inst!.redMissiles);
        Field.Order(static now => now.Take(1));
        battle.Run(0.1f);
        Assert.Equal(FightConst.TAG_FLARE, missile.target?.Tag);
        Assert.Equal(PlaneArms.None, Plane.Arms.currentSpecialId);
        battle.Run(6f);
        Assert.Equal(hp, Plane.planeProperty.Hp);
        Assert.Empty(FightMgr.Inst!.redMissiles);
        Assert.Equal(0, ObjectPoolMgr.inst.Pools[FightConst.POOL_FLAME_MISSILE].CountInUse);
        // another press does nothing until new ones are there
        Field.Order(static now => now.Take(1));
        battle.Run(0.1f);
        Assert.Equal(0, ObjectPoolMgr.inst.Pools[FightConst.POOL_FLAME_MISSILE].CountInUse);
    }
}
