/*
 * Sends a few requests about ordinary battles and leaderboards, and keeps the latest server
 * message of each kind. Nearly all receive methods only replace their field; the leaderboard one
 * also broadcasts an event. The fields are therefore a record of the last messages and not the
 * current state: EventNotifyLogic applies team and room messages to GameDataManager, and
 * BattleCall follows the call into a battle. Each field starts as an empty message, so it can be
 * read before the first answer.
 */
namespace Saltwing.Game;

/// <summary>Ordinary battles between players, from the team to the start, and the leaderboards. The current team and room are stored in
/// <see cref="BasicTeamDataInfo"/> and <see cref="BasicRoomDataInfo"/>.</summary>
public sealed class BasicFightProxy : ServerState<BasicFightProxy>
{
    /// <summary>The leaderboard that was requested last.</summary>
    public MSG_QX_FIGHT_GET_PAIHANG_FIGHT_R rankInfo = new();

    /// <summary>
    /// Only sends the request. The local team is cleared elsewhere, for example in
    /// EventNotifyLogic.OnTeamLeft when the server reports the departure.
    /// </summary>
    public void SendFightOrdTeamLeave() => TcpManager.SendMsg(new MSG_QX_FIGHT_ORD_TEAM_LEAVE());

    /// <summary>
    /// The caller chooses the leaderboard in the message. rankInfo is not touched here, so it still
    /// holds the earlier leaderboard until ReceiveFightGetPaihangFight gets the answer.
    /// </summary>
    public void SendFightGetPaihangFight(MSG_QX_FIGHT_GET_PAIHANG_FIGHT board) => TcpManager.SendMsg(board);

