/*
 * Runs battles on a simulated clock while connections delay, stop or end, and checks that clocks,
 * planes and seats agree again afterwards. A test spoils the line through the quality of the net,
 * through StandsUntil of one player's line, or by Leave and Reconnect, then lets the match run on.
 * The games share one process but have separate worlds, and the static accessors answer for the
 * world entered last. So a test calls World.Enter before it reads a player's state, and again
 * after a run, which steps the other worlds too.
 */
using Saltwing.Rooms;

namespace Saltwing.Rooms.Tests;

/// <summary>Battles over connections that lose packets, or break.</summary>
public sealed class LineTests
{
    [Fact]
    public void ABattleOverABadLineGoesOnToItsEnd()
    {
        using var match = new Match(2, 6, quality: new LineQuality(0.075, 0.01, 0.05));
        // The callback keeps the match going while it returns true, here as long as a pilot lacks
        // a result. The 600 seconds are only a limit.
        match.Run(600, () => match.Pilots.Any(pilot => pilot.Result is null));
        Assert.All(match.Pilots, pilot => Assert.NotNull(pilot.Result));
        Assert.Contains(match.Scores[^1].Fighters, who => who.Kills > 0);
    }

    /// <summary>Reports about shots that arrive after an interruption are too old to be checked.</summary>
    [Fact]
    public void ALineThatStandsStillHalfOfTheTimeMakesNobodyACheat()
    {
        const double Pause = 4;
        using var match = new Match(2, 20);
        match.Run(20);
        match.Run(200, () =>
        {
            // Time is cut into rounds of 8 seconds. One second into a round the delay is 3
            // seconds, two seconds into it 2, so what is sent during the pause arrives together at
            // its end. In the second half the value is negative and the usual 0.03 applies.
            double left = Pause - match.Time % (2 * Pause);
            match.Net.Quality = new LineQuality(Math.Max(left, 0.03));
            return true;
        });
        Assert.All(match.Room!.Seats, seat => Assert.False(seat.IsGone));
    }

    /// <summary>The first answer about the room's time takes 3 seconds. Half of that would be an error in the player's clock.</summary>
    [Fact]
    public void APlayerWhoseLineStopsAgainAfterTheReturnSeesTheOthersWhereTheyAre()
    {
        using var match = new Match(2, 2, quality: new LineQuality(0.03));
        SeatedPlayer pilot = match.Pilots[0];
        match.Run(5);
        pilot.Reconnect();
        match.Run(1, () => !pilot.Room.Client.IsSeated);
        // Must follow Reconnect, which replaces the line, and the seating, so that the standstill
        // hits the first question about the time.
        pilot.Line.StandsUntil = match.Net.Now + 3;
        match.Run(3.5);
        pilot.World.Enter();
        // An error of half the 3 seconds would be 1.5, far beyond the tolerance of 0.1. The check
        // comes half a second after the line has recovered, so there is little time to correct a
        // wrong clock.
        Assert.Equal(match.Net.Now, RoomCustomEvent.GetServerTime(), 0.1);
    }

    /// <summary>The room has flown the plane on, and the player's game goes on from there. It has sent the place of its old plane once more before.</summary>
    [Fact]
    public void APlayerWhoReturnsIsNotCalledBackAgainAndAgain()
    {
        using var match = new Match(0, 2, guests: 2);
        RawPlayer[] all = [.. match.Plan.Fighters.Select(who => new RawPlayer(match, who))];
        match.Fly(5, all);
        RawPlayer lost = all[0];
        lost.Client.Dispose();
        match.Fly(4, all[1..]);
        var back = new RawPlayer(match, lost.Who);
        match.Run(Match.Tick);
        back.Client.Poll();
        // Three seconds of flight behind the place where the line was lost, while the room has
        // moved the plane for 4 seconds since. Sent before the first regular step, it is the stale
        // report that must neither count as a trick nor call the plane back.
        Vector3 turnedRound = lost.Place - Vector3.Transform(Vector3.UnitZ, lost.Heading) * RawPlayer.UsualSpeed * 3;
        back.Client.Move(match.Net.Now, [new(lost.View, turnedRound, lost.Heading)]);
        match.Fly(5, [back, all[1]]);
        Assert.Empty(back.All<PlaneBackToPos>());
        Assert.Equal((lost.View, 0), (back.View, match.Room!.Seats[0].Tricks));
    }

