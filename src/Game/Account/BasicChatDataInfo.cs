using Channel = qxmsg.MSG_QX_FRIEND_DATA_CHAT_R._CHANNEL;

namespace Saltwing.Game;

/// <summary>The other player in a private conversation.</summary>
public sealed class PrivateFriendData
{
    public int nFriendID, nLevel, nIconId;
    public string strNick = "";
    public byte bOnline;

    /// <summary>Cleared by the window that shows the conversation.</summary>
    public bool isNewMsg;
}

/// <summary>What was said since the game began, oldest first.</summary>
public sealed class BasicChatDataInfo : ServerState<BasicChatDataInfo>
{
    const int PrivateTab = 1;

    public List<MSG_QX_FRIEND_DATA_CHAT_R> WorldChats { get; } = [];

    public List<MSG_QX_FRIEND_DATA_CHAT_R> TeamChats { get; } = [];

    /// <summary>A teammate has written since the player last saw these lines.</summary>
    public bool IsTeamUnread { get; set; }

    /// <summary>By partner, with the lines of both.</summary>
    public Dictionary<int, List<MSG_QX_FRIEND_DATA_CHAT_R>> PrivateChats { get; } = [];

    /// <summary>What the player had written, but not sent, when the chat closed: by the tab, and whom it was meant for there.</summary>
    public Dictionary<(int Tab, int Partner), string> Drafts { get; } = [];

    /// <summary>The conversation on the screen.</summary>
    public List<MSG_QX_FRIEND_DATA_CHAT_R> curPrivateChatList { get; set; } = [];

    public Dictionary<int, PrivateFriendData> FriendItems { get; } = [];

    /// <summary>Partners; the one who spoke last stands last.</summary>
    public List<int> RecentFriendIds { get; } = [];

    /// <summary>The partner who wrote last and was not read yet.</summary>
    public PrivateFriendData? Unread => RecentFriendIds.Select(id => FriendItems.GetValueOrDefault(id)).LastOrDefault(partner => partner?.isNewMsg == true);

    /// <summary>A friend has written; or somebody else, whom only the chat shows.</summary>
    public bool HasUnread(bool ofFriend) => FriendItems.Values.Any(partner => partner.isNewMsg
        && GameDataManager.basicFriendDataInfo.GetFriend(partner.nFriendID) is not null == ofFriend);

    /// <summary>Lines from before the present login, after which the server tells the unread ones again.</summary>
    List<MSG_QX_FRIEND_DATA_CHAT_R> before = [];

    /// <summary>The partner on the screen, 0 for none.</summary>
    public int curSelectFriendID { get; set; }

    /// <summary>The partner whose conversation grew last, 0 once that was shown.</summary>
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

    /// <summary>People take other names and rise. Of a friend the server tells it at once, while his old lines have the name of then.</summary>
    public PrivateFriendData Know(int id, string nick, int level, byte online)
    {
        if (!FriendItems.TryGetValue(id, out PrivateFriendData? partner))
            FriendItems[id] = partner = new() { nFriendID = id };
        (partner.strNick, partner.nLevel, partner.bOnline) = GameDataManager.basicFriendDataInfo.GetFriend(id) is { } friend
            ? (friend.strNick, friend.nLevel, friend.byOnline) : (nick, level, online);
        return partner;
    }

    /// <summary>What was said stays, though no server keeps it.</summary>
    protected override void BeginAnew() => before = [.. PrivateChats.Values.SelectMany(lines => lines)];

    /// <summary>The player's own lines come back from the server and belong to their receiver.</summary>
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
