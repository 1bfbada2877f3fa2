namespace Saltwing.Game;

public sealed partial class BasicRankProxy
{
    public void ReceiveRankTeamDataInfo(MSG_QX_RANK_TEAM_DATA_INFO_R answer)
    {
        msg_qx_rank_team_data_info_r = answer;
        Answering.Post(DATA_REFRESH_RANK_TEAM_DATA_INFO);
    }

    public void ReceiveRankTeamDataUserLeave(MSG_QX_RANK_TEAM_DATA_USER_LEAVE_R answer)
    {
        msg_qx_rank_team_data_user_leave_r = answer;
        Answering.Post(DATA_REFRESH_RANK_TEAM_LEAVE_COM_DATA);
    }

    public void ReceiveRankTeamDataUserInv(MSG_QX_RANK_TEAM_DATA_USER_INV_R answer)
    {
        msg_qx_rank_team_data_user_inv_r = answer;
        new InviteData
        {
            userId = answer.m_nUserId,
            nTeamId = answer.nTeamId,
            wModelId = (ushort)answer.nModelId,
            wMapId = (ushort)answer.nMapId,
            nInvId = answer.nInvId,
            strNick = answer.strNick,
            nLevel = answer.nLevel,
            nIcon = answer.nIcon,
            nCTimer = answer.nCTimer,
            curInviteType = RoomMatchType.RANK_TYPE,
        }.Receive();
    }

    public void ReceiveRankTeamDataPipeiTimeout(MSG_QX_RANK_TEAM_DATA_PIPEI_TIMEOUT_R answer) =>
        Answering.Post(DATA_REFRESH_RANK_TEAM_PIPEI_TIMEOUT_R_DATA);

    public void ReceiveRankTeamCreate(MSG_QX_RANK_TEAM_CREATE_R answer)
    {
        msg_qx_rank_team_create_r = answer;
        bool created = Answering.Tell(answer, answer.nLevel);
        if (answer.e != MSG_QX_RANK_TEAM_CREATE_R._ERR.ERR_LEVEL)
            Answering.Post(DATA_REFRESH_RANK_TEAM_CREATE, created);
    }

    public void ReceiveRankTeamEnter(MSG_QX_RANK_TEAM_ENTER_R answer)
    {
        msg_qx_rank_team_enter_r = answer;
        if (!Answering.Tell(answer, answer.nLevel))
            return;
        UIWindowManager windows = UIWindowManager.Instance;
        if (windows.IsWindowOpen("QualifyingRoomView"))
        {
            Answering.Post(DATA_REFRESH_RANK_IN_SCENE);
            return;
        }
        windows.CloseCurrent();
        windows.OpenWindow("QualifyingRoomView", null, false);
    }

    /// <summary>Whatever the result: who leaves wants no ranked play any more.</summary>
    public void ReceiveRankTeamLeave(MSG_QX_RANK_TEAM_LEAVE_R answer)
    {
        msg_qx_rank_team_leave_r = answer;
        GameDataManager.functionOpenType = PVP_TYPE.NONE;
        msg_qx_rank_gameover_r = null;
        Answering.Post(DATA_REFRESH_RANK_TEAM_LEAVE_DATA);
    }

    public void ReceiveRankTeamKickUser(MSG_QX_RANK_TEAM_KICK_USER_R answer)
    {
        msg_qx_rank_team_kick_user_r = answer;
        Answering.Tell(answer);
        Answering.Post(DATA_REFRESH_RANK_TEAM_KICK_USER);
    }

    public void ReceiveRankTeamTranOwner(MSG_QX_RANK_TEAM_TRAN_OWNER_R answer)
    {
        msg_qx_rank_team_tran_owner_r = answer;
        Answering.Tell(answer);
        Answering.Post(DATA_REFRESH_RANK_TEAM_TRAN_OWNER);
    }

    // The room's screen reads these results itself.

    public void ReceiveRankTeamSetReady(MSG_QX_RANK_TEAM_SET_READY_R answer)
    {
        msg_qx_rank_team_set_ready_r = answer;
        Answering.Post(DATA_REFRESH_RANK_TEAM_READY_USER);
    }

    public void ReceiveRankTeamCancelReady(MSG_QX_RANK_TEAM_CANCEL_READY_R answer)
    {
        msg_qx_rank_team_cancel_ready_r = answer;
        Answering.Post(DATA_REFRESH_RANK_TEAM_CANCEL_READY_USER);
    }

    public void ReceiveRankTeamPipei(MSG_QX_RANK_TEAM_PIPEI_R answer)
    {
        msg_qx_rank_team_pipei_r = answer;
        if (Answering.Tell(answer, TimeUtil.FormatServerMinute(answer.nTaoPao)))
            Answering.Post(DATA_REFRESH_RANK_TEAM_PIPEI);
        else
            Answering.Post(ReceiveMsg.SEND_MATCH_ERROR);
    }

    public void ReceiveRankTeamCancelPipei(MSG_QX_RANK_TEAM_CANCEL_PIPEI_R answer)
    {
        msg_qx_rank_team_cancel_pipei_r = answer;
        Answering.Post(DATA_REFRESH_RANK_CANCEL_TEAM_PIPEI);
    }

    public void ReceiveRankTeamInvFriend(MSG_QX_RANK_TEAM_INV_FRIEND_R answer)
    {
        msg_qx_rank_team_inv_friend_r = answer;
        Answering.Tell(answer);
    }
}
