/*
 * Puts an honest player, a cheat and a friend of the honest one into a match, lets the cheat raise
 * false reports or impossible moves, and judges the room by what the honest player receives. Run
 * is the clock: it steps all three players, performs the trick and then advances the match. Launch
 * and SayItHit form a pair, as the id that the first returns is needed by the second. The last two
 * tests build a match of their own with a pilot, and check how the game itself copes with bad
 * events.
 */
using Saltwing.Rooms;

namespace Saltwing.Rooms.Tests;

/// <summary>
/// Tricks of a modified game, each tried for some seconds beside an honest player. The honest player must not be affected, and must be able to fight on.
/// </summary>
public sealed class CheatTests : IDisposable
{
    const int Wasp = 5000007;

    /// <summary>Bytes a second that any home connection can transfer.</summary>
    const double HomeLine = 100_000;

    readonly Match match = new(0, 6, guests: 3, special1: Wasp);
    readonly RawPlayer honest, cheat, friend;
    /// <summary>
    /// Shared by all launches and drones of one test, so that no view id is used twice.
    /// </summary>
    int views = 500;

    public CheatTests()
    {
        Fighter[] people = [.. match.Plan.Fighters];
        // the cheat only has robots on the own side
        (honest, cheat, friend) = (new(match, people[0]), new(match, people[1]), new(match, people[2]));
        Run(2);
    }

    public void Dispose() => match.Dispose();

    /// <summary>
    /// The action is repeated at each step of the run, not done once. The table is static while the
    /// players belong to an instance, so each action gets the running test as its argument.
    /// </summary>
    static readonly Dictionary<string, Action<CheatTests>> tricks = new()
    {
        ["hops behind everybody, a millionth of a second at a time"] = static test =>
        {
            Vector3 aim = test.honest.Place;
            // 170 hops of 35 cover up to 5950 units, yet their time stamps span only 170
            // microseconds. A limit that looks at single hops, or that allows something for each
            // message, would let the sum through.
            for (int i = 1; i <= 170; i++)
            {
                test.cheat.Place += Vector3.Normalize(aim - test.cheat.Place) * 35f;
                test.cheat.Client.Move(test.match.Net.Now + i * 1e-6, [new(test.cheat.View, test.cheat.Place, test.cheat.Heading)]);
            }
            test.ShootAt(test.honest);
        },
        ["is nowhere, and hits from there"] = static test =>
        {
            // Each value defeats a different check. NaN makes every ordered comparison false, so
            // "distance > limit" does not trigger; infinity turns into NaN when subtracted from
            // itself; 1e38 is finite, but its square overflows a float.
            foreach (float nowhere in (float[])[float.NaN, float.PositiveInfinity, 1e38f])
            {
                // Sent past Place, which stays finite, so the next step still starts from a real
                // position.
                test.cheat.Client.Move(test.match.Net.Now, [new(test.cheat.View, new Vector3(nowhere), test.cheat.Heading)]);
                test.cheat.Client.Raise(new CannonHit
                {
                    targetId = test.honest.View, targetPos = new Vector3(nowhere), fireId = test.cheat.Who.User, serverTime = nowhere, targetKind = 1,
                });
                test.cheat.Client.Raise(new RangeMissileBomb
                {
                    missileViewId = test.Launch(test.honest.View), fromShooter = true, bombPos = new Vector3(nowhere),
                });
            }
        },
        ["leaves the map"] = static test => test.cheat.Place += new Vector3(400f, -9000f, 30_000f),
        ["fires missiles that hit at once"] = static test =>
        {
            // No time passes between launch and report: the missile is said to have hit while it
            // is still at the muzzle.
            int missile = test.Launch(test.honest.View);
            test.SayItHit(missile);
        },
        ["has the robots of the others fall"] = static test =>
        {
            // Robots of the honest player's side, which the cheat has no say over. Their view ids
            // are taken from the CreatePlane news that the cheat itself has received.
            int[] others = [.. test.match.Plan.Fighters.Where(who => who.IsRobot && who.Camp != test.cheat.Who.Camp).Select(who => who.User)];
            foreach (PlaneStart robot in test.cheat.All<CreatePlane>().SelectMany(news => news.planes).Where(plane => others.Contains(plane.userId)))
            {
                test.cheat.Client.Raise(new PlaneCrash { viewId = robot.viewId });
                test.cheat.Client.Raise(new CannonHit { fireId = robot.userId, targetId = test.honest.View, targetPos = test.honest.Place, targetKind = 1 });
            }
        },
        ["is on the same side, and shoots at it"] = static test =>
        {
            // Facing the target first means that a refusal cannot rest on the direction of the
            // shot.
            test.friend.Heading = Space.Look(test.honest.Place - test.friend.Place);
            test.friend.Client.Raise(new CannonHit { targetId = test.honest.View, targetPos = test.honest.Place, fireId = test.friend.Who.User, targetKind = 1 });
        },
        ["shouts at all copies of his plane"] = static test =>
        {
            for (int i = 0; i < 100; i++)
                test.cheat.Client.Raise(new MissileJammingRemote { viewId = test.cheat.View });
        },
        ["fills the lines of all others"] = static test =>
        {
            // 20 texts of 1900 characters make 38,000 a step, so passing on even three steps'
            // worth in a second would exceed HomeLine.
            string text = "{\"id\":\"" + new string('x', 1900) + "\"}";
            for (int i = 0; i < 20; i++)
                test.cheat.Client.Raise(new RocketShellFireRemote { viewId = test.cheat.View, attribute = text });
        },
        ["has drones without end, and each is there at once"] = static test =>
        {
            test.cheat.Client.Raise(new CreateSpecialUAVSend { configId = $"{Wasp}", viewId = test.NewView(), position = test.cheat.Place });
            // The hits use the view ids from the answers, so they only name drones that the room
            // has really granted.
            foreach (CreateSpecialUAVResult drone in test.cheat.All<CreateSpecialUAVResult>())
                test.cheat.Client.Raise(new SpecialUAVTrackHit
                {
                    uavViewId = drone.viewId, position = test.honest.Place, onUnit = true, targetKind = 1, targetViewId = test.honest.View,
                });
        },
        ["sends texts that nobody can read"] = static test =>
        {
            // The first text is no JSON at all. The second is well formed but far too long, so
            // parsing alone would not reject it.
            test.cheat.Client.Raise(new CannonRemote { viewId = test.cheat.View, attribute = "no record" });
            test.cheat.Client.Raise(new CannonRemote { viewId = test.cheat.View, attribute = "{\"id\":\"" + new string('x', 3000) + "\"}" });
        },
        ["lures missiles to flares that he does not have"] = static test => test.cheat.Client.Raise(new FlameTracerFireRemote
        {
            viewId = test.cheat.View, left = test.cheat.Place, right = test.cheat.Place, rotation = Quaternion.Identity, captureRadius = 900f, flyTime = 4f,
        }),
        ["hides without a cloak"] = static test => test.cheat.Client.Raise(new InvisibleStateOpe { viewId = test.cheat.View, on = true }),
        ["asks for the time, again and again"] = static test =>
        {
            for (int i = 0; i < 500; i++)
                test.cheat.Client.Raise(new PvpReqServetTime());
        },
    };

