/*
 * Uses each special weapon in a simulated match and checks that the other players hear of it, that
 * it ends once, and that the room finds little or nothing to object to in honest reports. Mostly a
 * SeatedPlayer fires from its own world, and a RawPlayer serves as witness or target. Where a raw
 * player takes part, a loop alternates its Step with a Match.Run of one pose, 1 / PoseSamples.Rate
 * seconds. Match.Run moves all worlds, so a test enters the world it needs again before it reads
 * or orders anything.
 */
using Saltwing.Rehearsal;
using Saltwing.Rooms;

namespace Saltwing.Rooms.Tests;

/// <summary>All special weapons work in multiplayer battles, and the room accepts the reports of honest players.</summary>
public sealed class SpecialWeaponTests(Xunit.Abstractions.ITestOutputHelper output)
{
    /// <summary>
    /// These numbers go to Match as special1 and special2. Take(1) and Take(2) then choose between
    /// the two.
    /// </summary>
    const int Flares = 5000001, Flock = 5000002, Firework = 5000004, Jammer = 5000005, HotRounds = 5000006, Wasp = 5000007, Rockets = 5000008, Chain = 5000012,
        Volley = 5000003, Ghost = 5000009, Lantern = 5000010, Tanks = 5000013, Rails = 5000014;

    /// <summary>
    /// The seated pilots keep flying by themselves here, and the test only listens to what they
    /// bring about. Each case covers two weapons in one battle.
    /// </summary>
    [Theory]
    [InlineData(Flares, Flock)]
    [InlineData(Jammer, Firework)]
    [InlineData(HotRounds, Wasp)]
    [InlineData(Rockets, Chain)]
    public void SpecialWeaponsWorkAmongPeople(int first, int second)
    {
        using var match = new Match(2, 4, guests: 1, special1: first, special2: second);
        var witness = new RawPlayer(match, match.Plan.Fighters[2]);
        var heard = new Dictionary<string, int>();
        // Up to 150 s of battle, or less if the room closes earlier.
        for (int i = 0; i < 150 * PoseSamples.Rate && match.Room is not null; i++)
        {
            // At speed 0 the witness sends its poses without flying into the fight.
            witness.Step(speed: 0f);
            match.Run(1.0 / PoseSamples.Rate);
        }
        // Counted by the name of the type, because SignOf gives the expected message as a name.
        foreach (RoomEvent news in witness.Heard)
            heard[news.GetType().Name] = heard.GetValueOrDefault(news.GetType().Name) + 1;
        // The counts are written out before the checks, so that a failure shows what was heard
        // instead.
        output.WriteLine(string.Join(", ", heard.Select(one => $"{one.Key} {one.Value}")));
        output.WriteLine(string.Join(", ", match.Room!.Seats.Select(seat => $"{seat.Who.Name} tricks {seat.Tricks}")));
        foreach (int special in (int[])[first, second])
            Assert.True(heard.ContainsKey(SignOf(special)), $"nobody has heard of {special}");
        // A few objections by the room are tolerated, as the battle runs freely. Where a test
        // controls the whole flight, it asks for 0.
        Assert.All(match.Room.Seats, seat => Assert.InRange(seat.Tricks, 0, 20));
    }

    /// <summary>A player fires as often as possible for a minute. Everything that the room accepts is sent to all players.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(Rails)]
    [InlineData(Flock)]
    [InlineData(Volley)]
    [InlineData(Firework)]
    [InlineData(Lantern)]
    [InlineData(Chain)]
    public void EveryMissileReachesTheOthers(int special)
    {
        using var match = new Match(1, 2, guests: 1, special1: special);
        var witness = new RawPlayer(match, match.Plan.Fighters[1]);
        SeatedPlayer pilot = match.Pilots[0];
        // The pilot does not act by himself, so the shots come from the loop below.
        pilot.Flies = false;
        pilot.World.Enter();
        int launched = 0;
        FightMgr.Inst!.Listen<MissileLaunched>(_ => launched++);
        for (int i = 0; i < 60 * PoseSamples.Rate; i++)
        {
            witness.Step();
            match.Run(1.0 / PoseSamples.Rate);
            pilot.World.Enter();
            // Without a plane there is nothing to fire, but time must still go on until he has one
            // again.
            if (pilot.Plane is not { } plane)
                continue;
            // The weapon is ordered until it is really in hand, and only later steps fire it. This
            // also covers a new plane. For 0 and Rails no switch is ordered, and what is in hand
            // is fired.
            if (special is not 0 and not Rails && plane.Arms.currentSpecialId != special)
                Skirmish.Order(static now => now.Take(1));
            else if (plane.Arms.InHand is { Magazine.Ready: > 0 } arm)
                arm.DoAction();
        }
        // The lower bound matters: with no launch at all, the next check would compare 0 with 0
        // and pass.
        Assert.InRange(launched, 4, 100);
        // Different weapons are announced by different messages, so all three kinds count as
        // launches.
        Assert.Equal(launched, witness.Heard.Count(static news => news is MissileRemote or MulMissileRemote or ChainMissileRemote));
    }

