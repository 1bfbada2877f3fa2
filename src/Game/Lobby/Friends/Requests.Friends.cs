/*
 * Passes the game's friend and chat messages on to BasicFriendProxy. The On attribute ties a
 * method to a message, whose arguments go unchecked into a new request object. Nothing is returned
 * or stored here, so a caller can't tell from the call whether a request succeeded. The handlers
 * at the end take no arguments and report whether the player is in a fight, prompted by scene
 * changes and by a new connection.
 */
using static Saltwing.Game.ReceiveMsg;

namespace Saltwing.Game;

/// <summary>Requests about friends and chat.</summary>
public static partial class Requests
{
    [On(SEND_ADD_FRIEND)]
    public static void NetSendAddFriend(int friendId, string title) =>
        BasicFriendProxy.Instance.SendFriendInvAdd(new() { nFriendId = friendId, strTitle = title });

    [On(SEND_DEL_FRIEND)]
    public static void NetSendDelFriend(int friendId) => BasicFriendProxy.Instance.SendFriendDelete(new() { nFriendId = friendId });

    [On(SEND_ACCEPT_ADD_FRIEND)]
    public static void NetSendAcceptAddFriend(int friendId) => BasicFriendProxy.Instance.SendFriendInvAccept(new() { nFriendId = friendId });

    [On(SEND_REFUSE_ADD_FRIEND)]
    public static void NetSendRefuseAddFriend(int friendId) => BasicFriendProxy.Instance.SendFriendInvReject(new() { nFriendId = friendId });

    /// <summary>
    /// The request carries no ids, so the invitations it covers are not chosen here.
    /// </summary>
    [On(SEND_ALL_ACCECT)]
    public static void NetSendAllAccect() => BasicFriendProxy.Instance.SendFriendInvAcceptAll(new());

    [On(SEND_ALL_REFUSE)]
    public static void NetSendAllRefuse() => BasicFriendProxy.Instance.SendFriendInvRejectAll(new());

    /// <summary>
    /// Passes on the wanted state as given; the current one is neither read nor flipped, so the
    /// caller must know it.
    /// </summary>
    [On(SEND_SET_FOLLOW_FRIEND)]
    public static void NetSendSetFollowFriend(int friendId, byte follow) =>
        BasicFriendProxy.Instance.SendFriendSetFollow(new() { nFriendId = friendId, byFollow = follow });

    [On(SEND_SET_BLACKLIST_FRIEND)]
    public static void NetSendSetBlacklistFriend(int friendId, byte black) =>
        BasicFriendProxy.Instance.SendFriendSetBlack(new() { nFriendId = friendId, byBlack = black });

    [On(SEND_FRIEND_RECOMMEND)]
    public static void NetSendFriendRecommend() => BasicFriendProxy.Instance.SendFriendRecommen(new());

    [On(SEND_SEARCH_FRIEND)]
    public static void NetSendSearchFriend(string nick) => BasicFriendProxy.Instance.SendFriendSearch(new() { strNick = nick });

    /// <summary>
    /// The cast does not check the range: a number without a named channel is sent on unchanged.
    /// </summary>
    [On(SEND_CHAT_DATA)]
    public static void NetSendChatData(int channel, int receiverId, string text) => BasicFriendProxy.Instance.SendFriendChat(new()
    {
        eChannel = (MSG_QX_FRIEND_CHAT._CHANNEL)channel,
        nRecvId = receiverId,
        strChat = text,
    });

    /// <summary>Sends a short message to everyone in the room, who see it above the player's seat.</summary>
    public static void NetSendNote(string text) => NetSendChatData((int)MSG_QX_FRIEND_CHAT._CHANNEL.TEAMEX, 0, text);

    /// <summary>
    /// Identifies the chat by its sender alone, not by a single message.
    /// </summary>
    [On(SEND_DEL_FRIEND_CHAT_MSG)]
    public static void NetSendDelFriendChatMsg(int senderId) => BasicFriendProxy.Instance.SendFriendDeleteChat(new() { nSendId = senderId });

    [On(SceneMgr.EnteringFight)]
    static void TellOfFight() => BasicFriendProxy.Instance.SendEnterLeaveFight(true);

    /// <summary>The server takes everyone who logs in for a player in the lobby.</summary>
    [On(RECEIVE_CONNECT_GAME)]
    static void TellOfFightAgain()
    {
        // A login in mid-fight leaves the server with the wrong state, so the report is repeated;
        // outside a fight its assumption already fits.
        if (SceneMgr.isFightScene)
            TellOfFight();
    }

    /// <summary>
    /// Counterpart of TellOfFight, needed to withdraw its report once the fight is left.
    /// </summary>
    [On(SceneMgr.EnteringLobby)]
    static void TellOfReturn() => BasicFriendProxy.Instance.SendEnterLeaveFight(false);
}
