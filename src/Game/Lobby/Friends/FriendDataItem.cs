/*
 * Shows one player in a row shared by the friend, search and request lists. Each Set method first
 * calls SetPlayer, which stores the id and action, hides the optional parts and fills the common
 * ones; then it reveals the parts its list needs. The buttons are connected once and read the
 * stored id and action when clicked, so a reused row acts on the player it shows now.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game.FriendView;

/// <summary>A row with a player and the actions of the current list.</summary>
partial class FriendDataItem
{
    Action<int, FriendBehavior>? act;
    int user;

    /// <summary>Only the buttons of the row take the focus.</summary>
    public override bool Focusable => false;

    public void SetFriend(MSG_QX_FRIEND_DATA_UPDATE_R friend, Action<int, FriendBehavior> action)
    {
        SetPlayer(friend.nFriendId, friend.strNick, friend.nLevel, friend.nIconId, friend.nRankLevel, action);
        txt_OnLineState.Text = I18n.Translate(friend.byOnline != 0 ? "friend/online" : "friend/offline");
        com_FriendChat.Visible = com_DelFriend.Visible = true;
        // A friend without a conversation has no entry, which counts as no new message.
        reddot.Visible = GameDataManager.basicChatDataInfo.FriendItems.GetValueOrDefault(friend.nFriendId)?.isNewMsg == true;
    }

    public void SetSearchResult(MSG_QX_FRIEND_SEARCH_R found, Action<int, FriendBehavior> action)
    {
        SetPlayer(found.nFriendId, found.strNick, found.nLevel, found.nIconId, found.nRankLevel, action);
        // Must follow SetPlayer, because IsStranger checks the id stored there.
        com_AddFriend.Visible = IsStranger;
    }

    /// <summary>Not used by the game.</summary>
    public void SetRecommended(MSG_QX_FRIEND_RECOMMEN_R._USER pilot, Action<int, FriendBehavior> action)
    {
        SetPlayer(pilot.nFriendId, pilot.strNick, pilot.nLevel, pilot.nIconId, pilot.nRankLevel, action);
        com_AddFriend.Visible = IsStranger;
    }

    /// <summary>Whether the player is no friend. This may have changed since the search.</summary>
    bool IsStranger => GameDataManager.basicFriendDataInfo.GetFriend(user) is null;

    public void SetRequest(MSG_QX_FRIEND_INV_DATA_R request, Action<int, FriendBehavior> action)
    {
        SetPlayer(request.nFriendId, request.strNick, request.nLevel, request.nIconId, request.nRankLevel, action);
        com_Accect.Visible = com_Refuse.Visible = true;
    }

    void SetPlayer(int id, string nick, int level, int portrait, int rank, Action<int, FriendBehavior> action)
    {
        const float AboveRank = 10f;
        (user, act) = (id, action);
        // The virtual list reuses rows, so without this a request could still show the chat button
        // of a friend.
        HideOptionalParts();
        // Greyed once a request to this player has succeeded, until the friend window is built
        // again.
        com_AddFriend.Greyed = GameDataManager.basicSearchFriendDataInfo.Asked.Contains(id);
        loader_Portrait.Url = ItemURLUtil.GetItemUrl(portrait);
        txt_PlayerName.Text = nick;
        txt_Level.Text = level == 0 ? "" : level.ToString(CultureInfo.InvariantCulture);
        lvTitle.Visible = level != 0;
        Basics.RankSlot.Show(rank, loader_Rank, txt_Randk);
        // Needs the rank text set just before. With a rank the name sits at 10 to leave room
        // below; without one it is centred: a height of 60 and a name of 20 give 20.
        txt_PlayerName.Y = txt_Randk.Text.Length > 0 ? AboveRank : (Height - txt_PlayerName.Height) / 2f;
    }

    void HideOptionalParts()
    {
        txt_OnLineState.Text = "";
        com_FriendChat.Visible = com_DelFriend.Visible = com_AddFriend.Visible = com_Accect.Visible = com_Refuse.Visible = reddot.Visible = false;
    }

    /// <summary>
    /// Runs apart from the Set methods, since connecting there would add another handler with each
    /// reuse of the row.
    /// </summary>
    partial void OnConstructed()
    {
        // Opening a chat moves no row, so it needs no protection against a double click.
        com_FriendChat.OnClick.Add(() => OnActionClick(FriendBehavior.PRIVATE_CHAT));
        Ask(com_DelFriend, FriendBehavior.DEL_FRIEND);
        Ask(com_AddFriend, FriendBehavior.ADD_FRIEND);
        Ask(com_Accect, FriendBehavior.ACCECT);
        Ask(com_Refuse, FriendBehavior.REFUSE);
    }

    /// <summary>Connects a button whose action moves the next player to this place. A double click must not concern him, too.</summary>
    void Ask(UiButton button, FriendBehavior wanted) => button.OnClick.Add(() => button.Ask(() => OnActionClick(wanted)));

    /// <summary>
    /// Does nothing until a Set method has supplied an action.
    /// </summary>
    void OnActionClick(FriendBehavior wanted) => act?.Invoke(user, wanted);
}
