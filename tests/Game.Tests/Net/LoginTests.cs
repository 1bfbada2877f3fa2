/*
 * Plays a whole game against the real server, from the login of a new player to a restart of the
 * server. Every test gets its own HostedServer and OnlineGame, and begins with EnterLobby, which
 * creates the account that the later steps rely on.
 */
using qxmsg;

namespace Saltwing.Game.Tests.Net;

public sealed class LoginTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor's body, so the server has its login port when
    /// the game is made.
    /// </summary>
    readonly HostedServer server = new();
    readonly OnlineGame game;

    public LoginTests() => game = new(server.LoginPort);

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void ANewPlayerGetsARoleAndAPlaneToFly()
    {
        game.EnterLobby();
        BasicPlayerInfo player = GameDataManager.basicPlayerInfo;
        Assert.NotEqual("", player.strNick);
        Assert.True(player is { nLevel: > 0, nUserId: > 0 });
        MSG_QX_PLANE_CFG_DATA_R loadout = BasicPlaneProxy.Instance.curEquipedPlaneData;
        Assert.True(GameDataManager.planeInfoDic.ContainsKey(loadout.nPlaneId));
        Assert.True(GameDataManager.missileAttrInfoDic.ContainsKey(loadout.nMisId));
        // No request of the login may be left without its answer.
        Assert.Equal(0, World.Current.Clock.Awaited);
    }

    [Fact]
    public void ALongMessageArrivesWhole()
    {
        // Seven times 25 characters without the last space: 174 characters in one message.
        string text = string.Concat(Enumerable.Repeat("We need two more pilots. ", 7)).TrimEnd();
        game.EnterLobby();
        var chat = (ChatPage.ChatFrame)UIWindowManager.Instance.OpenWindow<ChatView>(null, ChatBehavior.WORLD_CHAT).ContentPane!;
        chat.inputText.Type(text);
        chat.sendBtn.Click();
        game.Until(static () => GameDataManager.basicChatDataInfo.WorldChats.Count > 0);
        Assert.Equal(text, GameDataManager.basicChatDataInfo.WorldChats[0].strChat);
    }

    [Fact]
    public void TheGameComesBackWhenItsServerDoesAndReportsWhatWasWonMeanwhile()
    {
        game.EnterLobby();
        string? name = GameDataManager.basicPlayerInfo.strNick;
        server.Stop();
        game.Until(() => !TcpManager.ServerConnectState);
        Assert.True(TcpManager.Instance.loginInProgress);
        // Both are sent while there is no server, so they have to be kept until the next login.
        BasicGameProxy.Instance.SendLogEvent(LogType.Stroy, "10001");
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.SEND_GAME_STAGE_INFO, 10001);
        server.Start();
        // The stage can only get in here through the request made during the outage, which shows
        // that it reached the restarted server.
        game.Until(() => GameDataManager.gameDataStageDic.ContainsKey(10001));
        Assert.Equal(name, GameDataManager.basicPlayerInfo.strNick);
    }
}
