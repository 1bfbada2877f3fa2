/*
 * Handles messages about ranked teams: each is stored in its field, and most are then announced to
 * the screens by an event. News about the team and its members changes the team data directly.
 * Answers to the player's own requests go through Tell, which shows the result and returns whether
 * the request succeeded. Storing comes before posting, so that listeners find the new data in the
 * fields.
 */
using static Saltwing.Game.Answering;

namespace Saltwing.Game;

public sealed partial class BasicRankProxy
{
    public void ReceiveRankTeamDataInfo(MSG_QX_RANK_TEAM_DATA_INFO_R answer)
    {
        // Read before the new team data is stored, so that HearTeam learns whether a search was
        // running before this message.
        bool searched = GameDataManager.IsSearching;
        _msg_qx_rank_team_data_info_r = answer;
        BattleAhead.PrepareForTeam(answer.teamInfo.wMapId);
        Post(DATA_REFRESH_RANK_TEAM_DATA_INFO);
        // Passes the name of the first member who is offline, or null if all are online.
        BattleCall.HearTeam(searched, answer.ltUser.Find(static user => user.byOnline == 0)?.strNick);
    }

    public void ReceiveRankTeamDataUserLeave(MSG_QX_RANK_TEAM_DATA_USER_LEAVE_R answer)
    {
        _msg_qx_rank_team_data_user_leave_r = answer;
        // if the player has changed to another team, its data follows at once
        if (answer.nLeaveId == GameDataManager.basicPlayerInfo.nUserId)
            _msg_qx_rank_team_data_info_r = new();
        Post(DATA_REFRESH_RANK_TEAM_LEAVE_COM_DATA);
        // Looks at the leave message stored above. A player who left by choice, or another
        // member's leaving, ends here without a tip.
        if (!IsTakenOut)
            return;
        // the player may be at the loadouts, from where the way back would open the old team
        UIWindowManager.Instance.Forget<QualifyingRoomView>();
        NoticeMgr.Instance.ShowTip(I18n.Translate("room/removed"));
    }

    /// <summary>Whether the last member who left was this player, removed by the leader.</summary>
    internal bool IsTakenOut => _msg_qx_rank_team_data_user_leave_r is var left && left.nLeaveId == GameDataManager.basicPlayerInfo.nUserId
        && left.nLeaveType == (int)MSG_QX_RANK_TEAM_DATA_USER_LEAVE_R._LEAVE.KICKLEAVE;

    public MSG_QX_RANK_TEAM_DATA_USER_INV_R _msg_qx_rank_team_data_user_inv_r = new();