    /// <summary>An area missile explodes at the end of its flight, or in water. All machines show this when the room says so, and not before as well.</summary>
    [Theory]
    [InlineData(0f)]
    [InlineData(60f)]
    public void AFireworkExplodesOnceOnEachMachine(float pitch)
    {
        using var match = new Match(2, 2, special1: Firework);
        int bursts = 0;
        foreach (SeatedPlayer pilot in match.Pilots)
        {
            pilot.Flies = false;
            pilot.World.Enter();
            // Both machines add to the same counter.
            FightMgr.Inst!.Listen<Burst>(_ => bursts++);
        }
        match.Run(4);
        match.Pilots[0].World.Enter();
        MyPlaneBehaviour plane = match.Pilots[0].Plane!;
        // There is no target, so only the end of the flight or the water can set it off: level at
        // pitch 0, steeply down at 60.
        plane.FireMissileFromPose(null, plane.Object.Position, Space.Euler(pitch, plane.Object.EulerAngles.Y, 0f), 300f,
            AttributePack.MultiMissile(plane.PlaneName, $"{Firework}"));
        // Long enough for the missile to end in either case and for a second explosion to show up.
        match.Run(9);
        // With two pilots, 2 is right. If a machine also exploded the missile on its own account
        // before the room's word, there would be more.
        Assert.Equal(match.Pilots.Count, bursts);
    }

    /// <summary>An area missile touches a plane. If the plane evades it, it explodes at the end of its flight; otherwise the hit counts, even if the missile
    /// falls into the sea at the same moment.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AFireworkThatTouchesAPlaneExplodesOnce(bool isEvaded)
    {
        using var match = new Match(1, 2, guests: 1, special1: Firework);
        SeatedPlayer hunter = match.Pilots[0];
        var prey = new RawPlayer(match, match.Plan.Fighters[1]);
        hunter.Flies = false;
        hunter.World.Enter();
        int bursts = 0;
        FightMgr.Inst!.Listen<Burst>(_ => bursts++);
        // Checks the condition before each step and leaves the hunter's world entered, so that
        // both the condition and the code after the call read his game.
        void Fly(double seconds, Func<bool> goesOn)
        {
            for (int i = 0; i < seconds * PoseSamples.Rate && goesOn(); i++)
            {
                match.Run(1.0 / PoseSamples.Rate);
                prey.Step();
                hunter.World.Enter();
            }
        }

        // A hunter without a plane counts as still too far away. The flight ends within 800 of the
        // prey, or after 30 s.
        Fly(30, () => hunter.Plane is not { } own || Vector3.Distance(own.Object.Position, prey.Place) > 800f);
        MyPlaneBehaviour plane = hunter.Plane!;
        // The prey takes the heading in which the missile will be fired.
        prey.Heading = plane.Object.Rotation;
        // The target is the prey as the hunter's machine shows it, which may differ a little from
        // where the prey really is.
        MisBehaviorWrap missile = plane.FireMissileFromPose(FightUnitsInfo.Instance.enemyUnitMangerList[0].Object, plane.Object.Position, plane.Object.Rotation,
            300f, AttributePack.MultiMissile(plane.PlaneName, $"{Firework}"));
        // The position is set when the missile touches its target in the hunter's game. That is
        // not yet the explosion.
        Fly(5, () => missile.hitedPos is null);
        Assert.NotNull(missile.hitedPos);
        if (isEvaded)
        {
            // A turn by 1 radian, about 57 degrees, takes the prey off the missile's course before
            // it answers with the number of the missile.
            prey.Heading *= Quaternion.CreateFromAxisAngle(Vector3.UnitY, 1f);
            prey.Client.Raise(new RangeMissileHit { missileViewId = missile.missileId, targetId = prey.View, serverTime = match.Net.Now });
        }
        else
            missile.Object.Position = missile.Object.Position with { Y = -10f };
        // The condition is always true, so all nine seconds pass and a late second explosion is
        // counted too.
        Fly(9, static () => true);
        Assert.Equal(1, bursts);
        // An evaded missile still explodes, but its result names no targets. Otherwise it names at
        // least one.
        Assert.Equal(isEvaded, Assert.Single(prey.All<RangeMissileBombResult>()).targetViewIds.Length == 0);
    }

