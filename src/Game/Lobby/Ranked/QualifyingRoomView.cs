using Saltwing.Engine.Ui;
using Saltwing.Game.QualifyingView;

namespace Saltwing.Game;

/// <summary>Whether a ranked team is searching for opponents.</summary>
enum SearchState { NONE, READY }

/// <summary>A seat of a ranked team.</summary>
/// <param name="isClick">whether the leader's menu for this player is open</param>
readonly record struct RankTeamMember(_USERSHOW? userData, bool isClick);

/// <summary>The ranked team. Parameter: false if the team exists already; by default a new one is created.</summary>
public sealed class QualifyingRoomView : Screen<QualifyingRoomFrame>
{
    const int Owner = 0, Member = 1;

    QualifyingPlayerHeadCom[] heads = [];

    /// <summary>Id of the player whose menu is open, or 0.</summary>
    int selectedUser;

    SearchState searchState;

    static BasicRankProxy Ranked => BasicRankProxy.Instance;

    static List<_USERSHOW> Users => Ranked._msg_qx_rank_team_data_info_r.ltUser;

    static _USERSHOW? Self => Users.Find(user => user.nUserId == GameDataManager.basicPlayerInfo.nUserId);

    /// <summary>Three buttons in the same place, of which one is visible.</summary>
    UiButton[] Ways => [Pane.btnSearchBattle, Pane.btnConfirm, Pane.btnCancel];

    UiButton Way => Ways.First(static way => way.IsShown);

    static bool Leads => Self is null or { byOwner: 1 };

    protected override void Build()
    {
        AddListeners();
        BindButtons();
        SetupRoom();
    }

    void BindButtons()
    {
        heads = [Pane.player1Com, Pane.player2Com, Pane.player3Com, Pane.player4Com, Pane.player5Com];
        for (int i = 0; i < heads.Length; i++)
        {
            int slot = i;
            heads[i].showHead.OnClick.Add(() => OnMemberHeadClick(slot));
            heads[i].noHead.OnClick.Add(OnEmptySlotClick);
            heads[i].personCom.btnKick.OnClick.Add(() => KickMember(slot));
            heads[i].personCom.btnTrans.OnClick.Add(() => TransferOwner(slot));
            heads[i].personCom.btnBanVoice.Visible = heads[i].personCom.btnPerson.Visible = false;
        }
        Pane.btnSearchBattle.OnClick.Add(StartMatching);
        Pane.btnConfirm.OnClick.Add(SetReady);
        Pane.btnCancel.OnClick.Add(CancelReady);
        Pane.btnHelp.OnClick.Add(ShowHelp);
        Pane.chatCom.btnEquip.OnClick.Add(OpenLoadout);
        Pane.chatCom.chatCom.OnClick.Add(OpenChat);
    }

    void SetupRoom()
    {
        Pane.chatCom.chatCom.reddot.Visible = false;
        Pane.chatCom.chatCom.txt_message.Text = I18n.Translate("menu/noChat");
        if (Given(0, true))
            Ranked.SendRankTeamCreate();
    }

    void AddListeners()
    {
        RedrawOn(BasicRankProxy.DATA_REFRESH_RANK_TEAM_DATA_INFO, BasicRankProxy.DATA_REFRESH_RANK_TEAM_SELF_DATA);
        this.ListenLobby(BasicRankProxy.DATA_REFRESH_RANK_TEAM_LEAVE_COM_DATA, OnMemberLeft);
        this.ListenLobby<bool>(BasicRankProxy.DATA_REFRESH_RANK_TEAM_CREATE, OnTeamCreated);
        this.ListenLobby(ReceiveMsg.RECEIVE_CONNECT_GAME, () =>
        {
            // a team that is still being created will exist soon, and the screen of another kind of team opens with the answer
            if (GameDataManager.teamType == RoomMatchType.None && !TcpManager.Instance.Awaits(MSG_QX_RANK_TEAM_CREATE_R._MSG_QX_RANK_TEAM_CREATE_R))
                LeaveRoomView();
        });
        this.ListenLobby<MSG_QX_FRIEND_DATA_CHAT_R>(ReceiveMsg.REFESH_LAST_CHAT_MSG_BY_MAIN_MENU, ShowChatLine);
    }

    protected override void OnShown()
    {
        base.OnShown();
        EquippedPlane.Show();
        Root.Focus(Way);
    }

    protected override void Redraw()
    {
        // another player may have taken the seat
        selectedUser = 0;
        RefreshTeam();
        RefreshMembers();
        RefreshInviteRange();
        // moves the focus to the visible button, also when a search window has returned it to a hidden one
        if (Ways.Contains(Root.Focused))
            Root.Focus(Way);
    }

    void RefreshTeam()
    {
        // every member can return to a running battle, not only the leader
        Pane.ctor_isOwner.SelectedIndex = Leads || GameDataManager.IsBattleOn ? Owner : Member;
        Pane.btnSearchBattle.Title = I18n.Translate(GameDataManager.IsBattleOn ? "room/return" : "room/search");
        Pane.ctor_ready.SelectedIndex = Self?.eStatus == ETUS.ETU_READY ? 1 : 0;
    }

    void RefreshMembers()
    {
        RefreshHeads();
        bool searches = Ranked._msg_qx_rank_team_data_info_r.teamInfo.eStatus == ESTATUS.EST_PIPEI;
        if (searches && searchState == SearchState.NONE)
            OnMatchingStarted();
        else if (!searches && searchState == SearchState.READY)
            OnMatchingCancelled();
    }

    void OnMatchingStarted()
    {
        searchState = SearchState.READY;
        UIWindowManager.Instance.OpenWindow<StartPvpMainView>();
    }

