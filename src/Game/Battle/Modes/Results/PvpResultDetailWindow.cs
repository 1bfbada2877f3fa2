/*
 * Shows the score table of a finished battle between players and corrects its figures as the
 * server reports them. SetData stores whether the battle pays, fills one pooled row per player and
 * then runs the refresh methods, which OnInit also binds to lobby messages, so an answer counts
 * whether it came before or after the window opened. The rows list keeps each row's controls with
 * their data, so that the two mode buttons can switch all rows later. A ranked result is checked
 * when the window is shown and again when its message comes.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Detailed result of a battle between players: each player's score, and the rewards.</summary>
public sealed class PvpResultDetailWindow : SimpleWindow<Pvp.PvpResultDetail>
{
    /// <summary>
    /// Page numbers for two separate controls: Own is for isSelf, Report and Friend are for
    /// isAddFriend, so the two equal values never meet.
    /// </summary>
    const int Own = 1, Report = 0, Friend = 1;

    /// <summary>Lowest number of a real account. Smaller ones belong to robots, which cannot become friends.</summary>
    const int FirstAccount = 100000;

    /// <summary>
    /// Pairs the controls with their data, because SetAddFriendMode must decide anew for each row
    /// which button it may show.
    /// </summary>
    readonly List<(Pvp.InfoItemCom Item, PvpResultDetailItemData Row)> rows = [];
    bool pays;

    public override bool IsPopup => true;

    public override UiButton? BackButton => Pane.closeBtn;

    /// <summary>Page for the kind of score: planes shot down, or damage to strongholds, with one more column.</summary>
    static int Aim => PreFightInfo.Instance.PvpDetailMode == PvpModes.StrongHold ? 1 : 0;

    public void SetData(PvpResultData result)
    {
        // Must be set before the refresh calls at the end, which read it: while it is false they
        // show the note about no pay and ignore the server's figures.
        pays = result.Pays;
        (Pane.txtScore.Text, Pane.txtRedScore.Text) = (Digits.Of(result.BlueScore), Digits.Of(result.RedScore));
        (Pane.txtExpNum.Text, Pane.txtGoldNum.Text) = (I18n.Translate("pvp/exp", result.Exp), I18n.Translate("pvp/gold", result.Gold));
        (Pane.txtBlueTeam.Text, Pane.txtRedTeam.Text) = (I18n.Translate("pvp/blueTeam"), I18n.Translate("pvp/redTeam"));
        // A stage or terrain without a table row leaves its half of the text empty.
        Pane.txtMode.Text = I18n.Translate("common/pair", ModeDataMgr.Instance.tableData.Find(PreFightInfo.Instance.GameStageID)?.name ?? "",
            MapDataMgr.Instance.tableData.Find((int)PreFightInfo.Instance.TerrainName)?.mapTitle ?? "");
        // The enum's number is the page number, so the order of RoomOutcome and the pages of
        // winType must change together.
        Pane.winType.SelectedIndex = (int)result.Outcome;
        Pane.aim.SelectedIndex = Aim;
        foreach (PvpResultDetailItemData row in result.Rows)
        {
            // Only Blue is tested, so a row of any other camp lands in the red list.
            var item = (Pvp.InfoItemCom)(row.camp == Camps.Blue ? Pane.blueInfoList : Pane.redInfoList).AddItemFromPool();
            rows.Add((item, row));
            Show(item, row);
        }
        Pane.blueInfoList.Squeeze();
        Pane.redInfoList.Squeeze();
        // Both mode buttons vanish if the table holds only the player and robots, since no row
        // could then offer anything.
        Pane.addFriendBtn.Visible = Pane.reportBtn.Visible = rows.Exists(static shown => IsAnotherPlayer(shown.Row));
        // Picks up messages that came before this window was listening. RefreshFightOver has to
        // follow the texts set above, because it overwrites the experience and gold from the
        // battle result.
        RefreshGoldLimit();
        RefreshFightOver();
    }

    protected override void OnInit()
    {
        base.OnInit();
        BindView();
        Pane.ListenLobby(BasicGameProxy.MSG_QX_GOLD_LIMIT, RefreshGoldLimit);
        Pane.ListenLobby(BasicGameProxy.MSG_FIGHT_OVER, RefreshFightOver);
        Pane.ListenLobby(BasicRankProxy.DATA_REFRESH_RANK_TEAM_LEAVE_DATA, CheckRankResult);
    }

    void BindView()
    {
        // These texts depend on server messages and stay empty if none arrives.
        Pane.tMaxGold.Text = Pane.txtAddExpNum.Text = Pane.txtAddGoldNum.Text = "";
        Pane.closeBtn.OnClick.Add(OnLeaveClick);
        Pane.addFriendBtn.OnClick.Add(() => SetAddFriendMode(true));
        Pane.reportBtn.OnClick.Add(() => SetAddFriendMode(false));
    }

    /// <summary>Switches the last button of each row between adding a friend and reporting a player.</summary>
    void SetAddFriendMode(bool on)
    {
        foreach ((Pvp.InfoItemCom item, PvpResultDetailItemData row) in rows)
            SetMode(item, row, on);
    }

    /// <summary>
    /// With FirstAccount at 100000, id 99999 counts as a robot and 100000 as a person; the player's
    /// own id is excluded as well.
    /// </summary>
    static bool IsAnotherPlayer(PvpResultDetailItemData row) => row.id >= FirstAccount && row.id != GameDataManager.basicPlayerInfo.nUserId;

    static void SetMode(Pvp.InfoItemCom item, PvpResultDetailItemData row, bool friends)
    {
        item.isAddFriend.SelectedIndex = friends ? Friend : Report;
        bool other = IsAnotherPlayer(row);
        // The button needs three things: another real player, friend mode, and no entry for him in
        // the friend list yet. In report mode, friends can be chosen too.
        item.addFriendBtn.Visible = other && friends && GameDataManager.basicFriendDataInfo.GetFriend(row.id) is null;
        item.reportBtn.Visible = other && !friends;
    }

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.closeBtn);
        // the second of two quick presses on Escape would skip the table, which cannot be opened again
        Root.StayOn(this);
        // The ranked result may already be stored, in which case no further message would announce
        // it.
        CheckRankResult();
    }

    static void Show(Pvp.InfoItemCom item, PvpResultDetailItemData row)
    {
        item.isSelf.SelectedIndex = row.id == GameDataManager.basicPlayerInfo.nUserId ? Own : 0;
        item.txtPlayerName.Text = row.nickName;
        item.txtLv.Text = I18n.Translate("menu/level", row.lv);
        item.txtMvp.Visible = row.isMvp;
        item.txtMvp.Text = "MVP";
        (item.aim.SelectedIndex, item.txtHoldNum.Text) = (Aim, Digits.Of(row.holdScore));
        item.txtPlaneName.Text = PlaneConfigureMgr.Instance.GetPlaneName(row.planeCode);
        item.planeImg.Url = SkinIcons.GetSkinIcon(row.planeSkinId);
        (item.txtKillNum.Text, item.txtDeadNum.Text, item.txtHelpNum.Text) = (Digits.Of(row.killNum), Digits.Of(row.deadNum), Digits.Of(row.assitsNum));
        SetMode(item, row, friends: true);
        item.fabulousBtn.Visible &= row.id >= FirstAccount;
        // Rows come from a pool, so handlers are set rather than added: one left from an earlier
        // use would act on the wrong player.
        item.addFriendBtn.OnClick.Set(() => OnAddFriendClick(row.id));
        item.reportBtn.OnClick.Set(() => OnReportClick(row));
        item.fabulousBtn.OnClick.Set(() => OnLikeClick(item, row));
    }

    static void OnAddFriendClick(int user) => BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.SEND_ADD_FRIEND, user, "");

    /// <summary>Tells the player how to report somebody. Reports are not sent, because each server belongs to somebody whom its players know.</summary>
    static void OnReportClick(PvpResultDetailItemData row) => NoticeMgr.Instance.ShowTip(I18n.Translate("pvp/report", row.nickName));

    /// <summary>Likes a player, once: he gets a chat message.</summary>
    static void OnLikeClick(Pvp.InfoItemCom item, PvpResultDetailItemData row)
    {
        // Hidden before anything is sent, so a second click cannot send the message again.
        item.fabulousBtn.Visible = false;
        // the message opens a conversation, which also works with strangers
        GameDataManager.basicChatDataInfo.Know(row.id, row.nickName, row.lv, online: 1);
        // The phrase is translated here, so the receiver reads it in the sender's language.
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.SEND_CHAT_DATA, (int)MSG_QX_FRIEND_DATA_CHAT_R._CHANNEL.PRIVATE, row.id,
            I18n.Translate("room/phrase5"));
        NoticeMgr.Instance.ShowTip(I18n.Translate("pvp/liked", row.nickName));
    }

    void RefreshGoldLimit()
    {
        (Pane.rwdType.Visible, Pane.txtNoPay.Visible) = (pays, !pays);
        // Without a limit from the server the text keeps its former content, which is empty at
        // first.
        if (pays && BasicGameProxy.Instance.goldLimit is { } limit)
            Pane.tMaxGold.Text = I18n.Translate("pvp/goldToday", limit.nGoldGeted, limit.nGoldMax);
    }

    /// <summary>
    /// Replaces the figures of the battle result with those the server has booked. A daily bonus of
    /// 0 gives an empty text instead of a line about nothing.
    /// </summary>
    void RefreshFightOver()
    {
        if (!pays || BasicGameProxy.Instance.fightOver is not { } over)
            return;
        (Pane.txtGoldNum.Text, Pane.txtExpNum.Text) = (Digits.Of(over.nUserGold), Digits.Of(over.nUserExp));
        Pane.txtAddGoldNum.Text = over.nUserGoldAdd == 0 ? "" : I18n.Translate("pvp/dailyBonus", over.nUserGoldAdd);
        Pane.txtAddExpNum.Text = over.nUserExpAdd == 0 ? "" : I18n.Translate("pvp/dailyBonus", over.nUserExpAdd);
    }

    /// <summary>
    /// Acts only for the ranked stage and once a result is stored. A draw (2) just names the
    /// current rank in this window; 1 opens the winning view and every other value the losing view.
    /// StayOn moves to that view and, through the callback, back to this window afterwards.
    /// </summary>
    void CheckRankResult()
    {
        const int Drawn = 2, Won = 1;
        if (PreFightInfo.Instance.GameStageID != Rows.Ranked || BasicRankProxy.Instance._msg_qx_rank_gameover_r is not { } over)
            return;
        if (over.byRet == Drawn)
        {
            int rank = BasicRankProxy.Instance._msg_qx_rank_data_user_season_r.nLevel;
            Pane.txtRank.Text = I18n.Translate("rank/drawn", RankMgr.Instance.GetRankData(rank)?.name ?? "");
        }
        else
            Root.StayOn(UIWindowManager.Instance.OpenWindow(over.byRet == Won ? "QualifyingWinView" : "QualifyingLoseView", () => Root.StayOn(this)));
    }

    static void OnLeaveClick() => SceneMgr.EnterMainScene();
}
