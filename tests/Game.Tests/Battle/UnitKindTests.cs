/*
 * Checks units of many kinds and strongholds from creation to loss: their side, what they fire at,
 * how they can be locked, and how a stronghold is taken. Units come either from
 * UnitsCreator.CreateUnit or, for a battle among people, from the messages of
 * RoomServiceStrongHold, and the results are read from FightUnitsInfo, FightMgr and the units
 * themselves. The test framework makes a new instance of the class for each case, so the battle
 * field is fresh each time and Dispose ends it. Time passes only in battle.Run, whose callback can
 * move planes or watch for a result.
 */
using Saltwing.Rooms;

namespace Saltwing.Game.Tests;

public sealed class UnitKindTests : IDisposable
{
    readonly BattleStage battle = new();

    public void Dispose() => battle.Dispose();

    /// <summary>Every kind of unit that can be created is listed with its side, and disappears soon after it was destroyed.</summary>
    [Theory]
    [InlineData(UnitSpecificType.Planes, 2)]
    [InlineData(UnitSpecificType.RobotPlanes, 2003)]
    [InlineData(UnitSpecificType.Pilotless, 11)]
    [InlineData(UnitSpecificType.UAV, 1)]
    [InlineData(UnitSpecificType.AirDefenseGun, 1)]
    [InlineData(UnitSpecificType.AirDefenceMissile, 1)]
    [InlineData(UnitSpecificType.RadarUnit, 1)]
    [InlineData(UnitSpecificType.Ship, 1)]
    [InlineData(UnitSpecificType.LandMine, 1)]
    [InlineData(UnitSpecificType.Missile, 1)]
    [InlineData(UnitSpecificType.Tank, 1)]
    [InlineData(UnitSpecificType.LockedTank, 1)]
    [InlineData(UnitSpecificType.Weakness, 1)]
    [InlineData(UnitSpecificType.Building, 2)]
    [InlineData(UnitSpecificType.LaunchPad, 1)]
    public void EveryKindLivesAndDies(UnitSpecificType kind, int grade)
    {
        // The order names no camp. The unit must still land on the enemy list with the red tag,
        // and keep the combatId of the order.
        var order = new UnitCreateInfo { specificType = kind, grade = grade, code = "1015", position = new Vector3(0f, 1500f, 3000f), combatId = 7 };
        UnitWrap unit = UnitsCreator.CreateUnit(order)!.Get<UnitWrap>()!;
        // This plane is there before the list is read, so the next check also shows that a blue
        // plane stays off the enemy list.
        battle.AddPlane(21, Camps.Blue, new Vector3(0f, 1500f, 1500f));
        Assert.Equal([unit], FightUnitsInfo.Instance.enemyUnitMangerList);
        Assert.Equal((FightConst.TAG_RED, 7), (unit.Object.Tag, unit.unitAction.combatId));
        Assert.True(unit.unitAction.unitProperty.Hp > 0f);
        battle.Run(5f);
        Assert.True(unit.Exists() && Space.IsFinite(unit.Object.Position));

        // A destroyed unit leaves the list at once, but its object only goes during the next 3.2
        // s. Code that holds a unit must therefore not take Exists() as a sign that it still
        // fights.
        unit.Damage("", 1e6f, DamageSource.Missile, false);
        Assert.Empty(FightUnitsInfo.Instance.enemyUnitMangerList);
        battle.Run(3.2f);
        Assert.False(unit.Exists());
    }

    /// <summary>To take a fort, a plane must fly low over it. So nothing but the keep may be as high as the plane.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APlaneMayFlyLowOverTheWallsOfAFort(bool amongPeople)
    {
        // The same place is filled in two ways, by a message of the room service or by the unit
        // creator, and both forts must leave the same space free.
        var place = new Vector3(0f, 0f, 3000f);
        if (amongPeople)
            RoomServiceStrongHold.OnCreateStrongHold(new() { holdId = 1, holdType = HoldWords.Fort, hp = 100, maxHp = 100, position = place, weapons = [] });
        else
            UnitsCreator.CreateUnit(new UnitCreateInfo { specificType = UnitSpecificType.Stronghold, grade = 1, position = place });
        battle.Run(0.1f);
        // At height 22 there is nothing 30 to the side, but something in the middle. At height 8
        // the same spot to the side is occupied, so the walls are there but low.
        Assert.Equal((true, false, true), (Touches(new(30f, 8f, 0f)), Touches(new(30f, 22f, 0f)), Touches(new(0f, 22f, 0f))));

        // One slot is enough for the result, because only hit or no hit matters. The mask keeps
        // colliders on other layers out of the answer.
        bool Touches(Vector3 from) => battle.World.Collision.Overlap(place + from, 5f, 1 << FightConst.LAYER_UNIT, new Collider[1]) > 0;
    }