    public void ReceiveFightGetPaihangFight(MSG_QX_FIGHT_GET_PAIHANG_FIGHT_R answer)
    {
        // Stored before the broadcast, because a listener that reads rankInfo on the event must
        // find the new answer there.
        rankInfo = answer;
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.RECEIVE_RANK_INFO);
    }

    /// <summary>
    /// Each answer replaces the whole object, so code that kept a reference to the earlier message
    /// does not see the new one.
    /// </summary>
    public MSG_QX_FIGHT_DATA_INV_R _msg_qx_fight_data_inv_r = new();
    public void ReceiveFightDataInv(MSG_QX_FIGHT_DATA_INV_R answer) => _msg_qx_fight_data_inv_r = answer;

    public MSG_QX_FIGHT_INV_R _msg_qx_fight_inv_r = new();
    public void ReceiveFightInv(MSG_QX_FIGHT_INV_R answer) => _msg_qx_fight_inv_r = answer;

    public MSG_QX_FIGHT_ORD_TEAM_DATA_ADD_PIPEI_R _msg_qx_fight_ord_team_data_add_pipei_r = new();
    public void ReceiveFightOrdTeamDataAddPipei(MSG_QX_FIGHT_ORD_TEAM_DATA_ADD_PIPEI_R answer) => _msg_qx_fight_ord_team_data_add_pipei_r = answer;

    public MSG_QX_FIGHT_ORD_TEAM_DATA_DEL_PIPEI_R _msg_qx_fight_ord_team_data_del_pipei_r = new();
    public void ReceiveFightOrdTeamDataDelPipei(MSG_QX_FIGHT_ORD_TEAM_DATA_DEL_PIPEI_R answer) => _msg_qx_fight_ord_team_data_del_pipei_r = answer;

    /// <summary>
    /// EventNotifyLogic.OnTeam copies the team and users from this type of message into
    /// GameDataManager.basicTeamDataInfo. Read the current team there: OnTeamLeft clears that copy
    /// and does not reset this field.
    /// </summary>
    public MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R _msg_qx_fight_ord_team_data_info_r = new();
    public void ReceiveFightOrdTeamDataInfo(MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R answer) => _msg_qx_fight_ord_team_data_info_r = answer;

    /// <summary>
    /// For this type of message, nLeaveType decides what OnTeamLeft does after clearing the team:
    /// INOTHER ends the work there, and KICKLEAVE also tells the player that he was removed.
    /// </summary>
    public MSG_QX_FIGHT_ORD_TEAM_DATA_USER_LEAVE_R _msg_qx_fight_ord_team_data_user_leave_r = new();
    public void ReceiveFightOrdTeamDataUserLeave(MSG_QX_FIGHT_ORD_TEAM_DATA_USER_LEAVE_R answer) => _msg_qx_fight_ord_team_data_user_leave_r = answer;

    public MSG_QX_FIGHT_ORD_TEAM_PIPEI_R _msg_qx_fight_ord_team_pipei_r = new();
    public void ReceiveFightOrdTeamPipei(MSG_QX_FIGHT_ORD_TEAM_PIPEI_R answer) => _msg_qx_fight_ord_team_pipei_r = answer;

    public MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI_R _msg_qx_fight_ord_team_cancel_pipei_r = new();
    public void ReceiveFightOrdTeamCancelPipei(MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI_R answer) => _msg_qx_fight_ord_team_cancel_pipei_r = answer;

    public MSG_QX_FIGHT_ORD_TEAM_ENTER_R _msg_qx_fight_ord_team_enter_r = new();
    public void ReceiveFightOrdTeamEnter(MSG_QX_FIGHT_ORD_TEAM_ENTER_R answer) => _msg_qx_fight_ord_team_enter_r = answer;

    /// <summary>
    /// Not the message that clears the team: OnTeamLeft takes
    /// MSG_QX_FIGHT_ORD_TEAM_DATA_USER_LEAVE_R, so storing this one leaves the team as it is.
    /// </summary>
    public MSG_QX_FIGHT_ORD_TEAM_LEAVE_R _msg_qx_fight_ord_team_leave_r = new();
    public void ReceiveFightOrdTeamLeave(MSG_QX_FIGHT_ORD_TEAM_LEAVE_R answer) => _msg_qx_fight_ord_team_leave_r = answer;

    public MSG_QX_FIGHT_ORD_TEAM_KICK_USER_R _msg_qx_fight_ord_team_kick_user_r = new();
    public void ReceiveFightOrdTeamKickUser(MSG_QX_FIGHT_ORD_TEAM_KICK_USER_R answer) => _msg_qx_fight_ord_team_kick_user_r = answer;

    public MSG_QX_FIGHT_ORD_TEAM_TRAN_OWNER_R _msg_qx_fight_ord_team_tran_owner_r = new();
    public void ReceiveFightOrdTeamTranOwner(MSG_QX_FIGHT_ORD_TEAM_TRAN_OWNER_R answer) => _msg_qx_fight_ord_team_tran_owner_r = answer;

    public MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_R _msg_qx_fight_ord_team_set_model_r = new();
    public void ReceiveFightOrdTeamSetModel(MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_R answer) => _msg_qx_fight_ord_team_set_model_r = answer;

    public MSG_QX_FIGHT_ORD_TEAM_SET_MAP_R _msg_qx_fight_ord_team_set_map_r = new();
    public void ReceiveFightOrdTeamSetMap(MSG_QX_FIGHT_ORD_TEAM_SET_MAP_R answer) => _msg_qx_fight_ord_team_set_map_r = answer;

    /// <summary>
    /// Kept apart from the two answers above: receiving this one updates neither of their fields.
    /// OnTeam takes the team's map from teamInfo.wMapId instead.
    /// </summary>
    public MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_MAP_R _msg_qx_fight_ord_team_set_model_map_r = new();
    public void ReceiveFightOrdTeamSetModelMap(MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_MAP_R answer) => _msg_qx_fight_ord_team_set_model_map_r = answer;

    public MSG_QX_FIGHT_ORD_TEAM_CHANGE_ZY_R _msg_qx_fight_ord_team_change_zy_r = new();
    public void ReceiveFightOrdTeamChangeZy(MSG_QX_FIGHT_ORD_TEAM_CHANGE_ZY_R answer) => _msg_qx_fight_ord_team_change_zy_r = answer;

    public MSG_QX_FIGHT_ORD_TEAM_SET_READY_R _msg_qx_fight_ord_team_set_ready_r = new();
    public void ReceiveFightOrdTeamSetReady(MSG_QX_FIGHT_ORD_TEAM_SET_READY_R answer) => _msg_qx_fight_ord_team_set_ready_r = answer;

    /// <summary>
    /// Receiving this does not reset _msg_qx_fight_ord_team_set_ready_r, so the two fields together
    /// do not tell which answer came last.
    /// </summary>
    public MSG_QX_FIGHT_ORD_TEAM_CANCEL_READY_R _msg_qx_fight_ord_team_cancel_ready_r = new();
    public void ReceiveFightOrdTeamCancelReady(MSG_QX_FIGHT_ORD_TEAM_CANCEL_READY_R answer) => _msg_qx_fight_ord_team_cancel_ready_r = answer;

    public MSG_QX_FIGHT_ORD_TEAM_FIGHT_R _msg_qx_fight_ord_team_fight_r = new();
    public void ReceiveFightOrdTeamFight(MSG_QX_FIGHT_ORD_TEAM_FIGHT_R answer) => _msg_qx_fight_ord_team_fight_r = answer;

    /// <summary>
    /// Can arrive again during a battle, after a lost connection or a restart. OnRoom then replaces
    /// the room and users, but does not play the voice again.
    /// </summary>
    public MSG_QX_FIGHT_ORD_ROOM_DATA_INFO_R _msg_qx_fight_ord_room_data_info_r = new();
    public void ReceiveFightOrdRoomDataInfo(MSG_QX_FIGHT_ORD_ROOM_DATA_INFO_R answer) => _msg_qx_fight_ord_room_data_info_r = answer;

    public MSG_QX_FIGHT_ORD_ROOM_DATA_ROBOT_R _msg_qx_fight_ord_room_data_robot_r = new();
    public void ReceiveFightOrdRoomDataRobot(MSG_QX_FIGHT_ORD_ROOM_DATA_ROBOT_R answer) => _msg_qx_fight_ord_room_data_robot_r = answer;

    /// <summary>
    /// BattleCall.Hear keeps its own reference to a message of this type and opens the battle from
    /// that, so changing this field does not redirect a waiting call.
    /// </summary>
    public MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R _msg_qx_fight_ord_room_data_fight_r = new();
    public void ReceiveFightOrdRoomDataFight(MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R answer) => _msg_qx_fight_ord_room_data_fight_r = answer;

    /// <summary>
    /// OnRoomLeft compares nLeaveId of such a message with the player's own id, and empties the
    /// list of pilots only if they match.
    /// </summary>
    public MSG_QX_FIGHT_ORD_ROOM_DATA_USER_LEAVE_R _msg_qx_fight_ord_room_data_user_leave_r = new();
    public void ReceiveFightOrdRoomDataUserLeave(MSG_QX_FIGHT_ORD_ROOM_DATA_USER_LEAVE_R answer) => _msg_qx_fight_ord_room_data_user_leave_r = answer;

    public MSG_QX_FIGHT_ORD_ROOM_USER_LEAVE_R _msg_qx_fight_ord_room_user_leave_r = new();
    public void ReceiveFightOrdRoomUserLeave(MSG_QX_FIGHT_ORD_ROOM_USER_LEAVE_R answer) => _msg_qx_fight_ord_room_user_leave_r = answer;
}
