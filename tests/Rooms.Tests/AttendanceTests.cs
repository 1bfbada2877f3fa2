using Saltwing.Rehearsal;
using Saltwing.Rooms;

namespace Saltwing.Rooms.Tests;

/// <summary>When a player is missing, the plane flies on, a robot takes over the place in the team, and an opponent in a duel does not wait in vain.</summary>
public sealed class AttendanceTests
{
    const int Duel = 10001;

    /// <summary>No plane may seem to stand still, even if a player's machine does.</summary>
    [Fact]
    public void PlanesFlyOnWhenTheMachineThatFliesThemStops()
    {
        using var match = new Match(2, 6);
        match.Run(25);
        SeatedPlayer frozen = match.Pilots[0], other = match.Pilots[1];
        frozen.Freeze();
        Dictionary<int, Vector3> before = Places();
        for (int i = 0; i < 16; i++)
        {
            match.Run(0.5);
            Dictionary<int, Vector3> now = Places();
            foreach ((int view, Vector3 place) in now.Where(plane => before.ContainsKey(plane.Key)))
                Assert.True(Vector3.Distance(place, before[view]) > 20f, $"plane {view} stands still {i / 2.0} s later");
            before = now;
        }
        Assert.All(match.Room!.Seats, seat => Assert.InRange(seat.Tricks, 0, 5));

        Dictionary<int, Vector3> Places()
        {
            other.World.Enter();
            return NetView.All.Where(view => view.Get<MyRoomServicePlaneTransSync>() is not null).ToDictionary(view => view.ViewId,
                view => view.Object.Position);
        }
    }

    /// <summary>The machine with the server was asleep for a while. All planes must still be in the area afterwards.</summary>
    [Fact]
    public void NobodyIsACheatBecauseTheServerHasSlept()
    {
        using var match = new Match(1, 6);
        match.Run(20);
        match.Net.Now += 100;
        match.Run(1);
        Assert.All(match.Room!.Seats, seat => Assert.True(seat.Plane is null || match.Plan.IsOnMap(seat.Plane.Track.Last.Position)));
        match.Pilots[0].Reconnect();
        match.Run(25);
        Assert.False(match.Pilots[0].Room.Client.IsLost);
        Assert.InRange(match.Room.Seats[0].Tricks, 0, 20);
    }

    [Fact]
    public void ARobotKeepsTheSeatOfAPlayerWhoIsGoneAndGivesItBack()
    {
        using var match = new Match(1, 2, mode: 10002, guests: 3);
        Fighter who = match.Plan.Fighters[1];
        RawPlayer[] guests = [.. match.Plan.Fighters.Skip(1).Select(guest => new RawPlayer(match, guest))];
        (RawPlayer gone, RawPlayer witness) = (guests[0], guests[1]);
        List<SeatChanged> told = [];
        match.Pilots[0].World.Enter();
        FightMgr.Inst!.Listen<SeatChanged>(told.Add);
        match.Fly(5, guests);
        gone.Client.Dispose();
        match.Fly(1, guests[1..]);
        match.Pilots[0].World.Enter();
        Assert.Equal([new(who.Name, IsAway: true, ToRobot: false)], told);
        match.Fly(17, guests[1..]);
        Assert.DoesNotContain(witness.All<PlayerInfoUpdate>().Last().players, one => one.userId == who.User && one.robotGrade > 0);
        match.Fly(4, guests[1..]);
        PlayerInfo robot = Assert.Single(witness.All<PlayerInfoUpdate>().Last().players);
        Assert.Equal((who.User, true), (robot.userId, robot.robotGrade > 0));
        int view = witness.All<CreatePlane>().Last().planes[0].viewId;
        witness.Seen.Clear();
        match.Fly(2, guests[1..]);
        Assert.True(Vector3.Distance(witness.Seen.First(pose => pose.View == view).Position, witness.Seen.Last(pose => pose.View == view).Position) > 200f);

        var back = new RawPlayer(match, who);
        match.Fly(2, [back, .. guests[1..]]);
        Assert.NotEqual(0, back.View);
        Assert.Equal(0, witness.All<PlayerInfoUpdate>().Last().players[0].robotGrade);
        Assert.Contains(witness.Seen, pose => pose.View == back.View);
        match.Pilots[0].World.Enter();
        Assert.Equal(4, NetView.All.Count(plane => plane.Get<MyRoomServicePlaneTransSync>() is not null));
        Assert.Equal([new(who.Name, IsAway: true, ToRobot: true), new(who.Name, IsAway: false, ToRobot: false)], told[1..]);
    }

