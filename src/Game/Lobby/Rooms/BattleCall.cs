namespace Saltwing.Game;

/// <summary>The call into a battle between players, ranked or not, and how the player follows it.</summary>
public sealed class BattleCall : ServerState<BattleCall>
{
    /// <summary>Where the player's battle is, as the server said last.</summary>
    MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R call = new();

    /// <summary>The player has not followed the call yet; he comes back to the battle, so he is asked first.</summary>
    bool waits, asks;

    /// <summary>The link broke while the player looked for others, or had a team.</summary>
    bool searched, hadTeam;

    /// <summary>A player who is on his way or flies in it needs no call; one who flies elsewhere is asked when he is home.</summary>
    internal void Hear(MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R fight)
    {
        (call, waits, asks) = (fight, RoomServiceLobby.Instance.Stage == RoomStage.None, SceneMgr.isFightScene);
        Follow();
    }

    /// <summary>The last call is no new one: the battle has begun without him.</summary>
    public void OfferReturn() => asks = true;

    /// <summary>What the player had is kept: no server tells it.</summary>
    protected override void BeginAnew() => (call, waits, asks) = (new(), false, false);

    public void LoseLink()
    {
        searched |= GameDataManager.IsSearching;
        hadTeam |= GameDataManager.teamType != RoomMatchType.None && !GameDataManager.IsTeamOfOne;
    }

    /// <summary>The link stands again, and the server has said in which team he is.</summary>
    public void FindLink()
    {
        if (hadTeam && GameDataManager.teamType == RoomMatchType.None)
            NoticeMgr.Instance.ShowTip(I18n.Translate("pvp/teamLost"));
        else if (searched && !GameDataManager.IsSearching && !GameDataManager.IsBattleOn)
            NoticeMgr.Instance.ShowTip(I18n.Translate("pvp/searchLost"));
        searched = hadTeam = false;
        Follow();
    }

    /// <summary>The server has said how the team stands now.</summary>
    /// <param name="searched">it looked for others until then</param>
    /// <param name="missing">a member who has lost the link</param>
    internal static void HearTeam(bool searched, string? missing)
    {
        if (searched && missing is not null && !GameDataManager.IsSearching && !GameDataManager.IsBattleOn)
            NoticeMgr.Instance.ShowTip(I18n.Translate("pvp/mateLost", missing));
    }

    /// <summary>Goes where a battle calls, as soon as the lobby stands and the server has told everything.</summary>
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

    /// <summary>Into the battle to which the server has called last. A question from before would cover who flies, and to agree that one
    /// leaves the team would be desertion by now.</summary>
    public void OpenMatchView()
    {
        NoticeMgr.Instance.HideDialogs();
        UIWindowManager.Instance.OpenWindow<MatchMainView>(null, call);
    }

    void Ask() => NoticeMgr.Instance.ShowNotice(I18n.Translate("pvp/stillOn"), I18n.Translate("pvp/seatKept"), OpenMatchView,
        static () => AskToLeave(static () =>
        {
            BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.LEAVE_BATTLE);
            UIWindowManager.Instance.GoHome();
        }), deed: "Fly on", refusal: "Leave it").CloseWhen(static () => RoomServiceLobby.HasEnded, RoomServiceLobby.Farewell("pvp/gone"));

    /// <summary>Names what it costs to leave from here, as in the air. A player who does not want to pay that finds the way back on
    /// the screen of his team.</summary>
    internal static void AskToLeave(Callback leave) => NoticeMgr.Instance.ShowNotice(I18n.Translate("battle/leave/title"), Price(), leave,
        deed: "Leave battle", forGood: true).CloseWhen(static () => RoomServiceLobby.HasEnded, RoomServiceLobby.Farewell("pvp/gone"));

    /// <summary>A battle that never let the player in costs nothing.</summary>
    static string Price() =>
        RoomServiceLobby.Instance.IsShutOut ? I18n.Translate("battle/leave/friends") : FightMainPageLogic.PriceAmongPeople();
}
