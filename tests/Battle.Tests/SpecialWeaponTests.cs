/*
 * Flies a player's plane with one or two special weapons through short battles and checks what the
 * weapons do to targets, missiles and the plane itself. A test calls Start first, because Target,
 * Threaten and the properties need the player's plane. Press and Fire only change the player's
 * orders, which take effect when Fly or battle.Run lets time pass. Fly also keeps the enemies from
 * Target at their places in front of the plane, while battle.Run leaves units to themselves.
 */
namespace Saltwing.Battle.Tests;

/// <summary>The effects of all special weapons.</summary>
public sealed class SpecialWeaponTests : IDisposable
{
    const int Flares = 5000001, Flock = 5000002, Volley = 5000003, Firework = 5000004, Jammer = 5000005, HotRounds = 5000006, Wasp = 5000007, Rockets = 5000008,
        Ghost = 5000009, Lantern = 5000010, Owl = 5000011, Stone = 5000012, Tanks = 5000013, Rails = 5000014, Hover = 5000015;

    readonly Skirmish battle = new();
    /// <summary>
    /// Places are relative to the plane, not to the world. Fly reads them in each frame.
    /// </summary>
    readonly Dictionary<UnitWrap, Vector3> ahead = [];

    public void Dispose() => battle.Dispose();

    /// <summary>
    /// Read anew at each use, so after a loss or a second Start it is the new plane.
    /// </summary>
    MyPlaneBehaviour Plane => battle.Player!;

    /// <summary>
    /// The weapon in the first slot. A test that mounts something in the second slot asks Arms for
    /// it directly.
    /// </summary>
    SpecialWeaponBehaviourBase Special => Plane.Arms.Special(1)!;

    void Start(int special1, int special2 = 0)
    {
        battle.AddPlayer(new Vector3(0f, 1500f, 0f), special1, special2);
        battle.Run(0.2f);
    }

    /// <summary>Adds an enemy that only flies in front of the player.</summary>
    UnitWrap Target(Vector3 place, Camps camp = Camps.Red)
    {
        // Harm counts from 5000, so both the maximum and the current value are set to it. A test
        // that lowers Hp afterwards must subtract the difference from Harm.
        UnitWrap unit = battle.AddStill(3, camp, Plane.Object.ToWorld(place));
        (unit.unitAction.unitProperty.MaxHp, unit.unitAction.unitProperty.Hp) = (5000f, 5000f);
        ahead[unit] = place;
        return unit;
    }

    static float Harm(UnitWrap unit) => 5000f - unit.unitAction.unitProperty.Hp;

    /// <summary>
    /// The targets are moved before look is called, so look sees them in place. As in battle.Run,
    /// the flight ends early when look returns false; without look it lasts the full time.
    /// </summary>
    void Fly(float seconds, Func<bool>? look = null) => battle.Run(seconds, () =>
    {
        foreach (var (unit, place) in ahead)
            unit.Object.Position = Plane.Object.ToWorld(place);
        return look?.Invoke() ?? true;
    });

    static void Press(int weapon) => Skirmish.Order(now => now.Take(weapon));

    /// <summary>
    /// Missiles is a running count, so each call asks for one more launch instead of holding a
    /// button down.
    /// </summary>
    static void Fire() => Skirmish.Order(static now => now with { Missiles = now.Missiles + 1 });

    /// <summary>
    /// Waits until at least this many targets are locked, but no longer than 8 seconds. It does not
    /// fail when the time is up; the assertions after it have to notice.
    /// </summary>
    void Lock(int targets) => Fly(8f, () => Plane.targetLockerManager.GetAirTargets() is not { } locked || locked.Count < targets);

