/*
 * Shows three tabs that share one virtual list and one search box. Redraw picks the store of the
 * current tab and sets the row count, and RenderFriendRow later fills rows from that same store.
 * Button clicks come back from the rows through DoFriendAction, which sends requests without
 * changing the lists. The answers change the stores, whose refresh events lead to Redraw again.
 */
using Saltwing.Engine.Ui;
using Saltwing.Game.FriendView;

namespace Saltwing.Game;

/// <summary>Actions of the buttons in a row.</summary>
public enum FriendBehavior { PRIVATE_CHAT, DEL_FRIEND, ADD_FRIEND, ACCECT, REFUSE }

/// <summary>Friends, a search for players, and friend requests.</summary>
public sealed class FriendMainView : Screen<FriendFrame>
{
    /// <summary>
    /// These are positions in the tab list, and also the endings of the text keys for an empty
    /// list.
    /// </summary>
    const int FriendsTab = 0, SearchTab = 1, RequestsTab = 2;

    static BasicFriendDataInfo Friends => GameDataManager.basicFriendDataInfo;

    static List<MSG_QX_FRIEND_SEARCH_R> Found => GameDataManager.basicSearchFriendDataInfo.resultList;

    /// <summary>
    /// Without a selection the index is negative, which counts as the friends tab.
    /// </summary>
    int Tab => Math.Max(FriendsTab, Pane.list_FriendType.SelectedIndex);

    protected override void Build()
    {
        // a player whose request was refused may send another one
        GameDataManager.basicSearchFriendDataInfo.Asked.Clear();
        AddListeners();
        BindFriendWindow();
        // Comes after BindFriendWindow, which selects the first tab, because the visible parts
        // depend on Tab.
        ShowFriendsTab();
    }

    void AddListeners()
    {
        RedrawOn(ReceiveMsg.DATA_REFRESH_FRIEND_INFO, ReceiveMsg.DATA_REFRESH_SEARCH_FRIEND_INFO, ReceiveMsg.DATA_REFRESH_ACCECT_FRIEND_INFO,
            ReceiveMsg.DATA_REFRESH_FRIEND_CHAT_INFO);
        // The chat posts this event after marking a conversation as read, so the red dots here
        // disappear at once.
        RedrawOn<int>(ReceiveMsg.SEND_DEL_FRIEND_CHAT_MSG);
        this.ListenLobby<MSG_QX_FRIEND_DATA_UPDATE_R>(ReceiveMsg.DATA_ADD_FRIEND_TIP, ShowNewFriendTip);
    }

