/*
 * Connects the room's buttons, popups and lobby events to what they do. Build calls AddListeners
 * and BindButtons once, after the seats exist. A click on a button or seat mostly ends in one of
 * the Requests, and the screen changes only when the refreshed team data reaches
 * OnTeamInfoRefresh. The menu for members is shared by all seats and finds its target through
 * pressedMember.
 */
using Saltwing.Engine.Ui;
using Team = qxmsg.MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R;

namespace Saltwing.Game;

/// <summary>Actions in a room. Each sends a request; the result comes with the server's next message about the team.</summary>
public sealed partial class RoomMainView
{
    /// <summary>
    /// Translation keys. InitQuickChat takes the number of rows from this array, so a new phrase
    /// needs only an entry here and its translation.
    /// </summary>
    static readonly string[] phrases = ["room/phrase1", "room/phrase2", "room/phrase3", "room/phrase4", "room/phrase5", "room/phrase6"];

    /// <summary>
    /// Created when the owner first opens it and then reused, so it stays null for a player who
    /// never does.
    /// </summary>
    UiPopupMenu? memberMenu;

    /// <summary>Id of the member whose menu is open.</summary>
    int pressedMember;

    protected override void OnHide()
    {
        // The quick chat was taken out of the pane and is shown through Root, so it has to be
        // closed separately.
        Root.HidePopup(Pane.quickChat);
        memberMenu?.Hide();
        base.OnHide();
    }

    public override void Dispose()
    {
        memberMenu?.Content.Dispose();
        base.Dispose();
    }

    /// <summary>Leaves the room. Asks first if its battle is still running.</summary>
    protected override void OnBackClick()
    {
        if (GameDataManager.IsBattleOn)
            BattleCall.AskToLeave(LeaveTeam);
        else
            LeaveTeam();
    }

    void LeaveTeam()
    {
        // The screen is left at once, without waiting for the server's answer.
        Requests.NetSendLeaveTeamByOwner();
        LeaveRoomView();
    }

    void AddListeners()
    {
        this.ListenLobby<bool>(ReceiveMsg.DATA_REFRESH_TEAM_INFO, _ => OnTeamInfoRefresh());
        // A failed creation takes the same path as a refresh: with no users and no answer awaited,
        // OnTeamInfoRefresh leaves the screen.
        this.ListenLobby<bool>(ReceiveMsg.SEND_CREATE_ERROR, _ => OnTeamInfoRefresh());
        this.ListenLobby(ReceiveMsg.LEAVE_TEAM, OnTeamInfoRefresh);
        this.ListenLobby<MSG_QX_FRIEND_DATA_CHAT_R>(ReceiveMsg.DATA_REFRESH_ROOM_QUICK_CHAT_INFO, OnRoomChat);
    }

    void BindButtons()
    {
        Pane.customType.btns_SearchRoom.OnClick.Add(AskSearchRoom);
        Pane.customType.inputTxt_RoomID.input_Search.OnSubmit.Add(AskSearchRoom);
        Pane.btns_StartBattle.OnClick.Add(OnStartClick);
        Pane.RoomInfoPartCom.btns_ChangeMap.OnClick.Add(OnChangeMapClick);
        Pane.roomMatchPart.btn_CancelMatch.OnClick.Add(Requests.NetSendCancelMatch);
        Pane.bottomPart.btns_chatPart.OnClick.Add(OnChatClick);
        // Read again at each update, so the dot follows the unread state without an event of its
        // own.
        Pane.OnUpdate = () => Pane.bottomPart.reddot.Visible = GameDataManager.basicChatDataInfo.IsTeamUnread;
        Pane.bottomPart.btns_sendChat.OnClick.Add(OnQuickChatClick);
        Pane.bottomPart.btns_equip.OnClick.Add(OnEquipClick);
        Pane.bottomPart.btns_invitation.OnClick.Add(ShowInviteWindow);
        InitQuickChat();
    }

    void InitQuickChat()
    {
        UiList chat = Pane.quickChat.list_QuickChat;
        chat.ItemRenderer = static (index, row) => ((UiButton)row).Title = I18n.Translate(phrases[index]);
        chat.ItemCount = phrases.Length;
        // The title is the already translated text, so a phrase is sent in the sender's language.
        chat.OnItemClick.Add(press => OnPhraseClick(((UiButton)press.Data!).Title));
        // Detached from the pane so that it appears only as a popup, when OnQuickChatClick shows
        // it.
        Pane.quickChat.RemoveFromParent();
        Pane.quickChat.Visible = true;
    }

    void OnEquipClick()
    {
        Close();
        UIWindowManager.Instance.OpenWindow("HangarBeforeBattleView");
    }

    static void OnChatClick() => UIWindowManager.Instance.OpenWindow<ChatView>(null, ChatBehavior.TEAM_CHAT);