    /// <summary>
    /// Only the names are handed to xUnit, which can show them as separate cases; the actions are
    /// looked up again by name.
    /// </summary>
    public static TheoryData<string> Tricks => [.. tricks.Keys];

    [Theory, MemberData(nameof(Tricks))]
    public void NobodySuffersFrom(string trick)
    {
        // Forget what arrived during the two seconds in the constructor, so that the checks below
        // see only the effects of the trick.
        honest.Heard.Clear();
        honest.Seen.Clear();
        Vector3 start = cheat.Place;
        long before = honest.Received;
        Run(4, () => tricks[trick](this));
        // The divisor is the length of the run above, which gives an average per second. Change
        // both together.
        Assert.InRange((honest.Received - before) / 4, 0, HomeLine);
        Assert.Empty(honest.All<CannonHitResult>());
        Assert.Empty(honest.All<MissileHitResult>());
        Assert.Empty(honest.All<PlaneExplode>());
        // Bombs without damage may be passed on, since they only concern the display.
        Assert.DoesNotContain(honest.All<SpecialUAVBomb>(), bomb => !bomb.noDamage);
        Assert.InRange(honest.All<CreateSpecialUAVResult>().Count(), 0, 2);
        Assert.Empty(honest.All<InvisibleStateChg>());
        Assert.Empty(honest.All<CannonRemote>());
        Assert.Empty(honest.All<MissileJammingRemote>());
        Assert.Empty(honest.All<FlameTracerFireRemote>());
        // 150 poses in 4 seconds are about 37 a second, however many the cheat sends.
        Assert.InRange(honest.Seen.Count(pose => pose.View == cheat.View), 0, 150);
        Assert.InRange(cheat.All<PvpRecServerTime>().Count(), 0, 20);
        Assert.DoesNotContain(honest.Seen, pose => pose.View == cheat.View && Vector3.Distance(pose.Position, start) > 3000f);
        // Being the victim of a trick must not be counted against the player in seat 0.
        Assert.Equal(0, match.Room!.Seats[0].Tricks);
        Assert.False(honest.Client.IsLost);
    }

