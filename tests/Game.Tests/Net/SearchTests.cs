namespace Saltwing.Game.Tests.Net;

/// <summary>Only players who are searching for others can be found.</summary>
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
        int me = GameDataManager.basicPlayerInfo.nUserId;
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, () => server.ChangeAndHangUp(me, data => data.Run($"UPDATE player SET level = 30 WHERE id = {me}")));
        BasicRankProxy.Instance.SendRankTeamCreate();
        BasicRankProxy.Instance.SendRankTeamPipei();
        game.Until(static () => GameDataManager.IsSearching);
        Requests.NetSendCreateTeam(Rows.FreeFight, 0, (byte)RoomMatchType.CUSTOM_TYPE);
        game.Until(static () => GameDataManager.basicTeamDataInfo.Users.Count > 0);
        Assert.Equal((RoomMatchType.CUSTOM_TYPE, false), (GameDataManager.teamType, GameDataManager.IsSearching));
    }

    /// <summary>The link breaks after the server has moved the player to a friend's room, while the ranked room is still on the screen.</summary>
    [Fact]
    public void TheRankedRoomDoesNotForgetTheNewTeam()
    {
        using var server = new HostedServer();
        using var game = new OnlineGame(server.LoginPort);
        game.EnterLobby();
        int me = GameDataManager.basicPlayerInfo.nUserId;
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, () => server.ChangeAndHangUp(me, data => data.Run($"UPDATE player SET level = 30 WHERE id = {me}")));
        UIWindowManager.Instance.OpenWindow<QualifyingRoomView>(null, true);
        game.Until(static () => GameDataManager.teamType == RoomMatchType.RANK_TYPE);
        Requests.NetSendCreateTeam(Rows.FreeFight, 0, (byte)RoomMatchType.CUSTOM_TYPE);
        game.Until(static () => GameDataManager.teamType == RoomMatchType.CUSTOM_TYPE);
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, () => server.ChangeAndHangUp(me, static _ => { }));
        Assert.Equal(RoomMatchType.CUSTOM_TYPE, GameDataManager.teamType);
    }
}
