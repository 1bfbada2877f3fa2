namespace Saltwing.Game;

/// <summary>What the player tells and hears about friends. The lists themselves stand in the models of friends.</summary>
public sealed class BasicFriendProxy : ServerState<BasicFriendProxy>
{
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
