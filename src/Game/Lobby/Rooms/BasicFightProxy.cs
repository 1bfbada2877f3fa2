namespace Saltwing.Game;

/// <summary>Calls into battles between players, and the boards of the best. Teams and rooms stand in <see cref="BasicTeamDataInfo"/>
/// and <see cref="BasicRoomDataInfo"/>.</summary>
public sealed class BasicFightProxy : ServerState<BasicFightProxy>
{
    /// <summary>The battle that waits for the player; room 0 when none does.</summary>
    MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R call = new();

    /// <summary>The board that was asked for last.</summary>
    public MSG_QX_FIGHT_GET_PAIHANG_FIGHT_R rankInfo = new();

    public void SendFightGetPaihangFight(MSG_QX_FIGHT_GET_PAIHANG_FIGHT board) => TcpManager.SendMsg(board);

    /// <summary>Goes where a battle calls, as soon as the lobby stands. Whoever flies in it already has his own way back.</summary>
    public void FollowCall()
    {
        if (call.nRoomId == 0 || !SceneMgr.isMainScene || SceneMgr.isFightScene
            || UIWindowManager.Instance.CurrentWindow() is null or LoadingWindow)
            return;
        MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R fight = call;
        call = new();
        UIWindowManager.Instance.OpenWindow<MatchMainView>(null, fight);
    }

    public void ReceiveFightCall(MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R fight)
    {
        if (SceneMgr.isFightScene)
            return;
        call = fight;
        FollowCall();
    }

    public void ReceiveFightOrdTeamLeave(MSG_QX_FIGHT_ORD_TEAM_LEAVE_R answer) => GameDataManager.functionOpenType = PVP_TYPE.NONE;

    public void ReceiveFightGetPaihangFight(MSG_QX_FIGHT_GET_PAIHANG_FIGHT_R answer)
    {
        rankInfo = answer;
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.RECEIVE_RANK_INFO);
    }
}