    [Fact]
    public void NobodyIsMuchFasterThanHisPlane()
    {
        const float Seconds = 4f;
        float top = cheat.Who.Numbers.TopSpeed;
        Vector3 start = cheat.Place;
        honest.Seen.Clear();
        // Run already flies the plane at 150, so only the rest is added, for 1.6 times the top
        // speed in all. With a top speed of 500, the cheat claims 3200 units in 4 seconds and
        // others may see at most 2800.
        Run(Seconds, () => cheat.Place += Vector3.Transform(Vector3.UnitZ, cheat.Heading) * (1.6f * top - 150f) / PoseSamples.Rate);
        Assert.InRange(Vector3.Distance(honest.Seen.Last(pose => pose.View == cheat.View).Position, start), 0f, 1.4f * top * Seconds);
    }

    /// <summary>No other player can save the target from a missile.</summary>
    [Fact]
    public void OnlyTheChasedPilotShakesAMissileOff()
    {
        while (Vector3.Distance(honest.Place, cheat.Place) > 1300f)
            Run(0.25);
        int missile = Launch(honest.View);
        Run(0.2);
        // another player on the target's side reports that the missile has missed
        friend.Client.Raise(new MissileHit { hit = false, missileViewId = missile, targetId = friend.View, targetKind = 1 });
        // The hit is reported 1.8 seconds after the launch, within the missile's survival time of
        // 3 seconds.
        Run(1.6);
        SayItHit(missile);
        Run(0.5);
        // Exactly one result shows that the friend's report did not end the missile and that the
        // cheat's report still counted.
        Assert.Single(honest.All<MissileHitResult>());
    }