    /// <summary>Players can choose another plane and other weapons in the lobby before they return. The room must accept the new missiles.</summary>
    [Fact]
    public void APlayerCanComeBackWithAnotherPlane()
    {
        const int Flock = 5000002, Chain = 5000012;
        const string Swift = "1015";
        using var match = new Match(2, 2, special1: Flock);
        match.Run(20);
        match.Pilots[0].Leave();
        match.Run(5);
        Fighter chosen = match.Plan.Fighters[0] with
        {
            Plane = Swift, Special1 = Chain,
            Numbers = PlaneNumbers.Of(match.Account, Swift, WeaponAttrMgr.FreeMissile, WeaponAttrMgr.FreeCannon, Chain, 0),
        };
        match.Service.Refit(match.Plan.Room, chosen);
        SeatedPlayer back = match.Join(chosen);
        back.Flies = false;
        int launched = 0;
        match.Run(20, () =>
        {
            back.World.Enter();
            if (back.Plane?.Arms is not { } arms)
                return true;
            if (arms.currentSpecialId != Chain)
                Skirmish.Order(static now => now.Take(1));
            else if (arms.InHand is { Magazine.Ready: > 0 } arm && ++launched > 0)
                arm.DoAction();
            return true;
        });
        match.Pilots[1].World.Enter();
        Assert.Equal((Swift, true, 0), (RoomServiceRoomData.Instance.GetPlayer(chosen.User)!.PlaneId, launched > 0, match.Room!.Seats[0].Tricks));
    }

    /// <summary>When the two return, robots have their seats, but no planes yet.</summary>
    [Fact]
    public void PlayersWhoComeBackAtTheSameMomentSeeEachOther()
    {
        using var match = new Match(0, 3, guests: 2);
        RawPlayer[] all = [.. match.Plan.Fighters.Take(2).Select(who => new RawPlayer(match, who))];
        match.Fly(5, all);
        foreach (RawPlayer player in all)
            player.Client.Dispose();
        match.Fly(25, []);
        RawPlayer[] back = [.. all.Select(player => new RawPlayer(match, player.Who))];
        match.Fly(2, back);
        Assert.All(back, player => Assert.Equal(3, player.All<CreatePlane>().SelectMany(news => news.planes).Select(plane => plane.userId).Distinct().Count()));
    }

    /// <summary>The plane is about to be replaced, but nobody is there any more to bring the new one, so it must still be shown.</summary>
    [Fact]
    public void APlayerWhoComesBackSeesThePlaneOfAnotherWhoHasJustLeftAgain()
    {
        const double Moment = 0.02;
        using var match = new Match(0, 3, guests: 3);
        RawPlayer[] all = [.. match.Plan.Fighters.Select(who => new RawPlayer(match, who))];
        match.Fly(5, all);
        all[0].Client.Dispose();
        all[1].Client.Dispose();
        match.Service.Refit(match.Plan.Room, all[0].Who with { Level = 11 });
        match.Fly(5, all[2..]);
        var brief = new RawPlayer(match, all[0].Who);
        match.Run(Moment);
        brief.Client.Poll();
        match.Run(Moment);
        brief.Client.Dispose();
        match.Fly(1, all[2..]);
        var back = new RawPlayer(match, all[1].Who);
        match.Fly(1, [back, .. all[2..]]);
        Assert.Contains(back.All<CreatePlane>().SelectMany(news => news.planes), plane => plane.userId == brief.Who.User);
    }

