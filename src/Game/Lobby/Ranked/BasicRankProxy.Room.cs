using Room = qxmsg.MSG_QX_FIGHT_ORD_ROOM_DATA_INFO_R;

namespace Saltwing.Game;

public sealed partial class BasicRankProxy
{
    /// <summary>From here on a ranked battle is prepared like any other between players.</summary>
    public void ReceiveRankRoomDataInfo(MSG_QX_RANK_ROOM_DATA_INFO_R answer)
    {
        msg_qx_rank_room_data_info_r = answer;
        GameDataManager.basicRoomDataInfo.SetRoom(new()
        {
            nRoomId = answer.roomInfo.nRoomId,
            wModelId = answer.roomInfo.wModelId,
            wMapId = answer.roomInfo.wMapId,
            eStatus = answer.roomInfo.eStatus,
        });
        GameDataManager.basicRoomDataInfo.SetUsers([.. answer.ltUser.Select(user => new Room._USER
        {
            nUserId = user.nUserId,
            strNick = user.strNick,
            eZhenYing = user.eZhenYing,
            byOnline = user.byOnline,
            nLevel = user.nLevel,
            nVIPLevel = user.nVIPLevel,
            nCountryId = user.nCountryId,
            nIconId = user.nIconId,
            nPlaneId = user.nPlaneId,
            nPMissileId = user.nPMissileId,
            nPCannonId = user.nPCannonId,
            nPSkinId = user.nPSkinId,
            nRankLevel = user.nRankLevel,
        })]);
    }

    public void ReceiveRankRoomDataUserLeave(MSG_QX_RANK_ROOM_DATA_USER_LEAVE_R answer)
    {
        msg_qx_rank_room_data_user_leave_r = answer;
        GameDataManager.basicRoomDataInfo.Users.Clear();
    }

    public void ReceiveRankRoomDataFight(MSG_QX_RANK_ROOM_DATA_FIGHT_R answer)
    {
        msg_qx_rank_room_data_fight_r = answer;
        GameDataManager.functionOpenType = PVP_TYPE.RANK;
        ReopenRankFight();
    }

    /// <summary>The player came back while the own team's battle still runs.</summary>
    public void ReceiveRankRoomDataRelogin(MSG_QX_RANK_ROOM_DATA_RELOGIN_R answer) => NoticeMgr.inst.ShowNotice(
        I18n.Translate("notice/rejoinTitle"), I18n.Translate("notice/rejoin"), ReopenRankFight, SendRankTeamLeave);

    public void OpenMatchView(MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R fight) =>
        BasicFightProxy.Instance.ReceiveFightCall(fight);

    /// <summary>A game that was restarted does not know where the battle runs: it says so and leaves the team.</summary>
    void ReopenRankFight()
    {
        MSG_QX_RANK_ROOM_DATA_FIGHT_R fight = msg_qx_rank_room_data_fight_r;
        if (fight.nRoomId == 0)
        {
            NoticeMgr.inst.ShowTip(I18n.Translate("notice/cannotRejoin"));
            SendRankTeamLeave();
            return;
        }
        OpenMatchView(new()
        {
            nRoomId = fight.nRoomId,
            wRoomServicePort = fight.wRoomServicePort,
            strRoomServiceIP = fight.strRoomServiceIP,
            strRoomServiceURL = fight.strRoomServiceURL,
        });
    }
}
