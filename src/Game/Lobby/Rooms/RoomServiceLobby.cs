using Saltwing.Rooms;

namespace Saltwing.Game;

/// <summary>The player's state in a battle between players.</summary>
public enum RoomStage
{
    /// <summary>In no battle.</summary>
    None,

    /// <summary>Connecting to the room, while the versus screen is shown.</summary>
    Joining,

    /// <summary>Connected, until the player has had time to read the versus screen.</summary>
    Waiting,

    /// <summary>In the battle, or in the loading screen before it.</summary>
    Flying,

    /// <summary>Disconnected from the room. The battle goes on locally during the attempts to reconnect.</summary>
    LineLost,

    /// <summary>The battle is decided and its result is shown.</summary>
    Over,
}

/// <summary>
/// Connects the player to a battle between players, reconnects him after a lost connection, and takes him out of it. If any of this fails, the player
/// returns to the lobby and reads the reason there.
/// </summary>
public sealed class RoomServiceLobby : MonoSingleton<RoomServiceLobby>
{
    /// <summary>Seconds of real time: limit for connecting, and pause between two attempts.</summary>
    const double Patience = 20, KnockPause = 3;

    /// <summary>Longest wait for the result after the end of the battle, on the game's clock: a machine that has stood still has not waited.</summary>
    const double ResultPatience = 5;

    BattleRoom? room;
    Routine? startupTask;
    (string Host, int Port, RoomTicket Ticket) place;
    double lastOn;
    bool waits, pays;

    public RoomStage Stage { get; private set; }

    /// <summary>Whether the room of the last battle has never let the player in.</summary>
    public bool IsShutOut { get; private set; }

    static bool PaysNow => GameDataManager.teamType != RoomMatchType.CUSTOM_TYPE;

    bool IsLetIn => room is { Client: { IsSeated: true, IsLost: false } };

    bool IsIn => IsLetIn && room!.IsSynced;

    /// <summary>Whether the server reports that the battle is over. False while the server cannot be reached.</summary>
    internal static bool HasEnded => TcpManager.ServerConnectState && !TcpManager.Instance.loginInProgress && !GameDataManager.IsBattleOn;

    /// <param name="url">the player's secret, which the room checks</param>
    public void Connect(int roomId, ushort port, string? host, string url)
    {
        DisconnectRoom();
        IsShutOut = false;
        // the result of another battle is old; that of this one may have come already, and is kept for a player who returns
        if (BasicGameProxy.Instance.fightOver?.nRoomId != roomId)
            (BasicGameProxy.Instance.fightOver, BasicGameProxy.Instance.lastPlaneData) = (null, null);
        pays = PaysNow;
        string where = string.IsNullOrEmpty(host) ? Session.Get<ServerSettings>().RoomHost : host;
        place = (where, port, new RoomTicket(roomId, GameDataManager.basicPlayerInfo.nUserId, url));
        Settings.LastRoomName.Value = Digits.Of(roomId);
        startupTask = Run(DelayCheckTime());
    }

    public void DisconnectRoom()
    {
        startupTask?.Stop();
        startupTask = null;
        LeaveRoom();
        Stage = RoomStage.None;
    }

    public override void Release() => DisconnectRoom();

    protected override void Created()
    {
        Object.Keep();
        this.Listen<KickedOut>(_ => OnKickPlayer());
        this.Listen<RoomBattleEnded>(OnBattleEnded);
        this.ListenLobby(SceneMgr.EnteringLobby, DisconnectRoom);
    }

