using System.Diagnostics;
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server.Tests;

/// <summary>Teams that search for opponents, and the players for whom they wait.</summary>
public sealed class SearchTests
{
    /// <summary>Two friends start their searches at different times, and one of them starts twice.</summary>
    [Fact]
    public void ASearchThatWasCalledOffDoesNotCutTheNextOneShort()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.Play("ada"), ben = server.Play("ben");
        ada.OpenTeam(kind: 1);
        ben.OpenTeam(kind: 1);
        ada.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI());
        Thread.Sleep(3000);
        ada.Ask<MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI());
        ada.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI());
        // the first search would be over by now, but the second has half of its time left
        Thread.Sleep(2500);
        ben.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI());
        Assert.Equal(ada.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>().nRoomId, ben.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>().nRoomId);
    }

    /// <summary>Players in the lobby are told who is searching. They can still join when a search with robots only would be over.</summary>
    [Fact]
    public void ASearchCallsThoseInTheLobbyAndWaitsForThem()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ben = server.PlayGrown("ben"), ada = server.Play("ada");
        ada.OpenTeam(kind: 1);
        ada.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI());
        ben.Await<MSG_QX_GAME_DB_NOTICE_R>(static news => news.ltData.Exists(static notice => notice.strNick.EndsWith("Quick match")));
        // one message that the search is over and one that it has begun again, however often this happens
        ben.Heard.Clear();
        for (int i = 0; i < 3; i++)
        {
            ada.Ask<MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI());
            ada.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI());
        }
        Thread.Sleep(7000);
        ben.Send(new MSG_QX_FIGHT_ORD_TEAM_CREATE { wModelId = Rows.FreeFight, bOther = 1 });
        ben.Await<MSG_QX_FIGHT_ORD_TEAM_CREATE_R>();
        Assert.Equal([true, false], ben.Heard.OfType<MSG_QX_GAME_DB_NOTICE_R>().Select(static news => news.ltData[0].nETimer < news.nSvrTimer));
        // Ben has a team now, and starts his search a little later
        Thread.Sleep(1500);
        ben.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI());
        var watch = Stopwatch.StartNew();
        Assert.Equal(ada.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>().nRoomId, ben.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>().nRoomId);
        // the battle begins at once, because nobody else can join
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 15);
        Assert.DoesNotContain(ada.Heard, news => news is MSG_QX_GAME_DB_NOTICE_R);
    }

    /// <summary>
    /// The connection breaks after a press on "Quick match". The server may or may not notice this before the player is back. The game repeats the requests
    /// that were not answered.
    /// </summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(false, true)]
    [InlineData(false, false)]
    public void APlayerWhoComesBackStillLooksForOthers(bool noticed, bool withTeam)
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ben = server.PlayGrown("ben"), before = server.Play("ada");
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
                game.Send(new MSG_QX_FIGHT_ORD_TEAM_CREATE { wModelId = Rows.FreeFight, bOther = 1 }, 90);
            game.Send(new MSG_QX_FIGHT_ORD_TEAM_PIPEI(), 91);
            Assert.Equal(MSG_QX_FIGHT_ORD_TEAM_PIPEI_R._ERR.SUCCEED, game.Await<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>().e);
        }
    }

    /// <summary>The battle has begun before the answers arrive, so the game repeats its requests.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ARepeatedRequestDoesNotLeaveTheBattleThatItStarted(bool sameLink)
    {
        using var server = new RunningServer(wholeGame: true);
        using Client before = server.Play("ada");
        var create = new MSG_QX_FIGHT_ORD_TEAM_CREATE { wModelId = Rows.FreeFight, bOther = 1 };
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

    /// <summary>The leader who hands the team over has to be ready again. Nobody flies into a battle before that.</summary>
    [Fact]
    public void ATeamWithANewLeaderNoLongerSearches()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.Play("ada"), ben = server.Play("ben");
        int next = ben.User;
        ben.Ask<MSG_QX_FIGHT_ORD_TEAM_ENTER_R>(new MSG_QX_FIGHT_ORD_TEAM_ENTER { nTeamId = ada.OpenTeam(kind: 1) });
        ben.Ask<MSG_QX_FIGHT_ORD_TEAM_SET_READY_R>(new MSG_QX_FIGHT_ORD_TEAM_SET_READY());
        Assert.Equal(MSG_QX_FIGHT_ORD_TEAM_PIPEI_R._ERR.SUCCEED, ada.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI()).e);
        ada.Ask<MSG_QX_FIGHT_ORD_TEAM_TRAN_OWNER_R>(new MSG_QX_FIGHT_ORD_TEAM_TRAN_OWNER { nObjId = next });
        Assert.Equal(ESTATUS.EST_IDLE, ada.Last<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>().teamInfo.eStatus);
    }

    /// <summary>Its two sides have no room for others. The request would leave it in a search that never ends.</summary>
    [Fact]
    public void ACustomRoomDoesNotSearch()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.Play("ada");
        ada.OpenTeam(kind: 0);
        Assert.Equal(MSG_QX_FIGHT_ORD_TEAM_PIPEI_R._ERR.NO_TEAMID, ada.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI()).e);
    }

    /// <summary>A player who spends the evening in the shop delays the others by half a minute once, and not before each battle.</summary>
    [Fact]
    public void ASearchWaitsAgainForAPlayerWhoHasFlownSinceTheLastOne()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ben = server.PlayGrown("ben"), ada = server.Play("ada");
        int guest = ben.User;
        server.Ask(world => world.Online[guest].LetsCallsPass = true);
        ada.OpenTeam(kind: 1);
        ada.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI());
        // with robots only, and without a wait of half a minute
        ada.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>();
        ben.Send(new MSG_QX_FRIEND_ENTER_LEAVE_FIGHT { bEnter = 1 });
        ben.Send(new MSG_QX_FRIEND_ENTER_LEAVE_FIGHT());
        ben.OpenTeam(kind: 1);
        Assert.False(server.Ask(world => world.Online[guest].LetsCallsPass));
    }

    [Fact]
    public void ATeamDoesNotSearchOnWithAMemberWhoIsNotReady()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.Play("ada"), ben = server.Play("ben");
        ben.Ask<MSG_QX_FIGHT_ORD_TEAM_ENTER_R>(new MSG_QX_FIGHT_ORD_TEAM_ENTER { nTeamId = ada.OpenTeam(kind: 1) });
        ben.Ask<MSG_QX_FIGHT_ORD_TEAM_SET_READY_R>(new MSG_QX_FIGHT_ORD_TEAM_SET_READY());
        Assert.Equal(MSG_QX_FIGHT_ORD_TEAM_PIPEI_R._ERR.SUCCEED, ada.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI()).e);
        ben.Ask<MSG_QX_FIGHT_ORD_TEAM_CANCEL_READY_R>(new MSG_QX_FIGHT_ORD_TEAM_CANCEL_READY());
        Assert.Equal(MSG_QX_FIGHT_ORD_TEAM_DATA_DEL_PIPEI_R.CANCEL, ada.Await<MSG_QX_FIGHT_ORD_TEAM_DATA_DEL_PIPEI_R>().e);
        Assert.Equal(ESTATUS.EST_IDLE, ada.Await<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>().teamInfo.eStatus);
    }

    /// <summary>A deleted account must not be sent into a battle, nor stay in any list of friends.</summary>
    [Fact]
    public void ADeletedAccountLeavesItsSearchAndItsFriends()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.Play("ada"), ben = server.Play("ben");
        int gone = ada.User;
        ada.Send(new MSG_QX_FRIEND_INV_ADD { nFriendId = ben.User });
        ben.Await<MSG_QX_FRIEND_INV_DATA_R>();
        ben.Ask<MSG_QX_FRIEND_INV_ACCEPT_R>(new MSG_QX_FRIEND_INV_ACCEPT { nFriendId = gone });
        ada.OpenTeam(kind: 1);
        ada.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI());
        Assert.Equal(1, ada.Ask<MSG_QX_GAME_LOGOFF_ROLE_R>(new MSG_QX_GAME_LOGOFF_ROLE()).bSucceed);
        Assert.Equal(gone, ben.Await<MSG_QX_FRIEND_DATA_DELETE_R>().nFriendId);
        ben.OpenTeam(kind: 1);
        ben.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI());
        ben.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>();
    }

    /// <summary>A request that is refused during the search must not be answered with the message that only the leader can do this.</summary>
    [Fact]
    public void ALeaderStaysTheLeaderWhileHisTeamSearches()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.PlayGrown();
        ada.OpenTeam(kind: 1);
        ada.Ask<MSG_QX_FIGHT_ORD_TEAM_PIPEI_R>(new MSG_QX_FIGHT_ORD_TEAM_PIPEI());
        var duel = new MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_MAP { wModelId = Rows.Duel };
        Assert.Equal(0, ada.Ask<MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_MAP_R>(duel).e);
        MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R._TEAM team = ada.Last<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>().teamInfo;
        Assert.Equal((Rows.Duel, ESTATUS.EST_IDLE), (team.wModelId, team.eStatus));

        ada.Ask<MSG_QX_RANK_TEAM_CREATE_R>(new MSG_QX_RANK_TEAM_CREATE());
        ada.Ask<MSG_QX_RANK_TEAM_PIPEI_R>(new MSG_QX_RANK_TEAM_PIPEI());
        Assert.Equal(MSG_QX_RANK_TEAM_KICK_USER_R._ERR.NO_IDLE, ada.Ask<MSG_QX_RANK_TEAM_KICK_USER_R>(new MSG_QX_RANK_TEAM_KICK_USER()).e);
    }

    [Fact]
    public void LargeSidesAreForSearchesAndAreMadeOfSmallTeams()
    {
        const ushort TenAgainstTen = 10006;
        using var server = new RunningServer(wholeGame: true);
        using Client ada = server.Play("ada");
        Assert.Equal(MSG_QX_FIGHT_ORD_TEAM_CREATE_R._ERR.NO_MODELID,
            ada.Ask<MSG_QX_FIGHT_ORD_TEAM_CREATE_R>(new MSG_QX_FIGHT_ORD_TEAM_CREATE { wModelId = TenAgainstTen }).e);
        ada.OpenTeam(kind: 0);
        Assert.Equal(MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_R.NO_MODELID,
            ada.Ask<MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_R>(new MSG_QX_FIGHT_ORD_TEAM_SET_MODEL { wModelId = TenAgainstTen }).e);
        ada.Ask<MSG_QX_FIGHT_ORD_TEAM_CREATE_R>(new MSG_QX_FIGHT_ORD_TEAM_CREATE { wModelId = TenAgainstTen, bOther = 1 });
        Assert.Equal(2 * Team.MostMembers, ada.Last<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>().teamInfo.byMaxUser);
        ada.Send(new MSG_QX_FIGHT_ORD_TEAM_PIPEI());
        Assert.Equal(20, ada.Await<MSG_QX_FIGHT_ORD_ROOM_DATA_INFO_R>().ltUser.Count);
    }
}
