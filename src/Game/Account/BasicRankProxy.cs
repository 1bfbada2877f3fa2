namespace Saltwing.Game;

/// <summary>Ranked play: the season, the player's rank and the ranked team. A field holds the last message of its kind.</summary>
public sealed partial class BasicRankProxy : ServerState<BasicRankProxy>
{
    // Events posted on BroadcastMsg.
    public const string DATA_REFRESH_RANK_IN_SCENE = nameof(DATA_REFRESH_RANK_IN_SCENE);
    public const string DATA_REFRESH_RANK_TEAM_CREATE = nameof(DATA_REFRESH_RANK_TEAM_CREATE); // bool ok
    public const string DATA_REFRESH_RANK_TEAM_DATA_INFO = nameof(DATA_REFRESH_RANK_TEAM_DATA_INFO);
    public const string DATA_REFRESH_RANK_TEAM_PIPEI = nameof(DATA_REFRESH_RANK_TEAM_PIPEI);
    public const string DATA_REFRESH_RANK_CANCEL_TEAM_PIPEI = nameof(DATA_REFRESH_RANK_CANCEL_TEAM_PIPEI);
    public const string DATA_REFRESH_RANK_TEAM_TRAN_OWNER = nameof(DATA_REFRESH_RANK_TEAM_TRAN_OWNER);
    public const string DATA_REFRESH_RANK_TEAM_KICK_USER = nameof(DATA_REFRESH_RANK_TEAM_KICK_USER);
    public const string DATA_REFRESH_RANK_TEAM_READY_USER = nameof(DATA_REFRESH_RANK_TEAM_READY_USER);
    public const string DATA_REFRESH_RANK_TEAM_CANCEL_READY_USER = nameof(DATA_REFRESH_RANK_TEAM_CANCEL_READY_USER);
    public const string DATA_REFRESH_RANK_TEAM_DATA = nameof(DATA_REFRESH_RANK_TEAM_DATA);
    public const string DATA_REFRESH_RANK_TEAM_SELF_DATA = nameof(DATA_REFRESH_RANK_TEAM_SELF_DATA);
    public const string DATA_REFRESH_RANK_TEAM_LEAVE_DATA = nameof(DATA_REFRESH_RANK_TEAM_LEAVE_DATA);
    public const string DATA_REFRESH_RANK_TEAM_LEAVE_COM_DATA = nameof(DATA_REFRESH_RANK_TEAM_LEAVE_COM_DATA);
    public const string DATA_REFRESH_RANK_TEAM_TIME_DATA = nameof(DATA_REFRESH_RANK_TEAM_TIME_DATA);
    public const string DATA_REFRESH_RANK_TEAM_RESULT_DATA = nameof(DATA_REFRESH_RANK_TEAM_RESULT_DATA);
    public const string DATA_REFRESH_RANK_TEAM_PIPEI_TIMEOUT_R_DATA = nameof(DATA_REFRESH_RANK_TEAM_PIPEI_TIMEOUT_R_DATA);
    public const string Rank_Taopao = nameof(Rank_Taopao);

    public MSG_QX_RANK_TEAM_DATA_INFO_R _msg_qx_rank_team_data_info_r = new();
    public MSG_QX_RANK_TEAM_DATA_USER_LEAVE_R _msg_qx_rank_team_data_user_leave_r = new();

    /// <summary>All levels of the season with their prizes.</summary>
    public MSG_QX_RANK_DBDATA_LEVEL_R _msg_qx_rank_dbdata_level_r = new();

    public MSG_QX_RANK_DBDATA_SEASON_R _msg_qx_rank_dbdata_season_r = new();

    /// <summary>The player's rank and points. The rank is 0 when there is no season.</summary>
    public MSG_QX_RANK_DATA_USER_SEASON_R _msg_qx_rank_data_user_season_r = new();

    /// <summary>Seasons in which the player has fought, and those since the login, by number. The server sends all of them, the current one last.</summary>
    public readonly SortedDictionary<int, (MSG_QX_RANK_DATA_USER_SEASON_R Standing, MSG_QX_RANK_DBDATA_SEASON_R Days)> seasons = [];

    /// <summary>Result of the last ranked battle, until it was shown.</summary>
    public MSG_QX_RANK_GAMEOVER_R? _msg_qx_rank_gameover_r;

    /// <summary>Penalty for leaving a ranked battle.</summary>
    public MSG_QX_RANK_TAOPAO_R _msg_qx_rank_taopao_r = new();

    /// <summary>Points and level before the last change; level −1 until the first change after the start of the game.</summary>
    public int oldRankNum, oldLevel = -1;

    /// <summary>Keeps the last result and the old rank, because they may not have been shown yet.</summary>
    protected override void BeginAnew()
    {
        seasons.Clear();
        _msg_qx_rank_team_data_info_r = new();
    }
}