    /// <summary>Missiles react to flares and jammers on all machines, so the room must pass on every use, also over a bad connection.</summary>
    [Theory]
    [InlineData(Flares)]
    [InlineData(Jammer)]
    public void EveryDistractionReachesTheOthers(int special)
    {
        const int Seconds = 100;
        using var match = new Match(1, 2, quality: new LineQuality(0.075, 0.01, 0.05), guests: 1, special1: special);
        var witness = new RawPlayer(match, match.Plan.Fighters[1]);
        SeatedPlayer pilot = match.Pilots[0];
        pilot.Flies = false;
        pilot.World.Enter();
        int used = 0;
        FightMgr fight = FightMgr.Inst!;
        fight.Listen<FlaresReleased>(_ => used++);
        // Flares and jammers are told in different ways. One counter serves both, since each case
        // carries only one of them.
        fight.Listen(Constant.MSG_MissileJamming, _ => used++);
        for (int i = 0; i < Seconds * PoseSamples.Rate; i++)
        {
            witness.Step(speed: 0f);
            match.Run(1.0 / PoseSamples.Rate);
            pilot.World.Enter();
            // The weapon is used straight from its slot, without taking it in hand first. A step
            // without a plane or without a ready charge is skipped.
            if (pilot.Plane?.Arms.Special(1) is { Magazine.Ready: > 0 } arm)
                arm.DoAction();
        }
        // A use in the last step is still on its way. This second and one more Step let it reach
        // the witness before the counts are compared.
        match.Run(1);
        witness.Step(speed: 0f);
        // Rules out that the counts agree only because nothing was used.
        Assert.InRange(used, 5, 100);
        Assert.Equal(used, witness.Heard.Count(static news => news is FlameTracerFireRemote or MissileJammingRemote));
    }

    /// <summary>The room refuses positions that a plane cannot reach, so it must know the speed of each plane.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(Tanks)]
    public void TheRoomKnowsHowFastAPlaneIs(int special)
    {
        using var match = new Match(1, 2, special1: special);
        SeatedPlayer pilot = match.Pilots[0];
        pilot.Flies = false;
        match.Run(3);
        pilot.World.Enter();
        // Tanks are taken in hand first, so that the comparison covers the speed that they give.
        if (special != 0)
            Skirmish.Order(static now => now.Take(1));
        // The left side is what the pilot's own game allows, the right side what the room reckons
        // with. Seat 0 is his.
        Assert.Equal(pilot.Plane!.Get<SpeedCtrl>()!.maxSpeed, match.Room!.Seats[0].Who.Numbers.TopSpeed, 0.1f);
    }

