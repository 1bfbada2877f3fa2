/*
 * Checks that drones, hits, cloaks and speeds agree between the machines of one match. A
 * SeatedPlayer has a world of its own that must be entered before its statics are read, while a
 * RawPlayer only raises messages through its Client and collects what it hears, to be searched
 * with All. Match.Fly steps the raw players together with the match, and Match.Run is used where
 * there are none. Some tests skip the exchange and hand a result directly to
 * RoomServiceCustomEvent in the entered world; CheckBurst does this for several kinds of hit.
 */
using Saltwing.Rooms;

namespace Saltwing.Rooms.Tests;

/// <summary>Everything that one machine reports must be visible on all others: drones, hits, and cloaked planes.</summary>
public sealed class SharedSightTests
{
    /// <summary>
    /// The first two are battle modes, the others are special weapons that the tests pass to Match
    /// as special1 or special2.
    /// </summary>
    const int Duel = 10001, Strongholds = 10004, Wasp = 5000007, Cloak = 5000009, OwlEye = 5000011;

    /// <summary>
    /// The owner sends a drone after the other player, who turns towards it and reports cannon hits
    /// on it until it must be gone.
    /// </summary>
    [Fact]
    public void APlaneCanShootDownTheDroneThatChasesIt()
    {
        using var match = new Match(0, 2, guests: 2, special1: Wasp);
        RawPlayer[] all = [new(match, match.Plan.Fighters[0]), new(match, match.Plan.Fighters[1])];
        (RawPlayer owner, RawPlayer chased) = (all[0], all[1]);
        match.Fly(1, all);
        // The drone is created only when the planes are within 1300 of each other, so that its
        // chase fits into the short flights below.
        while (Vector3.Distance(owner.Place, chased.Place) > 1300f)
            match.Fly(0.25, all);
        // The number is built from the owner's actor number, so drones of different owners cannot
        // clash: actor 1 gets 1500, actor 2 gets 2500.
        int drone = owner.Client.ActorNumber * 1000 + 500;
        owner.Client.Raise(new CreateSpecialUAVSend { userId = owner.Who.User, configId = $"{Wasp}", viewId = drone, position = owner.Place });
        match.Fly(1.5, all, () => chased.AimAt(owner.Place));
        // The hit is raised again at each step for two seconds, at a point 300 ahead of the plane
        // along its heading. The kind is 3 for a drone here, and 1 where the tests below hit
        // planes.
        match.Fly(2, all, () =>
            chased.Client.Raise(new CannonHit
            {
                targetId = drone, targetPos = chased.Place + Vector3.Transform(new(0f, 0f, 300f), chased.Heading), fireId = chased.Who.User, targetKind = 3,
            }));
        // A drone that is shot down still ends with one SpecialUAVBomb, but it is marked as
        // harmless.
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

    /// <summary>
    /// The owner reports that his drone fell into water, and the watcher must show the splash at
    /// exactly that point.
    /// </summary>
    [Fact]
    public void ADroneBurstsOnAllMachinesWhereItsOwnerSawIt()
    {
        using var match = new Match(1, 2, guests: 1, special1: Wasp);
        (SeatedPlayer watcher, RawPlayer owner) = match.TakeOff();
        int drone = owner.Client.ActorNumber * 1000 + 500;
        owner.Client.Raise(new CreateSpecialUAVSend { configId = $"{Wasp}", viewId = drone, position = owner.Place, serverTime = match.Net.Now });
        // The drone needs this second to exist on the watcher's machine before its end is
        // reported.
        match.Fly(1, [owner]);
        watcher.World.Enter();
        var splashes = new List<Vector3>();
        // A burst of any other kind is stored as the zero vector, so it spoils the comparison
        // instead of passing unnoticed.
        watcher.Room.Listen<Burst>(burst => splashes.Add(burst.Kind == FightConst.POOL_MIS_WATER_EXPLOSION ? burst.At : default));
        Vector3 sea = owner.Place with { Y = owner.Place.Y - 100f };
        owner.Client.Raise(new SpecialUAVTrackHit { uavViewId = drone, inWater = true, position = sea });
        match.Fly(0.5, [owner]);
        Assert.Equal(sea, Assert.Single(splashes));
    }

    /// <summary>
    /// Both cases send the same messages and differ only in the flag, so a missing chase can only
    /// come from the cloak.
    /// </summary>
    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void ADroneDoesNotFindACloakedPlane(bool hides, int chases)
    {
        using var match = new Match(0, 2, guests: 2, special1: Wasp, special2: Cloak);
        RawPlayer[] all = [new(match, match.Plan.Fighters[0]), new(match, match.Plan.Fighters[1])];
        (RawPlayer owner, RawPlayer prey) = (all[0], all[1]);
        match.Fly(1, all);
        // The cloak must be on before the drone exists, or the drone could pick its target first.
        prey.Client.Raise(new InvisibleStateOpe { userId = prey.Who.User, viewId = prey.View, on = hides });
        owner.Client.Raise(new CreateSpecialUAVSend
        {
            configId = $"{Wasp}", viewId = owner.Client.ActorNumber * 1000 + 500, position = owner.Place, serverTime = match.Net.Now,
        });
        match.Fly(3, all);
        // SpecialUAVTrack announces a chase. Three seconds are enough for one when the prey is
        // visible, as the second case proves.
        Assert.Equal(chases, owner.All<SpecialUAVTrack>().Count());
    }

    /// <summary>
    /// A second RawPlayer takes the place of the first one in the middle of a chase.
    /// </summary>
    [Fact]
    public void APlayerWhoReturnsSeesTheDroneThatChasesHim()
    {
        using var match = new Match(0, 2, guests: 2, special1: Wasp);
        RawPlayer owner = new(match, match.Plan.Fighters[0]), gone = new(match, match.Plan.Fighters[1]);
        match.Fly(1, [owner, gone]);
        int drone = owner.Client.ActorNumber * 1000 + 500;
        owner.Client.Raise(new CreateSpecialUAVSend { configId = $"{Wasp}", viewId = drone, position = owner.Place, serverTime = match.Net.Now });
        match.Fly(1.5, [owner, gone]);
        // It uses the same fighter but starts with nothing heard, so what it finds below was sent
        // after the return. The old one is not stepped any more.
        var back = new RawPlayer(match, match.Plan.Fighters[1]);
        match.Fly(0.5, [owner, back]);
        // The returning player needs both messages: one creates the drone, the other says that it
        // is chasing.
        Assert.Equal(drone, Assert.Single(back.All<CreateSpecialUAVResult>()).viewId);
        Assert.Equal(drone, Assert.Single(back.All<SpecialUAVTrack>()).uavViewId);
    }

    /// <summary>
    /// Here the returning player has a full game of his own, so the position of the drone can be
    /// compared and not only the messages.
    /// </summary>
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
        // The drone moves away from where it was dropped. A machine that shows it at its starting
        // point after the reconnection would be too far off.
        match.Run(4);
        back.Reconnect();
        match.Run(1);
        Assert.InRange(Vector3.Distance(DroneSeenBy(owner), DroneSeenBy(back)), 0f, 100f);

        static Vector3 DroneSeenBy(SeatedPlayer pilot)
        {
            pilot.World.Enter();
            // Single throws if this machine shows no drone or shows it twice.
            return NetView.All.Single(static view => view.Get<SpecialUAVInterceptAction>() is not null).Object.Position;
        }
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
        // The slowdown is applied in both worlds by hand. Its 10 s outlast the 4 s that follow, so
        // it still works when the speeds are compared.
        Original().SpeedReducePer(slowedBy, 10f);
        Copy().SpeedReducePer(slowedBy, 10f);
        match.Run(4);
        // Each helper enters its own world before it reads, so the two speeds come from different
        // machines although they are taken in one line.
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
        // Counts the hits that the pilot's game makes felt, whether they come from its own
        // simulation or from a report.
        pilot.Room.Listen(FightConst.PLAYER_CANNON_HIT, () => felt++);
        // The handler is replaced by one that counts and then calls the old one. Without that call
        // the game would no longer obey the server.
        Action<RoomEvent> obey = pilot.Room.Client.Told!;
        pilot.Room.Client.Told = news =>
        {
            // While the pilot has no plane, the comparison is with null and nothing is counted.
            hits += news is CannonHitResult hit && hit.targetViewId == pilot.Plane?.Get<NetView>()?.ViewId ? 1 : 0;
            obey(news);
        };
        // Ends with the tenth reported hit, or after 120 s, and then the next check fails.
        match.Run(120, () => hits < 10);
        Assert.Equal(10, hits);
        // Up to three hits may be felt whose reports are still on the way. If each were felt
        // twice, there would be about 20.
        Assert.InRange(felt, 10, 13);
    }

