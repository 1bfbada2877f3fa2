using Saltwing.Engine.Ui;
using Saltwing.Game.ChatPage;
using Channel = qxmsg.MSG_QX_FRIEND_CHAT._CHANNEL;
using Line = qxmsg.MSG_QX_FRIEND_DATA_CHAT_R;

namespace Saltwing.Game;

/// <summary>The tab that the chat opens first.</summary>
public enum ChatBehavior { WORLD_CHAT, PRIVATE_CHAT, TEAM_CHAT }

/// <summary>The chat with all players, with one player and with the team. It covers only one side of the
/// screen. Parameter: a <see cref="ChatBehavior"/>.</summary>
public sealed class ChatView : Screen<ChatFrame>
{
    /// <summary>Tabs, with the same numbers as the channels.</summary>
    const int World = 0, Private = 1, Team = 2;

    static BasicChatDataInfo Chats => GameDataManager.basicChatDataInfo;

    static bool HasTeam => GameDataManager.basicTeamDataInfo.Users.Count > 0 || GameDataManager.basicRoomDataInfo.Users.Count > 0;

    bool closing;

    int Tab => Math.Max(World, Pane.tabList.SelectedIndex);

    /// <summary>The recipient of a private message, or 0 in the other channels.</summary>
    int Partner => Tab == Private ? Chats.curSelectFriendID : 0;

    public override bool IsPopup => true;

    public void SelectTab(int tab)
    {
        if (tab >= Pane.tabList.ItemCount)
            return;
        Pane.tabList.Select(tab);
        ShowPage();
        Root.Focus(Pane.inputText);
    }

    protected override void Build()
    {
        RedrawOn(ReceiveMsg.DATA_REFRESH_WORLD_CHAT_INFO, ReceiveMsg.DATA_REFRESH_FRIEND_CHAT_INFO, ReceiveMsg.DATA_REFRESH_TEAM_CHAT_INFO,
            ReceiveMsg.REFRESH_CHAT_TYPE, ReceiveMsg.DATA_REFRESH_FRIEND_INFO);
        BindChatWindow();
        RefreshTabs();
        Pane.tabList.Select(Math.Min((int)Given(0, ChatBehavior.WORLD_CHAT), Pane.tabList.ItemCount - 1));
    }

    void BindChatWindow()
    {
        Pane.tabList.ItemRenderer = RenderTab;
        Pane.tabList.OnItemClick.Add(ShowPage);
        Bind(Pane.worldList, static () => Chats.WorldChats, ChatItemAddress.Own, ChatItemAddress.Other);
        Bind(Pane.teamList, static () => Chats.TeamChats, ChatItemAddress.Own, ChatItemAddress.Other);
        Bind(Pane.privateList, static () => Chats.curPrivateChatList, ChatItemAddress.PrivateOwn, ChatItemAddress.Private);
        Pane.partnerList.SetVirtual();
        Pane.partnerList.ItemRenderer = static (index, row) => ((PrivateFriendItem)row).SetData(Chats.FriendItems[Chats.RecentFriendIds[index]]);
        Pane.partnerList.OnItemClick.Add(OnPartnerClick);
        Pane.OnClick.Add(CloseFromOutside);
        Pane.sendBtn.OnClick.Add(SendChatMessage);
        Pane.inputText.OnSubmit.Add(SendChatMessage);
    }

    protected override void OnShown()
    {
        base.OnShown();
        Pane.slide.Play();
        ShowPage();
        Root.Focus(Pane.inputText);
    }

    protected override void OnHide()
    {
        if (Pane.inputText.Text.Length > 0)
            Chats.Drafts[(Tab, Partner)] = Pane.inputText.Text;
        base.OnHide();
    }

    protected override void Redraw() => Show(toEnd: false);

    /// <summary>Opens a page with its latest messages and the player's unsent text.</summary>
    void ShowPage()
    {
        Show(toEnd: true);
        // after a click on a page or partner the player can type at once, unless he has to choose a partner first
        if (!Root.KeysInUse && (Tab != Private || Partner != 0))
            Root.Focus(Pane.inputText);
        if (Pane.inputText.Text.Length > 0 || !Chats.Drafts.Remove((Tab, Partner), out string? draft))
            return;
        Pane.inputText.Text = draft;
        Root.Focus(Pane.inputText);
        // he continues the text at its end
        Pane.inputText.Caret = draft.Length;
    }

