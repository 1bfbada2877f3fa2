/*
 * Sorts answers into two kinds: data goes to the matching store in GameDataManager, and results of
 * the player's own actions go to Tell. Where a success has a further effect, the bool from Tell
 * decides whether it happens.
 */
using static Saltwing.Game.Answering;

namespace Saltwing.Game;

/// <summary>Handles answers about friends and chat.</summary>
public static class FriendAnswers
{
    public static void NetReceiveFriendData(MSG_QX_FRIEND_DATA_UPDATE_R answer) =>
        GameDataManager.basicFriendDataInfo.UpdateData(answer);

    public static void NetReceiveDelFriendData(MSG_QX_FRIEND_DATA_DELETE_R answer) =>
        GameDataManager.basicFriendDataInfo.RemoveData(answer.nFriendId);

    public static void NetReceiveSetFollowFriend(MSG_QX_FRIEND_SET_FOLLOW_R answer) => Tell(answer);

    public static void NetReceiveSetBlacklistFriend(MSG_QX_FRIEND_SET_BLACK_R answer) => Tell(answer);

    public static void NetReceiveFriendRecommend(MSG_QX_FRIEND_RECOMMEN_R answer) =>
        GameDataManager.basicRecommendFriendDataInfo.SetUsers(answer.ltUser);

    public static void NetReceiveSearchFriend(MSG_QX_FRIEND_SEARCH_R answer)
    {
        // After a refused search the stored results stay untouched.
        if (Tell(answer))
            GameDataManager.basicSearchFriendDataInfo.UpdateData(answer);
    }

    public static void NetReceiveAcceptFriendData(MSG_QX_FRIEND_INV_DATA_R answer) =>
        GameDataManager.basicAccectFriendDataInfo.UpdateData(answer);

    public static void NetReceiveDelAcceptFriendData(MSG_QX_FRIEND_INV_DATA_DELETE_R answer) =>
        GameDataManager.basicAccectFriendDataInfo.RemoveData(answer);

    /// <summary>
    /// On success the id is remembered in Asked, which greys the add button in that player's row.
    /// The event is posted afterwards, so that the redrawn rows already find the id there.
    /// </summary>
    public static void NetReceiveAddFriend(MSG_QX_FRIEND_INV_ADD_R answer)
    {
        if (!Tell(answer))
            return;
        GameDataManager.basicSearchFriendDataInfo.Asked.Add(answer.nFriendId);
        Post(ReceiveMsg.DATA_REFRESH_SEARCH_FRIEND_INFO);
    }

    /// <summary>
    /// Only reports the outcome. The request leaves the list through NetReceiveDelAcceptFriendData,
    /// and a new friend arrives through NetReceiveFriendData.
    /// </summary>
    public static void NetReceiveAcceptAddFriend(MSG_QX_FRIEND_INV_ACCEPT_R answer) => Tell(answer);

    public static void NetReceiveRefuseAddFriend(MSG_QX_FRIEND_INV_REJECT_R answer) => Tell(answer);

    public static void NetReceiveChatData(MSG_QX_FRIEND_DATA_CHAT_R answer) =>
        GameDataManager.basicChatDataInfo.UpdateData(answer);

    public static void NetReceiveChat(MSG_QX_FRIEND_CHAT_R answer) => Tell(answer, answer.nLevel);
}