    /// <summary>Two planes fly at each other, and one is cloaked. Only a plane with a Lantern can lock and hit it.</summary>
    [Theory]
    [InlineData(Rails, false)]
    [InlineData(Lantern, true)]
    public void ALanternFindsWhomNobodyElseSees(int special, bool finds)
    {
        using var match = new Match(2, 2, special1: special, special2: Ghost);
        (SeatedPlayer hunter, SeatedPlayer hidden) = (match.Pilots[0], match.Pilots[1]);
        hunter.Flies = hidden.Flies = false;
        // Stays at the largest value until an enemy is seen, so the approach does not end too
        // early.
        float distance = float.MaxValue;
        match.Run(30, () =>
        {
            hunter.World.Enter();
            // The pattern fits only a list with exactly one enemy. Otherwise the last distance is
            // kept.
            if (hunter.Plane is { } plane && FightUnitsInfo.Instance.enemyUnitMangerList is [var enemy])
                distance = Vector3.Distance(plane.Object.Position, enemy.Object.Position);
            return distance > 2600f;
        });
        hidden.World.Enter();
        // The second special is Ghost, so this cloaks the plane. The half second after it lets the
        // hunter's machine learn of the cloak before he searches.
        Skirmish.Order(static now => now.Take(2));
        match.Run(0.5);
        hunter.World.Enter();
        if (finds)
            Skirmish.Order(static now => now.Take(1));
        bool locked = false;
        match.Run(4, () =>
        {
            hunter.World.Enter();
            // Once true it stays true, and the run ends at once. Without a plane or a target the
            // pattern is false.
            locked |= hunter.Plane?.targetLockerManager.GetAirTargets() is { Count: > 0 };
            return !locked;
        });
        Assert.Equal(finds, locked);
        if (!finds)
            return;
        // Hull enters the world of the hidden player, so the hunter's world must be entered again
        // before he fires.
        float hp = Hull(hidden);
        hunter.World.Enter();
        hunter.Plane!.Arms.InHand.DoAction();
        // Stops as soon as the value changes, or after four seconds.
        match.Run(4, () => Hull(hidden) == hp);
        Assert.True(Hull(hidden) < hp);

        // The shield is added because a hit may be taken by it alone: 100 and 50 make 150, and
        // losing 20 of the shield gives 130. A player without a plane counts as 0, so a shot that
        // destroys him passes as well.
        static float Hull(SeatedPlayer pilot)
        {
            pilot.World.Enter();
            return pilot.Plane is { planeProperty: { } own } ? own.Hp + own.Shield : 0f;
        }
    }

    /// <summary>In the player's game, the drone touches the plane. In its owner's game it has missed, and may still hit later.</summary>
    [Fact]
    public void ADroneFliesOnUntilTheRoomEndsIt()
    {
        using var match = new Match(1, 2, guests: 1, special1: Wasp);
        var owner = new RawPlayer(match, match.Plan.Fighters[1]);
        SeatedPlayer prey = match.Pilots[0];
        prey.Flies = false;
        int number = 0;
        float nearest = float.MaxValue;
        // Ends when the owner hears of the explosion, or after 25 s.
        for (int i = 0; i < 25 * PoseSamples.Rate && !owner.All<SpecialUAVBomb>().Any(); i++)
        {
            // Holds at one step only, six seconds into the match, so a single drone is created.
            if (i == 6 * PoseSamples.Rate)
            {
                number = owner.Client.ActorNumber * 1000 + 500;
                owner.Client.Raise(new CreateSpecialUAVSend { configId = $"{Wasp}", viewId = number, position = owner.Place, serverTime = match.Net.Now });
            }
            prey.World.Enter();
            // Until the chase is announced, the drone need not be known in the prey's world.
            if (owner.All<SpecialUAVTrack>().Any())
            {
                SpecialUAVInterceptAction drone = NetView.Find(number)!.Get<SpecialUAVInterceptAction>()!;
                // Must hold at each step, also while the drone touches the plane. If the prey's
                // game ended it by itself, the owner's later hit would find nothing.
                Assert.True(drone.canHit);
                nearest = MathF.Min(nearest, Vector3.Distance(drone.Object.Position, prey.Plane!.Object.Position));
            }
            match.Run(1.0 / PoseSamples.Rate);
            owner.Step();
        }
        // Proves that the drone really came close, without which the check of canHit would say
        // little. If there was no chase, nearest is still the largest value and this fails.
        Assert.InRange(nearest, 0f, 20f);
    }

