/*
 * Tests the cannon, the missiles and the floor for Hp in a running battle. Orders go through
 * PlayerPlaneCommondMgr or straight to a unit, battle.Run lets time pass, and the results are read
 * from properties and from counted Messenger events. Listeners must be added before the action
 * that they count.
 */
namespace Saltwing.Game.Tests;

/// <summary>The cannon and the missiles of the player's plane.</summary>
public sealed class ArmsTests : IDisposable
{
    readonly BattleStage battle = new();

    public ArmsTests()
    {
        battle.AddPlayer(new Vector3(0f, 1500f, -3000f));
        battle.Run(1f);
    }

    public void Dispose() => battle.Dispose();

    [Fact]
    public void TheCannonBlocksWhenItIsTooHotAndCoolsDown()
    {
        // Heat rises from 0 to 1 in durarion seconds of fire and here falls as fast during a
        // pause: 0.5 after half a second, then 0.2.
        CannAttribute gun = battle.Plane.cannonProperty;
        (gun.durarion, gun.cd, gun.frequency) = (1f, 1.5f, 0.1f);
        int rounds = 0, bursts = 0;
        float heat = 0f;
        Messenger.AddEventListener(Constant.MSG_InGame_WeaponCousume, _ => rounds++);
        Messenger.AddEventListener(FightConst.PLAYER_WEAPON_FIRED, () => bursts++);
        Messenger.AddEventListener(FightConst.CANNON_HEAT, share => heat = share);
        PlayerPlaneCommondMgr hands = PlayerPlaneCommondMgr.Inst;

        hands.Cannon();
        battle.Run(0.5f);
        Assert.Equal(0.5f, heat, 0.03f);
        hands.StopCannon();
        battle.Run(0.3f);
        Assert.Equal(0.2f, heat, 0.03f);

        hands.Cannon();
        // From 0.2 the cannon is full after about 0.8 seconds and blocks for cd, 1.5 seconds. The
        // next second of holding the trigger therefore gives neither a round nor a burst. In the
        // half second after that it fires again without a new order, with its heat starting from
        // the bottom.
        battle.Run(1f);
        Assert.InRange(rounds, 11, 14);
        Assert.Equal((1f, 2), (heat, bursts));
        int before = rounds;
        hands.StopCannon();
        hands.Cannon();
        battle.Run(1f);
        Assert.Equal((before, 2), (rounds, bursts));
        battle.Run(0.5f);
        Assert.True(rounds > before && heat < 0.2f);
    }

    [Theory]
    [InlineData(20f)]
    [InlineData(30f)]
    [InlineData(60f)]
    [InlineData(120f)]
    public void TheCannonFiresAsFastAtAnyFrameRate(float pictures)
    {
        // Three seconds at 0.07 make about 43 rounds. Time left over in a frame must be carried
        // on: waiting for whole frames would give only about 30 rounds at 20 pictures per second.
        // The long durarion keeps the heat from blocking.
        CannAttribute gun = battle.Plane.cannonProperty;
        (gun.durarion, gun.frequency) = (10f, 0.07f);
        int rounds = 0;
        Messenger.AddEventListener(Constant.MSG_InGame_WeaponCousume, _ => rounds++);
        PlayerPlaneCommondMgr.Inst.Cannon();
        for (int i = 0; i < 3f * pictures; i++)
            battle.World.Step(1f / pictures);
        Assert.InRange(rounds, 42, 44);
    }

    [Fact]
    public void EachMissileReloadsByItself()
    {
        MyPlaneBehaviour plane = battle.Plane;
        plane.missilePropertyToAir.cd = 3f;
        int refused = 0;
        Messenger.AddEventListener(Constant.BATTLE_TIP, (_, _) => refused++);
        PlayerPlaneCommondMgr hands = PlayerPlaneCommondMgr.Inst;
        hands.Missile();
        battle.Run(1f);
        Assert.Equal((1, 0), (plane.readyMissiles, WeaponCtrlCom.WholeSeconds(plane.Arms.Missiles.Magazine)));
        hands.Missile();
        battle.Run(0.5f);
        hands.Missile();
        battle.Run(0.2f);
        // The third order, at 1.5 seconds, finds no missile and is refused. At 1.7 the first needs
        // another 1.3 seconds, shown as 2.
        Assert.Equal((0, 1, 2), (plane.readyMissiles, refused, WeaponCtrlCom.WholeSeconds(plane.Arms.Missiles.Magazine)));
        Assert.Equal(2, ObjectPoolMgr.Instance.Pools[FightConst.POOL_MISSILE].CountInUse);
        // The first missile is back at 3 seconds and the second at 4. Reloading one after the
        // other would delay the second until 6.
        battle.Run(1.4f);
        Assert.Equal(1, plane.readyMissiles);
        battle.Run(1f);
        Assert.Equal(2, plane.readyMissiles);
    }

    [Fact]
    public void HpStopsAtItsFloor()
    {
        UnitBehaviour unit = battle.AddPlane(3, Camps.Red, new Vector3(0f, 1500f, 3000f)).unitAction;
        int locked = 0, hurt = 0;
        Messenger.AddEventListener(Constant.UNIT_HP_LOCKED, _ => locked++);
        Messenger.AddEventListener(Constant.UNIT_HP_DAMAGED, _ => hurt++);
        (unit.unitProperty.MaxHp, unit.unitProperty.Hp, unit.unitProperty.Shield) = (200f, 150f, 10f);
        unit.SetLockHp(100f);
        // The shield takes this hit whole, so Hp stays at 150.
        unit.Damage("", 10f, DamageSource.Cannon, false);
        Assert.Equal((150f, 0f, 0), (unit.unitProperty.Hp, unit.unitProperty.Shield, locked));
        // 150 - 80 would be 70, so Hp stops at 100 and the event is sent. The second hit finds Hp
        // on the floor already and sends none.
        unit.Damage("", 80f, DamageSource.Cannon, false);
        unit.Damage("", 1e6f, DamageSource.Missile, false);
        Assert.Equal((100f, 1, 0), (unit.unitProperty.Hp, locked, hurt));
        // 75 percent of 200 is 150, which lifts Hp from 100 to the new floor.
        unit.SetLockHpPercentage(75f);
        Assert.Equal(150f, unit.unitProperty.Hp);
        // A negative value removes the floor, so 151 is enough to destroy the unit.
        unit.SetLockHp(-1f);
        unit.Damage("", 151f, DamageSource.Missile, false);
        Assert.True(unit.unitManager.IsDied);
    }
}