    void BindFriendWindow()
    {
        Pane.loader_ClearNick.OnClick.Add(ClearSearch);
        // Checked on each update, because the text changes by typing as well as by code such as
        // ClearSearch.
        Pane.OnUpdate = () => Pane.loader_ClearNick.Visible = Pane.inputTxt_Nick.Text.Length > 0;
        Pane.btn_Search.OnClick.Add(SearchFriend);
        Pane.inputTxt_Nick.OnSubmit.Add(SearchFriend);
        Pane.inputTxt_Nick.OnKeyDown.Add(EndSearchWithItsText);
        Pane.btn_AllAccect.OnClick.Add(Requests.NetSendAllAccect);
        Pane.btn_AllRefuse.OnClick.Add(Requests.NetSendAllRefuse);
        Pane.list_FriendType.OnItemClick.Add(OnFriendTabClick);
        Pane.list_FriendType.SelectedIndex = FriendsTab;
        Pane.list_FriendList.SetVirtual();
        Pane.list_FriendList.ItemRenderer = (index, row) => RenderFriendRow(index, (FriendDataItem)row);
    }

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.list_FriendType.ItemAt(Tab));
    }

    /// <summary>
    /// The red marks are renewed on every tab, but only the list of the current one is filled.
    /// </summary>
    protected override void Redraw()
    {
        MarkTab(FriendsTab, GameDataManager.basicChatDataInfo.HasUnread(ofFriend: true));
        MarkTab(RequestsTab, GameDataManager.basicAccectFriendDataInfo.requestList.Count > 0);
        switch (Tab)
        {
            case FriendsTab: RefreshFriendList(); break;
            case SearchTab: RefreshSearchList(); break;
            default: RefreshRequestList(); break;
        }
    }

    void MarkTab(int tab, bool waits) => ((UiButton)Pane.list_FriendType.ItemAt(tab)!).GetChild("reddot")!.Visible = waits;

    /// <summary>
    /// Uses two lists: with 40 friends of whom 2 match the search, the number says 40 and two rows
    /// appear. The visibility of the empty notice is set after FillList, which would otherwise
    /// decide it by the matches.
    /// </summary>
    void RefreshFriendList()
    {
        Pane.txt_FriendNum.Text = Friends.Friends.Count.ToString(CultureInfo.InvariantCulture);
        FillList(Friends.searchResultList.Count);
        // an unsuccessful search must not look like an empty list of friends
        Pane.txt_NoFriend.Visible = Friends.Friends.Count == 0;
    }

    void RefreshSearchList() => FillList(Found.Count);

    void RefreshRequestList()
    {
        int count = GameDataManager.basicAccectFriendDataInfo.requestList.Count;
        // With no requests waiting there is nothing to accept or refuse.
        Pane.btn_AllAccect.Greyed = Pane.btn_AllRefuse.Greyed = count == 0;
        FillList(count);
    }

    void FillList(int count)
    {
        Pane.list_FriendList.ItemCount = count;
        Pane.txt_NoFriend.Visible = count == 0;
        // The key follows the tab, for example friend/empty1 for the search.
        Pane.txt_NoFriend.Text = I18n.Translate($"friend/empty{Tab}");
    }

    static void ShowNewFriendTip(MSG_QX_FRIEND_DATA_UPDATE_R friend) => NoticeMgr.Instance.ShowTip(I18n.Translate("friend/new", friend.strNick));

    /// <summary>
    /// The index belongs to the list that Redraw counted, so both switches must choose the same
    /// store for a tab.
    /// </summary>
    void RenderFriendRow(int index, FriendDataItem row)
    {
        switch (Tab)
        {
            case FriendsTab: row.SetFriend(Friends.searchResultList[index], DoFriendAction); break;
            case SearchTab: row.SetSearchResult(Found[index], DoFriendAction); break;
            default: row.SetRequest(GameDataManager.basicAccectFriendDataInfo.requestList[index], DoFriendAction); break;
        }
    }

    /// <summary>
    /// Clears the text, the results and the friend filter first, so that nothing typed on one tab
    /// affects the next, and returns the shared list to its top.
    /// </summary>
    void OnFriendTabClick()
    {
        ClearSearch();
        Pane.list_FriendList.ScrollToItem(0);
        switch (Tab)
        {
            case FriendsTab: ShowFriendsTab(); break;
            case SearchTab: ShowSearchTab(); break;
            default: ShowRequestsTab(); break;
        }
    }

    void ShowFriendsTab()
    {
        ShowParts(search: true);
        Pane.inputTxt_Nick.Prompt = I18n.Translate("friend/number");
    }

    void ShowSearchTab()
    {
        ShowParts(search: true);
        Pane.inputTxt_Nick.Prompt = I18n.Translate("layout/Name or number of a pilot");
    }

    void ShowRequestsTab() => ShowParts(search: false);

    /// <summary>
    /// Reads Tab, so the new tab must already be selected.
    /// </summary>
    void ShowParts(bool search)
    {
        Pane.group_SearchNick.Visible = search;
        Pane.group_Accect.Visible = !search;
        Pane.txt_FriendNum.Visible = Pane.txt_FriendNumTitle.Visible = Tab == FriendsTab;
    }

    /// <summary>
    /// Empties the shared result list itself and, with an empty text, lifts the filter on the
    /// friends.
    /// </summary>
    void ClearSearch()
    {
        Found.Clear();
        Pane.inputTxt_Nick.Text = "";
        Friends.SearchFriends("");
    }

    /// <summary>Shows all friends again when the player has deleted the search text.</summary>
    void EndSearchWithItsText()
    {
        // Limited to the friends tab; on the search tab, found players stay visible while the
        // player types another name.
        if (Tab == FriendsTab && Pane.inputTxt_Nick.Text.Length == 0)
            Friends.SearchFriends("");
    }

    /// <summary>
    /// An empty text only gives a hint. The friends tab filters the local list, while the search
    /// tab asks the server.
    /// </summary>
    void SearchFriend()
    {
        string text = Pane.inputTxt_Nick.Text;
        if (text.Length == 0)
            NoticeMgr.Instance.ShowTip(I18n.Translate("friend/noText"));
        else if (Tab == FriendsTab)
            Friends.SearchFriends(text);
        else
        {
            // Old results go before the request is sent, so they cannot mix with the new ones, and
            // Redraw shows the empty list meanwhile.
            Found.Clear();
            Redraw();
            // Sends the text read at the start, even if the box has changed since.
            Pane.btn_Search.Ask(() => Requests.NetSendSearchFriend(text));
        }
    }

    static void DoFriendAction(int user, FriendBehavior behaviour)
    {
        switch (behaviour)
        {
            // If the player is no longer a friend, no case matches and the click has no effect.
            case FriendBehavior.PRIVATE_CHAT when Friends.GetFriend(user) is { } friend:
                GameDataManager.basicChatDataInfo.OpenPrivateChat(user, friend.strNick, friend.nLevel, friend.byOnline);
                break;
            // The row stays until an answer removes the friend from the store.
            case FriendBehavior.DEL_FRIEND:
                Requests.NetSendDelFriend(user);
                break;
            case FriendBehavior.ADD_FRIEND:
                Requests.NetSendAddFriend(user, "");
                break;
            case FriendBehavior.ACCECT:
                Requests.NetSendAcceptAddFriend(user);
                break;
            case FriendBehavior.REFUSE:
                Requests.NetSendRefuseAddFriend(user);
                break;
        }
    }
}
