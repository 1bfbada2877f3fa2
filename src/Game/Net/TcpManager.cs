namespace Saltwing.Game;

/// <summary>The two connections of the game: first to the login server, then to the game server that it names. Logs in
/// again whenever the game server is lost, and covers the screen until it is back.</summary>
public sealed partial class TcpManager : MonoSingleton<TcpManager>
{
    /// <summary>Seconds on the machine's own clock: servers know nothing of pauses and slow frames.</summary>
    const double PollPause = 0.1, LongestSilence = 16, LoginPause = 2, GamePause = 1;

    readonly Tcpclt loginClient = new(), gameClient = new();
    readonly LoginNews news = new();
    double lastPollTime, lastReceiveTime;
    double loginRetryTime = double.MaxValue, gameRetryTime = double.MaxValue;

    /// <summary>The game link was up: when it is down, the player has to wait for it.</summary>
    bool gameLinkEstablished;

    /// <summary>The game server is reached.</summary>
    public static bool ServerConnectState
    {
        get => Exist && Instance.connected;
        set => Instance.connected = value;
    }

    bool connected;

    /// <summary>From the first connection to the login server until the game server lets the player in.</summary>
    public bool loginInProgress { get; private set; }

    /// <summary>The port at which the last call had no answer, 0 for none.</summary>
    public int SilentPort { get; private set; }

    static ServerSettings Servers => Session.Get<ServerSettings>();

    double Now => Clock.Wall;

    /// <summary>Battles between players run on a connection of their own.</summary>
    internal static bool InPvpBattle => SceneMgr.isFightScene && PreFightInfo.Instance.PvpMode;

    /// <summary>The first of them is the one to log in to.</summary>
    public void SetLoginServerInfo(Dictionary<string, Configs.LoginServerData> servers)
    {
        if (servers.Values.FirstOrDefault() is { } login)
            Servers.LoginPort = login.port;
    }

    /// <summary>Logs in from the beginning. One login at a time: while it runs, further calls change nothing.</summary>
    public void OnLogin()
    {
        if (!loginInProgress)
            LogInAfter(0);
    }

    /// <summary>Gives up what is connected and logs in from the beginning, after some seconds.</summary>
    public void LogInAfter(double seconds)
    {
        CloseBoth();
        loginInProgress = true;
        loginRetryTime = Now + seconds;
        if (seconds == 0)
            RetryLogin();
        CountAwaited();
    }

    /// <summary>To the server that the login server named.</summary>
    public void OnConnectedGameServer()
    {
        gameRetryTime = double.MaxValue;
        BasicPlayerInfo player = GameDataManager.basicPlayerInfo;
        // behind a router a server knows only its inner address, which leads nowhere from outside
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

    /// <summary>Begins anew with the same account, lobby included.</summary>
    public void Reset()
    {
        GameDataManager.FirstConnectSuccessful = false;
        gameLinkEstablished = loginInProgress = false;
        NoticeMgr.Instance.HideScoketConnectNotice();
        AnnounceLoss();
    }

    /// <summary>Stays away until the player asks for a login: another game may be using the account.</summary>
    public void StayAway()
    {
        CloseBoth();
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

    /// <summary>Hears what the servers have said and answers them. A game that is held up for longer than a frame has to do it, too.</summary>
    public void Listen()
    {
        loginClient.Poll();
        gameClient.Poll();
    }

    /// <summary>A server that says nothing any more is gone, whatever the connection looks like.</summary>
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
        // also after a battle between players, which left the lost link alone
        if (!connected && !loginInProgress && !InPvpBattle)
            AnnounceLoss();
        // the player does not have to wait in the air: what a battle asks of the server can wait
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
            KnownServers.Ask(loginClient.Identity!, OnLogin);
        }
        else if (reached)
            Requests.NetSendLogin(GameDataManager.basicPlayerInfo.guid, KnownServers.Remember(loginClient.Identity));
        else
            LogInAfter(LoginPause);
    }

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