    /// <summary>One of four players has a connection that stops for one second in ten, and the machine of another one stops again and again.</summary>
    [Fact]
    public void AllSeeTheOthersWhereTheyAre()
    {
        const double Round = 10;
        using var match = new Match(4, 4, quality: new LineQuality(0.03, 0.01, 0.01));
        match.Run(5);
        var off = new List<float>();
        match.Run(120, () =>
        {
            double time = match.Time % Round;
            // True for about one step per round, which is enough because the line then stands
            // still by itself for a second.
            if (time < Match.Tick)
                match.Pilots[3].Line.StandsUntil = match.Net.Now + 1;
            // With 70 steps per frame, this game does nothing for up to 0.7 seconds and then makes
            // up for it in a single frame of that length. Otherwise a frame is 0.02 seconds.
            match.Pilots[1].Pace = time is > 2 and < 2.7 ? 70 : 2;
            Dictionary<int, Vector3> places = [];
            // The true place of a plane is the one in the game that flies it. These must be
            // collected from all games first, because the second loop compares each game with the
            // others.
            foreach (SeatedPlayer pilot in match.Pilots)
            {
                pilot.World.Enter();
                if (pilot.Plane is { } plane)
                    places[plane.Get<NetView>()!.ViewId] = plane.Object.Position;
            }
            foreach (SeatedPlayer pilot in match.Pilots)
            {
                pilot.World.Enter();
                // Leaves out the player's own plane, whose distance of 0 would improve the
                // statistics, and planes that this game does not show at the moment.
                off.AddRange(places.Where(one => NetView.Find(one.Key)?.Get<MirrorPlaneAction>() is not null)
                    .Select(one => Vector3.Distance(one.Value, NetView.Find(one.Key)!.Object.Position)));
            }
            return true;
        });
        off.Sort();
        // Of 1000 sorted distances this takes the one at index 950, so a few large errors are
        // allowed during the interruptions. The next line limits even the worst.
        Assert.InRange(off[off.Count * 95 / 100], 0f, 75f);
        Assert.InRange(off[^1], 0f, 400f);
    }

    [Fact]
    public void RobotsFlyOnWhenTheirMasterLeaves()
    {
        using var match = new Match(2, 6);
        match.Run(25);
        SeatedPlayer master = match.Pilots[0], other = match.Pilots[1];
        master.Leave();
        match.Run(6);
        other.World.Enter();
        Assert.True(RoomData.Instance.IsLocalMaster());
        Assert.All(Robots(), robot => Assert.True(robot.FlownHere));
        // Stored as an array, because a lazy query would read the places only after the next run
        // and compare them with themselves. The comparison by position in the list relies on the
        // same robots being there 2 seconds later.
        Vector3[] places = [.. Robots().Select(robot => robot.Object.Position)];
        match.Run(2);
        other.World.Enter();
        Assert.All(places.Zip(Robots().Select(robot => robot.Object.Position)), place => Assert.True(Vector3.Distance(place.First, place.Second) > 100f));

        // Reads the world that is entered when the sequence is enumerated, not when it is created.
        static IEnumerable<RobotPlaneBehaviour> Robots() => NetView.All.Select(view => view.Get<RobotPlaneBehaviour>()!).Where(robot => robot is not null);
    }

    /// <summary>Another machine takes over the robots that this one has flown. Those that were in a turn must not seem to lean for good.</summary>
    [Fact]
    public void RobotsLeanAlikeOnAllMachinesAfterALineStoodStill()
    {
        using var match = new Match(2, 10);
        (SeatedPlayer before, SeatedPlayer after) = (match.Pilots[0], match.Pilots[1]);
        match.Run(30);
        before.Line.StandsUntil = match.Net.Now + 2;
        match.Run(4);
        var apart = new Dictionary<int, float>();
        match.Run(2, () =>
        {
            Dictionary<int, Vector3> here = Wings(before, flown: false), there = Wings(after, flown: true);
            // Keeps the smallest angle seen per robot within 2 seconds. Angles of 40, 6 and 12
            // degrees leave 6 and pass, since a mirror may lag in a turn, whereas a lasting lean
            // never comes below the limit.
            foreach (int view in here.Keys.Where(there.ContainsKey))
                apart[view] = MathF.Min(apart.GetValueOrDefault(view, 180f), Space.Angle(here[view], there[view]));
            return true;
        });
        // Without a robot that has changed machines, the check of the angles would pass with
        // nothing to check.
        Assert.NotEmpty(apart);
        Assert.All(apart.Values, static angle => Assert.InRange(angle, 0f, 10f));

        static Dictionary<int, Vector3> Wings(SeatedPlayer player, bool flown)
        {
            player.World.Enter();
            // A view without a robot gives null, which equals neither true nor false, so it is
            // left out in both cases.
            return NetView.All.Where(view => view.Get<RobotPlaneBehaviour>()?.FlownHere == flown)
                .ToDictionary(static view => view.ViewId, static view => view.Object.Find(PlaneAICtrl.BankPivot)!.Right);
        }
    }

