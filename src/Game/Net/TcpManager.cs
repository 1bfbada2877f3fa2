namespace Saltwing.Game;

/// <summary>The game's two connections: first to the login server, then to the game server that it names. When the game server is lost, it logs in
/// again and covers the screen until the connection is back.</summary>
public sealed partial class TcpManager : MonoSingleton<TcpManager>
{
    /// <summary>Seconds of real time, because servers know nothing of pauses and slow frames.</summary>
    const double PollPause = 0.1, LongestSilence = 16, LoginPause = 2, GamePause = 1;

    readonly Tcpclt loginClient = new(), gameClient = new();
    readonly LoginNews news = new();
    double lastPollTime, lastReceiveTime;
    double loginRetryTime = double.MaxValue, gameRetryTime = double.MaxValue;

    /// <summary>Whether the game server was reached before. If it is lost then, the screen is covered.</summary>
    bool gameLinkEstablished;

    /// <summary>The key of a server that has answered in place of the known one.</summary>
    string otherKey = "";

    /// <summary>Whether the game server is connected.</summary>
    public static bool ServerConnectState
    {
        get => Exist && Instance.connected;
        set => Instance.connected = value;
    }

    bool connected;

    /// <summary>True from the first connection to the login server until the game server has accepted the player.</summary>
    public bool loginInProgress { get; private set; }

    /// <summary>Whether the game may only log in again when the player has asked for it.</summary>
    public bool StaysAway { get; private set; }

    /// <summary>The port at which the last connection attempt failed, or 0.</summary>
    public int SilentPort { get; private set; }

    static ServerSettings Servers => Session.Get<ServerSettings>();

    double Now => Clock.Wall;

    /// <summary>Whether a battle between players is running. It has a connection of its own.</summary>
    internal static bool InPvpBattle => SceneMgr.isFightScene && PreFightInfo.Instance.PvpMode;

    /// <summary>Takes the login port from the first server of the list.</summary>
    public void SetLoginServerInfo(Dictionary<string, Configs.LoginServerData> servers)
    {
        if (servers.Values.FirstOrDefault() is { } login)
            Servers.LoginPort = login.port;
    }

    /// <summary>Starts a login. Does nothing while one is running.</summary>
    public void OnLogin()
    {
        if (!loginInProgress)
            LogInAfter(0);
    }

    /// <summary>Closes both connections and starts a login after some seconds.</summary>
    public void LogInAfter(double seconds)
    {
        CloseBoth();
        StaysAway = false;
        loginInProgress = true;
        loginRetryTime = Now + seconds;
        if (seconds == 0)
            RetryLogin();
        CountAwaited();
    }

    /// <summary>Connects to the game server that the login server has named.</summary>
    public void OnConnectedGameServer()
    {
        gameRetryTime = double.MaxValue;
        BasicPlayerInfo player = GameDataManager.basicPlayerInfo;
        // behind a router a server knows only its private address, which cannot be reached from outside
        string host = Servers.IsElsewhere && KnownServers.IsInner(player.strURL) ? Servers.Host : player.strURL ?? "";
        gameClient.Connect(host, player.wPort, OnReceiveMsg, OnGameConnected, OnGameLost, KnownServers.Guard());
    }

    public void CloseByLoginTcp() => loginClient.Close();

    public void CloseByGameServer()
    {
        gameClient.Close();
        connected = false;
        news.Forget();
        LinkClosed();
    }

    /// <summary>Starts again with the same account, lobby included. Nothing in the game calls it.</summary>
    public void Reset()
    {
        GameDataManager.FirstConnectSuccessful = false;
        gameLinkEstablished = loginInProgress = false;
        NoticeMgr.Instance.HideScoketConnectNotice();
        AnnounceLoss();
    }

    /// <summary>Closes both connections until the player asks for a login, because another game may be using the account.</summary>
    public void StayAway()
    {
        CloseBoth();
        StaysAway = true;
        gameLinkEstablished = loginInProgress = false;
        NoticeMgr.Instance.HideScoketConnectNotice();
    }

