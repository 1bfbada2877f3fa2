using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using qxmsg;
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests.Net;

/// <summary>Behaviour of the game when the server or the connection fails.</summary>
public sealed class LinkTests
{
    [Fact]
    public void NothingThatAServerSendsBreaksTheGame()
    {
        byte[] noise = new byte[200_000];
        new Random(5).NextBytes(noise);
        byte[] cut = ScriptedServer.Frame(new MSG_QX_LOGIN_USER_OPENID_R { nUserId = 8, nCheckId = 9, strURL = "nowhere" })[..^3];
        (cut[0], cut[1]) = ((byte)cut.Length, 0);
        using var server = new ScriptedServer(noise, [2, 0, 0xf4, 3, 1, 1], cut);
        using var game = new OnlineGame(server.Port);
        var users = new List<int>();
        BroadcastMsg.Instance.AddEventListener<MSG_QX_LOGIN_USER_OPENID_R>(ReceiveMsg.RECEIVE_CONNECT_LOGIN, a => users.Add(a.nUserId));
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, TcpManager.Instance.OnLogin);
        Assert.Equal([7], users);
    }

    /// <summary>A message must not wait for the shared threads, on which pictures are painted for minutes at the first start on a slow machine.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatHasArrivedIsHeardAtOnce(bool isEncrypted)
    {
        const int Patience = 10_000;
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var link = new Tcpclt();
        bool connected = false;
        int heard = 0;
        link.Connect("127.0.0.1", ((IPEndPoint)server.LocalEndpoint).Port, _ => heard++, _ => connected = true, static () => { },
            isEncrypted ? static _ => true : null);
        using Socket peer = server.AcceptSocket();
        peer.NoDelay = true;
        using Stream stream = isEncrypted ? Encrypted(peer) : new NetworkStream(peer);
        SpinWait.SpinUntil(() =>
        {
            link.Poll();
            return connected;
        }, Patience);
        link.Poll();
        byte[] message = ScriptedServer.Frame(new MSG_QX_GAME_PING_R());
        for (int i = 0; i < 3; i++)
            stream.Write(message);
        // on a thread like the game's own: xunit's pass a part of the work on to others
        var game = new Thread(link.Poll);
        game.Start();
        game.Join();
        link.Close();
        Assert.Equal(3, heard);
    }

    static SslStream Encrypted(Socket peer)
    {
        using ECDsa key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        DateTimeOffset now = DateTimeOffset.UtcNow;
        using X509Certificate2 own = new CertificateRequest("CN=Saltwing", key, HashAlgorithmName.SHA256).CreateSelfSigned(now.AddDays(-1), now.AddDays(1));
        var stream = new SslStream(new NetworkStream(peer));
        stream.AuthenticateAsServer(own);
        return stream;
    }

    /// <summary>The message about the new level is lost with the connection. The next login only sends the level together with all other data.</summary>
    [Fact]
    public void ALevelIsCelebratedAlsoWhenTheLinkBrokeOverIt()
    {
        using var server = new ScriptedServer();
        using var game = new OnlineGame(server.Port);
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, TcpManager.Instance.OnLogin);
        LogIn(3);
        Assert.False(BasicGameProxy.Instance.isLevelUp);
        LogIn(5);
        Assert.Equal((true, 3), (BasicGameProxy.Instance.isLevelUp, BasicGameProxy.Instance.lastLv));

        // the player has risen in another game, and logs in here again
        BasicGameProxy.Instance.isLevelUp = GameDataManager.FirstConnectSuccessful = false;
        LogIn(7);
        Assert.False(BasicGameProxy.Instance.isLevelUp);

        void LogIn(int level)
        {
            server.Say(new MSG_QX_GAME_DATA_USERINFO_R { nLevel = level });
            game.Until(() => GameDataManager.basicPlayerInfo.nLevel == level);
        }
    }

    [Fact]
    public void AnAccountThatIsUsedElsewhereIsNotTakenBackByItself()
    {
        using var server = new ScriptedServer();
        using var game = new OnlineGame(server.Port);
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, TcpManager.Instance.OnLogin);
        game.Hear(ReceiveMsg.RECEIVE_GAME_USER_DISCONNECT, () => server.Say(new MSG_QX_GAME_USER_DISCONNECT_R()));
        Assert.False(TcpManager.ServerConnectState || TcpManager.Instance.loginInProgress);
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, TcpManager.Instance.OnLogin);

        // this must also hold if the server has disconnected while the game is still sending
        server.Say(new MSG_QX_GAME_USER_DISCONNECT_R());
        server.HangUp();
        for (int i = 0; i < 3; i++, Thread.Sleep(20))
            BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.SEND_BUY_SHOP, 4, 2);
        game.Hear(ReceiveMsg.RECEIVE_GAME_USER_DISCONNECT);
    }

    [Fact]
    public void ABattleBetweenPlayersIsNotDisturbedByALostServer()
    {
        using var server = new ScriptedServer();
        using var game = new OnlineGame(server.Port);
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, TcpManager.Instance.OnLogin);
        PreFightInfo.Instance.GameMode = GameModes.Map_Pvp;
        Fight(true);
        server.HangUp();
        game.Until(() => !TcpManager.ServerConnectState);
        for (int i = 0; i < 5; i++)
            World.Current.Step(0.05f);
        Assert.False(TcpManager.Instance.loginInProgress);
        Assert.DoesNotContain(World.Current.Ui.Windows, window => window is ScoketConnectWindow { IsShowing: true });

        Fight(false);
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME);
    }

    /// <summary>
    /// A server can be updated while a player is flying a mission. The game cannot go on with it, so the message has one button, which quits. It must not call
    /// the server older because the one before was.
    /// </summary>
    [Fact]
    public void AnotherVersionIsToldAfterTheBattle()
    {
        using var server = new ScriptedServer();
        using var game = new OnlineGame(server.Port);
        Session.Get<ServerSettings>().Date = 1;
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, TcpManager.Instance.OnLogin);
        Fight(true);
        server.Say(new MSG_QX_GAME_USER_LOGIN_R { e = MSG_QX_GAME_USER_LOGIN_R._ERR.MSG_ERR });
        game.Until(() => !TcpManager.ServerConnectState);
        Assert.Empty(World.Current.Ui.Windows.OfType<NoticeWindow>());
        Fight(false);
        BroadcastMsg.Instance.BroadcastEvent(SceneMgr.EnteringLobby);
        UiWindow notice = Assert.Single(World.Current.Ui.Windows.OfType<NoticeWindow>());
        var pane = (Basics.BuyWindow)notice.ContentPane!;
        Assert.False(pane.btns_Cancel.IsShown);
        Assert.Equal(I18n.Translate("answer/MSG_ERR"), pane.txt_TipInfo.Text);
        World.Current.Ui.Press(UiKey.Accept);
        Assert.True(World.Current.QuitRequested);
    }

    /// <summary>A host can go back to an older copy of the accounts, which does not have the player yet.</summary>
    [Fact]
    public void NobodyIsAskedForANameInABattle()
    {
        using var server = new ScriptedServer();
        using var game = new OnlineGame(server.Port);
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, TcpManager.Instance.OnLogin);
        Fight(true);
        server.Say(new MSG_QX_GAME_USER_LOGIN_R { e = MSG_QX_GAME_USER_LOGIN_R._ERR.USER_CREATE_ROLE });
        game.Until(() => !TcpManager.ServerConnectState);
        Assert.Empty(World.Current.Ui.Windows.OfType<CommonRenameView>());
        Assert.True(TcpManager.Instance.loginInProgress);
    }

    /// <summary>The lobby opens its first screen when it is loaded, which would cover the question.</summary>
    [Fact]
    public void NobodyIsAskedForANameWhileTheLobbyLoads()
    {
        using var server = new ScriptedServer();
        using var game = new OnlineGame(server.Port);
        game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, TcpManager.Instance.OnLogin);
        var unknown = new MSG_QX_GAME_USER_LOGIN_R { e = MSG_QX_GAME_USER_LOGIN_R._ERR.USER_CREATE_ROLE };
        LoginAnswers.NetReceiveConnectGame(unknown);
        Assert.True(TcpManager.Instance.loginInProgress);
        game.Until(GameStage.Showing<MainMenuView>);
        Assert.Empty(World.Current.Ui.Windows.OfType<CommonRenameView>());
        LoginAnswers.NetReceiveConnectGame(unknown);
        Assert.Single(World.Current.Ui.Windows.OfType<CommonRenameView>());
    }

    /// <summary>Sets the state directly, because a whole battle would take too long.</summary>
    internal static void Fight(bool on) => typeof(SceneMgr).GetProperty(nameof(SceneMgr.isFightScene))!.SetValue(null, on);
}
