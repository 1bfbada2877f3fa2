/*
 * Tests teams, rooms and the pay of battles on a server that each test starts for itself. Most
 * steps go through clients: one opens a team, others enter it, and the messages they receive show
 * the state of the room. Where a real battle would take too long, the test hands a made-up
 * BattleScore to Battles.Listen or calls MatchPay directly. Code passed to server.Do and
 * server.Ask works on the server's world, and SpinWait is used where the server reaches a state in
 * its own time.
 */
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server.Tests;

/// <summary>Players who go into battles together, and their team afterwards.</summary>
public sealed class TeamTests
{
    [Fact]
    public void EachInvitationSaysWhoseItIs()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.Play("ada"), ben = server.Play("ben"), cleo = server.Play("cleo");
        (int adaId, int benId, int cleoId) = (ada.User, ben.User, cleo.User);
        // Two players invite the same third one, each from a team of his own, so the invitations
        // can be told apart only by the id they carry.
        foreach ((Client friend, int id) in new[] { (ada, adaId), (ben, benId) })
        {
            friend.OpenTeam(kind: 1);
            Assert.Equal(0, friend.Ask<MSG_QX_FIGHT_INV_R>(new MSG_QX_FIGHT_INV { nInvId = cleoId }).e);
            Assert.Equal(id, cleo.Await<MSG_QX_FIGHT_DATA_INV_R>().m_nUserId);
            // The same invitation again is refused with NO_INV while the first one is open. The
            // one from ada does not stand in the way of the one from ben.
            Assert.Equal(MSG_QX_FIGHT_INV_R.NO_INV, friend.Ask<MSG_QX_FIGHT_INV_R>(new MSG_QX_FIGHT_INV { nInvId = cleoId }).e);
        }
        // a player who has just joined needs no invitation
        ben.Ask<MSG_QX_FIGHT_ORD_TEAM_ENTER_R>(new MSG_QX_FIGHT_ORD_TEAM_ENTER { nTeamId = ada.OpenTeam(kind: 1) });
        // Ben is in the team already. The request is answered with 0 like a good one, but no
        // invitation may reach him.
        Assert.Equal(0, ada.Ask<MSG_QX_FIGHT_INV_R>(new MSG_QX_FIGHT_INV { nInvId = benId }).e);
        ben.Send(new MSG_QX_FIGHT_ORD_TEAM_SET_READY());
        // Waiting for this answer gives an invitation sent before it the time to arrive; otherwise
        // the empty list would show nothing.
        ben.Await<MSG_QX_FIGHT_ORD_TEAM_SET_READY_R>();
        Assert.Empty(ben.Heard.OfType<MSG_QX_FIGHT_DATA_INV_R>());
    }

    /// <summary>The player is in the team at once, but the answer waits for space on the disk.</summary>
    [Fact]
    public void AnInvitationThatIsAcceptedWhileTheDiskIsFullLeadsIntoTheRoom()
    {
        // Both attempts carry this request number, as when a game repeats a request that was not
        // answered.
        const long Number = 91;
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.Play("ada"), ben = server.Play("ben");
        var enter = new MSG_QX_FIGHT_ORD_TEAM_ENTER { nTeamId = ada.OpenTeam(kind: 0) };
        // Makes SQLite refuse every write on this connection, which stands in for the full disk.
        server.Ask(static world => world.Data.One<long>($"PRAGMA query_only = 1"));
        ben.Send(enter, Number);
        // Writing must stay blocked until the server has met the failure. Allowed again sooner,
        // the request would simply succeed and the case would go untested.
        Assert.True(SpinWait.SpinUntil(() => server.Ask(static world => world.DiskFailed is not null), 60_000));
        server.Ask(static world => world.Data.One<long>($"PRAGMA query_only = 0"));
        ben.Send(enter, Number);
        // By now ben is in the team, yet the repeated request must get the answer to the first
        // one, not a refusal because he is already inside.
        Assert.Equal(MSG_QX_FIGHT_ORD_TEAM_ENTER_R._ERR.SUCCEED, ben.Await<MSG_QX_FIGHT_ORD_TEAM_ENTER_R>().e);
        // Two users, so the repetition has not added ben a second time.
        Assert.Equal(2, ada.Await<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>().ltUser.Count);
    }

    /// <summary>Players can go to the hangar before they return to a battle.</summary>
    [Fact]
    public void APlaneThatIsChosenDuringTheBattleIsShownBeforeTheReturn()
    {
        const int Other = 1013;
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.PlayGrown();
        int user = ada.User;
        // The player must own a plane before he can choose it. OR IGNORE covers a player who has
        // this one already.
        server.Do(world => world.Data.Run($"INSERT OR IGNORE INTO plane (player, id, skin, since) VALUES ({user}, {Other}, 6001300, 0)"));
        BeginBattle(ada);
        ada.Send(new MSG_QX_PLANE_CFG_SET_PLANE { nPlaneId = Other });
        // The running battle's room must send its data again with the new plane, without the
        // player leaving or entering.
        Assert.Equal(Other, ada.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_INFO_R>().ltUser.Find(pilot => pilot.nUserId == user)!.nPlaneId);
    }

    /// <summary>The room rejects missiles that turn better than the player's parts and chips allow.</summary>
    [Fact]
    public void ThePartsThatAreRaisedDuringTheBattleCountAfterTheReturn()
    {
        const int Material = 11;
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.PlayGrown();
        int user = ada.User;
        // Provides the gold and the material that raising the part below uses up.
        server.Do(world => world.Player(user).Reward([(Rows.Gold, 1000), (Material, 5)]));
        BeginBattle(ada);
        // The message that a battle begins can come before its room is listed. Turn calls Single,
        // which throws while there is no room, so the test waits up to 10 seconds.
        Assert.True(SpinWait.SpinUntil(() => server.Ask(world => world.Rooms.Rooms.Count == 1), 10_000));
        // Reads the value from the plan of the running room, not from the player, because the room
        // judges missiles by its plan. The first fighter is taken to be the player.
        float Turn() => server.Ask(world => world.Rooms.Rooms.Values.Single().Plan.Fighters[0].Numbers.Missiles.Values.First().Turn);
        float before = Turn();
        Assert.Equal(0, ada.Ask<MSG_QX_GAME_PLANE_GRADE_UP_R>(new MSG_QX_GAME_PLANE_GRADE_UP { nPlaneId = 1012, nEqupPos = 1 }).e);
        // The same room must show the better value, so raising a part has to reach a battle that
        // has already begun.
        Assert.True(Turn() > before);
    }

    [Fact]
    public void ATeamCanOnlyChooseAMapOfItsMode()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.Play("ada");
        // For this mode 0 and 104 are accepted, while 105 and 7001 get NO_MAPID. The second case
        // is asked while the team of the first is open, so opening another must succeed as well.
        foreach ((int map, MSG_QX_FIGHT_ORD_TEAM_CREATE_R._ERR answer) in new[]
        {
            (0, MSG_QX_FIGHT_ORD_TEAM_CREATE_R._ERR.SUCCEED), (104, MSG_QX_FIGHT_ORD_TEAM_CREATE_R._ERR.SUCCEED),
            (105, MSG_QX_FIGHT_ORD_TEAM_CREATE_R._ERR.NO_MAPID), (7001, MSG_QX_FIGHT_ORD_TEAM_CREATE_R._ERR.NO_MAPID),
        })
        {
            Assert.Equal(answer, ada.Ask<MSG_QX_FIGHT_ORD_TEAM_CREATE_R>(new MSG_QX_FIGHT_ORD_TEAM_CREATE { wModelId = Rows.FreeFight, wMapId = (ushort)map }).e);
        }
    }

    [Fact]
    public void ABattleCallsPlayersWhoComeBackButNotThoseWhoLeft()
    {
        using var server = new RunningServer(wholeGame: true);
        int room;
        using Client ada = server.Play("ada");
        using (Client ben = server.Play("ben"))
        {
            int team = ada.OpenTeam(kind: 0);
            Assert.Equal(MSG_QX_FIGHT_ORD_TEAM_ENTER_R._ERR.SUCCEED,
                ben.Ask<MSG_QX_FIGHT_ORD_TEAM_ENTER_R>(new MSG_QX_FIGHT_ORD_TEAM_ENTER { nTeamId = team }).e);
            // The answer is awaited so that ben is ready before ada starts the battle.
            ben.Ask<MSG_QX_FIGHT_ORD_TEAM_SET_READY_R>(new MSG_QX_FIGHT_ORD_TEAM_SET_READY());
            ada.Send(new MSG_QX_FIGHT_ORD_TEAM_FIGHT());
            room = ada.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>().nRoomId;
            Assert.Equal(room, ben.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>().nRoomId);
        }
        using (Client back = server.Play("ben"))
        {
            // The login alone must call ben back, once and into the same room. He lost the
            // connection in the block above but did not leave.
            Assert.Equal(room, Assert.Single(back.Heard.OfType<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>()).nRoomId);
            back.Ask<MSG_QX_FIGHT_ORD_TEAM_LEAVE_R>(new MSG_QX_FIGHT_ORD_TEAM_LEAVE());
        }
        using Client again = server.Play("ben");
        // Leaving was his own choice this time, so the battle, though it may still run, no longer
        // calls him.
        Assert.Empty(again.Heard.OfType<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>());
    }

    /// <summary>Two players in a custom room are put on different sides. A short loss of the connection must not remove a player from the room.</summary>
    [Fact]
    public void ARoomPutsFriendsOnBothSidesAndWaitsForAPlayerWhoLostTheLink()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ben = server.Play("ben");
        int team, owner;
        using (Client ada = server.Play("ada"))
        {
            (owner, team) = (ada.User, ada.OpenTeam(kind: 0));
            ben.Ask<MSG_QX_FIGHT_ORD_TEAM_ENTER_R>(new MSG_QX_FIGHT_ORD_TEAM_ENTER { nTeamId = team });
            // The sides are given in the order of entry: the owner gets A and the second player B.
            Assert.Equal([EZY.EZY_A, EZY.EZY_B], ben.Last<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>().ltUser.Select(user => user.eZhenYing));
        }
        // The condition skips the news from the time when both were online. Offline, ada stays in
        // the list and remains the owner.
        Assert.Equal(owner, ben.Await<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>(news => news.ltUser.Exists(user => user.byOnline == 0)).ltUser.Find(user =>
            user.byOwner == 1)!.nUserId);
        using Client back = server.Play("ada");
        MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R again = back.Last<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>();
        // She did not ask to enter again: the login brings her back into the same team, with both
        // players online.
        Assert.Equal((team, 2), (again.teamInfo.nTeamId, again.ltUser.Count(user => user.byOnline == 1)));
    }

    [Fact]
    public void TwoCanTurnTheirRoomIntoADuelWhereverTheySit()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.Play("ada"), ben = server.Play("ben"), cleo = server.Play("cleo");
        int room = ada.OpenTeam(kind: 0);
        ben.Ask<MSG_QX_FIGHT_ORD_TEAM_ENTER_R>(new MSG_QX_FIGHT_ORD_TEAM_ENTER { nTeamId = room });
        // Moves ben to place 3, which a duel does not have, so the change of mode has to seat him
        // anew.
        Assert.Equal(0, ben.Ask<MSG_QX_FIGHT_ORD_TEAM_CHANGE_ZY_R>(new MSG_QX_FIGHT_ORD_TEAM_CHANGE_ZY { byIndex = 3 }).e);
        Assert.Equal(0, ada.Ask<MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_R>(new MSG_QX_FIGHT_ORD_TEAM_SET_MODEL { wModelId = Rows.Duel }).e);
        // In a duel each side has only the place 0. From place 3, ben comes to side B, place 0.
        Assert.Equal([(EZY.EZY_A, 0), (EZY.EZY_B, 0)], ada.Last<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>().ltUser.Select(user => (user.eZhenYing, (int)user.byIndex)));
        // Two players fill a duel, so a third is turned away.
        Assert.Equal(MSG_QX_FIGHT_ORD_TEAM_ENTER_R._ERR.TEAM_FULL,
            cleo.Ask<MSG_QX_FIGHT_ORD_TEAM_ENTER_R>(new MSG_QX_FIGHT_ORD_TEAM_ENTER { nTeamId = room }).e);
    }

    [Fact]
    public void PlayersInARoomSeeEachOthersPlanes()
    {
        const int Swift = 1015;
        using var server = new RunningServer(developer: true, wholeGame: true);
        using Client ada = server.Play("ada"), ben = server.Play("ben");
        ben.Ask<MSG_QX_FIGHT_ORD_TEAM_ENTER_R>(new MSG_QX_FIGHT_ORD_TEAM_ENTER { nTeamId = ada.OpenTeam(kind: 0) });
        ada.Send(new MSG_QX_GAME_USER_GET_ITEM_5001 { nItemId = Swift, nNum = 1 });
        ada.Ask<MSG_QX_PLANE_CFG_SET_PLANE_R>(new MSG_QX_PLANE_CFG_SET_PLANE { nPlaneId = Swift });
        // This wait is the check: the test passes only when ben is sent a team list in which
        // somebody has the new plane.
        ben.Await<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>(news => news.ltUser.Exists(user => user.nPlaneId == Swift));
    }

    /// <summary>A game that loses the connection during a battle flies on, and logs in again when the battle is over.</summary>
    [Fact]
    public void ARoomWaitsForAPlayerWhoFlewToTheEndWithoutTheLink()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ben = server.Play("ben");
        int team;
        using (Client ada = server.Play("ada"))
        {
            team = ada.OpenTeam(kind: 0);
            ben.Ask<MSG_QX_FIGHT_ORD_TEAM_ENTER_R>(new MSG_QX_FIGHT_ORD_TEAM_ENTER { nTeamId = team });
            ben.Ask<MSG_QX_FIGHT_ORD_TEAM_SET_READY_R>(new MSG_QX_FIGHT_ORD_TEAM_SET_READY());
            ada.Send(new MSG_QX_FIGHT_ORD_TEAM_FIGHT());
            ben.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>();
        }
        // Goes on only when the server has noticed that ada is gone and the room is listed.
        // Otherwise the battle could end while she still counts as online.
        Assert.True(SpinWait.SpinUntil(() => server.Ask(world => world.Online.Count == 1 && world.Rooms.Rooms.Count == 1), 10_000));
        server.Do(world =>
        {
            MatchPlan plan = world.Rooms.Rooms.Values.Single().Plan;
            // Reports the end of the battle as its room would, with every fighter of the plan at
            // zero and no winner, so the test need not wait for a real one.
            Battles.Listen(world, new BattleScore(plan, 60, IsOver: true, Winner: -1, 0, 0, [.. plan.Fighters.Select(who => new FighterScore(who, 0, 0, 0, 0, 0))]));
        });
        // The team goes back to idle while ada is away, and must not drop her for that.
        ben.Await<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>(news => news.teamInfo.eStatus == ESTATUS.EST_IDLE);
        using Client back = server.Play("ada");
        MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R again = back.Last<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>();
        Assert.Equal((team, 2), (again.teamInfo.nTeamId, again.ltUser.Count(user => user.byOnline == 1)));
    }

    [Fact]
    public void NobodyIsCalledIntoTwoBattles()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.PlayGrown();
        ada.OpenTeam(kind: 1);
        ada.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI());
        Assert.Equal(MSG_QX_RANK_TEAM_CREATE_R._ERR.SUCCEED, ada.Ask<MSG_QX_RANK_TEAM_CREATE_R>(new MSG_QX_RANK_TEAM_CREATE()).e);
        // Opening the ranked team has ended the PIPEI of the other team, so nothing is left to
        // cancel. Otherwise both could lead the player into a battle.
        Assert.Equal(MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI_R.NO_PIPEI, ada.Ask<MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI()).e);

        BeginBattle(ada);
        // While the battle runs, both ways out are shut: a ranked team gets IN_ORT, and the room
        // of another player USER_IN_TEAM.
        Assert.Equal(MSG_QX_RANK_TEAM_CREATE_R._ERR.IN_ORT, ada.Ask<MSG_QX_RANK_TEAM_CREATE_R>(new MSG_QX_RANK_TEAM_CREATE()).e);
        using Client ben = server.Play("ben");
        Assert.Equal(MSG_QX_FIGHT_ORD_TEAM_ENTER_R._ERR.USER_IN_TEAM,
            ada.Ask<MSG_QX_FIGHT_ORD_TEAM_ENTER_R>(new MSG_QX_FIGHT_ORD_TEAM_ENTER { nTeamId = ben.OpenTeam(kind: 0) }).e);
    }

    [Fact]
    public void TheRestBonusIsListedBesideThePayOfAMatch()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.Play("ada");
        int player = ada.User;
        // Pays a match directly, so the amounts depend on these arguments and not on how a battle
        // went.
        server.Ask(world => MatchPay.Give(world.Player(player), 1012, ranked: false, won: true, kills: 3, points: 5, seconds: 120, share: 1,
            room: 5));
        MSG_QX_GAME_FIGHTOVER_R news = ada.Await<MSG_QX_GAME_FIGHTOVER_R>();
        // The bonus has fields of its own and is as large as the pay beside it: 250 gold and 250
        // more, 110 experience and 110 more.
        Assert.Equal((250, 250, 110, 110), (news.nUserGold, news.nUserGoldAdd, news.nUserExp, news.nUserExpAdd));
    }

    /// <summary>The player does not see the results, so the reward window must show where the gold comes from.</summary>
    [Fact]
    public void APlayerWhoLeavesAMatchReadsWhatItPays()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.Play("ada");
        var fighter = new Fighter { User = ada.User, Name = "ada", Camp = Fighter.Blue, Plane = "1012", Numbers = new() };
        var plan = new MatchPlan { Room = 5, Mode = 10002, Map = 101, Kind = PVP_TYPE.PVP, Fighters = [fighter] };
        var left = new FighterScore(fighter, Kills: 1, Deaths: 0, Assists: 0, HoldScore: 0, Points: 0) { Seconds = 120, Share = 0.25 };
        // A player who leaves is reported in Left while the battle goes on, which is why IsOver is
        // false and the list of fighters is empty.
        server.Do(world => Battles.Listen(world, new BattleScore(plan, 120, IsOver: false, Winner: -1, 0, 0, []) { Left = left }));
        MSG_QX_GAME_REWARD_LIST_R told = ada.Await<MSG_QX_GAME_REWARD_LIST_R>();
        // The window names the match by its room, 5, and lists the gold as its only item: 84,
        // beside 38 experience.
        Assert.Equal((5, 38, 84), (told.nMatch, told.nExp, Assert.Single(told.ltData).nItemNum));
    }

    /// <summary>The server pays the scores that it still has noted at its next start.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ABattleThatEndsWhenTheDiskHasSpaceAgainIsPaidOnce(bool leaves)
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.Play("ada");
        var fighter = new Fighter { User = ada.User, Name = "ada", Camp = Fighter.Blue, Plane = "1012", Numbers = new() };
        var plan = new MatchPlan { Room = 5, Mode = 10002, Map = 101, Kind = PVP_TYPE.PVP, Fighters = [fighter] };
        var one = new FighterScore(fighter, Kills: 1, Deaths: 0, Assists: 0, HoldScore: 0, Points: 0) { Seconds = 120 };
        // An interim score of a battle that still runs. Listening to it makes the server note it,
        // so that it can be paid even if the end is never reported.
        var note = new BattleScore(plan, 120, IsOver: false, Winner: -1, 0, 0, [one]);
        bool repeated = false;
        server.Do(world =>
        {
            world.Data.One<long>($"PRAGMA query_only = 1");
            Battles.Listen(world, note);
            // this fails, too, and is repeated after the note
            world.Line.Add(() =>
            {
                // Any write would do here. While writing is blocked it throws, so the flag behind
                // it is set only by the attempt that succeeds.
                world.Data.Run($"DELETE FROM gift");
                repeated = true;
            });
            // Added behind the failing write, so that one still meets the full disk before writing
            // is allowed again.
            world.Line.Add(() => world.Data.One<long>($"PRAGMA query_only = 0"));
            // The battle ends for the player in one of two ways: he leaves and stands in Left, or
            // the whole battle is over.
            Battles.Listen(world, leaves ? note with { Fighters = [], Left = one } : note with { IsOver = true });
        });
        Assert.True(SpinWait.SpinUntil(() => server.Ask(_ => repeated), 10_000));
        // No score may stay noted, or the next start would pay for a battle that has been paid
        // already.
        Assert.Equal(0, server.Ask(static world => world.Data.One<long>($"SELECT COUNT(*) FROM match")));
    }

    /// <summary>Opens a private room and begins a battle against robots in it.</summary>
    static void BeginBattle(Client player)
    {
        player.OpenTeam(kind: 0);
        player.Send(new MSG_QX_FIGHT_ORD_TEAM_FIGHT());
        // Returns only when the battle has called the player, so that the caller's next request
        // falls into it. The room may be listed a little later.
        player.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>();
    }
}