    /// <summary>The machine of a player who was away does not know the missiles that were launched meanwhile.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(false, true)]
    public void HitsByUnknownMissilesAreSeen(bool isOwn, bool chain) => CheckBurst(isOwn, target =>
    {
        // No missile with the number 1 was launched in this match, so the explosion has to be
        // placed by the plane that was hit.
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
        (SeatedPlayer pilot, RawPlayer other) = match.TakeOff();
        pilot.World.Enter();
        // The plane of the other player is the first enemy in the pilot's world.
        UnitBehaviour target = isOwn ? pilot.Plane! : FightUnitsInfo.Instance.enemyUnitMangerList[0].unitAction;
        var bursts = new List<Vector3>();
        pilot.Room.Listen<Burst>(burst => bursts.Add(burst.At));
        RoomServiceCustomEvent.OnEventReceived(hit(target));
        // Exactly one explosion, within 20 of the plane. A drone's bombPos lies 150 behind its
        // target, so a burst shown there would fail.
        Assert.InRange(Vector3.Distance(target.Object.Position, Assert.Single(bursts)), 0f, 20f);
    }

    /// <summary>
    /// The first player cloaks himself, and the second must hear one change of state. It depends on
    /// whether OwlEye is carried.
    /// </summary>
    [Theory]
    [InlineData(0, InvisibleState.invisible)]
    [InlineData(OwlEye, InvisibleState.invisibleBeAnti)]
    public void ACloakedPlaneThatOnePlayerDetectsIsVisibleToHisTeam(int carried, InvisibleState expected)
    {
        using var match = new Match(0, 2, guests: 2, special1: carried, special2: Cloak);
        RawPlayer[] all = [new(match, match.Plan.Fighters[0]), new(match, match.Plan.Fighters[1])];
        match.Fly(1, all);
        all[0].Client.Raise(new InvisibleStateOpe { userId = all[0].Who.User, viewId = all[0].View, on = true });
        match.Fly(0.5, all);
        Assert.Equal((int)expected, Assert.Single(all[1].All<InvisibleStateChg>()).state);
    }

    /// <summary>A modified game would not report that it has become visible.</summary>
    [Fact]
    public void AHitGivesACloakedPlaneAway()
    {
        using var match = new Match(0, 2, guests: 2, special1: Cloak);
        RawPlayer[] all = [new(match, match.Plan.Fighters[0]), new(match, match.Plan.Fighters[1])];
        (RawPlayer hidden, RawPlayer prey) = (all[0], all[1]);
        match.Fly(1, all);
        hidden.Client.Raise(new InvisibleStateOpe { userId = hidden.Who.User, viewId = hidden.View, on = true });
        // Nothing but the distance ends this approach. The cloaked plane steers at the other until
        // it is within 800.
        while (Vector3.Distance(hidden.Place, prey.Place) > 800f)
            match.Fly(0.25, all, () => hidden.AimAt(prey.Place));
        hidden.Client.Raise(new CannonHit { targetId = prey.View, targetPos = prey.Place, fireId = hidden.Who.User, targetKind = 1 });
        match.Fly(0.5, all);
        Assert.Single(prey.All<CannonHitResult>());
        // The cloaked player sent only the message that switched the cloak on, so the change back
        // to visible must come from the room after the hit.
        Assert.Equal([(int)InvisibleState.invisible, (int)InvisibleState.visible], prey.All<InvisibleStateChg>().Select(static change => change.state));
    }

    /// <summary>The first kill and the last but one are announced.</summary>
    [Fact]
    public void AllHearThatOneKillIsMissing()
    {
        using var match = new Match(0, 2, Duel, guests: 2);
        RawPlayer[] all = [new(match, match.Plan.Fighters[0]), new(match, match.Plan.Fighters[1])];
        (RawPlayer blue, RawPlayer red) = (all[0], all[1]);
        match.Fly(1, all);
        // Stops one kill short of victory, so the battle is still going on when the announcements
        // are read.
        for (int kill = 1; kill < match.Plan.Victory; kill++)
        {
            // A plane that returns has a new view number, which tells the loop below that the next
            // kill can begin.
            int lost = red.View;
            // At least a quarter of a second is flown before each shot, so Place is up to date
            // even if the planes are near already.
            do
            {
                match.Fly(0.25, all, () =>
                {
                    blue.AimAt(red.Place);
                    red.AimAt(blue.Place);
                });
            }
            while (Vector3.Distance(blue.Place, red.Place) > 900f);
            blue.Client.Raise(new CannonHit { targetId = red.View, targetPos = red.Place, fireId = blue.Who.User, targetKind = 1 });
            // The hit must have been dealt with before the crash is reported, so that the crash
            // can count as a kill by blue.
            match.Fly(0.2, all);
            red.Client.Raise(new PlaneCrash { viewId = red.View });
            while (red.View == lost)
                match.Fly(0.5, all);
        }
        // Four explosions mean that Victory is 5. The first has voice 1, the fourth leaves one
        // kill to go and has voice 2, and those between have 0.
        Assert.Equal([1, 0, 0, 2], red.All<PlaneExplode>().Select(news => news.killVoice));
    }
}
