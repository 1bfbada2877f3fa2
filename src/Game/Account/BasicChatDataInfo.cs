using Channel = qxmsg.MSG_QX_FRIEND_DATA_CHAT_R._CHANNEL;

namespace Saltwing.Game;

/// <summary>The other player in a private conversation.</summary>
public sealed class PrivateFriendData
{
    public int nFriendID, nLevel, nIconId;
    public string strNick = "";
    public byte bOnline;

    /// <summary>Whether a message is unread. Cleared by the window that shows the conversation.</summary>
    public bool isNewMsg;
}

/// <summary>Chat messages since the game began, oldest first.</summary>
public sealed class BasicChatDataInfo : ServerState<BasicChatDataInfo>
{
    const int PrivateTab = 1;

    public List<MSG_QX_FRIEND_DATA_CHAT_R> WorldChats { get; } = [];

    public List<MSG_QX_FRIEND_DATA_CHAT_R> TeamChats { get; } = [];

    /// <summary>Whether a teammate has written since the player last saw the team chat.</summary>
    public bool IsTeamUnread { get; set; }

    /// <summary>Messages of both sides, by partner.</summary>
    public Dictionary<int, List<MSG_QX_FRIEND_DATA_CHAT_R>> PrivateChats { get; } = [];

    /// <summary>Unsent texts from when the chat closed, by tab and recipient.</summary>
    public Dictionary<(int Tab, int Partner), string> Drafts { get; } = [];

    /// <summary>The conversation on the screen.</summary>
    public List<MSG_QX_FRIEND_DATA_CHAT_R> curPrivateChatList { get; set; } = [];

    public Dictionary<int, PrivateFriendData> FriendItems { get; } = [];

    /// <summary>Partners, the most recent one last.</summary>
    public List<int> RecentFriendIds { get; } = [];

    /// <summary>The partner with the latest unread message.</summary>
    public PrivateFriendData? Unread => RecentFriendIds.Select(id => FriendItems.GetValueOrDefault(id)).LastOrDefault(partner => partner?.isNewMsg == true);

    /// <summary>Whether there is an unread message from a friend, or from a player who is no friend.</summary>
    public bool HasUnread(bool ofFriend) => FriendItems.Values.Any(partner => partner.isNewMsg
        && GameDataManager.basicFriendDataInfo.GetFriend(partner.nFriendID) is not null == ofFriend);

    /// <summary>Messages from before the current login. The server sends the unread ones again, and these must not appear twice.</summary>
    List<MSG_QX_FRIEND_DATA_CHAT_R> before = [];

    /// <summary>The partner on the screen, 0 for none.</summary>
    public int curSelectFriendID { get; set; }

    /// <summary>The partner with the newest message, or 0 after it was shown.</summary>
    public int curUpdateFriendID { get; set; }

    internal void UpdateData(MSG_QX_FRIEND_DATA_CHAT_R line)
    {
        switch (line.eChannel)
        {
            case Channel.PUBLIC:
                WorldChats.Add(line);
                Answering.Post(ReceiveMsg.REFESH_LAST_CHAT_MSG_BY_MAIN_MENU, line);
                Answering.Post(ReceiveMsg.DATA_REFRESH_WORLD_CHAT_INFO);
                break;
            case Channel.PRIVATE:
                StorePrivateChat(line);
                break;
            case Channel.TEAM:
                TeamChats.Add(line);
                IsTeamUnread |= line.nSendId != GameDataManager.basicPlayerInfo.nUserId;
                Answering.Post(ReceiveMsg.DATA_REFRESH_TEAM_CHAT_INFO);
                break;
            case Channel.TEAMEX:
                Answering.Post(ReceiveMsg.DATA_REFRESH_ROOM_QUICK_CHAT_INFO, line);
                break;
        }
    }

    public void OpenPrivateChat(int friendId, string nick, int level, byte online)
    {
        Know(friendId, nick, level, online);
        curSelectFriendID = friendId;
        TouchRecentFriend(friendId);
        Answering.Post(ReceiveMsg.GO_TO_FRIEND_CHAT_VIEW, PrivateTab);
    }

    /// <summary>Updates name and level of a partner. For a friend the friend list is up to date, while old messages carry his old name.</summary>
    public PrivateFriendData Know(int id, string nick, int level, byte online)
    {
        if (!FriendItems.TryGetValue(id, out PrivateFriendData? partner))
            FriendItems[id] = partner = new() { nFriendID = id };
        (partner.strNick, partner.nLevel, partner.bOnline) = GameDataManager.basicFriendDataInfo.GetFriend(id) is { } friend
            ? (friend.strNick, friend.nLevel, friend.byOnline) : (nick, level, online);
        return partner;
    }

    /// <summary>Keeps the old messages, because the server does not store them.</summary>
    protected override void BeginAnew() => before = [.. PrivateChats.Values.SelectMany(lines => lines)];

    /// <summary>Stores a private message under the other player. The server also sends the player's own messages back.</summary>
    void StorePrivateChat(MSG_QX_FRIEND_DATA_CHAT_R line)
    {
        bool own = line.nSendId == GameDataManager.basicPlayerInfo.nUserId;
        int partner = own ? line.nRecvId : line.nSendId;
        if (before.Find(known => (known.nSendId, known.nTimer, known.strChat) == (line.nSendId, line.nTimer, line.strChat)) is { } again)
        {
            before.Remove(again);
            return;
        }
        if (!PrivateChats.TryGetValue(partner, out List<MSG_QX_FRIEND_DATA_CHAT_R>? lines))
            PrivateChats[partner] = lines = [];
        lines.Add(line);
        if (!own)
            Know(partner, line.strNick, line.nLevel, line.bOnline).isNewMsg = true;
        TouchRecentFriend(partner);
        curUpdateFriendID = partner;
        Answering.Post(ReceiveMsg.DATA_REFRESH_FRIEND_CHAT_INFO);
    }

    void TouchRecentFriend(int friendId)
    {
        RecentFriendIds.Remove(friendId);
        RecentFriendIds.Add(friendId);
    }
}

public static partial class GameDataManager
{
    public static BasicChatDataInfo basicChatDataInfo => BasicChatDataInfo.Instance;
}