    /// <summary>Each weapon is fired at an enemy plane, at a cloaked enemy plane, and at a friendly plane.</summary>
    [Theory]
    [InlineData(Flock, true, false, false)]
    [InlineData(Volley, true, false, false)]
    [InlineData(Firework, true, false, false)]
    [InlineData(Stone, true, false, false)]
    [InlineData(Lantern, true, true, false)]
    [InlineData(Wasp, true, true, false)]
    [InlineData(Rockets, true, true, false)]
    [InlineData(HotRounds, true, true, false)]
    [InlineData(Flares, false, false, false)]
    [InlineData(Jammer, false, false, false)]
    [InlineData(Owl, false, false, false)]
    public void EachHurtsWhomItIsFor(int weapon, bool plane, bool hidden, bool friend)
    {
        // Each case gets a battle of its own, so harm, cooldowns and orders from one case cannot
        // reach the next.
        bool Hurts(Camps camp, InvisibleState state)
        {
            using var other = new SpecialWeaponTests();
            other.Start(weapon);
            UnitWrap target = other.Target(new Vector3(0f, 0f, 450f), camp);
            // The target is cloaked before the weapon is chosen, so the weapon cannot pick it
            // while it is still visible.
            if (state != InvisibleState.visible)
                target.unitAction.Invisible(state);
            Press(1);
            other.Fly(4f);
            // Hot rounds need the cannon. Other weapons are fired only if the press has selected
            // them: flares, for example, work at once, and firing then would launch an ordinary
            // missile, whose harm would be blamed on them.
            if (weapon == HotRounds)
                Skirmish.Order(static now => now with { Cannon = true });
            else if (other.Plane.Arms.currentSpecialId == weapon)
                Fire();
            other.Fly(9f);
            return Harm(target) > 0f;
        }

        Assert.Equal((plane, hidden, friend),
            (Hurts(Camps.Red, InvisibleState.visible), Hurts(Camps.Red, InvisibleState.invisible), Hurts(Camps.Blue, InvisibleState.visible)));
    }

    /// <summary>Every weapon that a plane's level unlocks can be mounted on the plane, and there is no weapon that no plane can carry.</summary>
    [Fact]
    public void EveryPlaneCarriesItsOwn()
    {
        // Starts with all weapons in the table and loses each one that a plane has carried. What
        // is left at the end has no plane.
        HashSet<int> unused = SpecialWeaponMgr.Instance.tableData.mDataMap.Values.Select(static row => row.id).ToHashSet();
        foreach (Configs.PlaneCodeData plane in PlaneConfigureMgr.Instance.GetAllPlanes())
        {
            foreach (int id in PlaneMasterMgr.Instance.GetUnlocksOfType(int.Parse(plane.id), 1).Select(static unlock => unlock.giveValue))
            {
                // A local plane becomes the battle's player, so Plane below is the one just
                // created.
                UnitsCreator.CreateRoomPlane(new PlayerConfigure(plane.id, new Vector3(0f, 1500f, 0f), Quaternion.Identity, "") { SpecialWeapon0 = id },
                    isLocal: true);
                Assert.True(Plane.Arms.Special(1)?.specialData.id == id, $"{plane.model} cannot carry {id}");
                unused.Remove(id);
                Plane.Object.Destroy();
                // Gives the destroyed plane time to go before the next one takes its place.
                battle.Run(0.1f);
            }
        }
        Assert.Empty(unused);
    }

    [Fact]
    public void AFlockSharesItselfOut()
    {
        Start(Flock);
        UnitWrap[] enemies = [Target(new(-60f, 0f, 500f)), Target(new(0f, 30f, 550f)), Target(new(60f, 0f, 500f))];
        Press(1);
        Lock(3);
        Fire();
        Fly(0.1f);
        // Three locked enemies take three of the four missiles, one each, and the weapon stays
        // selected because one is left.
        Assert.Equal((1, 4, Flock), (Special.Magazine.Ready, Special.Magazine.Capacity, Plane.Arms.currentSpecialId));
        Assert.Equal([false, false, false, true], Special.Rails.Select(rail => rail.Active));
        Fly(5f);
        Assert.All(enemies, enemy => Assert.True(Harm(enemy) > 0f));
        // The ordinary missiles must be untouched: the flock is paid for from its own magazine.
        Assert.Equal(2, Plane.readyMissiles);
        Fly(20f);
        Assert.Equal(4, Special.Magazine.Ready);
        Assert.All(Special.Rails, rail => Assert.True(rail.Active));
    }

