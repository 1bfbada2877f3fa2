/*
 * Sends the actions of a ranked team to the server, from creating it to searching for opponents.
 * The methods neither wait for an answer nor touch the stored team in
 * _msg_qx_rank_team_data_info_r, so a caller must not expect a change right after the call.
 */
namespace Saltwing.Game;

public sealed partial class BasicRankProxy
{
    public void SendRankTeamCreate() => TcpManager.SendMsg(new MSG_QX_RANK_TEAM_CREATE());

    public void SendRankTeamEnter(int team) => TcpManager.SendMsg(new MSG_QX_RANK_TEAM_ENTER { nTeamId = team });

    public void SendRankTeamLeave() => TcpManager.SendMsg(new MSG_QX_RANK_TEAM_LEAVE());

    public void SendRankTeamKickUser(MSG_QX_RANK_TEAM_KICK_USER request) => TcpManager.SendMsg(request);

    public void SendRankTeamTranOwner(MSG_QX_RANK_TEAM_TRAN_OWNER request) => TcpManager.SendMsg(request);

    public void SendRankTeamSetReady() => TcpManager.SendMsg(new MSG_QX_RANK_TEAM_SET_READY());

    public void SendRankTeamCancelReady() => TcpManager.SendMsg(new MSG_QX_RANK_TEAM_CANCEL_READY());

    /// <summary>Starts the search for opponents.</summary>
    public void SendRankTeamPipei() => TcpManager.SendMsg(new MSG_QX_RANK_TEAM_PIPEI());

    public void SendRankTeamCancelPipei() => TcpManager.SendMsg(new MSG_QX_RANK_TEAM_CANCEL_PIPEI());

    /// <summary>
    /// Sets only the id of the invited player; the request does not name the team.
    /// </summary>
    public void SendRankTeamInvFriend(int user) => TcpManager.SendMsg(new MSG_QX_RANK_TEAM_INV_FRIEND { nInvId = user });
}