    /// <summary>When the report of the crash arrives, another machine has already taken the robot over. It flies on, so the player must see it again.</summary>
    [Fact]
    public void APlayerSeesARobotAgainThatCrashedOnlyOnHisMachine()
    {
        using var match = new Match(0, 4, guests: 2);
        RawPlayer[] all = [.. match.Plan.Fighters.Take(2).Select(who => new RawPlayer(match, who))];
        match.Fly(3, all);
        Flier robot = match.Room!.Seats.First(seat => seat.Owner.IsRobot && seat.Owner.Camp == all[0].Who.Camp).Plane!;
        all[0].Stall(match.Net.Now + 3);
        all[0].Client.Raise(new PlaneCrash { viewId = robot.View });
        all[0].Heard.Clear();
        match.Fly(4, all);
        Assert.Same(robot, robot.Seat.Plane);
        Assert.Contains(all[0].All<CreatePlane>().SelectMany(news => news.planes), plane => plane.viewId == robot.View);
    }

    /// <summary>Otherwise a player could choose the same missile again and reconnect, as often as the shield is down.</summary>
    /// <param name="away">seconds; after some time a robot, which has no shield, takes over</param>
    [Theory]
    [InlineData(5)]
    [InlineData(30)]
    public void AnotherPlaneBringsNoNewShield(double away)
    {
        using var match = new Match(2, 3);
        match.Pilots[1].Flies = false;
        match.Run(10);
        Seat seat = match.Room!.Seats[0];
        Flier before = seat.Plane!;
        (before.Shield, before.Hurt[match.Room.Seats[1]]) = (0f, match.Net.Now);
        match.Service.Refit(match.Plan.Room, match.Plan.Fighters[0] with { Level = 11 });
        match.Pilots[0].Leave();
        match.Run(away);
        before = seat.Plane!;
        match.Join(match.Plan.Fighters[0]);
        match.Run(2, () => seat.Plane == before);
        Assert.Equal((true, 0f, 1), (seat.Plane != before, seat.Plane!.Shield, seat.Plane.Hurt.Count));
    }

    /// <summary>A new plane has all its rounds and drones, so a changed game could fire several times as fast by reconnecting.</summary>
    [Fact]
    public void AShortBreakBringsNoNewPlane()
    {
        using var match = new Match(1, 2);
        match.Run(10);
        Seat seat = match.Room!.Seats[0];
        Flier before = seat.Plane!;
        match.Service.Refit(match.Plan.Room, match.Plan.Fighters[0] with { Level = 11 });
        match.Pilots[0].Reconnect();
        match.Run(1);
        Assert.Same(before, seat.Plane);
    }

    /// <summary>The result must show the planes that the players have flown, and not those of robots, or one chosen too late.</summary>
    [Fact]
    public void APlayerWhoComesBackJustAfterTheEndGetsTheResult()
    {
        using var match = new Match(0, 3, mode: 10002, guests: 3);
        Assert.NotEqual(match.Plan.Fighters[0].Plane, match.Plan.Robot!.Plane);
        RawPlayer[] all = [.. match.Plan.Fighters.Select(who => new RawPlayer(match, who))];
        match.Fly(5, all);
        all[0].Client.Dispose();
        foreach (RawPlayer leaver in all[1..])
        {
            match.Service.Quit(match.Plan.Room, leaver.Who.User);
            leaver.Client.Dispose();
        }
        match.Fly(65, []);
        Assert.True(match.Scores[^1].IsOver);

        match.Service.Refit(match.Plan.Room, all[0].Who with { Plane = "1015" });
        var back = new RawPlayer(match, all[0].Who);
        match.Fly(2, [back]);
        PvpResult result = Assert.Single(back.All<PvpResult>());
        Assert.Equal(100, result.players[0].exp);
        Assert.All(result.players, player => Assert.Equal(back.Who.Plane, player.planeId));
    }