    [Fact]
    public void AVolleyComesInWavesAndBackAsOne()
    {
        Start(Volley);
        int launched = 0;
        Plane.Listen<MissileLaunched>(_ => launched++);
        Press(1);
        Fire();
        Fly(0.1f);
        Assert.Equal(1, launched);
        // The second order comes while the first volley is still leaving. It must not add
        // launches, so the total equals the capacity.
        Fire();
        Fly(3f);
        Assert.Equal((Special.Magazine.Capacity, 0), (launched, Special.Magazine.Ready));
        // The magazine must still be empty 0.1 s before its time is up and full 0.1 s after it,
        // which rules out missiles that return one by one.
        Fly(Special.Magazine.SecondsLeft - 0.1f);
        Assert.Equal(0, Special.Magazine.Ready);
        Fly(0.2f);
        Assert.Equal(Special.Magazine.Capacity, Special.Magazine.Ready);
    }

    [Fact]
    public void AFireworkHurtsTheNearMoreThanTheFar()
    {
        Start(Firework);
        // Measured from the plane that is hit, near is about 253 m away, far about 320 m and safe
        // 1050 m. The friend is only 50 m away, so its being unharmed is not a matter of distance.
        UnitWrap hit = Target(new(0f, 0f, 450f)), near = Target(new(40f, 0f, 700f)), far = Target(new(0f, 250f, 650f)), safe = Target(new(0f, 0f, 1500f)),
            friend = Target(new(-40f, 0f, 480f), Camps.Blue);
        hit.unitAction.unitProperty.Hp = 4000f;
        Press(1);
        Lock(1);
        Fire();
        Fly(5f);
        // The target began with 4000, so Harm already showed 1000 before the shot. If it ends at
        // 3700, Harm is 1300 and the firework did 300.
        float full = Harm(hit) - 1000f;
        Assert.True(full > Harm(near) && Harm(near) > Harm(far) && Harm(far) > 0f, $"{full} {Harm(near)} {Harm(far)}");
        Assert.Equal((0f, 0f), (Harm(safe), Harm(friend)));
    }

    [Fact]
    public void AStoneSkipsFromOneToTheNextAndGetsWeaker()
    {
        Start(Stone);
        UnitWrap[] enemies = [Target(new(0f, 0f, 450f)), Target(new(350f, 0f, 1150f)), Target(new(-80f, 0f, 1300f))];
        enemies[0].unitAction.unitProperty.Hp = 4000f;
        var harm = new List<float>();
        // Harm is noted at the moment of each hit, because a later hit on the same plane would add
        // to its total.
        Plane.Listen(Constant.UNIT_HP_DAMAGED, unit => harm.Add(Harm(unit)));
        Press(1);
        Lock(1);
        Fire();
        Fly(20f);
        Assert.True(harm.Count >= 3, $"{harm.Count} hits");
        float first = harm[0] - 1000f;
        // Only the second and third hits are compared with the first: if that did 100, they must
        // do 80 and 60. Further hits are allowed and not checked.
        Assert.Equal([0.8f, 0.6f], harm[1..3].Select(h => MathF.Round(h / first, 2)));
    }

    /// <summary>A missile from the pool begins a new chain, even if it was in the middle of one when it was returned.</summary>
    [Fact]
    public void AMissileOutOfThePoolBeginsAChainOfItsOwn()
    {
        Start(Stone);
        MisBehaviorWrap Launch()
        {
            // Launch checks the count itself, so the check also covers the missile that is used
            // again.
            MisBehaviorWrap missile = Plane.MissileFire_Base(null, Plane.Object, 300f, AttributePack.ChainMissile(Plane.PlaneName, $"{Stone}"));
            Assert.Equal(0, ((ChainMisPveBehavior)missile.missileBase).chainedCount);
            return missile;
        }
        MisBehaviorWrap first = Launch();
        ((ChainMisPveBehavior)first.missileBase).Continue(2, null);
        first.missileBase.StopMissile(true);
        // It must be the same object. With a fresh missile, the count of 0 would prove nothing
        // about the pool.
        Assert.Same(first, Launch());
    }

