using Saltwing.Rehearsal;
using Saltwing.Rooms;

namespace Saltwing.Rooms.Tests;

/// <summary>Everything that one machine reports must be visible on all others: hits on strongholds and drones, shots, and cloaked planes.</summary>
public sealed class SharedSightTests
{
    const int Duel = 10001, Strongholds = 10004, Firework = 5000004, Wasp = 5000007, Rockets = 5000008, Cloak = 5000009, OwlEye = 5000011;

    static void Fly(Match match, double seconds, RawPlayer[] all, Action? each = null)
    {
        for (int i = 0; i < seconds * PoseSamples.Rate; i++)
        {
            foreach (RawPlayer player in all)
                player.Step();
            each?.Invoke();
            match.Run(1.0 / PoseSamples.Rate);
        }
    }

    static void Aim(RawPlayer player, Vector3 at) => player.Heading = Space.Look(at - player.Place);

    /// <summary>All players must see the same damage of a stronghold, whatever has hit it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AllPlayersHearOfHitsOnStrongholds(bool rockets)
    {
        using var match = new Match(0, 2, Strongholds, guests: 2, special1: Rockets);
        RawPlayer[] all = [new(match, match.Plan.Fighters[0]), new(match, match.Plan.Fighters[1])];
        (RawPlayer shooter, RawPlayer other) = (all[0], all[1]);
        Fly(match, 8, all);
        CreateStrongHold hold = other.All<CreateStrongHold>().First();
        while (Vector3.Distance(shooter.Place, hold.position) > 1200f)
            Fly(match, 0.25, all, () => Aim(shooter, hold.position));
        shooter.Client.Raise(rockets
            ? new RocketShellHit { targetId = hold.holdId, targetPos = hold.position, fireId = shooter.Who.User, targetKind = 2 }
            : new CannonHit { targetId = hold.holdId, targetPos = hold.position, fireId = shooter.Who.User, targetKind = 2 });
        Fly(match, 0.5, all);
        Assert.Contains(other.Heard, news => news switch
        {
            RocketShellHitResult hit => rockets && hit.targetViewId == hold.holdId && hit.damage > 0f,
            CannonHitResult hit => !rockets && hit.targetViewId == hold.holdId && hit.damage > 0f,
            _ => false,
        });
    }

    [Fact]
    public void APlaneCanShootDownTheDroneThatChasesIt()
    {
        using var match = new Match(0, 2, guests: 2, special1: Wasp);
        RawPlayer[] all = [new(match, match.Plan.Fighters[0]), new(match, match.Plan.Fighters[1])];
        (RawPlayer owner, RawPlayer chased) = (all[0], all[1]);
        Fly(match, 1, all);
        while (Vector3.Distance(owner.Place, chased.Place) > 1300f)
            Fly(match, 0.25, all);
        int drone = owner.Client.ActorNumber * 1000 + 500;
        owner.Client.Raise(new CreateSpecialUAVSend { userId = owner.Who.User, configId = $"{Wasp}", viewId = drone, position = owner.Place });
        Fly(match, 1.5, all, () => Aim(chased, owner.Place));
        Fly(match, 2, all, () =>
            chased.Client.Raise(new CannonHit
            {
                targetId = drone, targetPos = chased.Place + Vector3.Transform(new(0f, 0f, 300f), chased.Heading), fireId = chased.Who.User, targetKind = 3,
            }));
        Assert.True(Assert.Single(owner.All<SpecialUAVBomb>()).noDamage);
        Assert.Contains(owner.All<CannonHitResult>(), hit => hit.targetViewId == drone);
    }

