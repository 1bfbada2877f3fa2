/*
 * Passes friend requests to the TCP connection and keeps the latest answer of each kind. Sending
 * returns no result; an answer arrives later through a Receive method, which replaces the stored
 * object as a whole. The exception is the answer to a deletion, which is not stored but removes
 * the friend from the shared friend data. The answer fields start with blank objects, so reading
 * one before the first answer gives default values instead of null.
 */
namespace Saltwing.Game;

/// <summary>Requests and answers about friends. The lists themselves are stored in the classes of friend data.</summary>
public sealed class BasicFriendProxy : ServerState<BasicFriendProxy>
{
    public void SendFriendSetFollow(MSG_QX_FRIEND_SET_FOLLOW request) => TcpManager.SendMsg(request);

    public void SendFriendSetBlack(MSG_QX_FRIEND_SET_BLACK request) => TcpManager.SendMsg(request);

    /// <summary>
    /// The friend stays in the local data until ReceiveFriendDelete gets a successful answer.
    /// </summary>
    public void SendFriendDelete(MSG_QX_FRIEND_DELETE request) => TcpManager.SendMsg(request);

    public void SendFriendRecommen(MSG_QX_FRIEND_RECOMMEN request) => TcpManager.SendMsg(request);

    public void SendFriendSearch(MSG_QX_FRIEND_SEARCH request) => TcpManager.SendMsg(request);

    /// <summary>
    /// The caller fills in channel and recipient; the chat window sets the recipient to 0 outside
    /// private chat.
    /// </summary>
    public void SendFriendChat(MSG_QX_FRIEND_CHAT request) => TcpManager.SendMsg(request);

    public void SendFriendDeleteChat(MSG_QX_FRIEND_DELETE_CHAT request) => TcpManager.SendMsg(request);

    public void SendFriendInvAdd(MSG_QX_FRIEND_INV_ADD request) => TcpManager.SendMsg(request);

    public void SendFriendInvAccept(MSG_QX_FRIEND_INV_ACCEPT request) => TcpManager.SendMsg(request);

    public void SendFriendInvReject(MSG_QX_FRIEND_INV_REJECT request) => TcpManager.SendMsg(request);

    public void SendFriendInvAcceptAll(MSG_QX_FRIEND_INV_ACCEPT_ALL request) => TcpManager.SendMsg(request);

    public void SendFriendInvRejectAll(MSG_QX_FRIEND_INV_REJECT_ALL request) => TcpManager.SendMsg(request);

    /// <summary>Tells friends whether the player is in a battle.</summary>
    public void SendEnterLeaveFight(bool enter) =>
        TcpManager.SendMsg(new MSG_QX_FRIEND_ENTER_LEAVE_FIGHT { bEnter = (byte)(enter ? 1 : 0) });

    /// <summary>
    /// Describes a single friend, so after updates for three friends only the third is found here.
    /// Code that needs them all must read basicFriendDataInfo.
    /// </summary>
    public MSG_QX_FRIEND_DATA_UPDATE_R _msg_qx_friend_data_update_r = new();
    public void ReceiveFriendDataUpdate(MSG_QX_FRIEND_DATA_UPDATE_R answer) => _msg_qx_friend_data_update_r = answer;

    /// <summary>
    /// Names one removed friend by id. Storing it here does not touch the friend list;
    /// FriendAnswers does that removal.
    /// </summary>
    public MSG_QX_FRIEND_DATA_DELETE_R _msg_qx_friend_data_delete_r = new();
    public void ReceiveFriendDataDelete(MSG_QX_FRIEND_DATA_DELETE_R answer) => _msg_qx_friend_data_delete_r = answer;

    public MSG_QX_FRIEND_SET_FOLLOW_R _msg_qx_friend_set_follow_r = new();
    public void ReceiveFriendSetFollow(MSG_QX_FRIEND_SET_FOLLOW_R answer) => _msg_qx_friend_set_follow_r = answer;

    public MSG_QX_FRIEND_SET_BLACK_R _msg_qx_friend_set_black_r = new();
    public void ReceiveFriendSetBlack(MSG_QX_FRIEND_SET_BLACK_R answer) => _msg_qx_friend_set_black_r = answer;

