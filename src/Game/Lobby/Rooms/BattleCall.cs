namespace Saltwing.Game;

/// <summary>The server's call into a battle between players, ranked or not, and the way to follow it.</summary>
public sealed class BattleCall : ServerState<BattleCall>
{
    /// <summary>Address of the battle, from the server's last call.</summary>
    MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R call = new();

    /// <summary>Whether the call has not been followed yet, and whether to ask the player first, because the battle has begun without him.</summary>
    bool waits, asks;

    /// <summary>Whether the player was searching for opponents, or had a team, when the connection was lost.</summary>
    bool searched, hadTeam;

    /// <summary>Stores a call. It is ignored while the player joins or fights a battle between
    /// players. In any other battle he is asked afterwards.</summary>
    internal void Hear(MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R fight)
    {
        (call, waits, asks) = (fight, RoomServiceLobby.Instance.Stage == RoomStage.None, SceneMgr.isFightScene);
        Follow();
    }

    /// <summary>The last call was into a battle that has already begun, so the player is asked before he returns.</summary>
    public void OfferReturn() => asks = true;

    /// <summary>Keeps the state from before a lost connection, because the server does not send it.</summary>
    protected override void BeginAnew() => (call, waits, asks) = (new(), false, false);

    public void LoseLink()
    {
        searched |= GameDataManager.IsSearching;
        hadTeam |= GameDataManager.teamType != RoomMatchType.None && !GameDataManager.IsTeamOfOne;
    }

    /// <summary>Called after a reconnection, when the server has sent the team. Tells the player if his team or search is gone.</summary>
    public void FindLink()
    {
        if (hadTeam && GameDataManager.teamType == RoomMatchType.None)
            NoticeMgr.Instance.ShowTip(I18n.Translate("pvp/teamLost"));
        else if (searched && !GameDataManager.IsSearching && !GameDataManager.IsBattleOn)
            NoticeMgr.Instance.ShowTip(I18n.Translate("pvp/searchLost"));
        searched = hadTeam = false;
        Follow();
    }

    /// <summary>Tells the player when a search has ended because a member has lost the connection.</summary>
    /// <param name="searched">whether the team was searching before this message</param>
    /// <param name="missing">name of a member who is offline, or null</param>
    internal static void HearTeam(bool searched, string? missing)
    {
        if (searched && missing is not null && !GameDataManager.IsSearching && !GameDataManager.IsBattleOn)
            NoticeMgr.Instance.ShowTip(I18n.Translate("pvp/mateLost", missing));
    }

    /// <summary>Follows the call as soon as the lobby is open and the login is complete.</summary>
    public void Follow()
    {
        if (!waits || !SceneMgr.isMainScene || SceneMgr.isFightScene || TcpManager.Instance.loginInProgress
            || UIWindowManager.Instance.CurrentWindow() is null or LoadingWindow)
            return;
        waits = false;
        if (!asks)
            OpenMatchView();
        else if (GameDataManager.IsBattleOn)
            Ask();
    }

    /// <summary>Opens the battle of the last call. Dialogs are closed first: if one asks whether to leave the team, a "yes" would count as
    /// desertion from here on.</summary>
    public void OpenMatchView()
    {
        NoticeMgr.Instance.HideDialogs();
        UIWindowManager.Instance.ClosePopups();
        UIWindowManager.Instance.OpenWindow<MatchMainView>(null, call);
    }

    void Ask() => NoticeMgr.Instance.ShowNotice(I18n.Translate("pvp/stillOn"), I18n.Translate("pvp/seatKept"), OpenMatchView,
        static () => AskToLeave(static () =>
        {
            BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.LEAVE_BATTLE);
            UIWindowManager.Instance.GoHome();
        }), deed: "Fly on", refusal: "Leave it").AwaitCalm().CloseWhen(static () => RoomServiceLobby.HasEnded, RoomServiceLobby.Farewell("pvp/gone"));

    /// <summary>Asks whether to leave the battle, and names the penalty. A player who stays can return to the battle from the team's screen.</summary>
    internal static void AskToLeave(Callback leave) => NoticeMgr.Instance.ShowNotice(I18n.Translate("battle/leave/title"), Price(), leave,
        deed: "Leave battle", forGood: true).CloseWhen(static () => RoomServiceLobby.HasEnded, RoomServiceLobby.Farewell("pvp/gone"));

    /// <summary>Text about the penalty. There is none if the battle's room never let the player in.</summary>
    static string Price() =>
        RoomServiceLobby.Instance.IsShutOut ? I18n.Translate("battle/leave/friends") : FightMainPageLogic.PriceAmongPeople();
}
