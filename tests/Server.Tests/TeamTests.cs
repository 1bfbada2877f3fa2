using System.Diagnostics;
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server.Tests;

/// <summary>People who go into battles together, and what is left of it afterwards.</summary>
public sealed class TeamTests
{
    const int FreeFight = 10002;

    static int IdOf(Client game) => game.Heard.OfType<MSG_QX_GAME_USER_LOGIN_R>().Last().nUserId;

    static int Open(Client owner, byte kind)
    {
        Assert.Equal(MSG_QX_FIGHT_ORD_TEAM_CREATE_R._ERR.SUCCEED,
            owner.Ask<MSG_QX_FIGHT_ORD_TEAM_CREATE_R>(new MSG_QX_FIGHT_ORD_TEAM_CREATE { wModelId = FreeFight, bOther = kind }).e);
        return owner.Heard.OfType<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>().Last().teamInfo.nTeamId;
    }

    [Fact]
    public void EachInvitationSaysWhoseItIs()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.Play("ada"), ben = server.Play("ben"), cleo = server.Play("cleo");
        (int adaId, int benId, int cleoId) = (IdOf(ada), IdOf(ben), IdOf(cleo));
        foreach ((Client friend, int id) in new[] { (ada, adaId), (ben, benId) })
        {
            Open(friend, kind: 1);
            Assert.Equal(0, friend.Ask<MSG_QX_FIGHT_INV_R>(new MSG_QX_FIGHT_INV { nInvId = cleoId }).e);
            Assert.Equal(id, cleo.Await<MSG_QX_FIGHT_DATA_INV_R>().m_nUserId);
            Assert.Equal(MSG_QX_FIGHT_INV_R.NO_INV, friend.Ask<MSG_QX_FIGHT_INV_R>(new MSG_QX_FIGHT_INV { nInvId = cleoId }).e);
        }
    }

    [Fact]
    public void ATeamGathersOnlyWhereItsModeIsPlayed()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.Play("ada");
        foreach ((int map, MSG_QX_FIGHT_ORD_TEAM_CREATE_R._ERR answer) in new[]
        {
            (0, MSG_QX_FIGHT_ORD_TEAM_CREATE_R._ERR.SUCCEED), (104, MSG_QX_FIGHT_ORD_TEAM_CREATE_R._ERR.SUCCEED),
            (105, MSG_QX_FIGHT_ORD_TEAM_CREATE_R._ERR.NO_MAPID), (7001, MSG_QX_FIGHT_ORD_TEAM_CREATE_R._ERR.NO_MAPID),
        })
        {
            Assert.Equal(answer, ada.Ask<MSG_QX_FIGHT_ORD_TEAM_CREATE_R>(new MSG_QX_FIGHT_ORD_TEAM_CREATE { wModelId = FreeFight, wMapId = (ushort)map }).e);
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
            int team = Open(ada, kind: 0);
            Assert.Equal(MSG_QX_FIGHT_ORD_TEAM_ENTER_R._ERR.SUCCEED,
                ben.Ask<MSG_QX_FIGHT_ORD_TEAM_ENTER_R>(new MSG_QX_FIGHT_ORD_TEAM_ENTER { nTeamId = team }).e);
            ben.Ask<MSG_QX_FIGHT_ORD_TEAM_SET_READY_R>(new MSG_QX_FIGHT_ORD_TEAM_SET_READY());
            ada.Send(new MSG_QX_FIGHT_ORD_TEAM_FIGHT());
            room = ada.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>().nRoomId;
            Assert.Equal(room, ben.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>().nRoomId);
        }
        using (Client back = server.Play("ben"))
        {
            Assert.Equal(room, Assert.Single(back.Heard.OfType<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>()).nRoomId);
            back.Ask<MSG_QX_FIGHT_ORD_TEAM_LEAVE_R>(new MSG_QX_FIGHT_ORD_TEAM_LEAVE());
        }
        using Client again = server.Play("ben");
        Assert.Empty(again.Heard.OfType<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>());
    }

    /// <summary>Friends press at their own pace, and one of them twice.</summary>
    [Fact]
    public void ASearchThatWasCalledOffDoesNotCutTheNextOneShort()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.Play("ada"), ben = server.Play("ben");
        Open(ada, kind: 1);
        Open(ben, kind: 1);
        ada.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI());
        Thread.Sleep(3000);
        ada.Ask<MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI());
        ada.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI());
        // the first search would be over by now, the second has half of its time left
        Thread.Sleep(2500);
        ben.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI());
        Assert.Equal(ada.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>().nRoomId, ben.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>().nRoomId);
    }

    /// <summary>Players in the lobby read who looks for pilots, and can still join when a search among robots would have been over.</summary>
    [Fact]
    public void ASearchCallsThoseInTheLobbyAndWaitsForThem()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ben = PlayGrown(server, "ben"), ada = server.Play("ada");
        Open(ada, kind: 1);
        ada.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI());
        ben.Await<MSG_QX_GAME_DB_NOTICE_R>(static news => news.ltData.Exists(static notice => notice.strNick.EndsWith("Quick match")));
        // once, however often she changes her mind
        for (int i = 0; i < 3; i++)
        {
            ada.Ask<MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI());
            ada.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI());
        }
        Thread.Sleep(7000);
        Open(ben, kind: 1);
        Assert.DoesNotContain(ben.Heard, news => news is MSG_QX_GAME_DB_NOTICE_R);
        // he has a team now, and presses a little later
        Thread.Sleep(1500);
        ben.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI());
        var watch = Stopwatch.StartNew();
        Assert.Equal(ada.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>().nRoomId, ben.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>().nRoomId);
        // all are there now
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 15);
        Assert.DoesNotContain(ada.Heard, news => news is MSG_QX_GAME_DB_NOTICE_R);
    }

    /// <summary>The link breaks behind "Quick match", and the server notices it before the player is back, or not. The game asks again
    /// for what it had no answer to.</summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void APlayerWhoComesBackStillLooksForOthers(bool noticed, bool withTeam)
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ben = PlayGrown(server, "ben"), before = server.Play("ada");
        Ask(before, withTeam: true);
        if (noticed)
        {
            before.Dispose();
            Thread.Sleep(1000);
        }
        using Client ada = server.Play("ada");
        Ask(ada, withTeam);
        Assert.Equal(ESTATUS.EST_PIPEI, ada.Last<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>().teamInfo.eStatus);

        static void Ask(Client game, bool withTeam)
        {
            if (withTeam)
                game.Send(new MSG_QX_FIGHT_ORD_TEAM_CREATE { wModelId = FreeFight, bOther = 1 }, 90);
            game.Send(new MSG_QX_FIGHT_ORD_TEAM_PIPEI(), 91);
            Assert.Equal(MSG_QX_FIGHT_ORD_TEAM_PIPEI_R._ERR.SUCCEED, game.Await<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>().e);
        }
    }

    /// <summary>The battle has begun before the answers to "Quick match" come through, so the game asks again.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AskingAgainDoesNotLeaveTheBattleThatWasAskedFor(bool sameLink)
    {
        using var server = new RunningServer(wholeGame: true);
        using Client before = server.Play("ada");
        var create = new MSG_QX_FIGHT_ORD_TEAM_CREATE { wModelId = FreeFight, bOther = 1 };
        before.Send(create, 90);
        before.Send(new MSG_QX_FIGHT_ORD_TEAM_PIPEI(), 91);
        before.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>();
        using Client? back = sameLink ? null : server.Play("ada");
        Client ada = back ?? before;
        ada.Heard.Clear();
        ada.Send(create, 90);
        ada.Send(new MSG_QX_FIGHT_ORD_TEAM_PIPEI(), 91);
        Assert.Equal(MSG_QX_FIGHT_ORD_TEAM_PIPEI_R._ERR.SUCCEED, ada.Await<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>().e);
        Assert.Empty(ada.Heard.OfType<MSG_QX_FIGHT_ORD_TEAM_DATA_USER_LEAVE_R>());
    }

    /// <summary>Somebody who reads the shop all evening costs the others half a minute once, not before each battle.</summary>
    [Fact]
    public void ASearchWaitsAgainForAPlayerWhoLetOnePassOnceHeHasFlown()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ben = PlayGrown(server, "ben"), ada = server.Play("ada");
        int guest = IdOf(ben);
        server.Ask(world => world.Online[guest].LetsCallsPass = true);
        Open(ada, kind: 1);
        ada.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI());
        // among robots, without half a minute for somebody who may come
        ada.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>();
        ben.Send(new MSG_QX_FRIEND_ENTER_LEAVE_FIGHT { bEnter = 1 });
        ben.Send(new MSG_QX_FRIEND_ENTER_LEAVE_FIGHT());
        Open(ben, kind: 1);
        Assert.False(server.Ask(world => world.Online[guest].LetsCallsPass));
    }

    [Fact]
    public void ATeamDoesNotSearchOnWithAMemberWhoIsNotReady()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.Play("ada"), ben = server.Play("ben");
        ben.Ask<MSG_QX_FIGHT_ORD_TEAM_ENTER_R>(new MSG_QX_FIGHT_ORD_TEAM_ENTER { nTeamId = Open(ada, kind: 1) });
        ben.Ask<MSG_QX_FIGHT_ORD_TEAM_SET_READY_R>(new MSG_QX_FIGHT_ORD_TEAM_SET_READY());
        Assert.Equal(MSG_QX_FIGHT_ORD_TEAM_PIPEI_R._ERR.SUCCEED, ada.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI()).e);
        ben.Ask<MSG_QX_FIGHT_ORD_TEAM_CANCEL_READY_R>(new MSG_QX_FIGHT_ORD_TEAM_CANCEL_READY());
        Assert.Equal(MSG_QX_FIGHT_ORD_TEAM_DATA_DEL_PIPEI_R.CANCEL, ada.Await<MSG_QX_FIGHT_ORD_TEAM_DATA_DEL_PIPEI_R>().e);
        Assert.Equal(ESTATUS.EST_IDLE, ada.Await<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>().teamInfo.eStatus);
    }

    [Fact]
    public void LargeSidesAreForSearchesAndAreMadeOfSmallTeams()
    {
        const ushort TenAgainstTen = 10006;
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.Play("ada");
        Assert.Equal(MSG_QX_FIGHT_ORD_TEAM_CREATE_R._ERR.NO_MODELID,
            ada.Ask<MSG_QX_FIGHT_ORD_TEAM_CREATE_R>(new MSG_QX_FIGHT_ORD_TEAM_CREATE { wModelId = TenAgainstTen }).e);
        Open(ada, kind: 0);
        Assert.Equal(MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_R.NO_MODELID,
            ada.Ask<MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_R>(new MSG_QX_FIGHT_ORD_TEAM_SET_MODEL { wModelId = TenAgainstTen }).e);
        ada.Ask<MSG_QX_FIGHT_ORD_TEAM_CREATE_R>(new MSG_QX_FIGHT_ORD_TEAM_CREATE { wModelId = TenAgainstTen, bOther = 1 });
        Assert.Equal(2 * Team.MostMembers, ada.Last<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>().teamInfo.byMaxUser);
        ada.Send(new MSG_QX_FIGHT_ORD_TEAM_PIPEI());
        Assert.Equal(20, ada.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_INFO_R>().ltUser.Count);
    }

    /// <summary>Two who open a room want to fight each other, and a short break of the link sends neither home.</summary>
    [Fact]
    public void ARoomPutsFriendsOnBothSidesAndWaitsForAPlayerWhoLostTheLink()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ben = server.Play("ben");
        int team, owner;
        using (Client ada = server.Play("ada"))
        {
            (owner, team) = (IdOf(ada), Open(ada, kind: 0));
            ben.Ask<MSG_QX_FIGHT_ORD_TEAM_ENTER_R>(new MSG_QX_FIGHT_ORD_TEAM_ENTER { nTeamId = team });
            Assert.Equal([EZY.EZY_A, EZY.EZY_B], ben.Last<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>().ltUser.Select(user => user.eZhenYing));
        }
        Assert.Equal(owner, ben.Await<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>(news => news.ltUser.Exists(user => user.byOnline == 0)).ltUser.Find(user =>
            user.byOwner == 1)!.nUserId);
        using Client back = server.Play("ada");
        MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R again = back.Last<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>();
        Assert.Equal((team, 2), (again.teamInfo.nTeamId, again.ltUser.Count(user => user.byOnline == 1)));
    }

    /// <summary>A game that loses the link in a battle flies on, and logs in when it is over.</summary>
    [Fact]
    public void ARoomWaitsForAPlayerWhoFlewToTheEndWithoutTheLink()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ben = server.Play("ben");
        int team;
        using (Client ada = server.Play("ada"))
        {
            team = Open(ada, kind: 0);
            ben.Ask<MSG_QX_FIGHT_ORD_TEAM_ENTER_R>(new MSG_QX_FIGHT_ORD_TEAM_ENTER { nTeamId = team });
            ben.Ask<MSG_QX_FIGHT_ORD_TEAM_SET_READY_R>(new MSG_QX_FIGHT_ORD_TEAM_SET_READY());
            ada.Send(new MSG_QX_FIGHT_ORD_TEAM_FIGHT());
            ben.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>();
        }
        Assert.True(SpinWait.SpinUntil(() => server.Ask(world => world.Online.Count == 1 && world.Rooms.Rooms.Count == 1), 10_000));
        server.Ask(world =>
        {
            MatchPlan plan = world.Rooms.Rooms.Values.Single().Plan;
            Battles.Listen(world, new BattleScore(plan, 60, IsOver: true, Winner: -1, 0, 0, [.. plan.Fighters.Select(who => new FighterScore(who, 0, 0, 0, 0, 0))]));
            return true;
        });
        ben.Await<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>(news => news.teamInfo.eStatus == ESTATUS.EST_IDLE);
        using Client back = server.Play("ada");
        MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R again = back.Last<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>();
        Assert.Equal((team, 2), (again.teamInfo.nTeamId, again.ltUser.Count(user => user.byOnline == 1)));
    }

    /// <summary>The game takes the last season that it hears of for the present one.</summary>
    [Fact]
    public void PastSeasonsAreToldBeforeThePresentOne()
    {
        using var server = new RunningServer(wholeGame: true);
        int player;
        using (Client game = server.Play("ada"))
            player = IdOf(game);
        int now = server.Ask(world =>
        {
            world.Data.Run($"INSERT OR REPLACE INTO season VALUES ({player}, {Season.Number - 2}, 7, 30, 9, 9, 0, 12)");
            return Season.Number;
        });
        for (int login = 0; login < 2; login++)
        {
            using Client game = server.Play("ada");
            MSG_QX_RANK_DATA_USER_SEASON_R[] told = [.. game.Heard.OfType<MSG_QX_RANK_DATA_USER_SEASON_R>()];
            Assert.Equal([now - 2, now], told.Select(season => season.nRankId));
            Assert.Equal((7, 30, 9, 12), (told[0].nLevel, told[0].nExp, told[0].nLevelMax, told[0].nFightNum));
            Assert.Equal([now - 2, now], game.Heard.OfType<MSG_QX_RANK_DBDATA_SEASON_R>().Select(season => season.nRankId));
        }
    }

    [Fact]
    public void ASeasonGoesOnWhenTheClockWasWrong()
    {
        using var server = new RunningServer(wholeGame: true);
        int player;
        using (Client game = server.Play("ada"))
            player = IdOf(game);
        server.Ask(world => world.Data.Run($"INSERT OR REPLACE INTO season VALUES ({player}, {Season.Number}, 7, 30, 9, 9, 0, 12)"));
        foreach (int days in new[] { 100, -100, -100, 100 })
        {
            server.Ask(world =>
            {
                world.Skip(TimeSpan.FromDays(days));
                return 0;
            });
            server.Play("ada").Dispose();
        }
        Assert.Equal((7, 30, 9, 12), server.Ask(world => Season.Of(world.Player(player)) is var now ? (now.Level, now.Points, now.Best, now.Fights) : default));
    }

    /// <summary>It was written in one language and may be read in another.</summary>
    [Fact]
    public void TheLetterOfASeasonNamesTheRankToItsReader()
    {
        using var server = new RunningServer(wholeGame: true);
        int player;
        using (Client game = server.Play("ada"))
            player = IdOf(game);
        server.Ask(world => world.Data.Run($"INSERT OR REPLACE INTO season VALUES ({player}, {Season.Number - 1}, 7, 30, 9, 9, 0, 12)"));
        foreach (Language language in (Language[])[Language.enUS, Language.zhCN])
        {
            string rank = server.Ask(world =>
            {
                world.SpeakTo(new Player(world, null, player) { Language = language });
                return RankMgr.Instance.GetRankData(9)!.name;
            });
            using Client game = server.Play("ada", language);
            Assert.Contains(game.Heard.OfType<MSG_QX_EMAIL_UPDATE_R>(), letter => letter.strDes!.Contains(rank, StringComparison.Ordinal));
        }
    }

    [Fact]
    public void APlayerWhoLeavesARankedBattlePaysAndWaits()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = PlayGrown(server);
        ada.Ask<MSG_QX_RANK_TEAM_CREATE_R>(new MSG_QX_RANK_TEAM_CREATE());
        Assert.Equal(MSG_QX_RANK_TEAM_PIPEI_R._ERR.SUCCEED, ada.Ask<MSG_QX_RANK_TEAM_PIPEI_R>(new MSG_QX_RANK_TEAM_PIPEI()).e);
        ada.Await<MSG_QX_RANK_ROOM_DATA_FIGHT_R>();
        ada.Ask<MSG_QX_RANK_TEAM_LEAVE_R>(new MSG_QX_RANK_TEAM_LEAVE());
        Assert.True(Assert.Single(ada.Heard.OfType<MSG_QX_RANK_TAOPAO_R>()).nData > 0);
        ada.Ask<MSG_QX_RANK_TEAM_CREATE_R>(new MSG_QX_RANK_TEAM_CREATE());
        MSG_QX_RANK_TEAM_PIPEI_R refused = ada.Ask<MSG_QX_RANK_TEAM_PIPEI_R>(new MSG_QX_RANK_TEAM_PIPEI());
        Assert.Equal(MSG_QX_RANK_TEAM_PIPEI_R._ERR.TAOPAO, refused.e);
        Assert.True(refused.nTaoPao > World.Now);

        server.Restart();
        using Client later = server.Play("ada");
        later.Ask<MSG_QX_RANK_TEAM_CREATE_R>(new MSG_QX_RANK_TEAM_CREATE());
        Assert.Equal(refused.nTaoPao, later.Ask<MSG_QX_RANK_TEAM_PIPEI_R>(new MSG_QX_RANK_TEAM_PIPEI()).nTaoPao);
        // the clock was ahead when he left, and is set right
        server.Ask(world =>
        {
            world.Skip(TimeSpan.FromDays(-30));
            return 0;
        });
        Assert.Equal(MSG_QX_RANK_TEAM_PIPEI_R._ERR.SUCCEED, later.Ask<MSG_QX_RANK_TEAM_PIPEI_R>(new MSG_QX_RANK_TEAM_PIPEI()).e);
    }

    [Fact]
    public void APlayerWhoClosedHisGameInARankedBattleHearsOnceWhatItCost()
    {
        using var server = new RunningServer(wholeGame: true);
        int player;
        using (Client ada = PlayGrown(server))
            player = IdOf(ada);
        server.Ask(world =>
        {
            Season.Desert(new Player(world, null, player));
            return 0;
        });
        using (Client ada = server.Play("ada"))
            Assert.True(Assert.Single(ada.Heard.OfType<MSG_QX_RANK_TAOPAO_R>()).nData > 0);
        using (Client ada = server.Play("ada"))
            Assert.Empty(ada.Heard.OfType<MSG_QX_RANK_TAOPAO_R>());
    }

    [Fact]
    public void NobodyIsCalledIntoTwoBattles()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = PlayGrown(server);
        Open(ada, kind: 1);
        ada.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI());
        Assert.Equal(MSG_QX_RANK_TEAM_CREATE_R._ERR.SUCCEED, ada.Ask<MSG_QX_RANK_TEAM_CREATE_R>(new MSG_QX_RANK_TEAM_CREATE()).e);
        Assert.Equal(MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI_R.NO_PIPEI, ada.Ask<MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI()).e);

        Open(ada, kind: 0);
        ada.Send(new MSG_QX_FIGHT_ORD_TEAM_FIGHT());
        ada.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>();
        Assert.Equal(MSG_QX_RANK_TEAM_CREATE_R._ERR.IN_ORT, ada.Ask<MSG_QX_RANK_TEAM_CREATE_R>(new MSG_QX_RANK_TEAM_CREATE()).e);
    }

    [Fact]
    public void WhatRestAddsStandsBesideThePayOfAMatch()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.Play("ada");
        int player = IdOf(ada);
        server.Ask(world => MatchPay.Give(world.Player(player), 1012, ranked: false, won: true, kills: 3, points: 5, seconds: 120, share: 1,
            room: 5));
        MSG_QX_GAME_FIGHTOVER_R news = ada.Await<MSG_QX_GAME_FIGHTOVER_R>();
        Assert.Equal((250, 250, 110, 110), (news.nUserGold, news.nUserGoldAdd, news.nUserExp, news.nUserExpAdd));
    }

    /// <summary>He sees no results, so the reward window has to tell him where the gold comes from.</summary>
    [Fact]
    public void APlayerWhoLeavesAMatchReadsWhatItPays()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.Play("ada");
        var fighter = new Fighter { User = IdOf(ada), Name = "ada", Camp = Fighter.Blue, Plane = "1012", Numbers = new() };
        var plan = new MatchPlan { Room = 5, Mode = 10002, Map = 101, Kind = PVP_TYPE.PVP, Fighters = [fighter] };
        var left = new FighterScore(fighter, Kills: 1, Deaths: 0, Assists: 0, HoldScore: 0, Points: 0) { Seconds = 120, Share = 0.25 };
        server.Ask(world =>
        {
            Battles.Listen(world, new BattleScore(plan, 120, IsOver: false, Winner: -1, 0, 0, []) { Left = left });
            return true;
        });
        MSG_QX_GAME_REWARD_LIST_R told = ada.Await<MSG_QX_GAME_REWARD_LIST_R>();
        Assert.Equal((5, 38, 84), (told.nMatch, told.nExp, Assert.Single(told.ltData).nItemNum));
    }

    /// <summary>A player to whom all ways into a battle are open.</summary>
    static Client PlayGrown(RunningServer server, string who = "ada")
    {
        int player;
        using (Client game = server.Play(who))
            player = IdOf(game);
        server.Ask(world => world.Data.Run($"UPDATE player SET level = 30 WHERE id = {player}"));
        return server.Play(who);
    }
}