    void Show(bool toEnd)
    {
        RefreshTabs();
        Pane.page.SelectedIndex = Tab;
        Pane.inputText.Prompt = Tab != Private ? I18n.Translate("layout/Write something friendly")
            : Chats.FriendItems.TryGetValue(Chats.curSelectFriendID, out PrivateFriendData? partner) ? I18n.Translate("chat/to", partner.strNick)
            : I18n.Translate("chat/nobody");
        switch (Tab)
        {
            case World: RefreshWorldList(toEnd); break;
            case Team: RefreshTeamList(toEnd); break;
            default: RefreshPrivateLists(toEnd); break;
        }
    }

    void RefreshTabs() => Pane.tabList.ItemCount = HasTeam ? 3 : 2;

    static void RenderTab(int index, UiObject row)
    {
        var tab = (ChatTab)row;
        tab.Title = I18n.Translate($"chat/tab{index}");
        tab.reddot.Visible = index == Private && Chats.Unread is not null;
    }

    static void Bind(UiList list, Func<List<Line>> lines, string own, string other)
    {
        list.SetVirtual();
        list.ItemProvider = index => lines()[index].nSendId == GameDataManager.basicPlayerInfo.nUserId ? own : other;
        list.ItemRenderer = (index, row) => ((ChatItem)row).SetData(lines()[index]);
    }

    /// <summary>Fills a list. If its end is in view, it stays there.</summary>
    static void Show(UiList list, int count, bool toEnd)
    {
        UiScroll scroll = list.Scroll!;
        toEnd |= scroll.Position.Y + scroll.ViewSize.Y >= scroll.ContentSize.Y - 1f;
        list.ItemCount = count;
        if (toEnd)
            scroll.ToBottom();
    }

    /// <summary>Fills a list of messages. A new one scrolls it to the end.</summary>
    static void ShowNewest(UiList list, int count, bool toEnd) => Show(list, count, toEnd || count > list.ItemCount);

    void RefreshWorldList(bool toEnd) => ShowNewest(Pane.worldList, Chats.WorldChats.Count, toEnd);

    void RefreshTeamList(bool toEnd)
    {
        Chats.IsTeamUnread = false;
        Show(Pane.teamList, Chats.TeamChats.Count, toEnd);
    }

    /// <summary>Refreshes the partners. Their order changes with every message, so the selection follows the current partner.</summary>
    void RefreshPrivateLists(bool toEnd)
    {
        Show(Pane.partnerList, Chats.RecentFriendIds.Count, toEnd: false);
        Pane.partnerList.SelectedIndex = Chats.RecentFriendIds.IndexOf(Chats.curSelectFriendID);
        if (Pane.partnerList.SelectedIndex >= 0)
            ShowSelectedConversation(toEnd);
    }

    void OnPartnerClick()
    {
        Chats.curSelectFriendID = Chats.RecentFriendIds[Pane.partnerList.SelectedIndex];
        ShowPage();
    }

    void ShowSelectedConversation(bool toEnd)
    {
        Chats.curUpdateFriendID = 0;
        Chats.curPrivateChatList = Chats.PrivateChats.GetValueOrDefault(Chats.curSelectFriendID, []);
        if (Chats.FriendItems.TryGetValue(Chats.curSelectFriendID, out PrivateFriendData? partner) && partner.isNewMsg)
        {
            partner.isNewMsg = false;
            Answering.Post(ReceiveMsg.SEND_DEL_FRIEND_CHAT_MSG, Chats.curSelectFriendID);
            Pane.partnerList.Refresh();
            Pane.tabList.Refresh();
        }
        ShowNewest(Pane.privateList, Chats.curPrivateChatList.Count, toEnd);
    }

    protected override void OnBackClick() => CloseChat();

    /// <summary>Closes the chat after a click on the screen beside it, which the player can still see.</summary>
    void CloseFromOutside(UiEvent e)
    {
        if (e.Source == Pane && e.Position.X > Pane.closeBtn.LocalToRoot(Pane.closeBtn.Size).X)
            CloseChat();
    }

    /// <summary>Closes the chat with its opening animation in reverse.</summary>
    void CloseChat()
    {
        if (closing)
            return;
        closing = true;
        // at once, because other windows may open before the chat has slid out
        UIWindowManager.Instance.GoBack();
        Pane.slide.PlayBack(Close);
    }

    void SendChatMessage()
    {
        string text = Pane.inputText.Text;
        Pane.inputText.Text = "";
        string? refusal = text.Length == 0 ? "chat/nothing"
            : Tab == Private && Partner == 0 ? "chat/nobody"
            : DirtyConfigMgr.HasBannedWords(text) ? "chat/banned" : null;
        if (refusal is not null)
        {
            NoticeMgr.Instance.ShowTip(I18n.Translate(refusal));
            return;
        }
        BasicFriendProxy.Instance.SendFriendChat(new() { strChat = text, nRecvId = Partner, eChannel = (Channel)Tab });
        Root.Focus(Pane.inputText);
    }
}
