namespace Saltwing.Game;

/// <summary>Teams and rooms of ordinary battles between players, and the boards of the best. What screens follow stands
/// in <see cref="BasicTeamDataInfo"/> and <see cref="BasicRoomDataInfo"/>.</summary>
public sealed class BasicFightProxy : ServerState<BasicFightProxy>
{
    public MSG_QX_FIGHT_DATA_INV_R msg_qx_fight_data_inv_r = new();
    public MSG_QX_FIGHT_INV_R msg_qx_fight_inv_r = new();

    public MSG_QX_FIGHT_ORD_TEAM_DATA_ADD_PIPEI_R msg_qx_fight_ord_team_data_add_pipei_r = new();
    public MSG_QX_FIGHT_ORD_TEAM_DATA_DEL_PIPEI_R msg_qx_fight_ord_team_data_del_pipei_r = new();
    public MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R msg_qx_fight_ord_team_data_info_r = new();
    public MSG_QX_FIGHT_ORD_TEAM_DATA_USER_LEAVE_R msg_qx_fight_ord_team_data_user_leave_r = new();
    public MSG_QX_FIGHT_ORD_TEAM_PIPEI_R msg_qx_fight_ord_team_pipei_r = new();
    public MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI_R msg_qx_fight_ord_team_cancel_pipei_r = new();
    public MSG_QX_FIGHT_ORD_TEAM_ENTER_R msg_qx_fight_ord_team_enter_r = new();
    public MSG_QX_FIGHT_ORD_TEAM_LEAVE_R msg_qx_fight_ord_team_leave_r = new();
    public MSG_QX_FIGHT_ORD_TEAM_KICK_USER_R msg_qx_fight_ord_team_kick_user_r = new();
    public MSG_QX_FIGHT_ORD_TEAM_TRAN_OWNER_R msg_qx_fight_ord_team_tran_owner_r = new();
    public MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_R msg_qx_fight_ord_team_set_model_r = new();
    public MSG_QX_FIGHT_ORD_TEAM_SET_MAP_R msg_qx_fight_ord_team_set_map_r = new();
    public MSG_QX_FIGHT_ORD_TEAM_CHANGE_ZY_R msg_qx_fight_ord_team_change_zy_r = new();
    public MSG_QX_FIGHT_ORD_TEAM_SET_READY_R msg_qx_fight_ord_team_set_ready_r = new();
    public MSG_QX_FIGHT_ORD_TEAM_CANCEL_READY_R msg_qx_fight_ord_team_cancel_ready_r = new();
    public MSG_QX_FIGHT_ORD_TEAM_FIGHT_R msg_qx_fight_ord_team_fight_r = new();
    public MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_MAP_R msg_qx_fight_ord_team_set_model_map_r = new();

    public MSG_QX_FIGHT_ORD_ROOM_DATA_USER_LEAVE_R msg_qx_fight_ord_room_data_user_leave_r = new();
    public MSG_QX_FIGHT_ORD_ROOM_DATA_INFO_R msg_qx_fight_ord_room_data_info_r = new();
    public MSG_QX_FIGHT_ORD_ROOM_DATA_ROBOT_R msg_qx_fight_ord_room_data_robot_r = new();
    public MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R msg_qx_fight_ord_room_data_fight_r = new();
    public MSG_QX_FIGHT_ORD_ROOM_USER_LEAVE_R msg_qx_fight_ord_room_user_leave_r = new();

    /// <summary>The board that was asked for last.</summary>
    public MSG_QX_FIGHT_GET_PAIHANG_FIGHT_R rankInfo = new();

    public void SendFightOrdTeamLeave() => Requests.NetSendLeaveTeamByOwner();

    public void SendFightGetPaihangFight(MSG_QX_FIGHT_GET_PAIHANG_FIGHT board) => TcpManager.SendMsg(board);

    /// <summary>Goes where a battle calls, as soon as the lobby stands. Whoever flies in it already has his own way back.</summary>
    public void FollowCall()
    {
        if (msg_qx_fight_ord_room_data_fight_r.nRoomId == 0 || !SceneMgr.isMainScene || SceneMgr.isFightScene
            || UIWindowManager.Instance.CurrentWindow() is null or LoadingWindow)
            return;
        MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R fight = msg_qx_fight_ord_room_data_fight_r;
        msg_qx_fight_ord_room_data_fight_r = new();
        UIWindowManager.Instance.OpenWindow<MatchMainView>(null, fight);
    }

    public void ReceiveFightCall(MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R call)
    {
        if (SceneMgr.isFightScene)
            return;
        msg_qx_fight_ord_room_data_fight_r = call;
        FollowCall();
    }

    public void ReceiveFightOrdTeamLeave(MSG_QX_FIGHT_ORD_TEAM_LEAVE_R answer)
    {
        GameDataManager.functionOpenType = PVP_TYPE.NONE;
        msg_qx_fight_ord_team_leave_r = answer;
    }

    public void ReceiveFightGetPaihangFight(MSG_QX_FIGHT_GET_PAIHANG_FIGHT_R answer)
    {
        rankInfo = answer;
        BroadcastMsg.SharedInstance.BroadcastEvent(ReceiveMsg.RECEIVE_RANK_INFO);
    }
}
