using static Saltwing.Game.ReceiveMsg;

namespace Saltwing.Game;

/// <summary>Friends and chat.</summary>
public static partial class Requests
{
    [On(SEND_ADD_FRIEND)]
    public static void NetSendAddFriend(int friendId, string title) =>
        Send(new MSG_QX_FRIEND_INV_ADD { nFriendId = friendId, strTitle = title });

    [On(SEND_DEL_FRIEND)]
    public static void NetSendDelFriend(int friendId) => Send(new MSG_QX_FRIEND_DELETE { nFriendId = friendId });

    [On(SEND_ACCEPT_ADD_FRIEND)]
    public static void NetSendAcceptAddFriend(int friendId) => Send(new MSG_QX_FRIEND_INV_ACCEPT { nFriendId = friendId });

    [On(SEND_REFUSE_ADD_FRIEND)]
    public static void NetSendRefuseAddFriend(int friendId) => Send(new MSG_QX_FRIEND_INV_REJECT { nFriendId = friendId });

    [On(SEND_ALL_ACCECT)]
    public static void NetSendAllAccect() => Send(new MSG_QX_FRIEND_INV_ACCEPT_ALL());

    [On(SEND_ALL_REFUSE)]
    public static void NetSendAllRefuse() => Send(new MSG_QX_FRIEND_INV_REJECT_ALL());

    [On(SEND_SET_FOLLOW_FRIEND)]
    public static void NetSendSetFollowFriend(int friendId, byte follow) =>
        Send(new MSG_QX_FRIEND_SET_FOLLOW { nFriendId = friendId, byFollow = follow });

    [On(SEND_SET_BLACKLIST_FRIEND)]
    public static void NetSendSetBlacklistFriend(int friendId, byte black) =>
        Send(new MSG_QX_FRIEND_SET_BLACK { nFriendId = friendId, byBlack = black });

    [On(SEND_FRIEND_RECOMMEND)]
    public static void NetSendFriendRecommend() => Send(new MSG_QX_FRIEND_RECOMMEN());

    [On(SEND_SEARCH_FRIEND)]
    public static void NetSendSearchFriend(string nick) => Send(new MSG_QX_FRIEND_SEARCH { strNick = nick });

    [On(SEND_CHAT_DATA)]
    public static void NetSendChatData(int channel, int receiverId, string text) => Send(new MSG_QX_FRIEND_CHAT
    {
        eChannel = (MSG_QX_FRIEND_CHAT._CHANNEL)channel,
        nRecvId = receiverId,
        strChat = text,
    });

    [On(SEND_DEL_FRIEND_CHAT_MSG)]
    public static void NetSendDelFriendChatMsg(int senderId) => Send(new MSG_QX_FRIEND_DELETE_CHAT { nSendId = senderId });

    [On(SceneMgr.EnteringFight)]
    static void TellOfFight() => BasicFriendProxy.Instance.SendEnterLeaveFight(true);

    [On(SceneMgr.EnteringLobby)]
    static void TellOfReturn() => BasicFriendProxy.Instance.SendEnterLeaveFight(false);
}