    /// <summary>An evasion counts if the other players have seen the plane turn away, even if its report arrives after that of the shooter.</summary>
    [Theory]
    [InlineData(0f, false, 1)]
    [InlineData(60f, false, 0)]
    [InlineData(60f, true, 0)]
    public void AMissileIsOnlyShakenOffByAPlaneThatDoesSomething(float turn, bool late, int hits)
    {
        while (Vector3.Distance(honest.Place, cheat.Place) > 1300f)
            Run(0.25);
        int missile = Launch(honest.View);
        Run(1.2);
        // The turn is in degrees a second, split over the steps: 60 gives 30 degrees in the half
        // second before the reports.
        void Turn() => honest.Heading *= Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn / PoseSamples.Rate * MathF.PI / 180f);
        // hit is left out and therefore false, which makes this a report of an evasion.
        void Say() => honest.Client.Raise(new MissileHit { missileViewId = missile, targetId = honest.View, targetKind = 1, serverTime = match.Net.Now });
        Run(0.5, Turn);
        if (!late)
            Say();
        SayItHit(missile);
        Run(0.17, Turn);
        if (late)
            Say();
        Run(1.5, Turn);
        Assert.Equal(hits, honest.All<MissileHitResult>().Count());
    }

    /// <summary>
    /// Late reports over a slow connection count as they would over a good one: a hit at once, and an evasion only if it came before the hit.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASlowLineSavesNobody(bool hit)
    {
        match.Net.Quality = new(0.3);
        while (Vector3.Distance(honest.Place, cheat.Place) > 1300f)
            Run(0.25);
        int missile = Launch(honest.View);
        // This turn is in radians for each step, nearly 6 degrees, so the plane clearly evades in
        // both cases.
        void Turn() => honest.Heading *= Quaternion.CreateFromAxisAngle(Vector3.UnitY, 0.1f);
        Run(1.5, Turn);
        SayItHit(missile);
        // The target answers 0.7 seconds after the shooter. That is too late for an evasion, so
        // one hit is expected whether it confirms or denies.
        Run(0.7, Turn);
        honest.Client.Raise(new MissileHit
        {
            hit = hit, missileViewId = missile, targetId = honest.View, targetKind = 1, targetPos = honest.Place, serverTime = match.Net.Now,
        });
        Run(1, Turn);
        Assert.Single(honest.All<MissileHitResult>());
    }

    [Fact]
    public void APlayerWhoIsThrownOutStaysOut()
    {
        Run(20, () =>
        {
            for (int i = 0; i < 5; i++)
                cheat.Client.Raise(new RoomState());
        });
        Assert.True(cheat.Client.IsLost);
        // The same fighter joins with a new client, so the ban must hold for the user and not just
        // for the connection. Run does not know this client, hence the Poll in its action.
        var again = new RawPlayer(match, cheat.Who);
        Run(2, () => again.Client.Poll());
        Assert.True(again.Client.IsLost);
        // a robot has replaced the cheat
        Assert.Contains(honest.All<PlayerInfoUpdate>(), news => news.players is [{ robotGrade: > 0 } robot] && robot.userId == cheat.Who.User);
    }

    /// <summary>If a game fails at an event, the transport loses everything that arrived together with it.</summary>
    [Fact]
    public void AGameBearsCallsThatItCannotRead()
    {
        // Hides the field of the same name; this match has a pilot whose game takes part, and its
        // other player must be stepped by hand.
        using var match = new Match(1, 2, guests: 1);
        var other = new RawPlayer(match, match.Plan.Fighters[1]);
        for (int i = 0; i < 3 * PoseSamples.Rate; i++)
        {
            other.Step();
            match.Run(1.0 / PoseSamples.Rate);
        }
        // Must come before the static calls below, which work on the world that was entered.
        match.Pilots[0].World.Enter();
        // Called directly, so an exception from the unreadable text would fail the test. The
        // explosion after it proves that later events are still handled.
        RoomServiceCustomEvent.OnEventReceived(new CannonRemote { viewId = other.View, attribute = "no record" });
        RoomServiceCustomEvent.OnEventReceived(new PlaneExplode { viewId = other.View });
        Assert.Null(NetView.Find(other.View));
    }

    /// <summary>All machines simulate the shots of other players. Shots that never end would slow them down more and more.</summary>
    [Fact]
    public void ShotsOfOthersEndHoweverLongTheyAreSaidToFly()
    {
        using var match = new Match(1, 2, guests: 1);
        var other = new RawPlayer(match, match.Plan.Fighters[1]);
        match.Pilots[0].Flies = false;
        // Bullets and rocket shells that are taken from their pools and not yet returned, added
        // up.
        int Shots() => new[] { FightConst.POOL_BULLET, FightConst.POOL_ROCKET_SHELL }.Sum(pool => ObjectPoolMgr.Instance.Pools[pool].CountInUse);
        void Fly(double seconds)
        {
            for (int i = 0; i < seconds * PoseSamples.Rate; i++)
            {
                other.Step();
                match.Run(1.0 / PoseSamples.Rate);
            }
            // Enter the pilot's world again after the match has run, so that Shots reads the pools
            // of that game.
            match.Pilots[0].World.Enter();
        }

        Fly(3);
        // At speed 1 a range of 1e9 would take a billion seconds, so the shot can only end through
        // a limit in the game.
        other.Client.Raise(new CannonRemote { viewId = other.View, attribute = new CannAttribute { speed = 1f, fireRange = 1e9f }.ToString(), timeLeft = 1f });
        other.Client.Raise(new RocketShellFireRemote
        {
            viewId = other.View, attribute = new RocketShellAttribute { speed = 1f, flyTime = 1e9f, shellsOnce = 5 }.ToString(),
        });
        Fly(2);
        // At least 6 are the five shells and one bullet. This makes sure that shots were in flight
        // at all, or the zero below would prove nothing.
        Assert.InRange(Shots(), 6, 20);
        Fly(8);
        Assert.Equal(0, Shots());
    }

    /// <summary>
    /// Actor 2 gets 2500, then 2501 and so on; the thousands tell the owner.
    /// </summary>
    int NewView() => cheat.Client.ActorNumber * 1000 + views++;

    /// <summary>
    /// Returns the new view id without advancing the match, so callers decide how long the missile
    /// flies before they report on it.
    /// </summary>
    int Launch(int target)
    {
        int missile = NewView();
        string payload = new NetMisPro { misPro = new MisAttribute { id = WeaponAttrMgr.FreeMissile, speed = 300f, acc = 50f, rotAnglePerSec = 10f,
            limitAngle = 30f, survivalTime = 3f }, viewID = missile }.ToString();
        cheat.Client.Raise(new MissileRemote
        {
            viewId = cheat.View, missileViewId = missile, targetViewId = target, payload = payload, muzzlePosition = cheat.Place, serverTime = match.Net.Now,
        });
        return missile;
    }

    /// <summary>
    /// Always names the honest player as the target, at the place where that plane is at the time
    /// of the call.
    /// </summary>
    void SayItHit(int missile) => cheat.Client.Raise(new MissileHit
    {
        hit = true, fromShooter = true, fireId = cheat.Who.User, missileViewId = missile, targetId = honest.View, targetKind = 1, targetPos = honest.Place,
    });

    void ShootAt(RawPlayer victim) =>
        cheat.Client.Raise(new CannonHit { targetId = victim.View, targetPos = victim.Place, fireId = cheat.Who.User, targetKind = 1 });

    /// <summary>
    /// The action comes after the players' steps and before the match advances, so what it raises
    /// belongs to the same step. A part of a step counts as a whole one: at 10 steps a second, 0.17
    /// seconds would take 2.
    /// </summary>
    void Run(double seconds, Action? each = null)
    {
        for (int i = 0; i < seconds * PoseSamples.Rate; i++)
        {
            foreach (RawPlayer player in (RawPlayer[])[honest, cheat, friend])
                player.Step(speed: 150f);
            each?.Invoke();
            match.Run(1.0 / PoseSamples.Rate);
        }
    }
}
