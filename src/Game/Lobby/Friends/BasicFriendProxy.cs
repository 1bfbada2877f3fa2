namespace Saltwing.Game;

/// <summary>The last answers about friends and chat. The lists themselves stand in the models of friends.</summary>
public sealed class BasicFriendProxy : ServerState<BasicFriendProxy>
{
    public MSG_QX_FRIEND_DATA_UPDATE_R msg_qx_friend_data_update_r = new();
    public MSG_QX_FRIEND_DATA_DELETE_R msg_qx_friend_data_delete_r = new();
    public MSG_QX_FRIEND_SET_FOLLOW_R msg_qx_friend_set_follow_r = new();
    public MSG_QX_FRIEND_SET_BLACK_R msg_qx_friend_set_black_r = new();
    public MSG_QX_FRIEND_RECOMMEN_R msg_qx_friend_recommen_r = new();
    public MSG_QX_FRIEND_SEARCH_R msg_qx_friend_search_r = new();
    public MSG_QX_FRIEND_DATA_CHAT_R msg_qx_friend_data_chat_r = new();
    public MSG_QX_FRIEND_DELETE_CHAT_R msg_qx_friend_delete_chat_r = new();
    public MSG_QX_FRIEND_INV_DATA_R msg_qx_friend_inv_data_r = new();
    public MSG_QX_FRIEND_INV_DATA_DELETE_R msg_qx_friend_inv_data_delete_r = new();
    public MSG_QX_FRIEND_INV_ADD_R msg_qx_friend_inv_add_r = new();
    public MSG_QX_FRIEND_INV_ACCEPT_R msg_qx_friend_inv_accept_r = new();
    public MSG_QX_FRIEND_INV_REJECT_R msg_qx_friend_inv_reject_r = new();
    public MSG_QX_FRIEND_INV_ACCEPT_ALL_R msg_qx_friend_inv_accept_all_r = new();
    public MSG_QX_FRIEND_INV_REJECT_ALL_R msg_qx_friend_inv_reject_all_r = new();

    public void SendFriendChat(MSG_QX_FRIEND_CHAT line) => TcpManager.SendMsg(line);

    /// <summary>Friends see whether somebody can come along now.</summary>
    public void SendEnterLeaveFight(bool enter) =>
        TcpManager.SendMsg(new MSG_QX_FRIEND_ENTER_LEAVE_FIGHT { bEnter = (byte)(enter ? 1 : 0) });

    public void ReceiveFriendDelete(MSG_QX_FRIEND_DELETE_R answer)
    {
        if (answer.e == 0)
            GameDataManager.basicFriendDataInfo.RemoveData(answer.nFriendId);
    }
}