    /// <summary>
    /// The plane passes 700 to the side and 700 up, and each kind has its own time limit to hurt
    /// it. The callback moves the plane along z, so the weapon has to hit a moving target. It
    /// returns false as soon as the plane has lost any Hp or is gone.
    /// </summary>
    [Theory]
    [InlineData(UnitSpecificType.AirDefenseGun, 15f)]
    [InlineData(UnitSpecificType.AirDefenceMissile, 25f)]
    [InlineData(UnitSpecificType.Tank, 25f)]
    [InlineData(UnitSpecificType.LockedTank, 25f)]
    public void WhatStandsOnTheGroundHitsPlanes(UnitSpecificType kind, float seconds)
    {
        UnitsCreator.CreateUnit(new UnitCreateInfo { specificType = kind, grade = 2, position = new Vector3(0f, 1f, 3000f) });
        UnitWrap plane = battle.AddStill(23, Camps.Blue, new Vector3(700f, 700f, 3000f));
        float hp = plane.unitAction.unitProperty.Hp;
        battle.Run(seconds, () =>
        {
            plane.Object.Position += new Vector3(0f, 0f, 60f * BattleStage.Frame);
            return plane.Exists() && plane.unitAction.unitProperty.Hp == hp;
        });
        Assert.True(plane.unitAction.unitProperty.Hp < hp);
    }

    /// <summary>
    /// The target is chosen again before the shot. From the boat's first position the planes are
    /// about 606 and 1099 away, so the first is aimed at. Then the second moves to about 497 and
    /// must get the missile, although the boat had already settled on the other one.
    /// </summary>
    [Fact]
    public void ASubmarineFiresAtTheNearestPlane()
    {
        var order = new UnitCreateInfo { specificType = UnitSpecificType.Submarine, grade = 1, position = new Vector3(0f, 45f, 0f) };
        var boat = (SubmarineUnitAction)UnitsCreator.CreateUnit(order)!.Get<UnitWrap>()!.unitAction;
        UnitWrap first = battle.AddStill(23, Camps.Blue, new Vector3(0f, 500f, -400f));
        UnitWrap second = battle.AddStill(23, Camps.Blue, new Vector3(0f, 500f, 1000f));
        // The attack is allowed only when both planes are there, so the boat has a choice from its
        // first search on.
        boat.doAttack = true;
        battle.Run(5f);
        Assert.Equal(first.Object, boat.target);
        second.Object.Position = new Vector3(0f, 500f, 200f);
        List<MisBehaviorWrap> fired = FightMgr.Inst!.MissilesOf(Camps.Red);
        battle.Run(20f, () => fired.Count == 0);
        Assert.Equal(second.Object, Assert.Single(fired).target);
    }

    /// <summary>A fort shows the gun that fires. A depot hides it, but the gun in its yard turns towards the target.</summary>
    [Theory]
    [InlineData(HoldWords.Fort)]
    [InlineData(HoldWords.Depot)]
    public void AStrongholdShowsAtWhomItFires(string kind)
    {
        const int Id = 9, gun = 1, view = 5;
        // The numbers join the messages to the objects: holdId finds the stronghold, armoryId its
        // gun and targetViewId the plane. So the plane needs its ViewId before the order to fire
        // names it.
        battle.AddPlayer(new Vector3(900f, 600f, 3500f)).GetOrAdd<NetView>().ViewId = view;
        RoomServiceStrongHold.OnCreateStrongHold(new()
        {
            holdId = Id, holdType = kind, hp = 100, maxHp = 100, position = new(0f, 5f, 3000f),
            weapons = [new() { armoryId = gun, weaponType = HoldWords.Gun }],
        });
        StrongholdPvp hold = RoomServiceStrongHold.Find(Id)!;
        RoomServiceStrongHold.OnStrongFireCannon(new()
        {
            holdId = Id, armoryId = gun, targetViewId = view, intervalMs = 100, durationMs = 2000, turnSpeed = 90, bulletSpeed = 1000, bulletLifeMs = 1000,
        });
        // Half a second lies well inside the 2000 ms of firing, so the gun must still be seen at
        // work.
        battle.Run(0.5f);
        // What turns is the building on the base if the stronghold has one, otherwise the mount of
        // the gun.
        SceneObject seen = hold.baseBuilding?.Object ?? hold.guns[gun].Get<VirtualSight>()!.mountTrans!;
        // The height is taken out of the direction, so only the turn to the side is measured, with
        // 15 to spare.
        Assert.Equal(0f, Space.Angle(seen.Forward, (battle.Player.Position - seen.Position) with { Y = 0f }), 15f);
        Assert.Contains(seen.Children, static part => part.GetBelow<MeshRenderer>() is { IsRunning: true });
    }