    /// <summary>The last two samples of the robot came from two machines. They are close in time, but not in place.</summary>
    [Fact]
    public void ARobotDoesNotRaceAfterAnotherMachineHasTakenItOver()
    {
        using var match = new Match(2, 6);
        match.Run(10);
        SeatedPlayer after = match.Pilots[1];
        after.World.Enter();
        RobotPlaneBehaviour robot = NetView.All.Select(static view => view.Get<RobotPlaneBehaviour>()).First(static robot => robot?.FlownHere == false)!;
        Vector3 place = robot.Object.Position;
        // Two samples 0.05 seconds and 100 units apart suggest a speed of 2000 units per second.
        for (int i = 1; i <= 2; i++)
            robot.Get<MyRoomServicePlaneTransSync>()!.Follow(match.Net.Now + i * 0.05, place + Vector3.UnitX * 100f * i, Quaternion.Identity);
        // The mirror needs a frame to take up the samples before the change of master hands the
        // robot to this game.
        after.World.Step(0.02f);
        int self = after.Who.User;
        RoomData.Instance.SetMasterUser(new MasterChg { masterUserId = self, blueCrewUserId = self, redCrewUserId = self });
        Assert.True(robot.FlownHere);
        Assert.InRange(robot.Speed(), robot.unitProperty.MinSpeed, robot.unitProperty.MaxSpeed);
    }

    /// <summary>The seat is kept, with everything that was achieved on it.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(15)]
    [InlineData(40)]
    public void APlayerWhoLosesTheLineComesBackIntoTheSameBattle(double away)
    {
        using var match = new Match(2, 4);
        match.Run(90);
        Fighter who = match.Plan.Fighters[1];
        // Scores list the fighters in the order of the plan, so index 1 is the same player here
        // and at the end.
        FighterScore before = match.Scores[^1].Fighters[1];
        match.Pilots[1].Leave();
        match.Run(away);
        // Starts a whole new game with the old identity and secret, as after a restart, whereas
        // Reconnect keeps the game and replaces only its line.
        SeatedPlayer back = match.Join(who);
        match.Run(12, () => back.Plane is null);
        Assert.NotNull(back.Plane);
        back.World.Enter();
        // The returned player must take the old entry and not appear as an additional one.
        Assert.Equal(match.Plan.Fighters.Count, RoomServiceRoomData.Instance.playerDic.Count);
        match.Run(600, () => back.Result is null);
        Assert.NotNull(back.Result);
        Assert.True(match.Scores[^1].Fighters[1].Kills >= before.Kills);
    }

    [Fact]
    public void ABrokenLineIsTakenUpAgainByTheSameGame()
    {
        using var match = new Match(2, 4);
        match.Run(40);
        SeatedPlayer pilot = match.Pilots[1];
        pilot.Reconnect();
        // Runs its full time, because a plane left from before the break could end a wait for a
        // plane at once.
        match.Run(8);
        // the pilot may have been shot down meanwhile
        match.Run(8, () =>
        {
            pilot.World.Enter();
            return pilot.Plane is null;
        });
        Assert.NotNull(pilot.Plane);
        // More views than seats with a plane would mean that planes from before the break were
        // left over, fewer that some were not created again.
        Assert.Equal(match.Room!.Seats.Count(seat => seat.Plane is not null), NetView.All.Count(view => view.Get<MyRoomServicePlaneTransSync>() is not null));
        match.Run(600, () => pilot.Result is null);
        Assert.NotNull(pilot.Result);
    }

    [Fact]
    public void ABattleThatAllPlayersHaveLeftEndsAndIsPaid()
    {
        using var match = new Match(2, 4);
        match.Run(30);
        foreach (SeatedPlayer pilot in match.Pilots)
            pilot.Leave();
        match.Run(70);
        // Once a score says that the battle is over, the match has the room paid out in its next
        // step, which the removal checked below depends on.
        Assert.True(match.Scores[^1].IsOver);
        // until then, a player may come back to see the result
        match.Run(100);
        Assert.Null(match.Room);
    }

    /// <summary>The answer arrives just after the next question was sent, but belongs to the one before.</summary>
    [Fact]
    public void ALateAnswerDoesNotSetThePlayersClockBack()
    {
        using var match = new Match(1, 2, quality: new LineQuality(0.1));
        match.Run(3);
        match.Net.Quality = new LineQuality(2.53);
        // Checks at each step, since a clock that is wrong only for a moment would escape a check
        // at the end. An answer matched with the newer question would seem to have travelled
        // hardly at all, and its old time would be taken for the present.
        match.Run(9, () =>
        {
            match.Pilots[0].World.Enter();
            Assert.InRange(RoomCustomEvent.GetServerTime() - match.Net.Now, -0.1, 0.1);
            return true;
        });
    }

    [Fact]
    public void ALineToAnUnknownNameIsLost()
    {
        // The ending .invalid is reserved and never resolves. The failure must not surface as an
        // exception from the constructor or from Poll, but as a lost line after the first poll.
        using var client = new RoomClient(new UdpPlayerLine("nobody.invalid", 1, new RoomTicket(1, 2, "secret")));
        client.Poll();
        Assert.True(client.IsLost);
    }
}