    public override void Release()
    {
        GameDataManager.PlayerForgotten -= ForgetRequests;
        CloseBoth();
        loginInProgress = false;
        ForgetRequests();
    }

    protected override void Created()
    {
        Object.Keep();
        GameDataManager.PlayerForgotten += ForgetRequests;
    }

    protected override void OnUpdate()
    {
        double now = Now;
        if (now - lastPollTime >= PollPause)
        {
            lastPollTime = now;
            Listen();
        }
        if (now >= loginRetryTime)
            RetryLogin();
        if (now >= gameRetryTime)
            OnConnectedGameServer();
        WatchSilence(now);
        CheckServerConnection();
        AskOverdue();
        CountAwaited();
    }

    /// <summary>Handles what the servers have sent. Code that holds up the game for longer than a frame has to call it, too.</summary>
    public void Listen()
    {
        loginClient.Poll();
        gameClient.Poll();
    }

    /// <summary>Treats a server as lost when it has sent nothing for some time, even if the connection looks intact.</summary>
    void WatchSilence(double now)
    {
        if (now - lastReceiveTime <= LongestSilence || loginRetryTime != double.MaxValue)
            return;
        if (loginInProgress)
            LogInAfter(LoginPause);
        else if (connected)
            AnnounceLoss();
    }

    void CheckServerConnection()
    {
        if (!gameLinkEstablished)
            return;
        // in a battle between players a lost connection is left alone, so the new login follows here after it
        if (!connected && !loginInProgress && !InPvpBattle)
            AnnounceLoss();
        // a player in battle does not have to wait, because its requests can be sent later
        if (connected || SceneMgr.isFightScene)
            NoticeMgr.Instance.HideScoketConnectNotice();
        else
            NoticeMgr.Instance.ShowScoketConnectnNotice();
    }

    static void AnnounceLoss()
    {
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.DISCONNECT_SOCKET_CONNECT);
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.BREAK_LINE_RECONNECTION);
    }

    void RetryLogin()
    {
        loginRetryTime = double.MaxValue;
        lastReceiveTime = Now;
        loginClient.Connect(Servers.Host, Servers.LoginPort, OnReceiveMsg, OnLoginConnected, () => LogInAfter(LoginPause), KnownServers.Guard());
    }

    void OnLoginConnected(bool reached)
    {
        SilentPort = reached ? 0 : Servers.LoginPort;
        if (KnownServers.IsAnother(loginClient.Identity))
        {
            StayAway();
            otherKey = loginClient.Identity!;
            NoticeMgr.ShowInLobby(AskAboutKey);
        }
        else if (reached)
            Requests.NetSendLogin(GameDataManager.basicPlayerInfo.guid, KnownServers.Remember(loginClient.Identity));
        else
            LogInAfter(LoginPause);
    }

    void AskAboutKey() => KnownServers.Ask(otherKey, () =>
    {
        BroadcastMsg.Instance.RemoveEventListener(SceneMgr.EnteringLobby, AskAboutKey);
        OnLogin();
    });

    void OnGameConnected(bool reached)
    {
        SilentPort = reached ? 0 : GameDataManager.basicPlayerInfo.wPort;
        if (!reached)
        {
            gameRetryTime = Now + GamePause;
            return;
        }
        gameLinkEstablished = connected = true;
        Requests.NetSendConnectGame();
    }

    void OnGameLost()
    {
        CloseByGameServer();
        if (loginInProgress)
            LogInAfter(LoginPause);
        else
            AnnounceLoss();
    }

    void CloseBoth()
    {
        loginRetryTime = gameRetryTime = double.MaxValue;
        CloseByLoginTcp();
        CloseByGameServer();
    }

    void OnReceiveMsg(ReadOnlySpan<byte> frame)
    {
        lastReceiveTime = Now;
        Settle(frame);
        if (rewards.IsNews(frame))
            news.Take(frame);
    }
}
