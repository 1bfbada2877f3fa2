namespace Saltwing.Game;

/// <summary>The player's friends, the one with the latest change last.</summary>
public sealed class BasicFriendDataInfo : ServerState<BasicFriendDataInfo>
{
    public List<MSG_QX_FRIEND_DATA_UPDATE_R> Friends { get; } = [];

    string wanted = "";

    /// <summary>Friends that match <see cref="SearchFriends"/>, or all friends without a search. Follows changes of the list.</summary>
    public List<MSG_QX_FRIEND_DATA_UPDATE_R> searchResultList => [.. Friends.Where(IsWanted)];

    /// <summary>The server's time until which a friend may not be invited again, by friend.</summary>
    public Dictionary<int, int> FriendCountingDic { get; } = [];

    internal void UpdateData(MSG_QX_FRIEND_DATA_UPDATE_R friend)
    {
        bool known = Friends.RemoveAll(f => f.nFriendId == friend.nFriendId) > 0;
        Friends.Add(friend);
        // an open conversation takes his new name
        if (GameDataManager.basicChatDataInfo.FriendItems.ContainsKey(friend.nFriendId))
            GameDataManager.basicChatDataInfo.Know(friend.nFriendId, friend.strNick, friend.nLevel, friend.byOnline);
        Answering.Post(ReceiveMsg.DATA_REFRESH_FRIEND_INFO);
        // a login also sends the old friends, which are no news
        if (!known && !BroadcastMsg.Instance.IsHeld)
            Answering.Post(ReceiveMsg.DATA_ADD_FRIEND_TIP, friend);
    }

    public void RemoveData(int friendId)
    {
        Friends.RemoveAll(f => f.nFriendId == friendId);
        // the old friend request has been answered, so the player may send a new one
        GameDataManager.basicSearchFriendDataInfo.Asked.Remove(friendId);
        Answering.Post(ReceiveMsg.DATA_REFRESH_FRIEND_INFO);
    }

    /// <summary>Searches by the number that players give each other, not by name. An empty text ends the search.</summary>
    public void SearchFriends(string text)
    {
        wanted = text.Trim();
        Answering.Post(ReceiveMsg.DATA_REFRESH_FRIEND_INFO);
    }

    public MSG_QX_FRIEND_DATA_UPDATE_R? GetFriend(int friendId) => Friends.Find(f => f.nFriendId == friendId);

    bool IsWanted(MSG_QX_FRIEND_DATA_UPDATE_R friend) =>
        wanted.Length == 0 || int.TryParse(wanted, NumberStyles.None, CultureInfo.InvariantCulture, out int id) && friend.nFriendId == id;
}

/// <summary>Players who want to be friends.</summary>
public sealed class BasicAccectFriendDataInfo : ServerState<BasicAccectFriendDataInfo>
{
    public List<MSG_QX_FRIEND_INV_DATA_R> requestList { get; } = [];

    internal void UpdateData(MSG_QX_FRIEND_INV_DATA_R request)
    {
        requestList.RemoveAll(r => r.nFriendId == request.nFriendId);
        requestList.Add(request);
        Answering.Post(ReceiveMsg.DATA_REFRESH_ACCECT_FRIEND_INFO);
    }

    internal void RemoveData(MSG_QX_FRIEND_INV_DATA_DELETE_R answer)
    {
        if (requestList.RemoveAll(r => r.nFriendId == answer.nFriendId) > 0)
            Answering.Post(ReceiveMsg.DATA_REFRESH_ACCECT_FRIEND_INFO);
    }
}

/// <summary>Result of the last search for a player.</summary>
public sealed class BasicSearchFriendDataInfo : ServerState<BasicSearchFriendDataInfo>
{
    public List<MSG_QX_FRIEND_SEARCH_R> resultList { get; } = [];

    /// <summary>Players who have an open friend request from this player.</summary>
    public HashSet<int> Asked { get; } = [];

    internal void UpdateData(MSG_QX_FRIEND_SEARCH_R found)
    {
        resultList.Clear();
        resultList.Add(found);
        Answering.Post(ReceiveMsg.DATA_REFRESH_SEARCH_FRIEND_INFO);
    }
}

/// <summary>Players whom the server recommends as friends. The game never requests them.</summary>
public sealed class BasicRecommendFriendDataInfo : ServerState<BasicRecommendFriendDataInfo>
{
    public List<MSG_QX_FRIEND_RECOMMEN_R._USER> Users { get; private set; } = [];

    public void SetUsers(List<MSG_QX_FRIEND_RECOMMEN_R._USER> users)
    {
        if (users != Users)
            Users.Clear();
        Users = users;
    }
}

public static partial class GameDataManager
{
    public static BasicFriendDataInfo basicFriendDataInfo => BasicFriendDataInfo.Instance;
    public static BasicAccectFriendDataInfo basicAccectFriendDataInfo => BasicAccectFriendDataInfo.Instance;
    public static BasicSearchFriendDataInfo basicSearchFriendDataInfo => BasicSearchFriendDataInfo.Instance;
    public static BasicRecommendFriendDataInfo basicRecommendFriendDataInfo => BasicRecommendFriendDataInfo.Instance;
}
