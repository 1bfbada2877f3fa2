namespace Saltwing.Game;

/// <summary>What the server last told of the ranked season.</summary>
public sealed partial class BasicRankProxy : Singleton<BasicRankProxy>
{
    /// <summary>All levels of the season with their prizes.</summary>
    public MSG_QX_RANK_DBDATA_LEVEL_R? msg_qx_rank_dbdata_level_r { get; set; }

    /// <summary>Where the player stands; rank 0 out of season.</summary>
    public MSG_QX_RANK_DATA_USER_SEASON_R? msg_qx_rank_data_user_season_r { get; set; }

    /// <summary>The last ranked battle, until its result was shown.</summary>
    public MSG_QX_RANK_GAMEOVER_R? msg_qx_rank_gameover_r { get; set; }
}
