namespace Saltwing.Game;

/// <summary>Ranked play: the season and the player's place in it, the ranked team, the room of the next battle. A field
/// holds the last message of its kind.</summary>
public sealed partial class BasicRankProxy : ServerState<BasicRankProxy>
{
    public MSG_QX_RANK_TEAM_DATA_INFO_R msg_qx_rank_team_data_info_r = new();
    public MSG_QX_RANK_TEAM_DATA_USER_LEAVE_R msg_qx_rank_team_data_user_leave_r = new();
    public MSG_QX_RANK_TEAM_DATA_USER_INV_R msg_qx_rank_team_data_user_inv_r = new();
    public MSG_QX_RANK_TEAM_CREATE_R msg_qx_rank_team_create_r = new();
    public MSG_QX_RANK_TEAM_ENTER_R msg_qx_rank_team_enter_r = new();
    public MSG_QX_RANK_TEAM_LEAVE_R msg_qx_rank_team_leave_r = new();
    public MSG_QX_RANK_TEAM_KICK_USER_R msg_qx_rank_team_kick_user_r = new();
    public MSG_QX_RANK_TEAM_TRAN_OWNER_R msg_qx_rank_team_tran_owner_r = new();
    public MSG_QX_RANK_TEAM_SET_READY_R msg_qx_rank_team_set_ready_r = new();
    public MSG_QX_RANK_TEAM_CANCEL_READY_R msg_qx_rank_team_cancel_ready_r = new();
    public MSG_QX_RANK_TEAM_PIPEI_R msg_qx_rank_team_pipei_r = new();
    public MSG_QX_RANK_TEAM_CANCEL_PIPEI_R msg_qx_rank_team_cancel_pipei_r = new();
    public MSG_QX_RANK_TEAM_INV_FRIEND_R msg_qx_rank_team_inv_friend_r = new();
    public MSG_QX_RANK_TEAM_DATA_PIPEI_TIMEOUT_R msg_qx_rank_team_data_pipei_timeout_r = new();

    public MSG_QX_RANK_ROOM_DATA_INFO_R msg_qx_rank_room_data_info_r = new();
    public MSG_QX_RANK_ROOM_DATA_USER_LEAVE_R msg_qx_rank_room_data_user_leave_r = new();
    public MSG_QX_RANK_ROOM_DATA_FIGHT_R msg_qx_rank_room_data_fight_r = new();
    public MSG_QX_RANK_ROOM_DATA_LEFT_TIME_R msg_qx_rank_room_data_left_time_r = new();
    public MSG_QX_RANK_ROOM_DATA_RELOGIN_R msg_qx_rank_room_data_relogin_r = new();

    /// <summary>All levels of the season with their prizes.</summary>
    public MSG_QX_RANK_DBDATA_LEVEL_R msg_qx_rank_dbdata_level_r = new();

    public MSG_QX_RANK_DBDATA_SEASON_R msg_qx_rank_dbdata_season_r = new();

    /// <summary>Where the player stands; rank 0 out of season.</summary>
    public MSG_QX_RANK_DATA_USER_SEASON_R msg_qx_rank_data_user_season_r = new();

    /// <summary>Those in which the player has fought, by their numbers. The server tells them all, the present one last.</summary>
    public readonly SortedDictionary<int, (MSG_QX_RANK_DATA_USER_SEASON_R Standing, MSG_QX_RANK_DBDATA_SEASON_R Days)> seasons = [];

    /// <summary>The last ranked battle, until its result was shown.</summary>
    public MSG_QX_RANK_GAMEOVER_R? msg_qx_rank_gameover_r;

    /// <summary>What running away has cost.</summary>
    public MSG_QX_RANK_TAOPAO_R msg_qx_rank_taopao_r = new();

    /// <summary>Points and level before the last change; level −1 before the season is known.</summary>
    public int oldRankNum, oldLevel = -1;
}