    /// <summary>
    /// Unlike the search answer, this one carries a whole list of players in ltUser.
    /// </summary>
    public MSG_QX_FRIEND_RECOMMEN_R _msg_qx_friend_recommen_r = new();
    public void ReceiveFriendRecommen(MSG_QX_FRIEND_RECOMMEN_R answer) => _msg_qx_friend_recommen_r = answer;

    /// <summary>
    /// One answer describes one player, so a search with several hits leaves only the last here;
    /// the full results are in basicSearchFriendDataInfo.
    /// </summary>
    public MSG_QX_FRIEND_SEARCH_R _msg_qx_friend_search_r = new();
    public void ReceiveFriendSearch(MSG_QX_FRIEND_SEARCH_R answer) => _msg_qx_friend_search_r = answer;

    /// <summary>
    /// Only the latest chat line, whatever its channel. The conversations are kept in
    /// basicChatDataInfo.
    /// </summary>
    public MSG_QX_FRIEND_DATA_CHAT_R _msg_qx_friend_data_chat_r = new();
    public void ReceiveFriendDataChat(MSG_QX_FRIEND_DATA_CHAT_R answer) => _msg_qx_friend_data_chat_r = answer;

    public MSG_QX_FRIEND_DELETE_CHAT_R _msg_qx_friend_delete_chat_r = new();
    public void ReceiveFriendDeleteChat(MSG_QX_FRIEND_DELETE_CHAT_R answer) => _msg_qx_friend_delete_chat_r = answer;

    /// <summary>
    /// One friend request. The list of waiting requests is in basicAccectFriendDataInfo.
    /// </summary>
    public MSG_QX_FRIEND_INV_DATA_R _msg_qx_friend_inv_data_r = new();
    public void ReceiveFriendInvData(MSG_QX_FRIEND_INV_DATA_R answer) => _msg_qx_friend_inv_data_r = answer;

    public MSG_QX_FRIEND_INV_DATA_DELETE_R _msg_qx_friend_inv_data_delete_r = new();
    public void ReceiveFriendInvDataDelete(MSG_QX_FRIEND_INV_DATA_DELETE_R answer) => _msg_qx_friend_inv_data_delete_r = answer;

    public MSG_QX_FRIEND_INV_ADD_R _msg_qx_friend_inv_add_r = new();
    public void ReceiveFriendInvAdd(MSG_QX_FRIEND_INV_ADD_R answer) => _msg_qx_friend_inv_add_r = answer;

    public MSG_QX_FRIEND_INV_ACCEPT_R _msg_qx_friend_inv_accept_r = new();
    public void ReceiveFriendInvAccept(MSG_QX_FRIEND_INV_ACCEPT_R answer) => _msg_qx_friend_inv_accept_r = answer;

    public MSG_QX_FRIEND_INV_REJECT_R _msg_qx_friend_inv_reject_r = new();
    public void ReceiveFriendInvReject(MSG_QX_FRIEND_INV_REJECT_R answer) => _msg_qx_friend_inv_reject_r = answer;

    public MSG_QX_FRIEND_INV_ACCEPT_ALL_R _msg_qx_friend_inv_accept_all_r = new();
    public void ReceiveFriendInvAcceptAll(MSG_QX_FRIEND_INV_ACCEPT_ALL_R answer) => _msg_qx_friend_inv_accept_all_r = answer;

    public MSG_QX_FRIEND_INV_REJECT_ALL_R _msg_qx_friend_inv_reject_all_r = new();
    public void ReceiveFriendInvRejectAll(MSG_QX_FRIEND_INV_REJECT_ALL_R answer) => _msg_qx_friend_inv_reject_all_r = answer;

    /// <summary>
    /// Removes the friend only if the error code e is 0; with any other code the list stays
    /// unchanged. FriendAnswers calls the same RemoveData for deletions reported as data.
    /// </summary>
    public void ReceiveFriendDelete(MSG_QX_FRIEND_DELETE_R answer)
    {
        if (answer.e == 0)
            GameDataManager.basicFriendDataInfo.RemoveData(answer.nFriendId);
    }
}