    void OnKickPlayer()
    {
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.LEAVE_BATTLE);
        GiveUp(I18n.Translate("pvp/kicked"));
    }

    protected override void OnUpdate()
    {
        if (PvpInfoCom.Exist)
            PvpInfoCom.Instance.ShowLine(broken: Stage == RoomStage.LineLost || Stage == RoomStage.Flying && room is { Client.IsHeard: false });
        if (room is null)
            WaitForOthers(GameDataManager.IsSearching);
        if (Stage != RoomStage.Flying)
            return;
        // the time runs only after the battle has loaded, because the room does not send the result before
        lastOn = HasEnded && BattleRules.Now.AmongPeople ? lastOn : Clock.RealTime;
        if (!IsIn)
            startupTask = Run(Return());
        else if (Clock.RealTime > lastOn + ResultPatience)
            ComeTooLate();
    }

    /// <summary>Connects to the room, then waits until the versus screen was read. Connects again if the connection is lost meanwhile.</summary>
    IEnumerator<Wait> DelayCheckTime()
    {
        while (!IsIn || !MatchMainView.isLoadingFinish)
        {
            if (!IsIn)
            {
                Stage = RoomStage.Joining;
                yield return Wait.For(Knock());
                if (!IsIn)
                    yield break;
                Stage = RoomStage.Waiting;
            }
            yield return Wait.Frame;
        }
        (Stage, lastOn) = (RoomStage.Flying, Clock.RealTime);
        SceneMgr.EnterFightScene();
    }

    IEnumerator<Wait> Return()
    {
        Stage = RoomStage.LineLost;
        yield return Wait.For(Knock());
        if (!IsIn)
            yield break;
        (Stage, lastOn) = (RoomStage.Flying, Clock.RealTime);
        Messenger.Tell(new RoomReturned());
    }

    /// <summary>Tries to connect until the player has his seat or the time is up. The room keeps the seat for the client that knows the secret.</summary>
    IEnumerator<Wait> Knock()
    {
        bool refused = false;
        // a single refusal may be a mistake as long as the server reports the battle as running
        bool IsOver() => room!.Client.IsRefused && (refused || HasEnded);
        for (double latest = Clock.Wall + Patience; Clock.Wall < latest;)
        {
            // the player may have taken his seat with another game, which would lose it again. The lobby has a question about it
            if (TcpManager.Instance.StaysAway)
            {
                GiveUp(null);
                yield break;
            }
            EnterRoom();
            // only the server knows whether the battle is over
            if (!TcpManager.ServerConnectState)
                TcpManager.Instance.OnLogin();
            // a player who is connected only waits for the room's clock
            for (double next = Clock.Wall + KnockPause; !IsOver() && Clock.Wall < (IsLetIn ? latest : next);)
            {
                if (IsIn)
                    yield break;
                double begun = Clock.Wall;
                yield return Wait.Frame;
                // a machine that was asleep has not tried to connect in the meantime
                if (Clock.Wall > begun + KnockPause)
                    latest = Clock.Wall + Patience;
            }
            if (IsOver() || HasEnded)
            {
                ComeTooLate();
                yield break;
            }
            refused |= room!.Client.IsRefused;
        }
        GiveUpKnocking();
    }

    void GiveUpKnocking()
    {
        IsShutOut = Stage == RoomStage.Joining;
        if (IsShutOut && TcpManager.ServerConnectState)
        {
            // the server answers but the room never has, so another attempt would fail as well
            PartWays();
            GiveUp(I18n.Translate("pvp/silentDoor", place.Port));
        }
        else
        {
            // the player may still return
            GiveUp(Farewell("pvp/lost", pays));
        }
    }

    void EnterRoom()
    {
        LeaveRoom();
        WaitForOthers(true);
        room = BattleRoom.Enter(new UdpPlayerLine(place.Host, place.Port, place.Ticket));
    }

    void LeaveRoom()
    {
        if (room.Exists())
            room.Leave();
        room = null;
        WaitForOthers(false);
    }

    /// <summary>Makes a game without a window run in real time while it depends on other machines.</summary>
    void WaitForOthers(bool on)
    {
        if (waits == on)
            return;
        waits = on;
        Clock.Awaited += on ? 1 : -1;
    }

    void ComeTooLate()
    {
        PartWays();
        GiveUp(Farewell("pvp/gone", pays));
    }

    /// <summary>Explains to a player who has missed the end why the battle is over. Custom battles pay nothing.</summary>
    public static string Farewell(string reason) => Farewell(reason, PaysNow);

    static string Farewell(string reason, bool pays) => pays ? I18n.Translate("pvp/earned", I18n.Translate(reason)) : I18n.Translate(reason);

    /// <summary>Ends the battle for this player before it is decided.</summary>
    /// <param name="reason">what the player reads in the lobby, or null</param>
    void GiveUp(string? reason)
    {
        bool flies = Stage is RoomStage.Flying or RoomStage.LineLost;
        DisconnectRoom();
        if (flies)
            LeaveToMainScene(reason);
        else
            LeaveVersusScreen(reason);
    }

    static void LeaveToMainScene(string? reason)
    {
        PreFightInfo.Instance.gameEnded = true;
        if (reason is null)
            SceneMgr.EnterMainScene();
        else
            SceneMgr.EnterMainScene(reason);
    }

    static void LeaveVersusScreen(string? reason)
    {
        if (GameDataManager.teamType == RoomMatchType.None || GameDataManager.IsTeamOfOne)
            UIWindowManager.Instance.GoHome();
        else
            UIWindowManager.Instance.End<MatchMainView>();
        if (reason is not null)
            NoticeMgr.Instance.ShowConfirmTip(I18n.Translate("pvp/home"), reason, first: true);
        Celebrations.ShowNext();
    }

    /// <summary>Leaves the team if the player had searched for the battle alone.</summary>
    static void PartWays()
    {
        if (GameDataManager.IsTeamOfOne)
            BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.LEAVE_BATTLE);
    }

    /// <summary>Shows the result. The server has already paid for it, so the room is not needed any more.</summary>
    void OnBattleEnded(RoomBattleEnded end)
    {
        Stage = RoomStage.Over;
        PreFightInfo.Instance.gameEnded = true;
        GameDataManager.EndBattle();
        // closes the dialogs for leaving, which is no longer possible
        NoticeMgr.Instance.HideSetting();
        NoticeMgr.Instance.HideNotice();
        UIWindowManager.Instance.CloseWindow<FighterPauseWindow>();
        // closes the score table, which is out of date
        UIWindowManager.Instance.CloseWindow<PvpFighterInfoWindow>();
        UIWindowManager.Instance.OpenWindow<PvpResultWindow>().SetData(PvpResultData.Of(end) with { Pays = pays });
        Run(LeaveNextFrame());
    }

    IEnumerator<Wait> LeaveNextFrame()
    {
        yield return Wait.Frame;
        LeaveRoom();
        PartWays();
    }
}
