using static Saltwing.Game.Answering;

namespace Saltwing.Game;

public sealed partial class BasicRankProxy
{
    public void ReceiveRankTeamDataInfo(MSG_QX_RANK_TEAM_DATA_INFO_R answer)
    {
        msg_qx_rank_team_data_info_r = answer;
        Post(DATA_REFRESH_RANK_TEAM_DATA_INFO);
    }

    public void ReceiveRankTeamDataUserLeave(MSG_QX_RANK_TEAM_DATA_USER_LEAVE_R answer)
    {
        msg_qx_rank_team_data_user_leave_r = answer;
        Post(DATA_REFRESH_RANK_TEAM_LEAVE_COM_DATA);
    }

    public void ReceiveRankTeamDataUserInv(MSG_QX_RANK_TEAM_DATA_USER_INV_R answer) => new InviteData
    {
        userId = answer.m_nUserId,
        nTeamId = answer.nTeamId,
        wModelId = (ushort)answer.nModelId,
        wMapId = (ushort)answer.nMapId,
        strNick = answer.strNick,
        nCTimer = answer.nCTimer,
        curInviteType = RoomMatchType.RANK_TYPE,
    }.Receive();

    public void ReceiveRankTeamDataPipeiTimeout(MSG_QX_RANK_TEAM_DATA_PIPEI_TIMEOUT_R answer) => Post(DATA_REFRESH_RANK_TEAM_PIPEI_TIMEOUT_R_DATA);

    public void ReceiveRankTeamCreate(MSG_QX_RANK_TEAM_CREATE_R answer)
    {
        bool created = Tell(answer, answer.nLevel);
        if (answer.e != MSG_QX_RANK_TEAM_CREATE_R._ERR.ERR_LEVEL)
            Post(DATA_REFRESH_RANK_TEAM_CREATE, created);
    }

    public void ReceiveRankTeamEnter(MSG_QX_RANK_TEAM_ENTER_R answer)
    {
        UIWindowManager windows = UIWindowManager.Instance;
        if (!Tell(answer, answer.nLevel) || windows.IsWindowOpen<QualifyingRoomView>())
            return;
        windows.CloseCurrent();
        windows.OpenWindow<QualifyingRoomView>(null, false);
    }

    /// <summary>Whatever the result: who leaves wants no ranked play any more.</summary>
    public void ReceiveRankTeamLeave(MSG_QX_RANK_TEAM_LEAVE_R answer)
    {
        msg_qx_rank_team_data_info_r = new();
        msg_qx_rank_gameover_r = null;
        Post(DATA_REFRESH_RANK_TEAM_LEAVE_DATA);
    }

    public void ReceiveRankTeamKickUser(MSG_QX_RANK_TEAM_KICK_USER_R answer) => Tell(answer);

    public void ReceiveRankTeamTranOwner(MSG_QX_RANK_TEAM_TRAN_OWNER_R answer) => Tell(answer);

    public void ReceiveRankTeamSetReady(MSG_QX_RANK_TEAM_SET_READY_R answer) => Tell(answer, TimeUtil.FormatServerMinute(answer.nTaoPao));

    public void ReceiveRankTeamCancelReady(MSG_QX_RANK_TEAM_CANCEL_READY_R answer) => Tell(answer);

    public void ReceiveRankTeamPipei(MSG_QX_RANK_TEAM_PIPEI_R answer) => Tell(answer, TimeUtil.FormatServerMinute(answer.nTaoPao));

    public void ReceiveRankTeamCancelPipei(MSG_QX_RANK_TEAM_CANCEL_PIPEI_R answer) => Tell(answer);

    public void ReceiveRankTeamInvFriend(MSG_QX_RANK_TEAM_INV_FRIEND_R answer) => Tell(answer);
}