    [Fact]
    public void FlaresDrawMissilesAwayAndBurstThem()
    {
        Start(Flares);
        MisBehaviorWrap missile = Threaten();
        float hp = Plane.planeProperty.Hp;
        Press(1);
        battle.Run(0.1f);
        Assert.Equal(FightConst.TAG_FLARE, missile.target?.Tag);
        // Flares work at the press and are not selected, so the next launch order still belongs to
        // the ordinary missiles.
        Assert.Equal(PlaneArms.None, Plane.Arms.currentSpecialId);
        battle.Run(6f);
        Assert.Equal(hp, Plane.planeProperty.Hp);
        Assert.Empty(FightMgr.Inst!.redMissiles);
        // The old flares must be gone here, or the count after the second press could not show
        // whether new ones came out.
        Assert.Equal(0, ObjectPoolMgr.Instance.Pools[FightConst.POOL_FLAME_MISSILE].CountInUse);
        // pressing again does nothing until new flares are ready
        Press(1);
        battle.Run(0.1f);
        Assert.Equal(0, ObjectPoolMgr.Instance.Pools[FightConst.POOL_FLAME_MISSILE].CountInUse);
    }

    /// <summary>A drone damages the boat when it hits. Other planes that collide with the boat do not.</summary>
    [Fact]
    public void ADroneBurstsOnAFlyingBoat()
    {
        Start(Wasp);
        UnitWrap boat = UnitsCreator.CreateUnit(new UnitCreateInfo
        {
            specificType = UnitSpecificType.BossPlane, grade = 2, position = Plane.Object.ToWorld(new(0f, 0f, 700f)),
        })!.Get<UnitWrap>()!;
        float hp = boat.unitAction.unitProperty.Hp;
        Press(1);
        // Ends at the first change of the boat's Hp, or after 3 seconds without a hit.
        battle.Run(3f, () => boat.unitAction.unitProperty.Hp == hp);
        Assert.True(boat.unitAction.unitProperty.Hp < hp);
    }

    /// <summary>The drone has to know how fast the enemy is, however long each frame takes.</summary>
    [Fact]
    public void ADroneFliesStraightToWhereItMeetsAnEnemyWhoAppearsLate()
    {
        Start(Wasp);
        Press(1);
        // The drone is already flying without an enemy when the late one appears, so it has to
        // learn the speed from then on.
        battle.Run(2f);
        SceneObject drone = FightUnitsInfo.Instance.friendUnitMangerList.Find(static unit => unit.unitAction is SpecialUAVInterceptAction)!.Object;
        SceneObject late = battle.AddStill(3, Camps.Red, drone.Position + new Vector3(-700f, 0f, 1200f)).Object;
        late.Add<MoveByBezierControl>().InitPoint(new Route([late.Position, late.Position + Vector3.UnitX * 3000f]) { FixedStep = 5 });
        Vector3 course = Vector3.Zero;
        for (int frame = 0; frame < 40; frame++)
        {
            // Frames of 0.02 s and 0.05 s take turns. A speed worked out with the wrong frame's
            // time would be 2.5 times too high or too low, and the drone would swing from side to
            // side.
            battle.World.Step(frame % 2 == 0 ? 0.02f : 0.05f);
            // Frames 0 to 5 are left for the turn towards the enemy. From then on, the course may
            // change by no more than 2 degrees per frame.
            if (frame > 5)
                Assert.InRange(Space.Angle(drone.Forward, course), 0f, 2f);
            course = drone.Forward;
        }
    }

    /// <summary>While only the boat's weak points can be damaged, a drone would explode on it in vain.</summary>
    [Fact]
    public void ADroneLeavesAnArmouredBoatForAPlaneFurtherAway()
    {
        Start(Wasp);
        var boat = (BossPlaneUnitAction)UnitsCreator.CreateUnit(new UnitCreateInfo
        {
            specificType = UnitSpecificType.BossPlane, grade = 2, position = Plane.Object.ToWorld(new(0f, 300f, 700f)),
        })!.Get<UnitWrap>()!.unitAction;
        boat.SetWeakness(11501);
        // The plane is about 1166 m away and the boat about 762 m, so a drone that simply took the
        // nearest would choose the boat.
        UnitWrap plane = battle.AddStill(3, Camps.Red, Plane.Object.ToWorld(new(600f, 0f, 1000f)));
        float hp = plane.unitAction.unitProperty.Hp;
        Press(1);
        battle.Run(6f, () => plane.unitAction.unitProperty.Hp == hp);
        Assert.True(plane.unitAction.unitProperty.Hp < hp);
    }