    public void ReceiveRankTeamDataUserInv(MSG_QX_RANK_TEAM_DATA_USER_INV_R answer)
    {
        _msg_qx_rank_team_data_user_inv_r = answer;
        // Converts the invitation to the common form and marks it as ranked. Model and map are 16
        // bits wide there, so their ids must not exceed 65535.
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

    public MSG_QX_RANK_TEAM_DATA_PIPEI_TIMEOUT_R _msg_qx_rank_team_data_pipei_timeout_r = new();

    public void ReceiveRankTeamDataPipeiTimeout(MSG_QX_RANK_TEAM_DATA_PIPEI_TIMEOUT_R answer)
    {
        _msg_qx_rank_team_data_pipei_timeout_r = answer;
        Post(DATA_REFRESH_RANK_TEAM_PIPEI_TIMEOUT_R_DATA);
    }

    public MSG_QX_RANK_TEAM_CREATE_R _msg_qx_rank_team_create_r = new();

    public void ReceiveRankTeamCreate(MSG_QX_RANK_TEAM_CREATE_R answer)
    {
        bool created = Tell(_msg_qx_rank_team_create_r = answer, answer.nLevel);
        // A refusal with ERR_LEVEL is only shown to the player. Success and the other errors also
        // post the event, and created tells them apart.
        if (answer.e != MSG_QX_RANK_TEAM_CREATE_R._ERR.ERR_LEVEL)
            Post(DATA_REFRESH_RANK_TEAM_CREATE, created);
    }

    public MSG_QX_RANK_TEAM_ENTER_R _msg_qx_rank_team_enter_r = new();

    public void ReceiveRankTeamEnter(MSG_QX_RANK_TEAM_ENTER_R answer)
    {
        UIWindowManager windows = UIWindowManager.Instance;
        if (!Tell(_msg_qx_rank_team_enter_r = answer, answer.nLevel))
        {
            // a room that was lost with the connection has waited for this answer
            Post(ReceiveMsg.DATA_REFRESH_TEAM_INFO, GameDataManager.basicTeamDataInfo.Users.Count > 0);
            return;
        }
        // A ranked room that is already open is told to update itself. Without the return it would
        // be closed and opened again.
        if (windows.IsWindowOpen<QualifyingRoomView>())
        {
            Post(DATA_REFRESH_RANK_IN_SCENE);
            return;
        }
        // The current window makes way only after a successful answer, so a refusal leaves the
        // player where they were.
        windows.CloseCurrent();
        // the way back would create a new room
        windows.Forget<RoomMainView>();
        windows.OpenWindow<QualifyingRoomView>(null, false);
    }

    public MSG_QX_RANK_TEAM_LEAVE_R _msg_qx_rank_team_leave_r = new();

    /// <summary>Clears the team and the last result even after an error, because the player wants to leave ranked play.</summary>
    public void ReceiveRankTeamLeave(MSG_QX_RANK_TEAM_LEAVE_R answer)
    {
        _msg_qx_rank_team_leave_r = answer;
        _msg_qx_rank_team_data_info_r = new();
        // Null, unlike the empty messages in the other fields, means that there is no result.
        _msg_qx_rank_gameover_r = null;
        Post(DATA_REFRESH_RANK_TEAM_LEAVE_DATA);
    }

    public MSG_QX_RANK_TEAM_KICK_USER_R _msg_qx_rank_team_kick_user_r = new();
    public void ReceiveRankTeamKickUser(MSG_QX_RANK_TEAM_KICK_USER_R answer) =>
        TellAll(_msg_qx_rank_team_kick_user_r = answer, DATA_REFRESH_RANK_TEAM_KICK_USER);

    public MSG_QX_RANK_TEAM_TRAN_OWNER_R _msg_qx_rank_team_tran_owner_r = new();
    public void ReceiveRankTeamTranOwner(MSG_QX_RANK_TEAM_TRAN_OWNER_R answer) =>
        TellAll(_msg_qx_rank_team_tran_owner_r = answer, DATA_REFRESH_RANK_TEAM_TRAN_OWNER);

    public MSG_QX_RANK_TEAM_SET_READY_R _msg_qx_rank_team_set_ready_r = new();
    public void ReceiveRankTeamSetReady(MSG_QX_RANK_TEAM_SET_READY_R answer) =>
        TellAll(_msg_qx_rank_team_set_ready_r = answer, DATA_REFRESH_RANK_TEAM_READY_USER, TimeUtil.FormatServerMinute(answer.nTaoPao));

    public MSG_QX_RANK_TEAM_CANCEL_READY_R _msg_qx_rank_team_cancel_ready_r = new();
    public void ReceiveRankTeamCancelReady(MSG_QX_RANK_TEAM_CANCEL_READY_R answer) =>
        TellAll(_msg_qx_rank_team_cancel_ready_r = answer, DATA_REFRESH_RANK_TEAM_CANCEL_READY_USER);

    public MSG_QX_RANK_TEAM_PIPEI_R _msg_qx_rank_team_pipei_r = new();
    public void ReceiveRankTeamPipei(MSG_QX_RANK_TEAM_PIPEI_R answer)
    {
        // Success and failure need different events, so TellAll, which posts the same one for
        // both, does not fit here.
        if (Tell(_msg_qx_rank_team_pipei_r = answer, TimeUtil.FormatServerMinute(answer.nTaoPao)))
            Post(DATA_REFRESH_RANK_TEAM_PIPEI);
        else
            Post(ReceiveMsg.SEND_MATCH_ERROR);
    }

    public MSG_QX_RANK_TEAM_CANCEL_PIPEI_R _msg_qx_rank_team_cancel_pipei_r = new();
    public void ReceiveRankTeamCancelPipei(MSG_QX_RANK_TEAM_CANCEL_PIPEI_R answer) =>
        TellAll(_msg_qx_rank_team_cancel_pipei_r = answer, DATA_REFRESH_RANK_CANCEL_TEAM_PIPEI);

    public MSG_QX_RANK_TEAM_INV_FRIEND_R _msg_qx_rank_team_inv_friend_r = new();
    /// <summary>
    /// Only shows the result. The team does not change by an invitation, so no event is posted.
    /// </summary>
    public void ReceiveRankTeamInvFriend(MSG_QX_RANK_TEAM_INV_FRIEND_R answer) => Tell(_msg_qx_rank_team_inv_friend_r = answer);

    /// <summary>Shows the result to the player and posts the event, also after an error.</summary>
    static void TellAll(IResult answer, string screens, params ReadOnlySpan<object?> arguments)
    {
        // The result of Tell is dropped, so listeners must check the stored answer for an error
        // themselves. Callers assign their field within the argument, which stores the answer
        // before the event goes out.
        Tell(answer, arguments);
        Post(screens);
    }
}