    /// <summary>The walls of a destroyed fort stay until the next one lands there. They must not hide the new one from missiles.</summary>
    [Fact]
    public void AFortThatLandsWhereOneFellCanBeLocked()
    {
        battle.AddPlayer(new Vector3(0f, 200f, 1800f));
        // The first round shows that a fort can be locked from here at all. It ends with the fall
        // of that fort, so only the second round has old walls at the same place.
        for (int id = 1; id <= 2; id++)
        {
            RoomServiceStrongHold.OnCreateStrongHold(new()
            {
                holdId = id, holdType = HoldWords.Fort, hp = 100, maxHp = 100, position = new(0f, 5f, 3000f), weapons = [],
            });
            MisLockTgtBehaviour target = RoomServiceStrongHold.Find(id)!.unitManager.targetManager!;
            Assert.True(battle.Plane.targetLockerManager.Canlock(target, MisTgtType.air, 2500f, checkTerrain: true), $"fort {id} cannot be locked");
            RoomServiceStrongHold.OnSendCrashStrongHold(new() { holdId = id });
        }
    }

    /// <summary>Shooting at a stronghold or crashing into it must not take it.</summary>
    [Fact]
    public void AStrongholdFallsToAPlaneThatStaysAboveIt()
    {
        UnitWrap fort = UnitsCreator.CreateUnit(new UnitCreateInfo
        {
            specificType = UnitSpecificType.Stronghold, grade = 1, position = new Vector3(0f, 5f, 3000f),
        })!.Get<UnitWrap>()!;
        // MaxHp serves as the number of seconds a plane must stay above the fort. The event
        // reports the share in percent: half of the time gives 50.
        float seconds = fort.unitAction.unitProperty.MaxHp, told = 0f;
        Messenger.AddEventListener(Constant.OCCUPY_PROGRESS, share => told = share);
        battle.AddPlayer(new Vector3(0f, 600f, 3000f));
        // The plane flies on by itself, so it is put back above the fort on each call.
        bool Hover()
        {
            battle.Player.Position = new Vector3(100f, 600f, 3000f);
            return true;
        }

        // Neither blow may shorten the time. If one did, the share after half of the time would
        // not be 50.
        fort.Damage("", 1e6f, DamageSource.Cannon, true);
        fort.Damage("", 1e6f, DamageSource.Unknown, false);
        battle.Run(seconds / 2f, Hover);
        Assert.Equal(50f, told, 2f);
        battle.Player.Position = new Vector3(3000f, 600f, 3000f);
        battle.Run(0.1f);
        Assert.Equal((0f, false), (told, fort.IsDied));
        // The report went back to 0 when the plane left, but this second stay is only half of the
        // time plus one second. The fort falls only if the first stay still counts.
        battle.Run(seconds / 2f + 1f, Hover);
        Assert.True(fort.IsDied);
    }

    [Fact]
    public void TheLightFindsThePlayerOnceAndCannotBePutOut()
    {
        UnitWrap tower = UnitsCreator.CreateUnit(new UnitCreateInfo
        {
            specificType = UnitSpecificType.Lighthouse, position = new Vector3(0f, 0f, 3000f), misTgtType = MisTgtType.cantLock,
        })!.Get<UnitWrap>()!;
        tower.Damage("", 1e6f, DamageSource.Missile, false);
        Assert.False(tower.IsDied);
        int found = 0;
        Messenger.AddEventListener(Constant.LIGHTHOUSE_SPOTTED, () => found++);
        // at the distance of the plane's route in the mission, and until the light has been everywhere
        var place = new Vector3(0f, 400f, 3700f);
        battle.AddPlayer(place);
        // The plane is held in one place, so the light has to come to it. A count of exactly 1
        // fails both when the light misses the plane and when it reports it again.
        battle.Run(260f, () =>
        {
            battle.Player.Position = place;
            return true;
        });
        Assert.Equal(1, found);
    }

    /// <summary>
    /// A change of side has to move the unit from one list to the other and renew its tag and
    /// playerType as well. If one of them stayed behind, the unit would count as belonging to two
    /// sides.
    /// </summary>
    [Fact]
    public void AUnitThatChangesSidesIsCountedOnce()
    {
        UnitWrap unit = battle.AddPlane(1, Camps.Yellow, new Vector3(0f, 1500f, 3000f));
        FightUnitsInfo units = FightUnitsInfo.Instance;
        Assert.Equal([unit], units.thirdPartyUnitMangerList);
        units.ChuangeCamp(unit.Object, UnitSpecificType.Planes, Camps.Blue);
        Assert.Empty(units.thirdPartyUnitMangerList);
        Assert.Equal([unit], units.friendUnitMangerList);
        Assert.Equal((FightConst.TAG_BLUE, PlayerType.Friend), (unit.Object.Tag, unit.unitAction.playerType));
    }
}
