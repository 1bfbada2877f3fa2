namespace Saltwing.Game;

/// <summary>Calls into battles between players, and the boards of the best. Teams and rooms stand in <see cref="BasicTeamDataInfo"/>
/// and <see cref="BasicRoomDataInfo"/>.</summary>
public sealed class BasicFightProxy : ServerState<BasicFightProxy>
{
    /// <summary>Where the player's battle is, as the server said last.</summary>
    MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R call = new();

    /// <summary>He has not followed it yet; and he comes back to it, so he is asked first.</summary>
    bool waits, asks;

    /// <summary>The link broke while he looked for others.</summary>
    bool searched;

    /// <summary>The board that was asked for last.</summary>
    public MSG_QX_FIGHT_GET_PAIHANG_FIGHT_R rankInfo = new();

    public void SendFightOrdTeamLeave() => TcpManager.SendMsg(new MSG_QX_FIGHT_ORD_TEAM_LEAVE());

    public void SendFightGetPaihangFight(MSG_QX_FIGHT_GET_PAIHANG_FIGHT board) => TcpManager.SendMsg(board);

    /// <summary>Whoever is on his way or flies in it needs no call; whoever flies elsewhere is asked when he is home.</summary>
    internal void HearCall(MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R fight)
    {
        (call, waits, asks) = (fight, RoomServiceLobby.Instance.Stage == RoomStage.None, SceneMgr.isFightScene);
        FollowCall();
    }

    /// <summary>The last call is no new one: the battle has begun without him.</summary>
    public void OfferReturn() => asks = true;

    /// <summary>That he had searched is the player's own, and no server tells it.</summary>
    protected override void BeginAnew() => (call, waits, asks, rankInfo) = (new(), false, false, new());

    public void LoseLink() => searched |= GameDataManager.IsSearching;

    /// <summary>The link stands again, and the server has said in which team he is.</summary>
    public void FindLink()
    {
        if (searched && !GameDataManager.IsSearching && !GameDataManager.IsBattleOn)
            NoticeMgr.Instance.ShowTip(I18n.Translate("pvp/searchLost"));
        searched = false;
        FollowCall();
    }

    /// <summary>Goes where a battle calls, as soon as the lobby stands and the server has told everything.</summary>
    public void FollowCall()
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

    /// <summary>Into the battle to which the server has called last.</summary>
    public void OpenMatchView() => UIWindowManager.Instance.OpenWindow<MatchMainView>(null, call);

    void Ask() => NoticeMgr.Instance.ShowNotice(I18n.Translate("pvp/stillOn"), I18n.Translate("pvp/seatKept"), OpenMatchView, AskToLeave,
        deed: "Fly on", refusal: "Leave it");

    /// <summary>With its price, as in the air. Whoever does not want to pay it finds the way back on the screen of his team.</summary>
    static void AskToLeave() => NoticeMgr.Instance.ShowNotice(I18n.Translate("battle/leave/title"), FightMainPageLogic.PriceAmongPeople(), static () =>
    {
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.LEAVE_BATTLE);
        UIWindowManager.Instance.GoHome();
    }, deed: "Leave battle", forGood: true);

    public void ReceiveFightGetPaihangFight(MSG_QX_FIGHT_GET_PAIHANG_FIGHT_R answer)
    {
        rankInfo = answer;
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.RECEIVE_RANK_INFO);
    }
}