    [Theory]
    [InlineData(Jammer)]
    [InlineData(Ghost)]
    public void MissilesForgetThePlane(int weapon)
    {
        Start(weapon);
        MisBehaviorWrap missile = Threaten();
        Press(1);
        battle.Run(0.1f);
        Assert.Null(missile.target);
        // The second press follows too soon to work again, so the new missile must keep its
        // target. This also shows that the effect does not last for later missiles.
        missile = Threaten();
        Press(1);
        battle.Run(0.1f);
        Assert.NotNull(missile.target);
    }

    [Fact]
    public void AGhostIsSeenAgainWhenItFires()
    {
        Start(Ghost);
        // A function, because the state has to be read again after each step.
        InvisibleState State() => Plane.invisibleState;
        Press(1);
        battle.Run(1f);
        Assert.Equal(InvisibleState.invisible, State());
        Fire();
        battle.Run(0.1f);
        Assert.Equal(InvisibleState.visible, State());
        // a player who is holding the trigger cannot hide
        Skirmish.Order(static now => now with { Cannon = true, Speed = SpeedCtrlType.up });
        // Stops at the first frame in which the plane is unseen, so the assertion covers all 4
        // seconds. Without the trigger, a boost of this length would hide the plane, as shown
        // below.
        battle.Run(4f, () => State() == InvisibleState.visible);
        Assert.Equal(InvisibleState.visible, State());
        // The short break ends the first boost. The next one is timed from its own start: still
        // visible after 2.5 s, unseen after 3.5 s.
        Skirmish.Order(static now => now with { Cannon = false, Speed = SpeedCtrlType.none });
        battle.Run(0.1f);
        // a long boost hides the plane, too, until the boost ends
        Skirmish.Order(static now => now with { Speed = SpeedCtrlType.up });
        battle.Run(2.5f);
        Assert.Equal(InvisibleState.visible, State());
        battle.Run(1f);
        Assert.Equal(InvisibleState.invisible, State());
        Skirmish.Order(static now => now with { Speed = SpeedCtrlType.none });
        battle.Run(0.1f);
        Assert.Equal(InvisibleState.visible, State());
    }

    [Fact]
    public void AHoveringPlaneStandsStillAndUnseenUntilItsEnergyEnds()
    {
        Start(Hover);
        Press(1);
        battle.Run(5f);
        Assert.True(Plane.Speed() < 1f && Plane.invisibleState == InvisibleState.invisible, $"{Plane.Speed()} {Plane.invisibleState}");
        // Almost empties the energy, so hovering must end by itself within the next 3 seconds,
        // without another press.
        Plane.planeProperty.Energy = 1f;
        battle.Run(3f);
        Assert.True(Plane.Speed() > 10f && Plane.invisibleState == InvisibleState.visible && !((HoverBehaviour)Special).hovering);
    }

    [Fact]
    public void APlaneThatIsUnseenInSlowFlightStaysSoWhenItStops()
    {
        Start(Hover);
        Skirmish.Order(static now => now with { Speed = SpeedCtrlType.down });
        battle.Run(3f);
        Assert.Equal(InvisibleState.invisible, Plane.invisibleState);
        Press(1);
        // Slow flight has already hidden the plane. The run stops if it is seen for even one frame
        // while one reason for hiding gives way to the other.
        battle.Run(4f, () => Plane.invisibleState == InvisibleState.invisible);
        Assert.Equal((0f, InvisibleState.invisible), (MathF.Round(Plane.Speed()), Plane.invisibleState));
    }

    [Fact]
    public void AHoveringPlaneStaysUnseenWhenTheTimeOfItsGhostSkinEnds()
    {
        Start(Ghost, Hover);
        Press(1);
        battle.Run(0.5f);
        Press(2);
        // Ten seconds outlast the ghost skin. Its end must not uncover a plane that is hidden by
        // hovering as well.
        battle.Run(10f, () => Plane.invisibleState == InvisibleState.invisible);
        Assert.Equal((0f, InvisibleState.invisible), (MathF.Round(Plane.Speed()), Plane.invisibleState));
        Fire();
        battle.Run(0.1f);
        Assert.Equal(InvisibleState.visible, Plane.invisibleState);
    }