    /// <summary>Each machine shows the planes of others a little later than their own. A drone explodes at the plane that it damages, not behind it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ADroneBurstsAtThePlaneThatItHurts(bool isOwn) => CheckBurst(isOwn, static target => new SpecialUAVBomb
    {
        uavViewId = 1, attackerId = 1, bombPos = target.Object.Position - target.Object.Forward * 150f,
        targetViewIds = [target.Get<NetView>()!.ViewId], damages = [5f],
    });

    [Fact]
    public void ADroneBurstsOnAllMachinesWhereItsOwnerSawIt()
    {
        using var match = new Match(1, 2, guests: 1, special1: Wasp);
        SeatedPlayer watcher = match.Pilots[0];
        watcher.Flies = false;
        var owner = new RawPlayer(match, match.Plan.Fighters[1]);
        Fly(match, 2, [owner]);
        int drone = owner.Client.ActorNumber * 1000 + 500;
        owner.Client.Raise(new CreateSpecialUAVSend { configId = $"{Wasp}", viewId = drone, position = owner.Place, serverTime = match.Net.Now });
        Fly(match, 1, [owner]);
        watcher.World.Enter();
        var splashes = new List<Vector3>();
        watcher.Room.Listen<Burst>(burst => splashes.Add(burst.Kind == FightConst.POOL_MIS_WATER_EXPLOSION ? burst.At : default));
        Vector3 sea = owner.Place with { Y = owner.Place.Y - 100f };
        owner.Client.Raise(new SpecialUAVTrackHit { uavViewId = drone, inWater = true, position = sea });
        Fly(match, 0.5, [owner]);
        Assert.Equal(sea, Assert.Single(splashes));
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void ADroneDoesNotFindACloakedPlane(bool hides, int chases)
    {
        using var match = new Match(0, 2, guests: 2, special1: Wasp, special2: Cloak);
        RawPlayer[] all = [new(match, match.Plan.Fighters[0]), new(match, match.Plan.Fighters[1])];
        (RawPlayer owner, RawPlayer prey) = (all[0], all[1]);
        Fly(match, 1, all);
        prey.Client.Raise(new InvisibleStateOpe { userId = prey.Who.User, viewId = prey.View, on = hides });
        owner.Client.Raise(new CreateSpecialUAVSend
        {
            configId = $"{Wasp}", viewId = owner.Client.ActorNumber * 1000 + 500, position = owner.Place, serverTime = match.Net.Now,
        });
        Fly(match, 3, all);
        Assert.Equal(chases, owner.All<SpecialUAVTrack>().Count());
    }

    [Fact]
    public void APlayerWhoReturnsSeesTheDroneThatChasesHim()
    {
        using var match = new Match(0, 2, guests: 2, special1: Wasp);
        RawPlayer owner = new(match, match.Plan.Fighters[0]), gone = new(match, match.Plan.Fighters[1]);
        Fly(match, 1, [owner, gone]);
        int drone = owner.Client.ActorNumber * 1000 + 500;
        owner.Client.Raise(new CreateSpecialUAVSend { configId = $"{Wasp}", viewId = drone, position = owner.Place, serverTime = match.Net.Now });
        Fly(match, 1.5, [owner, gone]);
        var back = new RawPlayer(match, match.Plan.Fighters[1]);
        Fly(match, 0.5, [owner, back]);
        Assert.Equal(drone, Assert.Single(back.All<CreateSpecialUAVResult>()).viewId);
        Assert.Equal(drone, Assert.Single(back.All<SpecialUAVTrack>()).uavViewId);
    }

    [Fact]
    public void APlayerWhoReturnsSeesADroneWhereItIs()
    {
        using var match = new Match(3, 4, special1: Wasp);
        SeatedPlayer owner = match.Pilots[0], back = match.Pilots[2];
        foreach (SeatedPlayer pilot in match.Pilots)
            pilot.Flies = false;
        match.Run(4);
        owner.World.Enter();
        BattleRules.Now.Drops(owner.Plane!, $"{Wasp}", owner.Plane!.Object.Position);
        match.Run(4);
        back.Reconnect();
        match.Run(1);
        Assert.InRange(Vector3.Distance(DroneSeenBy(owner), DroneSeenBy(back)), 0f, 100f);

        static Vector3 DroneSeenBy(SeatedPlayer pilot)
        {
            pilot.World.Enter();
            return NetView.All.Single(static view => view.Get<SpecialUAVInterceptAction>() is not null).Object.Position;
        }
    }

    /// <summary>The copy of a missile must have the same target as the missile itself.</summary>
    [Fact]
    public void MissilesAtStrongholdsFlyThereOnAllMachines()
    {
        using var match = new Match(1, 2, Strongholds, guests: 1);
        (int missile, int hold) = FireAtStronghold(match);
        Assert.Equal($"{hold}", RoomMissiles.Find(missile)?.target?.Name);
    }

    /// <summary>They would keep planes of the battle in memory until the next one.</summary>
    [Fact]
    public void MissilesInFlightAreForgottenAfterTheBattle()
    {
        using var match = new Match(1, 2, Strongholds, guests: 1);
        (int missile, _) = FireAtStronghold(match);
        Assert.NotNull(RoomMissiles.Find(missile));
        FightMgr.Inst!.Object.Destroy();
        match.Pilots[0].World.Step(0.02f);
        Assert.Null(RoomMissiles.Find(missile));
    }

    /// <summary>Lets a guest fire a missile at a stronghold, and goes to the other player's game.</summary>
    /// <returns>numbers of the missile and the stronghold</returns>
    static (int Missile, int Hold) FireAtStronghold(Match match)
    {
        SeatedPlayer watcher = match.Pilots[0];
        watcher.Flies = false;
        var shooter = new RawPlayer(match, match.Plan.Fighters[1]);
        Fly(match, 10, [shooter]);
        int hold = shooter.All<CreateStrongHold>().First().holdId, missile = shooter.Client.ActorNumber * 1000 + 500;
        string payload = new NetMisPro { misPro = new MisAttribute { id = WeaponAttrMgr.FreeMissile, speed = 300f, survivalTime = 3f, rotAnglePerSec = 10f,
            limitAngle = 30f }, target = $"{hold}", viewID = missile }.ToString();
        shooter.Client.Raise(new MissileRemote
        {
            viewId = shooter.View, missileViewId = missile, payload = payload, muzzlePosition = shooter.Place, muzzleRotation = shooter.Heading,
            serverTime = match.Net.Now, launchSpeed = 200f,
        });
        Fly(match, 0.3, [shooter]);
        watcher.World.Enter();
        return (missile, hold);
    }

    /// <summary>A pilot who fires in short bursts to keep his gun cool can go on for longer than one long burst lasts.</summary>
    [Fact]
    public void OthersSeeShortBurstsAsLongAsTheyGoOn()
    {
        const double Burst = 0.15, Rest = 0.1, Seconds = 8;
        using var match = new Match(2, 2, Duel);
        (SeatedPlayer gunner, SeatedPlayer watcher) = (match.Pilots[0], match.Pilots[1]);
        gunner.Flies = watcher.Flies = false;
        match.Run(4);
        watcher.World.Enter();
        double begun = match.Time, last = begun;
        FightMgr.Inst!.Listen<RoundFired>(_ => last = match.Time);
        match.Run(Seconds, () =>
        {
            gunner.World.Enter();
            Skirmish.Order(now => now with { Cannon = (match.Time - begun) % (Burst + Rest) < Burst });
            return true;
        });
        Assert.Equal(begun + Seconds, last, 0.5);
    }

    /// <summary>The pilot cannot tell the others any more that the trigger is released.</summary>
    [Fact]
    public void APlaneCeasesFireWhenItsPilotIsNoLongerHeard()
    {
        using var match = new Match(2, 2, Duel);
        (SeatedPlayer gunner, SeatedPlayer watcher) = (match.Pilots[0], match.Pilots[1]);
        gunner.Flies = watcher.Flies = false;
        match.Run(4);
        gunner.World.Enter();
        Skirmish.Order(static now => now with { Cannon = true });
        match.Run(0.5);
        gunner.Freeze();
        double gone = match.Time, last = 0;
        watcher.World.Enter();
        FightMgr.Inst!.Listen<RoundFired>(_ => last = match.Time);
        match.Run(4);
        Assert.InRange(last - gone, 0.5, 1.5);
    }

    [Fact]
    public void APlaneFiresOnWhenItsPilotIsHeardAgain()
    {
        const double Pause = 1.5;
        using var match = new Match(2, 2, Duel);
        (SeatedPlayer gunner, SeatedPlayer watcher) = (match.Pilots[0], match.Pilots[1]);
        gunner.Flies = watcher.Flies = false;
        match.Run(4);
        int rounds = 0;
        watcher.World.Enter();
        FightMgr.Inst!.Listen<RoundFired>(_ => rounds++);
        gunner.World.Enter();
        Skirmish.Order(static now => now with { Cannon = true });
        match.Run(0.2);
        gunner.Line.StandsUntil = match.Net.Now + Pause;
        match.Run(Pause + 0.1);
        int before = rounds;
        match.Run(0.5);
        Assert.InRange(rounds - before, 3, 30);
    }

    /// <param name="pace">steps per frame of the other machine. If it is slow, the start and the end of the fire arrive in one frame.</param>
    [Theory]
    [InlineData(2)]
    [InlineData(10)]
    public void OthersSeeEachTapOnTheTriggerOnce(int pace)
    {
        const int Taps = 10;
        using var match = new Match(2, 2, Duel);
        (SeatedPlayer gunner, SeatedPlayer watcher) = (match.Pilots[0], match.Pilots[1]);
        gunner.Flies = watcher.Flies = false;
        watcher.Pace = pace;
        match.Run(4);
        int fired = 0, seen = 0;
        gunner.World.Enter();
        FightMgr.Inst!.Listen<RoundFired>(_ => fired++);
        watcher.World.Enter();
        FightMgr.Inst!.Listen<RoundFired>(_ => seen++);
        double begun = match.Time;
        match.Run(Taps, () =>
        {
            gunner.World.Enter();
            Skirmish.Order(now => now with { Cannon = (match.Time - begun) % 1 < 0.05 });
            return true;
        });
        Assert.Equal((Taps, Taps), (fired, seen));
    }

    /// <summary>The aiming ring, the warning of collisions, robots that evade and falling wrecks depend on the speed of the other planes.</summary>
    [Theory]
    [InlineData(0f)]
    [InlineData(40f)]
    public void APlaneIsAsFastOnAllMachines(float slowedBy)
    {
        using var match = new Match(2, 2, Duel);
        (SeatedPlayer flier, SeatedPlayer watcher) = (match.Pilots[0], match.Pilots[1]);
        flier.Flies = watcher.Flies = false;
        match.Run(4);
        Original().SpeedReducePer(slowedBy, 10f);
        Copy().SpeedReducePer(slowedBy, 10f);
        match.Run(4);
        Assert.Equal(Original().Speed(), Copy().Speed(), 15f);

        UnitBehaviour Original()
        {
            flier.World.Enter();
            return flier.Plane!;
        }

        UnitBehaviour Copy()
        {
            watcher.World.Enter();
            return Assert.Single(FightUnitsInfo.Instance.enemyUnitMangerList).unitAction;
        }
    }

    [Fact]
    public void GunPodsFireWithTheGunOnAllMachines()
    {
        using var match = new Match(1, 2, guests: 1);
        SeatedPlayer watcher = match.Pilots[0];
        watcher.Flies = false;
        var shooter = new RawPlayer(match, match.Plan.Fighters[1]);
        Fly(match, 2, [shooter]);
        int plain = 0, hot = 0;
        watcher.World.Enter();
        watcher.Room.Listen<RoundFired>(round => _ = round.Round.Get<BulletBehaviour>()!.IsSpecial ? hot++ : plain++);
        var gun = new CannAttribute { speed = 900f, fireRange = 900f, bulletSize = 3f, frequency = 0.1f, specialLoaded = true };
        shooter.Client.Raise(new CannonRemote { viewId = shooter.View, attribute = gun.ToString(), timeLeft = 1f });
        Fly(match, 1.5, [shooter]);
        Assert.InRange(plain, 9, 11);
        Assert.Equal(2 * plain, hot);
    }

    /// <summary>The crosshair confirms the hits of the player's gun, also where the server decides them.</summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void APilotIsToldOfTheHitsOfHisGun(bool isOwn, int expected)
    {
        using var match = new Match(1, 2, guests: 1);
        SeatedPlayer pilot = match.Pilots[0];
        pilot.Flies = false;
        var other = new RawPlayer(match, match.Plan.Fighters[1]);
        Fly(match, 2, [other]);
        pilot.World.Enter();
        int told = 0, own = pilot.Plane!.Get<NetView>()!.ViewId;
        pilot.Room.Listen<RoundHit>(hit => told += hit.Shooter == pilot.Plane ? 1 : 0);
        RoomServiceCustomEvent.OnEventReceived(new CannonHitResult
        {
            damage = 5f, attackerId = (isOwn ? pilot.Who : other.Who).User, targetViewId = isOwn ? other.View : own,
        });
        Assert.Equal(expected, told);
    }

    /// <summary>The machine of a player who returns does not know the rounds that are in the air already.</summary>
    [Fact]
    public void APlayerWhoReturnsFeelsTheHitsOfAStronghold()
    {
        using var match = new Match(2, 2, Strongholds);
        SeatedPlayer back = match.Pilots[1];
        match.Run(2);
        back.Reconnect();
        match.Run(1);
        back.World.Enter();
        int felt = 0;
        back.Room.Listen(FightConst.PLAYER_CANNON_HIT, () => felt++);
        RoomServiceCustomEvent.OnEventReceived(new CannonHitResult
        {
            damage = 5f, attackerId = RoomServiceStrongHold.holdDic.Keys.First(), targetViewId = back.Plane!.Get<NetView>()!.ViewId,
        });
        Assert.Equal(1, felt);
    }

    /// <summary>A player's machine also runs robots and strongholds. It knows their hits before the server reports them back.</summary>
    [Theory]
    [InlineData(Duel)]
    [InlineData(Strongholds)]
    public void EachHitIsFeltOnce(int mode)
    {
        using var match = new Match(1, 2, mode, new LineQuality(0.04));
        SeatedPlayer pilot = match.Pilots[0];
        match.Run(2);
        pilot.World.Enter();
        int felt = 0, hits = 0;
        pilot.Room.Listen(FightConst.PLAYER_CANNON_HIT, () => felt++);
        Action<RoomEvent> obey = pilot.Room.Client.Told!;
        pilot.Room.Client.Told = news =>
        {
            hits += news is CannonHitResult hit && hit.targetViewId == pilot.Plane?.Get<NetView>()?.ViewId ? 1 : 0;
            obey(news);
        };
        match.Run(120, () => hits < 10);
        Assert.Equal(10, hits);
        Assert.InRange(felt, 10, 13);
    }

    /// <summary>The area missile is usually in the ground when the server confirms the hit.</summary>
    /// <param name="seconds">flight of the missile's copy</param>
    [Theory]
    [InlineData(0.5f)]
    [InlineData(5f)]
    public void AFireworkExplodesOnceAtAStronghold(float seconds)
    {
        using var match = new Match(1, 2, Strongholds, guests: 1, special1: Firework);
        SeatedPlayer watcher = match.Pilots[0];
        watcher.Flies = false;
        var shooter = new RawPlayer(match, match.Plan.Fighters[1]);
        Fly(match, 8, [shooter]);
        CreateStrongHold hold = shooter.All<CreateStrongHold>().First();
        while (Vector3.Distance(shooter.Place, hold.position) > 900f)
            Fly(match, 0.25, [shooter], () => Aim(shooter, hold.position));
        watcher.World.Enter();
        int bursts = 0, missile = shooter.Client.ActorNumber * 1000 + 500;
        watcher.Room.Listen<Burst>(burst => bursts += burst.Kind == FightConst.POOL_MIS_EXPLOSION_RANGE ? 1 : 0);
        MultiMisAttribute firework = AttributePack.MultiMissile(shooter.Who.Plane, $"{Firework}");
        firework.survivalTime = seconds;
        shooter.Client.Raise(new MulMissileRemote
        {
            viewId = shooter.View, missileViewId = missile, payload = new NetMisPro { misPro = firework, viewID = missile }.ToString(),
            muzzlePosition = shooter.Place, muzzleRotation = Space.Euler(-30f, 0f, 0f), serverTime = match.Net.Now, launchSpeed = 300f,
        });
        Fly(match, 2, [shooter], () => shooter.Heading = Quaternion.Identity);
        shooter.Client.Raise(new RangeMissileHit
        {
            hit = true, fromShooter = true, missileViewId = missile, targetId = hold.holdId, targetKind = 2, targetPos = hold.position,
            serverTime = match.Net.Now,
        });
        Fly(match, 0.5, [shooter]);
        Assert.Equal(1, bursts);
        Assert.Contains(shooter.All<MissileHitResult>(), hit => hit.targetViewId == hold.holdId);
    }

    /// <summary>The machine of a player who was away does not know the missiles that were launched meanwhile.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(false, true)]
    public void HitsByUnknownMissilesAreSeen(bool isOwn, bool chain) => CheckBurst(isOwn, target =>
    {
        int view = target.Get<NetView>()!.ViewId;
        return chain
            ? new ChainMissileHitResult { hit = true, damage = 5f, missileViewId = 1, targetViewId = view, missileEnds = true }
            : new MissileHitResult { hit = true, damage = 5f, missileViewId = 1, targetViewId = view };
    });

    /// <summary>A player must see an explosion at the plane that the server reports as hit.</summary>
    /// <param name="isOwn">whether it is the player's plane or that of another player</param>
    static void CheckBurst(bool isOwn, Func<UnitBehaviour, RoomEvent> hit)
    {
        using var match = new Match(1, 2, guests: 1);
        SeatedPlayer pilot = match.Pilots[0];
        pilot.Flies = false;
        var other = new RawPlayer(match, match.Plan.Fighters[1]);
        Fly(match, 2, [other]);
        pilot.World.Enter();
        UnitBehaviour target = isOwn ? pilot.Plane! : FightUnitsInfo.Instance.enemyUnitMangerList[0].unitAction;
        var bursts = new List<Vector3>();
        pilot.Room.Listen<Burst>(burst => bursts.Add(burst.At));
        RoomServiceCustomEvent.OnEventReceived(hit(target));
        Assert.InRange(Vector3.Distance(target.Object.Position, Assert.Single(bursts)), 0f, 20f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ADestroyedStrongholdStrengthensTheTeamForAWhile(bool crashes)
    {
        using var match = new Match(0, 2, Strongholds, guests: 2);
        RawPlayer shooter = new(match, match.Plan.Fighters[0]), other = new(match, match.Plan.Fighters[1]);
        Fly(match, 8, [shooter, other]);
        CreateStrongHold hold = other.All<CreateStrongHold>().First();
        while (Vector3.Distance(shooter.Place, hold.position) > 1200f)
            Fly(match, 0.25, [shooter, other], () => Aim(shooter, hold.position));
        void Hover(double seconds, Action? each = null)
        {
            for (int i = 0; i < seconds * PoseSamples.Rate; i++)
            {
                shooter.Step(speed: 0f);
                other.Step(speed: 0f);
                each?.Invoke();
                match.Run(1.0 / PoseSamples.Rate);
            }
        }

        for (int i = 0; i < 300 && !other.All<SendCrashStrongHold>().Any(); i++)
            Hover(1, () => shooter.Client.Raise(new CannonHit
            {
                targetId = hold.holdId, targetPos = hold.position, fireId = shooter.Who.User, targetKind = 2,
            }));
        Hover(0.5);
        Assert.Equal((true, $"{shooter.Who.User}"), (other.All<TeamBuff>().Last().on, other.All<TeamBuff>().Last().userId));
        if (crashes)
            shooter.Client.Raise(new PlaneCrash { viewId = shooter.View });
        Hover(crashes ? 0.5 : 31);
        Assert.False(other.All<TeamBuff>().Last().on);
    }

    [Theory]
    [InlineData(0, InvisibleState.invisible)]
    [InlineData(OwlEye, InvisibleState.invisibleBeAnti)]
    public void ACloakedPlaneThatOnePlayerDetectsIsVisibleToHisTeam(int carried, InvisibleState expected)
    {
        using var match = new Match(0, 2, guests: 2, special1: carried, special2: Cloak);
        RawPlayer[] all = [new(match, match.Plan.Fighters[0]), new(match, match.Plan.Fighters[1])];
        Fly(match, 1, all);
        all[0].Client.Raise(new InvisibleStateOpe { userId = all[0].Who.User, viewId = all[0].View, on = true });
        Fly(match, 0.5, all);
        Assert.Equal((int)expected, Assert.Single(all[1].All<InvisibleStateChg>()).state);
    }

    /// <summary>A modified game would not report that it has become visible.</summary>
    [Fact]
    public void AHitGivesACloakedPlaneAway()
    {
        using var match = new Match(0, 2, guests: 2, special1: Cloak);
        RawPlayer[] all = [new(match, match.Plan.Fighters[0]), new(match, match.Plan.Fighters[1])];
        (RawPlayer hidden, RawPlayer prey) = (all[0], all[1]);
        Fly(match, 1, all);
        hidden.Client.Raise(new InvisibleStateOpe { userId = hidden.Who.User, viewId = hidden.View, on = true });
        while (Vector3.Distance(hidden.Place, prey.Place) > 800f)
            Fly(match, 0.25, all, () => Aim(hidden, prey.Place));
        hidden.Client.Raise(new CannonHit { targetId = prey.View, targetPos = prey.Place, fireId = hidden.Who.User, targetKind = 1 });
        Fly(match, 0.5, all);
        Assert.Single(prey.All<CannonHitResult>());
        Assert.Equal([(int)InvisibleState.invisible, (int)InvisibleState.visible], prey.All<InvisibleStateChg>().Select(static change => change.state));
    }

    /// <summary>The first kill and the last but one are announced.</summary>
    [Fact]
    public void AllHearThatOneKillIsMissing()
    {
        using var match = new Match(0, 2, Duel, guests: 2);
        RawPlayer[] all = [new(match, match.Plan.Fighters[0]), new(match, match.Plan.Fighters[1])];
        (RawPlayer blue, RawPlayer red) = (all[0], all[1]);
        Fly(match, 1, all);
        for (int kill = 1; kill < match.Plan.Victory; kill++)
        {
            int lost = red.View;
            do
            {
                Fly(match, 0.25, all, () =>
                {
                    Aim(blue, red.Place);
                    Aim(red, blue.Place);
                });
            }
            while (Vector3.Distance(blue.Place, red.Place) > 900f);
            blue.Client.Raise(new CannonHit { targetId = red.View, targetPos = red.Place, fireId = blue.Who.User, targetKind = 1 });
            Fly(match, 0.2, all);
            red.Client.Raise(new PlaneCrash { viewId = red.View });
            while (red.View == lost)
                Fly(match, 0.5, all);
        }
        Assert.Equal([1, 0, 0, 2], red.All<PlaneExplode>().Select(news => news.killVoice));
    }
}
