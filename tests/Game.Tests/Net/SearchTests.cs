using qxmsg;

namespace Saltwing.Game.Tests.Net;

/// <summary>Searches for other players, and changes from one team to another.</summary>
public sealed class SearchTests
{
    [Fact]
    public void AMissionCallsOffASearchThatTheServerHasNotConfirmedYet()
    {
        using var server = new HostedServer();
        using var game = new OnlineGame(server.LoginPort);
        game.EnterLobby();
        QuickMatch.StartQuickMatch(Rows.FreeFight);
        Assert.True(PreFightInfo.Instance.SetGameData("10001"));
        game.Hear(ReceiveMsg.LEAVE_TEAM, static () => BroadcastMsg.Instance.BroadcastEvent(SceneMgr.EnteringFight));
        Assert.Equal(RoomMatchType.None, GameDataManager.teamType);
    }

    /// <summary>A friend's invitation can be accepted during a ranked search.</summary>
    [Fact]
    public void APlayerWhoJoinsAnotherTeamHasLeftTheRankedOne()
    {
        using var server = new HostedServer();
        using var game = new OnlineGame(server.LoginPort);
        game.EnterLobby();
        Promote(server, game);
        BasicRankProxy.Instance.SendRankTeamCreate();
        BasicRankProxy.Instance.SendRankTeamPipei();
        // at once: a search is over after five seconds, and a busy machine can stand still for longer
        Requests.NetSendCreateTeam(Rows.FreeFight, 0, (byte)RoomMatchType.CUSTOM_TYPE);
        game.Until(static () => GameDataManager.basicTeamDataInfo.Users.Count > 0);
        Assert.Equal(GameDataManager.basicPlayerInfo.nUserId, BasicRankProxy.Instance._msg_qx_rank_team_data_user_leave_r.nLeaveId);
        Assert.Equal((RoomMatchType.CUSTOM_TYPE, false), (GameDataManager.teamType, GameDataManager.IsSearching));
    }

    /// <summary>On a slow line, a ranked room can open while the player is starting a quick match. The match ends his stay in the ranked team.</summary>
    [Fact]
    public void AQuickMatchLeadsOutOfTheRankedRoom()
    {
        using var server = new HostedServer();
        using var game = new OnlineGame(server.LoginPort);
        game.EnterLobby();
        EnterRankedRoom(server, game);
        QuickMatch.StartQuickMatch(Rows.SixAgainstSix);
        game.Until(static () => GameDataManager.IsSearching || GameDataManager.IsBattleOn);
        Assert.Equal(RoomMatchType.TEAM_TYPE, GameDataManager.teamType);
        Assert.DoesNotContain(World.Current.Ui.Windows, static window => window is QualifyingRoomView { IsShowing: true });
    }

    /// <summary>The player has left the ranked team, and its screen would be empty.</summary>
    [Fact]
    public void TheWayBackFromAFriendsRoomDoesNotLeadToTheRankedOne()
    {
        using var server = new HostedServer();
        using var game = new OnlineGame(server.LoginPort);
        game.EnterLobby();
        UIWindowManager windows = UIWindowManager.Instance;
        windows.OpenWindow<QualifyingRoomView>(null, false);
        TeamAnswers.NetReceiveEnterTeam(new());
        Assert.IsType<RoomMainView>(windows.CurrentWindow());
        windows.GoBack();
        Assert.IsType<MainMenuView>(windows.CurrentWindow());
    }

    /// <summary>The link breaks after the server has moved the player to a friend's room, while the ranked room is still on the screen.</summary>
    [Fact]
    public void TheRankedRoomDoesNotForgetTheNewTeam()
    {
        using var server = new HostedServer();
        using var game = new OnlineGame(server.LoginPort);
        game.EnterLobby();
        EnterRankedRoom(server, game);
        Requests.NetSendCreateTeam(Rows.FreeFight, 0, (byte)RoomMatchType.CUSTOM_TYPE);
        game.Until(static () => GameDataManager.teamType == RoomMatchType.CUSTOM_TYPE);
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, () => server.ChangeAndHangUp(GameDataManager.basicPlayerInfo.nUserId, static _ => { }));
        Assert.Equal(RoomMatchType.CUSTOM_TYPE, GameDataManager.teamType);
    }

    /// <summary>The link breaks after a player in an ordinary room has accepted a ranked invitation. The answer comes after the next login.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheOrdinaryRoomWaitsForTheRankedTeam(bool joined)
    {
        const int Me = 7, Friend = 8;
        using var server = new ScriptedServer();
        using var game = new OnlineGame(server.Port);
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, TcpManager.Instance.OnLogin);
        UIWindowManager.Instance.OpenWindow<MainMenuView>();
        GameDataManager.basicTeamDataInfo.SetUsers([new() { nUserId = Me }]);
        UIWindowManager.Instance.OpenWindow<RoomMainView>(null, RoomMatchType.CUSTOM_TYPE);
        BasicRankProxy.Instance.SendRankTeamEnter(5);
        game.Until(() => !server.Heard.IsEmpty);

        server.Say(new MSG_QX_GAME_USER_LOGIN_R { e = MSG_QX_GAME_USER_LOGIN_R._ERR.USER_BEGIN_LOAD });
        if (joined)
            server.Say(new MSG_QX_RANK_TEAM_DATA_INFO_R { ltUser = [new() { nUserId = Friend, byOwner = 1 }, new() { nUserId = Me }] });
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, () => server.Say(new MSG_QX_GAME_USER_LOGIN_R()));
        server.Say(new MSG_QX_RANK_TEAM_ENTER_R { e = joined ? 0 : MSG_QX_RANK_TEAM_ENTER_R._ERR.NO_TEAMID });
        game.Until(static () => UIWindowManager.Instance.CurrentWindow() is not RoomMainView);
        Assert.Equal((joined, joined ? RoomMatchType.RANK_TYPE : RoomMatchType.None),
            (UIWindowManager.Instance.CurrentWindow() is QualifyingRoomView, GameDataManager.teamType));
    }

    /// <summary>Raises the player to a level at which ranked battles are open.</summary>
    static void Promote(HostedServer server, OnlineGame game)
    {
        int me = GameDataManager.basicPlayerInfo.nUserId;
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, () => server.ChangeAndHangUp(me, data => data.Run($"UPDATE player SET level = 30 WHERE id = {me}")));
    }

    static void EnterRankedRoom(HostedServer server, OnlineGame game)
    {
        Promote(server, game);
        UIWindowManager.Instance.OpenWindow<QualifyingRoomView>(null, true);
        game.Until(static () => GameDataManager.teamType == RoomMatchType.RANK_TYPE);
    }
}