    [Fact]
    public void TanksGiveEnergyAndThenSpeed()
    {
        Start(Tanks, Rails);
        float most = Plane.planeProperty.MaxEnergy, speed = Plane.Speed();
        // The rails work without a press: six missiles are ready instead of the usual two.
        Assert.Equal((6, 6), (Plane.readyMissiles, Plane.Arms.Missiles.Rails.Count));
        Plane.planeProperty.Energy = 10f;
        Press(1);
        Press(1);
        battle.Run(0.1f);
        // Without the tanks the maximum is lower. The plane had only 10 left, and its energy must
        // end near 0 without becoming negative.
        Assert.True(Plane.planeProperty.MaxEnergy < most && Plane.planeProperty.Energy is >= 0f and < 1f && Plane.Speed() > speed + 30f);
        // The dropped tanks come from a pool and must be back in it about 5 seconds later.
        Assert.Equal(2, ObjectPoolMgr.Instance.Pools[FightConst.POOL_OIL_DROP].CountInUse);
        battle.Run(5.1f);
        Assert.Equal(0, ObjectPoolMgr.Instance.Pools[FightConst.POOL_OIL_DROP].CountInUse);
    }

    [Fact]
    public void APlaneThatFallsInASalvoLeavesNothingBehindAndTheNextBeginsAnew()
    {
        Start(Rockets, Volley);
        Press(2);
        Fire();
        battle.Run(0.1f);
        // The rockets start 0.1 s after the volley, which still has missiles to launch, so the
        // plane falls with both salvos unfinished.
        Press(1);
        Fire();
        battle.Run(0.1f);
        Plane.Damage("", 1e6f, DamageSource.Cannon, false);
        battle.Run(10f);
        Assert.Equal((0, 0),
            (ObjectPoolMgr.Instance.Pools[FightConst.POOL_MISSILE].CountInUse, ObjectPoolMgr.Instance.Pools[FightConst.POOL_ROCKET_SHELL].CountInUse));
        // The same battle goes on with a new plane. It must have full magazines and no weapon
        // selected, whatever the lost plane was doing.
        Start(Rockets, Volley);
        Assert.Equal((PlaneArms.None, 6, 4), (Plane.Arms.currentSpecialId, Special.Magazine.Ready, Plane.Arms.Special(2)!.Magazine.Ready));
        Assert.NotNull(Plane.targetLockerManager.GetAirTargets());
    }

    [Fact]
    public void NothingIsSpentInAPause()
    {
        Start(Jammer, Flock);
        TimeEx.PauseGame();
        Press(1);
        Press(2);
        // No time passes between the presses and the end of the pause, so this also fails if the
        // orders are merely kept and carried out afterwards.
        TimeEx.ResumeGame();
        battle.Run(0.1f);
        Assert.Equal((1, PlaneArms.None), (Special.Magazine.Ready, Plane.Arms.currentSpecialId));
    }

    [Fact]
    public void WhatTheTablesDoNotKnowIsLeftOut()
    {
        Start(5009999, Jammer);
        Press(1);
        Fire();
        battle.Run(0.2f);
        Assert.Null(Plane.Arms.Special(1));
        Assert.NotNull(Plane.Arms.Special(2));
        // The empty slot cannot be selected, so the launch order uses one of the two ordinary
        // missiles.
        Assert.Equal(1, Plane.readyMissiles);
    }

    /// <summary>Fires a missile at the player from an enemy plane behind.</summary>
    MisBehaviorWrap Threaten()
    {
        // The enemy is not added to ahead, so Fly does not carry it along with the player.
        UnitWrap enemy = battle.AddStill(3, Camps.Red, Plane.Object.ToWorld(new Vector3(0f, 0f, -700f)));
        return ((PlaneBehaviour)enemy.unitAction).MissileFire_Base(Plane.Object, enemy.Object, 300f);
    }
}
