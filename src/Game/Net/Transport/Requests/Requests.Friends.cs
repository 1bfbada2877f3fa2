/*
 * Turns each friend or chat action into one message object and hands it to Send. The methods keep
 * no state and return nothing, so a caller learns no outcome here. Arguments go into the message
 * fields as given, so ids, flags and texts must be right before the call.
 */
namespace Saltwing.Game;

/// <summary>Friends and chat.</summary>
public static partial class Requests
{
    public static void NetSendAddFriend(int friendId, string title) =>
        Send(new MSG_QX_FRIEND_INV_ADD { nFriendId = friendId, strTitle = title });

    public static void NetSendDelFriend(int friendId) => Send(new MSG_QX_FRIEND_DELETE { nFriendId = friendId });

    public static void NetSendAcceptAddFriend(int friendId) => Send(new MSG_QX_FRIEND_INV_ACCEPT { nFriendId = friendId });

    public static void NetSendRefuseAddFriend(int friendId) => Send(new MSG_QX_FRIEND_INV_REJECT { nFriendId = friendId });

    public static void NetSendAllAccect() => Send(new MSG_QX_FRIEND_INV_ACCEPT_ALL());

    public static void NetSendAllRefuse() => Send(new MSG_QX_FRIEND_INV_REJECT_ALL());

    public static void NetSendSetFollowFriend(int friendId, byte follow) =>
        Send(new MSG_QX_FRIEND_SET_FOLLOW { nFriendId = friendId, byFollow = follow });

    public static void NetSendSetBlacklistFriend(int friendId, byte black) =>
        Send(new MSG_QX_FRIEND_SET_BLACK { nFriendId = friendId, byBlack = black });

    public static void NetSendFriendRecommend() => Send(new MSG_QX_FRIEND_RECOMMEN());

    public static void NetSendSearchFriend(string nick) => Send(new MSG_QX_FRIEND_SEARCH { strNick = nick });

    /// <summary>
    /// The cast accepts any int, even one that _CHANNEL does not define, without an exception; the
    /// caller must pass a valid channel number.
    /// </summary>
    public static void NetSendChatData(int channel, int receiverId, string text) => Send(new MSG_QX_FRIEND_CHAT
    {
        eChannel = (MSG_QX_FRIEND_CHAT._CHANNEL)channel,
        nRecvId = receiverId,
        strChat = text,
    });

    /// <summary>
    /// Takes the sender's id, whereas NetSendChatData takes the receiver's.
    /// </summary>
    public static void NetSendDelFriendChatMsg(int senderId) => Send(new MSG_QX_FRIEND_DELETE_CHAT { nSendId = senderId });
}
