/*
 * Keeps the player's data, the red dots and the locks of the main menu up to date.
 * AddMainMenuListeners ties lobby messages to small refresh methods, each of which reads the
 * current state from the proxies and GameDataManager and writes it to the pane. RefreshAll runs
 * most of them together when the menu is shown. The red dots of the shop and the bag also decide
 * which part their buttons open, so they are more than decoration.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>The player's data and the red dots of the main menu.</summary>
public sealed partial class MainMenuView
{
    /// <summary>Page of a button's lock.</summary>
    const int Locked = 0, Unlocked = 1;

    void AddMainMenuListeners()
    {
        this.Listen(Constant.Msg_RefreshPlayerInfo, RefreshPlayerInfo);
        // A hidden menu can skip this because OnShown calls RefreshAll anyway. Running it while
        // hidden would show the plane and could open the pop-up window of the activities over
        // another screen.
        this.ListenLobby(ReceiveMsg.RECEIVE_CONNECT_GAME, () =>
        {
            if (IsShowing)
                RefreshAll();
        });
        this.ListenLobby<MSG_QX_FRIEND_DATA_CHAT_R>(ReceiveMsg.REFESH_LAST_CHAT_MSG_BY_MAIN_MENU, ShowLastChat);
        this.ListenLobby(ReceiveMsg.DATA_REFRESH_FRIEND_CHAT_INFO, RefreshFriendRedDot);
        this.ListenLobby<int>(ReceiveMsg.SEND_DEL_FRIEND_CHAT_MSG, _ => RefreshFriendRedDot());
        this.ListenLobby(ReceiveMsg.DATA_REFRESH_EMAIL_DATA, RefreshMailRedDot);
        this.ListenLobby(BasicActProxy.DATA_REFRESH_ACTIVITY_ID, RefreshActivityRedDots);
        this.ListenLobby(BasicActProxy.DATA_REFRESH_ACTIVITY_PLAYER_GET_BACK, RefreshActivityRedDots);
        // The same message has a second handler because the dot for tasks is worked out from
        // activity states too, but in RefreshWorkRedDots.
        this.ListenLobby(BasicActProxy.DATA_REFRESH_ACTIVITY_PLAYER_GET_BACK, RefreshWorkRedDots);
        this.ListenLobby(BasicGameProxy.MSG_QX_GOLD_LOTTERY, RefreshWorkRedDots);
        this.ListenLobby(ReceiveMsg.DATA_REFRESH_ACCECT_FRIEND_INFO, RefreshFriendRedDot);
        this.ListenLobby(ReceiveMsg.DATA_REFRESH_FRIEND_INFO, RefreshFriendRedDot);
        this.ListenLobby(ReceiveMsg.DATA_REFRESH_SIGN_DAY, RefreshSignRedDot);
        this.ListenLobby(BasicGameProxy.MSG_FORCE, ShowForcedNotice);
        this.ListenLobby(BasicRankProxy.Rank_Taopao, ShowEscapePenalty);
        this.ListenLobby(BasicGameProxy.MSG_QX_GAME_CZ_FIRST, RefreshFirstRecharge);
        this.ListenLobby(ReceiveMsg.OPEN_PAIMAI_FUNCTION, OpenWebPage);
        this.ListenLobby(ReceiveMsg.REFRESH_GAME_EVENT, RefreshFeatureButtons);
        this.ListenLobby(ReceiveMsg.SHOW_ADS_END, OnAdsEnd);
    }

    static void OnAdsEnd() => Requests.NetSendShowAds(1);

    void RefreshPlayerInfo()
    {
        MainMenu.MainHeadCom head = Pane.headCom;
        head.txtPlayerName.Text = Player.strNick ?? "";
        // The icon id arrives as text. If it is not a number or no item has that id, the portrait
        // shown so far stays.
        if (int.TryParse(Player.nIconId, CultureInfo.InvariantCulture, out int portrait) && ItemMgr.Instance.GetById(portrait) is { } face)
            head.head.Url = ItemURLUtil.GetItemUrl(face);
        head.txtRoleLv.Text = I18n.Translate("menu/level", Player.nLevel);
        (head.progress.Value, head.progress.Max) = Player.LevelBar;
        head.txtExp.Text = Player.LevelText;
        Pane.btnFight.txtStage.Text = StageRules.Title(StageRules.Next(GameDataManager.curSingleModeId));
        RefreshFunctionLocks();
    }

    /// <summary>Shows the last message of the public chat, or a hint if there is none yet.</summary>
    void ShowLastChat(MSG_QX_FRIEND_DATA_CHAT_R? line) => Pane.chatCom.txt_message.Text =
        line is null ? I18n.Translate("menu/noChat") : I18n.Translate("menu/chatLine", line.strNick, line.strChat);

    /// <summary>Marks a friend request or a message from a friend. Messages from other players only mark the chat.</summary>
    void RefreshFriendRedDot()
    {
        BasicChatDataInfo chats = GameDataManager.basicChatDataInfo;
        // Either reason is enough, so reading all messages does not clear the dot while a request
        // is still waiting.
        Pane.btnFriend.reddot.Visible = chats.HasUnread(ofFriend: true) || GameDataManager.basicAccectFriendDataInfo.requestList.Count > 0;
        Pane.chatCom.reddot.Visible = chats.HasUnread(ofFriend: false);
    }

    void RefreshMailRedDot() => Pane.btnMail.reddot.Visible = BasicEmailProxy.Instance.HasMail();

    void RefreshSignRedDot() => Pane.btnSetting2.reddot.Visible = GameDataManager.basicSignDataInfo.CanSignToday();

    /// <summary>Marks rewards that can be claimed. Those of a monthly card count only while the card is valid.</summary>
    void RefreshActivityRedDots()
    {
        // Both dots are cleared first because the loop below does not switch actReddot off again.
        Pane.actReddot.Visible = Pane.moonCardBtn.redDot.Visible = false;
        BasicActProxy acts = BasicActProxy.Instance;
        foreach (MSG_QX_ACT_ACTDATA_UPDATE_R._ACTDATA activity in acts.GetActDataMap().Values)
        {
            // Pop-up activities have a window of their own, opened by RefreshActivityList, and do
            // not count here.
            if (activity.nType == BasicActProxy.PopUp || !acts.HasClaimableActivity(activity.nDataId))
                continue;
            // nLeftTimes is compared with the server time as a point in time, not as a remaining
            // duration. A card without data counts as 0 and therefore as expired, while one that
            // ends exactly now is still valid.
            if (activity.nDataId is Rows.PatrolCard or Rows.WorkshopCard)
                Pane.moonCardBtn.redDot.Visible = TimeUtil.ServerNow() <= (BasicEmailProxy.Instance.GetMonthCard(activity.nDataId)?.nLeftTimes ?? 0);
            else
                Pane.actReddot.Visible = true;
        }
        // Has to follow the loop, as it copies its result. The lock matters only for this button,
        // not for actReddot.
        Pane.btnXinshou.reddot.Visible = Pane.actReddot.Visible && IsOpen(FunctionOpenType.ACTIVITY);
    }

    /// <summary>Marks an affordable upgrade for the current plane, rewards of tasks, a free draw and unopened boxes.</summary>
    void RefreshWorkRedDots()
    {
        BasicActProxy acts = BasicActProxy.Instance;
        // The lock is tested first in each of these conditions, so a locked button gets no dot and
        // its data is not read.
        Pane.btnBottom_1.reddot.Visible = IsOpen(FunctionOpenType.HANGAR)
            && PartPrice.CountReady(BasicPlaneProxy.Instance.curEquipedPlaneData.nPlaneId) > 0;
        // Only daily and main steps are looked up in the state map. It is indexed directly, so
        // each such active step needs an entry there.
        Pane.btnBottom_3.reddot.Visible = IsOpen(FunctionOpenType.TASK) && acts.GetActiveActIds().Values.Any(step =>
            step.nActType is TaskMainView.Daily or TaskMainView.Main && acts.GetActStateMap()[step.nActId].nStatus == BasicActProxy.ReadyToClaim);
        // The pattern takes the first lottery entry. Missing data or an empty list simply gives no
        // dot.
        Pane.btnShop.reddot.Visible = IsOpen(FunctionOpenType.SHOP) && BasicGameProxy.Instance.goldLotteryData?.ltData is [var gold, ..]
            && BasicGameProxy.Instance.IsFree(gold);
        Pane.btnBottom_5.reddot.Visible = IsOpen(FunctionOpenType.BAG)
            && GameDataManager.GetOwnedGoodsList(GoodsType.BOX_TYPE).Exists(box => box.nNum > 0);
    }

    /// <summary>Locks or hides buttons until their function is unlocked.</summary>
    void RefreshFunctionLocks()
    {
        // Lock keeps a button visible and turns it to its locked page, while ShowOpen hides it
        // altogether until the function is open.
        MainMenu.MainMenuFrame f = Pane;
        Lock(f.btnBottom_1.isLock, FunctionOpenType.HANGAR);
        Lock(f.btnBottom_3.isLock, FunctionOpenType.TASK);
        Lock(f.btnBottom_5.isLock, FunctionOpenType.BAG);
        Lock(f.btnShop.isLock, FunctionOpenType.SHOP);
        Lock(f.btnXinshou.isLock, FunctionOpenType.ACTIVITY);
        Lock(f.ChoujiangBtn.isLock, FunctionOpenType.LOTTERY);
        // This button opens its screen through Open<T>, without a lock test, so it is shown as
        // unlocked in every case.
        f.btnBottom_2.isLock.SelectedIndex = Unlocked;
        ShowOpen(f.btnRank, f.btnRank.isLock, FunctionOpenType.RANKLIST);
        ShowOpen(f.btnMail, f.btnMail.isLock, FunctionOpenType.MAIL);
        ShowOpen(f.btnFriend, f.btnFriend.isLock, FunctionOpenType.FRIEND);
        f.btnSetting2.Visible = IsOpen(FunctionOpenType.SIGN);
        // RefreshPlayerInfo also ends in this method, but inside RefreshAll that happens before
        // RefreshActivityList has renewed the news. RefreshAll therefore calls it once more at its
        // end, and that call decides whether the banner shows.
        f.MainActivity.Visible = news.Count > 0 && IsOpen(FunctionOpenType.ACTIVITY);
        f.Left.Arrange();
        // Has to come after the visibility changes above, since only shown members count. Two of
        // them, each 100 high, give 200 + 16 = 216.
        f.leftPanel.Height = f.Left.Members.Where(m => m.IsShown).Sum(m => m.Height) + 16f;
    }

    static bool IsOpen(FunctionOpenType function) => !FunctionMgr.Instance.IsLocked((int)function);

    static void Lock(UiController page, FunctionOpenType function) =>
        page.SelectedIndex = IsOpen(function) ? Unlocked : Locked;

    static void ShowOpen(UiObject button, UiController page, FunctionOpenType function)
    {
        button.Visible = IsOpen(function);
        Lock(page, function);
    }

    /// <summary>
    /// A switch that the server has not sent leaves its button as it is. The two kinds read
    /// differently: the battle buttons show for any value but 0, whereas the web page and video
    /// buttons hide only for exactly 1, so a value of 2 shows all four.
    /// </summary>
    void RefreshFeatureButtons()
    {
        Dictionary<int, int> switches = GameDataManager.GameEventDic;
        if (switches.TryGetValue(ServerSwitch.SixAgainstSix, out int six))
            Pane.btn6Vs6.Visible = six != 0;
        if (switches.TryGetValue(ServerSwitch.TenAgainstTen, out int ten))
            Pane.btn10Vs10.Visible = ten != 0;
        if (switches.TryGetValue(ServerSwitch.NoWebPage, out int page))
            Pane.btnSetting4.Visible = page != 1;
        if (switches.TryGetValue(ServerSwitch.NoVideo, out int video))
            Pane.btnSetting5.Visible = video != 1;
    }

    /// <summary>
    /// Without any data the button is visible. Only a received bFirst of 1 hides it.
    /// </summary>
    void RefreshFirstRecharge() => Pane.firstRechargeBtn.Visible = BasicGameProxy.Instance.firstRData is not { bFirst: 1 };
}