    void OnMatchingCancelled()
    {
        searchState = SearchState.NONE;
        UIWindowManager.Instance.End<StartPvpMainView>();
    }

    /// <summary>Leaves the team. Asks first if its battle is running, or if it has other members.</summary>
    protected override void OnBackClick()
    {
        if (GameDataManager.IsBattleOn)
            BattleCall.AskToLeave(LeaveTeam);
        else if (Users.Count < 2)
            LeaveTeam();
        else
            NoticeMgr.Instance.ShowNotice(I18n.Translate("rank/leaveTitle"), I18n.Translate("rank/leave"), LeaveTeam, deed: "Leave");
    }

    void LeaveTeam()
    {
        Ranked.SendRankTeamLeave();
        LeaveRoomView();
    }

    void OnTeamCreated(bool created)
    {
        if (!created)
            LeaveRoomView();
    }

    /// <summary>Leaves the screen if the player is no longer in the team, unless he is on the way to another room.</summary>
    void OnMemberLeft()
    {
        TcpManager link = TcpManager.Instance;
        if (Ranked.IsTakenOut || Users.Count == 0 && !link.Awaits(MSG_QX_RANK_TEAM_CREATE_R._MSG_QX_RANK_TEAM_CREATE_R)
            && !link.Awaits(MSG_QX_RANK_TEAM_ENTER_R._MSG_QX_RANK_TEAM_ENTER_R) && !link.Awaits(MSG_QX_FIGHT_ORD_TEAM_ENTER_R._MSG_QX_FIGHT_ORD_TEAM_ENTER_R))
            LeaveRoomView();
    }

    void LeaveRoomView() => GameDataManager.LeaveTeams(this);

    void RefreshHeads()
    {
        foreach (var (head, member) in heads.Zip(BuildMembers()))
            FillHead(head, member);
    }

    IEnumerable<RankTeamMember> BuildMembers()
    {
        for (int slot = 0; slot < heads.Length; slot++)
        {
            _USERSHOW? user = Users.ElementAtOrDefault(slot);
            yield return new RankTeamMember(user, isClick: Leads && user is { byOwner: 0 } && user.nUserId == selectedUser);
        }
    }

    static void FillHead(QualifyingPlayerHeadCom head, RankTeamMember member)
    {
        head.ctor_player.SelectedIndex = member.userData is null ? 1 : 0;
        head.ctor_show.SelectedIndex = member.isClick ? 1 : 0;
        if (member.userData is not { } user)
            return;
        QualifyingPlayerHeadShowCom shown = head.showHead;
        shown.txtPlayerName.Text = user.strNick;
        Basics.RankSlot.Show(user.nRankLevel, shown.loaderRank, shown.txtRank);
        shown.normalHead.ctor_main.SelectedIndex = 1;
        shown.normalHead.userhead.SetHead(ItemURLUtil.GetItemUrl(user.nIconId));
        shown.ctor_main.SelectedIndex = user.byOwner == 1 ? Owner : Member;
        shown.ctor_ready.SelectedIndex = user.eStatus == ETUS.ETU_READY ? 1 : 0;
    }

    void OnMemberHeadClick(int slot)
    {
        int user = Users[slot].nUserId;
        selectedUser = selectedUser == user ? 0 : user;
        RefreshHeads();
    }

    void KickMember(int slot) => Ranked.SendRankTeamKickUser(new() { nKickId = CloseMenu(slot) });

    void TransferOwner(int slot) => Ranked.SendRankTeamTranOwner(new() { nObjId = CloseMenu(slot) });

    /// <returns>id of the player whose menu it was</returns>
    int CloseMenu(int slot)
    {
        selectedUser = 0;
        return Users[slot].nUserId;
    }

    /// <summary>Starts the search, or returns to a running battle.</summary>
    void StartMatching()
    {
        if (GameDataManager.IsBattleOn)
            BattleCall.Instance.OpenMatchView();
        else
            Pane.btnSearchBattle.Ask(Ranked.SendRankTeamPipei);
    }

    void SetReady() => Pane.btnConfirm.Ask(Ranked.SendRankTeamSetReady);

    void CancelReady() => Pane.btnCancel.Ask(Ranked.SendRankTeamCancelReady);

    static void ShowHelp() => NoticeMgr.Instance.ShowHelpTip(I18n.Translate("rank/teamHelp"));

    void OpenLoadout()
    {
        Close();
        UIWindowManager.Instance.OpenWindow("HangarBeforeBattleView");
    }

    static void OpenChat() => UIWindowManager.Instance.OpenWindow<ChatView>(null, ChatBehavior.WORLD_CHAT);

    static void OnEmptySlotClick() => NoticeMgr.Instance.ShowInvateWindow(I18n.Translate("room/invite"), InvateType.INVATE_TYPE, RoomMatchType.RANK_TYPE);

    void RefreshInviteRange()
    {
        MSG_QX_RANK_DATA_USER_SEASON_R season = Ranked._msg_qx_rank_data_user_season_r;
        int level = Users.Find(user => user.byOwner == 1)?.nRankLevel ?? season.nLevel, most = Ranked._msg_qx_rank_dbdata_level_r.ltRank.Count;
        Configs.rankData? low = RankMgr.Instance.GetRankData(Math.Max(1, level - season.nRankLevelMin)),
            high = RankMgr.Instance.GetRankData(Math.Min(most, level + season.nRankLevelMax));
        Pane.txtInvite.Text = low is null || high is null ? "" : I18n.Translate("rank/range", low.name, high.name);
        Pane.invitePlate.Visible = Pane.txtInvite.Text != "";
    }

    void ShowChatLine(MSG_QX_FRIEND_DATA_CHAT_R line) =>
        Pane.chatCom.chatCom.txt_message.Text = I18n.Translate("menu/chatLine", line.strNick, line.strChat);
}