    void OnQuickChatClick() => Root.ShowPopup(Pane.quickChat, Pane.bottomPart.btns_sendChat);

    static void ShowInviteWindow() =>
        NoticeMgr.Instance.ShowInvateWindow(I18n.Translate("room/invite"), InvateType.INVATE_TYPE, RoomMatchType.TEAM_TYPE);

    void OnStartClick()
    {
        // Until the server's data contains the player, his role is unknown and a click does
        // nothing.
        if (Room.SelfUser is not { } self)
            return;
        // The order of these cases matches the titles chosen in ShowOwnState: return to a running
        // battle first, then the owner's start or search, then a member's ready state. Change both
        // together, or the button will do something other than it says.
        if (GameDataManager.IsBattleOn)
            BattleCall.Instance.OpenMatchView();
        else if (self.byOwner == 1)
            Pane.btns_StartBattle.Ask(roomType == RoomMatchType.TEAM_TYPE ? Requests.NetSendStartMatch : Requests.NetSendStartBattle);
        else if (self.eStatus is ETUS.ETU_READY or ETUS.ETU_IDLE)
            Pane.btns_StartBattle.Ask(self.eStatus == ETUS.ETU_READY ? Requests.NetSendUnReady : Requests.NetSendReady);
    }

    void OnChangeMapClick()
    {
        if (Room.Team is not { } team)
            return;
        Close();
        UIWindowManager.Instance.OpenWindow<ChangeModeAndMapView>(null, (int)team.wModelId, (int)team.wMapId);
    }

    void AskSearchRoom()
    {
        string text = Pane.customType.inputTxt_RoomID.input_Search.Text;
        // Accepts digits only: an empty text, "-5", " 12" or a number above 2147483647 leads to
        // the tip, while "0012" means room 12.
        if (!int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int room))
            NoticeMgr.Instance.ShowTip(I18n.Translate("room/whichRoom"));
        else
            NoticeMgr.Instance.ShowNotice(I18n.Translate("room/enterTitle"), I18n.Translate("room/enter", room), () => EnterSearchedRoom(room), deed: "Enter");
    }

    void EnterSearchedRoom(int room)
    {
        Pane.customType.inputTxt_RoomID.input_Search.Text = "";
        Requests.NetSendEnterTeam(room, 1);
    }

    void OnCustomSeatClick(Team._USER? user, EZY camp, byte place)
    {
        // A free seat moves the player there, a taken one opens the menu. Seats that the mode
        // lacks get no clicks, because SetData makes them untouchable.
        if (user is null)
            Requests.NetSendChangeTroop((int)camp, place);
        else
            ShowMemberMenu(user);
    }

    void OnTeamSeatClick(Team._USER? user)
    {
        if (user is null || user.nUserId == Room.SelfUser?.nUserId)
            return;
        // This also sets planeShown, so later refreshes keep the clicked member's plane instead of
        // going back to the player's own.
        ShowPlaneModel(user);
        ShowMemberMenu(user);
    }

    /// <summary>Opens the owner's menu for another member. It still applies to this member after a change of seats.</summary>
    void ShowMemberMenu(Team._USER user)
    {
        // Only the owner gets past this line, and not for his own seat, so he cannot kick himself
        // or hand the room to himself.
        if (Room.SelfUser is not { byOwner: 1 } self || user.nUserId == self.nUserId)
            return;
        // The menu items read this field when they are clicked, not when they are created. That is
        // why one menu can serve every member.
        pressedMember = user.nUserId;
        if (memberMenu is null)
        {
            memberMenu = new();
            memberMenu.AddItem(I18n.Translate("room/kick"), () => AskFor(Requests.NetSendKickUser));
            memberMenu.AddItem(I18n.Translate("room/handOver"), () => AskFor(Requests.NetSendTranOwner));
        }
        memberMenu.Show();
    }

    /// <summary>Sends a request about the member, unless he has left.</summary>
    void AskFor(Action<int> request)
    {
        if (Room.Users.Exists(user => user.nUserId == pressedMember))
            request(pressedMember);
    }

    void OnPhraseClick(string phrase)
    {
        Requests.NetSendNote(phrase);
        Root.HidePopup(Pane.quickChat);
    }

    void OnRoomChat(MSG_QX_FRIEND_DATA_CHAT_R line)
    {
        // FillSeats fills the seats of both layouts, so only those of the visible layout are
        // searched. Otherwise the bubble could appear on a hidden seat. A sender without a seat
        // gets no bubble.
        if (roomType == RoomMatchType.TEAM_TYPE)
            Array.Find(teamSeats, seat => seat.User?.nUserId == line.nSendId)?.ShowChatBubble(line.strChat);
        else
            Array.Find([.. campASeats, .. campBSeats], seat => seat.User?.nUserId == line.nSendId)?.ShowChatBubble(line.strChat);
    }
}