    /// <summary>Meanwhile the room has seen the plane elsewhere, but in the player's game the drone is already used up.</summary>
    [Fact]
    public void ShotsDuringAnInterruptionStillCount()
    {
        using var match = new Match(0, 2, guests: 2, special1: Wasp);
        RawPlayer pilot = new(match, match.Plan.Fighters[0]), other = new(match, match.Plan.Fighters[1]);
        void Fly(double seconds)
        {
            for (int i = 0; i < seconds * PoseSamples.Rate; i++)
            {
                // The constant turn takes the plane away from the straight line on which it was
                // last heard.
                pilot.Heading *= Quaternion.CreateFromAxisAngle(Vector3.UnitY, 0.06f);
                pilot.Step();
                other.Step();
                match.Run(1.0 / PoseSamples.Rate);
            }
        }

        Fly(3);
        // The stall lasts three seconds. Both shots are fired after two, and the next flight ends
        // one second after the line is free again.
        pilot.Stall(match.Net.Now + 3);
        Fly(2);
        int number = pilot.Client.ActorNumber * 1000 + 500;
        string payload = new NetMisPro { misPro = new MisAttribute { id = WeaponAttrMgr.FreeMissile, speed = 300f, survivalTime = 3f }, viewID = number }.ToString();
        // Place and time are those of the moment of firing, while the message itself arrives only
        // after the stall.
        pilot.Client.Raise(new MissileRemote
        {
            viewId = pilot.View, missileViewId = number, payload = payload, muzzlePosition = pilot.Place, serverTime = match.Net.Now,
        });
        // The drone takes the next number, so that the two shots can be told apart.
        pilot.Client.Raise(new CreateSpecialUAVSend { configId = $"{Wasp}", viewId = number + 1, position = pilot.Place, serverTime = match.Net.Now });
        Fly(2);
        // Each shot must arrive once: neither lost in the stall nor repeated after it.
        Assert.Equal(number, Assert.Single(other.All<MissileRemote>()).missileViewId);
        Assert.Equal(number + 1, Assert.Single(other.All<CreateSpecialUAVResult>()).viewId);
        // Late reports are no offence, so not a single one may be held against the pilot.
        Assert.Equal(0, match.Room!.Seats[0].Tricks);
    }

    /// <summary>The machine of the shooter plays the sounds of its own shots.</summary>
    [Theory]
    [InlineData(false, true, SoundKey.RoundHitPlayer)]
    [InlineData(false, false, SoundKey.RoundHitUnit)]
    [InlineData(true, true, SoundKey.RocketHitPlayer)]
    [InlineData(true, false, SoundKey.RocketHitUnit)]
    public void AHitSoundsLikeItsWeapon(bool isRocket, bool isOwn, string sound)
    {
        using var match = new Match(1, 4);
        match.Run(2);
        SeatedPlayer pilot = match.Pilots[0];
        pilot.World.Enter();
        UnitBehaviour target = isOwn ? pilot.Plane! : FightUnitsInfo.Instance.enemyUnitMangerList[0].unitAction;
        var heard = new List<string>();
        // Listening starts after the two seconds of battle, so earlier sounds are not in the list.
        pilot.Room.Listen<Heard>(noise => heard.Add(noise.Sound));
        int view = target.Get<NetView>()!.ViewId;
        // Neither result names an attacker, so the hit is not one of the pilot's own shots.
        RoomServiceCustomEvent.OnEventReceived(isRocket
            ? new RocketShellHitResult { damage = 5f, targetViewId = view }
            : new CannonHitResult { damage = 5f, targetViewId = view });
        // The whole list is compared, so a second sound for the same hit would fail.
        Assert.Equal([sound], heard);
    }

    /// <summary>
    /// Names the message that proves a weapon at work. For Firework, HotRounds and Wasp this is the
    /// effect and not the launch. Chain falls to the last arm, as would any number without an arm
    /// of its own, so a weapon added to the test above needs one here.
    /// </summary>
    static string SignOf(int special) => special switch
    {
        Flares => nameof(FlameTracerFireRemote),
        Flock => nameof(MulMissileRemote),
        Firework => nameof(RangeMissileBombResult),
        Jammer => nameof(MissileJammingRemote),
        HotRounds => nameof(CannonHitResult),
        Wasp => nameof(SpecialUAVBomb),
        Rockets => nameof(RocketShellFireRemote),
        _ => nameof(ChainMissileRemote),
    };
}
