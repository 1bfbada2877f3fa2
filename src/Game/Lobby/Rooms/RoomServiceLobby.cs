using Saltwing.Rooms;

namespace Saltwing.Game;

/// <summary>Where the player stands in a battle between people.</summary>
public enum RoomStage
{
    /// <summary>In none.</summary>
    None,

    /// <summary>At the door of its room, while the versus screen stands.</summary>
    Joining,

    /// <summary>Let in. The versus screen is read to its end.</summary>
    Waiting,

    /// <summary>In the battle, or in the loading screen before it.</summary>
    Flying,

    /// <summary>Flying on alone: the room says nothing any more, so we knock again.</summary>
    LineLost,

    /// <summary>It is decided, and the result is read.</summary>
    Over,
}

/// <summary>
/// The player's way into a battle between people, back into it when the line breaks, and out of it. It alone knows where he stands,
/// and no stage lasts for ever: each ends in the next one, or with a reason that he reads where he can act.
/// </summary>
public sealed class RoomServiceLobby : MonoSingleton<RoomServiceLobby>
{
    /// <summary>Seconds on the wall: to get in or back, until we knock once more, and until a result follows the end.</summary>
    const double Patience = 20, KnockPause = 3, ResultPatience = 5;

    BattleRoom? room;
    Routine? startupTask;
    (string Host, int Port, RoomTicket Ticket) place;
    double lastOn;
    bool waits, pays;

    public RoomStage Stage { get; private set; }

    /// <summary>The door of the last battle has never opened for us.</summary>
    public bool IsShutOut { get; private set; }

    static bool PaysNow => GameDataManager.teamType != RoomMatchType.CUSTOM_TYPE;

    bool IsLetIn => room is { Client: { IsSeated: true, IsLost: false } };

    bool IsIn => IsLetIn && room!.IsSynced;

    /// <summary>The server itself says that the battle is over. False as long as the server cannot be reached.</summary>
    internal static bool HasEnded => TcpManager.ServerConnectState && !TcpManager.Instance.loginInProgress && !GameDataManager.IsBattleOn;

    /// <param name="url">what only this player knows: it opens the door</param>
    public void Connect(int roomId, ushort port, string? host, string url)
    {
        DisconnectRoom();
        IsShutOut = false;
        // whoever left an earlier battle has read in the lobby what it brought; who comes back into this one finds its pay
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
        // the room tells the result only to a player whose battle has loaded
        lastOn = HasEnded && BattleRules.Now.AmongPeople ? lastOn : Clock.Wall;
        if (!IsIn)
            startupTask = Run(Return());
        else if (Clock.Wall > lastOn + ResultPatience)
            ComeTooLate();
    }

    /// <summary>A player who loses the line before the take-off knocks again, too.</summary>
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
        (Stage, lastOn) = (RoomStage.Flying, Clock.Wall);
        SceneMgr.EnterFightScene();
    }

    IEnumerator<Wait> Return()
    {
        Stage = RoomStage.LineLost;
        yield return Wait.For(Knock());
        if (!IsIn)
            yield break;
        (Stage, lastOn) = (RoomStage.Flying, Clock.Wall);
        Messenger.Tell(new RoomReturned());
    }

    /// <summary>Until we sit in the room, or have given up. The room keeps the seat for the game that knows its secret.</summary>
    IEnumerator<Wait> Knock()
    {
        bool refused = false;
        // one "no" may be a mistake as long as the server says that the battle is on
        bool IsOver() => room!.Client.IsRefused && (refused || HasEnded);
        for (double latest = Clock.Wall + Patience; Clock.Wall < latest;)
        {
            EnterRoom();
            // the server alone can say that a battle is over
            if (!TcpManager.ServerConnectState)
                TcpManager.Instance.OnLogin();
            // a player who is let in already only waits for the room's clock
            for (double next = Clock.Wall + KnockPause; !IsOver() && Clock.Wall < (IsLetIn ? latest : next);)
            {
                if (IsIn)
                    yield break;
                yield return Wait.Frame;
            }
            if (IsOver() || HasEnded)
            {
                ComeTooLate();
                yield break;
            }
            refused |= room!.Client.IsRefused;
        }
        IsShutOut = Stage == RoomStage.Joining;
        // a door that is closed while the server answers stays closed. All others may still come back
        if (IsShutOut && TcpManager.ServerConnectState)
            PartWays();
        GiveUp(TcpManager.ServerConnectState ? I18n.Translate("pvp/silentDoor", place.Port) : Farewell("pvp/lost", pays));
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

    /// <summary>Other machines do not wait: a game without a window keeps to real time, too.</summary>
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

    /// <summary>Why a battle is over for a player who was not there at its end. Battles among friends pay nothing.</summary>
    public static string Farewell(string reason) => Farewell(reason, PaysNow);

    static string Farewell(string reason, bool pays) => pays ? I18n.Translate("pvp/earned", I18n.Translate(reason)) : I18n.Translate(reason);

    /// <summary>The one way out before the end.</summary>
    void GiveUp(string reason)
    {
        bool flies = Stage is RoomStage.Flying or RoomStage.LineLost;
        DisconnectRoom();
        if (flies)
            LeaveToMainScene(reason);
        else
            LeaveVersusScreen(reason);
    }

    static void LeaveToMainScene(string reason)
    {
        PreFightInfo.Instance.gameEnded = true;
        SceneMgr.EnterMainScene(reason);
    }

    static void LeaveVersusScreen(string reason)
    {
        if (GameDataManager.teamType == RoomMatchType.None || GameDataManager.IsTeamOfOne)
            UIWindowManager.Instance.GoHome();
        else
            UIWindowManager.Instance.GetWindow<MatchMainView>().GoBack();
        NoticeMgr.Instance.ShowConfirmTip(I18n.Translate("pvp/home"), reason);
    }

    /// <summary>A player who looked for a battle alone is in no team afterwards.</summary>
    static void PartWays()
    {
        if (GameDataManager.IsTeamOfOne)
            BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.LEAVE_BATTLE);
    }

    /// <summary>The result has come after the server has paid it: the room is needed no more.</summary>
    void OnBattleEnded(RoomBattleEnded end)
    {
        Stage = RoomStage.Over;
        PreFightInfo.Instance.gameEnded = true;
        // the player can no longer leave
        NoticeMgr.Instance.HideSetting();
        NoticeMgr.Instance.HideNotice();
        UIWindowManager.Instance.CloseWindow<FighterPauseWindow>();
        // nor does he need the score as it stood a while ago
        UIWindowManager.Instance.CloseWindow<PvpFighterInfoWindow>();
        UIWindowManager.Instance.OpenWindow<PvpResultWindow>().SetData(PvpResultData.Of(end));
        Run(LeaveNextFrame());
    }

    IEnumerator<Wait> LeaveNextFrame()
    {
        yield return Wait.Frame;
        LeaveRoom();
        PartWays();
    }
}