    /// <summary>Otherwise a player who is in front could win a ranked battle against robots by closing the game.</summary>
    [Fact]
    public void ABattleThatAllHaveLeftEndsWhenTheyCountAsMissing()
    {
        using var match = new Match(0, 3, mode: 10002, guests: 3);
        RawPlayer[] all = [.. match.Plan.Fighters.Select(who => new RawPlayer(match, who))];
        match.Fly(5, all);
        foreach (RawPlayer player in all)
            player.Client.Dispose();
        match.Fly(70, []);
        Assert.True(match.Scores[^1].IsOver);
        Assert.All(match.Scores[^1].Fighters, one => Assert.True(one.Away > Room.LongestReturn));
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 22)]
    public void ADuelWithoutAnOpponentIsWon(bool forGood, double seconds)
    {
        using var match = new Match(0, 2, Duel, guests: 2);
        RawPlayer[] both = [.. match.Plan.Fighters.Select(who => new RawPlayer(match, who))];
        // at full speed they would leave the battle's area
        match.Fly(60, both, speed: 120f);
        if (forGood)
            match.Service.Quit(match.Plan.Room, both[0].Who.User);
        else
            both[0].Client.Dispose();
        match.Fly(seconds, both[1..]);
        Assert.Equal(!forGood, both[0].Client.IsLost);
        PvpResult result = Assert.Single(both[1].All<PvpResult>());
        Assert.Equal((both[1].Who.Camp, both[0].Who.User), (result.winCamp, result.leftId));
        // the battle was cut short, and both are paid for the time that they have flown
        FighterScore winner = match.Scores[^1].Fighters.First(one => one.Who == both[1].Who);
        FighterScore loser = match.Scores.Select(score => score.Left).LastOrDefault(left => left is not null) ?? match.Scores[^1].Fighters[0];
        Assert.InRange(loser.Seconds, 57, 67);
        Assert.InRange(winner.Share, 0.1, 0.4);
        Assert.InRange(loser.Share, 0.1, 0.4);
    }

    /// <summary>The player who waits must stay connected, and the one who loads must not miss the duel. Both machines may be slow.</summary>
    /// <param name="first">seconds until the first player has loaded the battle</param>
    /// <param name="second">seconds until the other one has</param>
    [Theory]
    [InlineData(0, 12)]
    [InlineData(0, 40)]
    [InlineData(82, 94)]
    [InlineData(120, 130)]
    public void ADuelWaitsForASlowMachine(double first, double second)
    {
        using var match = new Match(0, 2, Duel, guests: 2);
        RawPlayer[] both = [.. match.Plan.Fighters.Select(who => new RawPlayer(match, who) { IsLoading = true })];
        match.Fly(first, both);
        both[0].IsLoading = false;
        match.Fly(second - first, both);
        Assert.Empty(both[0].All<FightStart>());
        both[1].IsLoading = false;
        match.Fly(2, both);
        Assert.Single(both[0].All<FightStart>());
        Assert.Empty(both[0].All<PvpResult>());
        Assert.False(both[0].Client.IsLost);
        Assert.All(both, player => Assert.NotEqual(0, player.View));
    }

    /// <summary>He has the same time to reconnect as a player who flies.</summary>
    [Fact]
    public void ADuelWaitsForAPlayerWhoLosesTheConnectionWhileLoading()
    {
        using var match = new Match(0, 2, Duel, guests: 2);
        var first = new RawPlayer(match, match.Plan.Fighters[0]);
        var second = new RawPlayer(match, match.Plan.Fighters[1]) { IsLoading = true };
        match.Fly(40, [first, second]);
        second.Client.Dispose();
        match.Fly(8, [first]);
        second = new RawPlayer(match, match.Plan.Fighters[1]);
        match.Fly(2, [first, second]);
        Assert.Empty(first.All<PvpResult>());
        Assert.NotEqual(0, second.View);
    }

    /// <summary>After a long frame two samples are close together in time, which gives a much too high speed.</summary>
    [Fact]
    public void NoPlaneShootsAwayWhenItsMachineStutters()
    {
        using var match = new Match(0, 2, Duel, guests: 2);
        RawPlayer[] both = [.. match.Plan.Fighters.Select(who => new RawPlayer(match, who))];
        match.Fly(5, both);
        RawPlayer stutters = both[0];
        stutters.Place += Vector3.Transform(Vector3.UnitZ, stutters.Heading) * 20f;
        stutters.Client.Move(match.Net.Now - 0.08, [new(stutters.View, stutters.Place, stutters.Heading)]);
        both[1].Seen.Clear();
        match.Fly(2, both[1..]);
        Vector3 seen = both[1].Seen.Last(pose => pose.View == stutters.View).Position;
        Assert.InRange(Vector3.Distance(stutters.Place, seen), 100f, stutters.Who.Numbers.TopSpeed * 2.1f);
    }

    [Fact]
    public void ABattleEndsAlsoWhenNobodyIsPaid()
    {
        using var match = new Match(0, 2, Duel, guests: 2) { Pays = false };
        RawPlayer[] both = [.. match.Plan.Fighters.Select(who => new RawPlayer(match, who))];
        match.Fly(3, both);
        match.Service.Quit(match.Plan.Room, both[0].Who.User);
        match.Fly(15, both[1..]);
        Assert.Equal(both[1].Who.Camp, Assert.Single(both[1].All<PvpResult>()).winCamp);
    }

    /// <summary>One stronghold was destroyed while the player was away, and must be gone. The others must not be announced as landing.</summary>
    [Fact]
    public void APlayerWhoComesBackFindsTheStrongholdsAsTheyAre()
    {
        const int Fallen = 990;
        using var match = new Match(2, 2, mode: 10004);
        SeatedPlayer pilot = match.Pilots[0];
        match.Run(12);
        pilot.World.Enter();
        int[] standing = [.. RoomServiceStrongHold.holdDic.Keys];
        Assert.NotEmpty(standing);
        RoomServiceStrongHold.OnCreateStrongHold(new CreateStrongHold { holdId = Fallen, holdType = HoldWords.Depot, hp = 1, maxHp = 1, weapons = [] });
        StrongholdPvp ghost = RoomServiceStrongHold.Find(Fallen)!;
        var tips = new List<string>();
        Messenger.AddEventListener(Constant.BATTLE_TIP, (text, _) => tips.Add(text));
        pilot.Reconnect();
        match.Run(5);
        pilot.World.Enter();
        Assert.Empty(tips);
        Assert.False(ghost.Exists());
        Assert.Equal(standing, RoomServiceStrongHold.holdDic.Keys);
    }

    [Fact]
    public void APlayerWhoComesBackLateKnowsThatStrongholdsCountTwice()
    {
        using var match = new Match(1, 2, mode: 10004);
        SeatedPlayer pilot = match.Pilots[0];
        pilot.Flies = false;
        match.Run(match.Plan.Seconds - 60);
        pilot.World.Enter();
        bool twice = false;
        Messenger.AddEventListener(Constant.StrongHoldDoubleScore, on => twice = on);
        pilot.Reconnect();
        match.Run(3);
        Assert.True(twice);
    }

    /// <summary>The game of a player who returns creates the plane anew. He would not know that it is still hidden from the others.</summary>
    [Fact]
    public void ACloakEndsWithTheConnection()
    {
        const int Ghost = 5000009;
        using var match = new Match(2, 2, special1: Ghost);
        (SeatedPlayer hidden, SeatedPlayer other) = (match.Pilots[0], match.Pilots[1]);
        hidden.Flies = other.Flies = false;
        match.Run(3);
        hidden.World.Enter();
        Skirmish.Order(static now => now.Take(1));
        match.Run(0.5);
        Assert.Equal(InvisibleState.invisible, Seen());
        hidden.Reconnect();
        match.Run(2);
        Assert.Equal(InvisibleState.visible, Seen());

        InvisibleState Seen()
        {
            other.World.Enter();
            return Assert.Single(FightUnitsInfo.Instance.enemyUnitMangerList).unitAction.invisibleState;
        }
    }

    /// <summary>After the next start of the server, a report that comes after the final one would be paid again.</summary>
    [Fact]
    public void TheFinalScoreIsTheLastReport()
    {
        using var match = new Match(2, 2, mode: 10001) { Pays = false };
        match.Run(5);
        // the opponent leaves, and the next report is due in the same step
        match.Service.Quit(match.Plan.Room, match.Pilots[1].Who.User);
        match.Net.Now += 9;
        match.Run(1);
        Assert.True(match.Room!.IsDecided);
        Assert.True(match.Scores[^1].IsOver);
    }

    /// <summary>No robot takes the place of an opponent who has left for good.</summary>
    [Fact]
    public void ADuelIsWonByAPlayerWhoReconnectsWhileTheOpponentLeaves()
    {
        using var match = new Match(2, 2, mode: 10001);
        match.Run(5);
        match.Pilots[0].Reconnect();
        match.Service.Quit(match.Plan.Room, match.Pilots[1].Who.User);
        match.Run(5);
        Assert.Equal(RoomOutcome.Victory, match.Pilots[0].Result?.Outcome);
    }
}
