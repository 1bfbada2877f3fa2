/*
 * Fights short battles and checks what cannon rounds, missiles and a hill do to planes. The
 * constructor subscribes to the messages about deaths and hits and adds one word for each to a
 * shared list, so a test can check which were sent and in which order. Tests place still planes,
 * advance time with Run, then read hit points, existence and pool counts. A function given to Run
 * is called as time passes, and ends the run early by returning false.
 */
namespace Saltwing.Game.Tests;

/// <summary>Effects of weapons and of the ground on planes.</summary>
public sealed class HitTests : IDisposable
{
    static readonly Vector3 place = new(0f, 1500f, 3000f);

    readonly BattleStage battle = new();
    readonly List<string> events = [];

    public HitTests()
    {
        Messenger.AddEventListener(FightConst.UNIT_DEAD_OBJECT, _ => events.Add("object"));
        Messenger.AddEventListener(FightConst.UNIT_DEAD, _ => events.Add("unit"));
        Messenger.AddEventListener(FightConst.UNIT_DEAD_CAMP, red => events.Add(red ? "red" : "blue"));
        Messenger.AddEventListener(Constant.BATTLE_INFO, page => events.Add(page == HitPage.Kill ? "kill" : "hit"));
    }

    public void Dispose() => battle.Dispose();

    [Fact]
    public void RoundsWearAPlaneDownUntilItFalls()
    {
        battle.AddPlayer(place);
        battle.Run(0.5f);
        UnitWrap victim = Sitting(place + new Vector3(0f, 0f, 600f));
        ((AIPlaneBehaviour)victim.unitAction).deadBoomRand = false;
        float hp = victim.unitAction.unitProperty.Hp, damage = battle.Plane.cannonProperty.GetDamage();

        PlayerPlaneCommondMgr.Inst.Cannon();
        // Ends at the first change of hit points, so that the loss can be compared with the damage
        // of a single round.
        battle.Run(10f, () =>
        {
            Aim(victim);
            return victim.Exists() && victim.unitAction.unitProperty.Hp == hp;
        });
        Assert.Equal(hp - damage, victim.unitAction.unitProperty.Hp, 0.01f);

        battle.Run(15f, () =>
        {
            Aim(victim);
            return victim.Exists();
        });
        Assert.False(victim.Exists());
        // Hits are left out because their number depends on hit points and damage. The other
        // messages must come once each, in this order.
        Assert.Equal(["object", "unit", "red", "kill"], events.Where(e => e != "hit"));
        Assert.Empty(FightUnitsInfo.Instance.enemyUnitMangerList);

        ObjectPool wrecks = ObjectPoolMgr.Instance.Pools[FightConst.POOL_PLANE_WRECK];
        Assert.Equal(1, wrecks.CountInUse);
        // The wreck is still in use right after the kill, and must be back in its pool within
        // these three seconds.
        battle.Run(3f);
        Assert.Equal(0, wrecks.CountInUse);
    }

    [Fact]
    public void MissilesFindTheirTargetAndFlyOnWithoutOne()
    {
        // The victim is 250 off to the side, so a missile that only flew straight along Z would
        // pass it by.
        UnitWrap shooter = Sitting(place), victim = Sitting(place + new Vector3(250f, 0f, 900f), Camps.Blue);
        var plane = (AIPlaneBehaviour)shooter.unitAction;
        plane.target = victim.Object;
        float hp = victim.unitAction.unitProperty.Hp;
        plane.Missile();
        Assert.Single(FightMgr.Inst!.redMissiles);
        battle.Run(6f, () => FightMgr.Inst!.redMissiles.Count > 0);
        Assert.Equal(hp - plane.missilePropertyToAir.GetDamage(), victim.unitAction.unitProperty.Hp, 0.01f);

        // the target is destroyed while the missile is in the air
        plane.Missile();
        battle.Run(0.5f);
        victim.Damage("", 1e6f, DamageSource.Clear, false);
        battle.Run(10f);
        Assert.Equal(0, ObjectPoolMgr.Instance.Pools[FightConst.POOL_MISSILE].CountInUse);
        Assert.Contains("blue", events);
    }

    [Fact]
    public void APlaneThatFliesIntoAHillIsLost()
    {
        TerrainSurface land = World.Current.Scenes.Search<TerrainRenderer>()!.Surface!;
        Vector3 top = new(-2900f, land.HeightAt(-2900f, -3400f), -3400f);
        UnitWrap plane = battle.AddStill(3, Camps.Red, top + Vector3.UnitY * 60f);
        battle.Run(0.2f);
        Assert.True(plane.Exists());
        // The plane has just survived 60 above the ground, so its loss 20 below the surface is due
        // to the ground.
        plane.Object.Position = top - Vector3.UnitY * 20f;
        battle.Run(0.1f);
        Assert.False(plane.Exists());
        Assert.Contains("red", events);
    }

    UnitWrap Sitting(Vector3 at, Camps camp = Camps.Red) => battle.AddStill(3, camp, at);

    /// <summary>Holds the player behind the target, so that the result only depends on the weapon.</summary>
    void Aim(UnitWrap victim)
    {
        // The victim can vanish between two calls, and then has no position to aim from.
        if (victim.Exists())
            battle.Player.SetPose(victim.Object.Position - Vector3.UnitZ * 500f, Quaternion.Identity);
    }
}
