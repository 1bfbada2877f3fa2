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
}
