using Saltwing.Rooms;

namespace Saltwing.Game;

/// <summary>The player's way into a battle between people, and back into it when the line breaks.</summary>
public sealed class RoomServiceLobby : MonoSingleton<RoomServiceLobby>
{
    /// <summary>Seconds on the wall: to be let in, for the room's time, and to come back into a battle.</summary>
    const double DoorPatience = 10, ClockPatience = 1.5, ReturnPatience = 25;

    const int Refusals = 3;
    const float Poll = 0.1f;

    BattleRoom? room;
    Routine? startupTask;
    (string Host, int Port, RoomTicket Ticket) place;
    bool waits;

    /// <param name="url">what only this player knows: it opens the door</param>
    public void Connect(int roomId, ushort port, string? host, string url)
    {
        string where = string.IsNullOrEmpty(host) ? Session.Get<ServerSettings>().RoomHost : host;
        place = (where, port, new RoomTicket(roomId, GameDataManager.basicPlayerInfo.nUserId, url));
        World.Settings.Set(SettingsKeys.LastRoomName, Digits.Of(roomId));
        startupTask?.Stop();
        startupTask = Run(DelayCheckTime());
    }

    public void DisconnectRoom()
    {
        startupTask?.Stop();
        startupTask = null;
        if (room.Exists())
            room.Leave();
        room = null;
        WaitForOthers(false);
    }

    public override void Release() => DisconnectRoom();

    protected override void Created()
    {
        Object.Keep();
        this.Listen<RoomLinkLost>(_ => OnLinkLost());
        this.Listen<KickedOut>(_ =>
        {
            BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.LEAVE_BATTLE);
            LeaveToMainScene(I18n.Translate("pvp/lost"));
        });
        this.Listen<RoomBattleEnded>(OnBattleEnded);
        this.ListenLobby(SceneMgr.EnteringLobby, DisconnectRoom);
    }

    void Enter()
    {
        if (room.Exists())
            room.Leave();
        WaitForOthers(true);
        room = BattleRoom.Enter(new UdpPlayerLine(place.Host, place.Port, place.Ticket));
    }

    /// <summary>Other machines do not wait: a game without a window keeps to real time, too.</summary>
    void WaitForOthers(bool on)
    {
        if (waits == on)
            return;
        waits = on;
        Clock.Awaited += on ? 1 : -1;
    }

    IEnumerator<Wait> DelayCheckTime()
    {
        Enter();
        BattleRoom entered = room!;
        double latest = Clock.Wall + DoorPatience;
        while (!entered.Client.IsSeated && !entered.Client.IsLost && Clock.Wall < latest)
            yield return Wait.Frame;
        while (entered is { Client: { IsSeated: true, IsLost: false }, IsSynced: false } && Clock.Wall < RoomServiceCustomEvent.SendReqServerTime + ClockPatience)
            yield return Wait.Frame;
        if (!entered.IsSynced)
        {
            startupTask = null;
            NoticeMgr.Instance.ShowTip(I18n.Translate("pvp/joinFailed"));
            DisconnectRoom();
            UIWindowManager.Instance.CloseWindow<MatchMainView>();
            UIWindowManager.Instance.OpenWindow("MainMenuView");
            yield break;
        }
        while (!MatchMainView.isLoadingFinish)
            yield return Poll;
        startupTask = null;
        if (TcpManager.ServerConnectState)
            SceneMgr.EnterFightScene();
        else
            DisconnectRoom();
    }

    void OnLinkLost()
    {
        if (startupTask is not null || !SceneMgr.isFightScene || PreFightInfo.Instance.gameEnded)
            return;
        Tip.Show(3f, "pvp/returning");
        startupTask = Run(Return());
    }

    /// <summary>The room keeps the seat: whoever has the same secret sits down again.</summary>
    IEnumerator<Wait> Return()
    {
        int refused = 0;
        for (double latest = Clock.Wall + ReturnPatience; Clock.Wall < latest && refused < Refusals;)
        {
            Enter();
            // the server alone can say that a battle is over
            if (!TcpManager.ServerConnectState)
                TcpManager.Instance.OnLogin();
            double next = Clock.Wall + ClockPatience * 2;
            while (Clock.Wall < next && !room!.Client.IsLost)
            {
                if (room.IsSynced)
                {
                    startupTask = null;
                    Messenger.Tell(new RoomReturned());
                    yield break;
                }
                yield return Wait.Frame;
            }
            // a server that stands and does not let us in has no such battle any more
            refused += TcpManager.ServerConnectState ? 1 : 0;
            while (Clock.Wall < next)
                yield return Wait.Frame;
        }
        startupTask = null;
        LeaveToMainScene(I18n.Translate(refused == Refusals ? "pvp/gone" : "pvp/lost"));
    }

    void LeaveToMainScene(string reason)
    {
        if (!SceneMgr.isFightScene || !PreFightInfo.Instance.PvpMode)
            return;
        PreFightInfo.Instance.gameEnded = true;
        DisconnectRoom();
        PartWays();
        SceneMgr.EnterMainScene(reason);
    }

    /// <summary>Who met for one match only is no team afterwards.</summary>
    static void PartWays()
    {
        if (GameDataManager.teamType != RoomMatchType.None)
            return;
        GameDataManager.basicTeamDataInfo.Clear();
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.SEND_LEAVE_TEAM_OWNER);
    }

    /// <summary>The result has come after the server has paid it: the room is needed no more.</summary>
    void OnBattleEnded(RoomBattleEnded end)
    {
        PreFightInfo.Instance.gameEnded = true;
        // nobody can leave any more
        NoticeMgr.Instance.HideSetting();
        NoticeMgr.Instance.HideNotice();
        UIWindowManager.Instance.CloseWindow<FighterPauseWindow>();
        UIWindowManager.Instance.OpenWindow<PvpResultWindow>().SetData(PvpResultData.Of(end));
        Run(LeaveNextFrame());
    }

    IEnumerator<Wait> LeaveNextFrame()
    {
        yield return Wait.Frame;
        DisconnectRoom();
        PartWays();
    }
}
