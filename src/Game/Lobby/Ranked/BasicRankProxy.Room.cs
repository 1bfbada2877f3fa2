/*
 * Stores the latest message of each kind about ranked rooms and passes its content to the state
 * shared with ordinary rooms. Room data replaces the room and users in basicRoomDataInfo, while
 * the address of a fight and the offer to return go to BattleCall. The fields start as empty
 * messages, so readers find no null before the first answer.
 */
using Room = qxmsg.MSG_QX_FIGHT_ORD_ROOM_DATA_INFO_R;

namespace Saltwing.Game;

/// <summary>Messages about the rooms of ranked battles. They are converted to those of ordinary rooms, which the screens use.</summary>
public sealed partial class BasicRankProxy
{
    public MSG_QX_RANK_ROOM_DATA_INFO_R _msg_qx_rank_room_data_info_r = new();

    /// <summary>
    /// The two message families are separate types, so the values are copied one by one. A field
    /// that is not listed here keeps its default in the ordinary room.
    /// </summary>
    public void ReceiveRankRoomDataInfo(MSG_QX_RANK_ROOM_DATA_INFO_R answer)
    {
        _msg_qx_rank_room_data_info_r = answer;
        MSG_QX_RANK_ROOM_DATA_INFO_R._ROOM room = answer.roomInfo;
        GameDataManager.basicRoomDataInfo.SetRoom(new() { nRoomId = room.nRoomId, wModelId = room.wModelId, wMapId = room.wMapId, eStatus = room.eStatus });
        GameDataManager.basicRoomDataInfo.SetUsers([.. answer.ltUser.Select(user => new Room._USER
        {
            nUserId = user.nUserId, strNick = user.strNick, eZhenYing = user.eZhenYing, byOnline = user.byOnline, nLevel = user.nLevel,
            nVIPLevel = user.nVIPLevel,
            nCountryId = user.nCountryId, nIconId = user.nIconId, nPlaneId = user.nPlaneId, nPMissileId = user.nPMissileId, nPCannonId = user.nPCannonId,
            nPSkinId = user.nPSkinId, nRankLevel = user.nRankLevel,
        })]);
    }

    public MSG_QX_RANK_ROOM_DATA_FIGHT_R _msg_qx_rank_room_data_fight_r = new();

    public void ReceiveRankRoomDataFight(MSG_QX_RANK_ROOM_DATA_FIGHT_R answer)
    {
        // ReopenRankFight reads the stored message and takes no parameter, so this assignment must
        // come first.
        _msg_qx_rank_room_data_fight_r = answer;
        ReopenRankFight();
    }

    void ReopenRankFight()
    {
        MSG_QX_RANK_ROOM_DATA_FIGHT_R fight = _msg_qx_rank_room_data_fight_r;
        BattleCall.Instance.Hear(new()
        {
            nRoomId = fight.nRoomId, wRoomServicePort = fight.wRoomServicePort, strRoomServiceIP = fight.strRoomServiceIP,
            strRoomServiceURL = fight.strRoomServiceURL,
        });
    }

    public MSG_QX_RANK_ROOM_DATA_USER_LEAVE_R _msg_qx_rank_room_data_user_leave_r = new();

    public void ReceiveRankRoomDataUserLeave(MSG_QX_RANK_ROOM_DATA_USER_LEAVE_R answer)
    {
        _msg_qx_rank_room_data_user_leave_r = answer;
        // Empties the whole list, not only the entry of the one who left. The room itself stays
        // set.
        GameDataManager.basicRoomDataInfo.Users.Clear();
    }

    public MSG_QX_RANK_ROOM_DATA_LEFT_TIME_R _msg_qx_rank_room_data_left_time_r = new();
    /// <summary>
    /// Only stored. No event is posted, so a reader has to look at the field itself.
    /// </summary>
    public void ReceiveRankRoomDataLeftTime(MSG_QX_RANK_ROOM_DATA_LEFT_TIME_R answer) => _msg_qx_rank_room_data_left_time_r = answer;

    public MSG_QX_RANK_ROOM_DATA_RELOGIN_R _msg_qx_rank_room_data_relogin_r = new();

    /// <summary>Comes after the call into a battle that has already begun, ranked or not.</summary>
    public void ReceiveRankRoomDataRelogin(MSG_QX_RANK_ROOM_DATA_RELOGIN_R answer)
    {
        _msg_qx_rank_room_data_relogin_r = answer;
        // Passes nothing from the message on, so the offer rests on what BattleCall already knows.
        BattleCall.Instance.OfferReturn();
    }
}
