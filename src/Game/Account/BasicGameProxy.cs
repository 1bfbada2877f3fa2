namespace Saltwing.Game;

/// <summary>What the game server last told of the player's account, goods and progress. A field holds the last message
/// of its kind; those that start empty have readers who ask whether anything came.</summary>
public sealed partial class BasicGameProxy : ServerState<BasicGameProxy>
{
    // What it tells on BroadcastMsg.
    public const string MSG_QX_GAME_REWARD_LIST_R = nameof(MSG_QX_GAME_REWARD_LIST_R);
    public const string MSG_QX_USE_BOX_R = nameof(MSG_QX_USE_BOX_R);
    public const string MSG_QX_GOLD_LIMIT = nameof(MSG_QX_GOLD_LIMIT);
    public const string MSG_QX_GOLD_LOTTERY = nameof(MSG_QX_GOLD_LOTTERY);
    public const string MSG_QX_GAME_CZ_FIRST = nameof(MSG_QX_GAME_CZ_FIRST);
    public const string MSG_FIGHT_OVER = nameof(MSG_FIGHT_OVER);
    public const string MSG_FORCE = nameof(MSG_FORCE);

    public MSG_QX_GAME_USER_LOGIN_R msg_qx_game_user_login_r = new();
    public MSG_QX_GAME_USER_RAND_NICK_R msg_qx_game_user_rand_nick_r = new();
    public MSG_QX_GAME_USER_CHECK_NICK_R msg_qx_game_user_check_nick_r = new();
    public MSG_QX_GAME_USER_CREATE_ROLE_R msg_qx_game_user_create_role_r = new();
    public MSG_QX_GAME_USER_MODIFY_NICK_R msg_qx_game_user_modify_nick_r = new();
    public MSG_QX_GAME_USER_DATA_GOLD_DIA_R msg_qx_game_user_data_gold_dia_r = new();
    public MSG_QX_GAME_USER_DISCONNECT_R msg_qx_game_user_disconnect_r = new();
    public MSG_QX_GAME_PING_R msg_qx_game_ping_r = new();

    public MSG_QX_GAME_DBDATA_EVENT_R msg_qx_game_dbdata_event_r = new();
    public MSG_QX_GAME_DBDATA_EVENT_SID_R msg_qx_game_dbdata_event_sid_r = new();
    public MSG_QX_GAME_DBDATA_ROLL_R msg_qx_game_dbdata_roll_r = new();
    public MSG_QX_GAME_DBDATA_SHOP_R msg_qx_game_dbdata_shop_r = new();
    public MSG_QX_GAME_DBDATA_SHOP_MENU_R msg_qx_game_dbdata_shop_menu_r = new();
    public MSG_QX_GAME_DBDATA_SHOP_LIST_R msg_qx_game_dbdata_shop_list_r = new();
    public MSG_QX_GAME_DBDATA_THEME_RANGE_R msg_qx_game_dbdata_theme_range_r = new();

    public MSG_QX_GAME_DATA_USERINFO_R msg_qx_game_data_userinfo_r = new();
    public MSG_QX_GAME_DATA_USER_VIPLEVEL_R msg_qx_game_data_user_viplevel_r = new();
    public MSG_QX_GAME_DATA_USER_GOLD_R msg_qx_game_data_user_gold_r = new();
    public MSG_QX_GAME_DATA_USER_DIA_R msg_qx_game_data_user_dia_r = new();
    public MSG_QX_GAME_DATA_USER_QIANDAO_R msg_qx_game_data_user_qiandao_r = new();
    public MSG_QX_GAME_DATA_USER_ICON_R msg_qx_game_data_user_icon_r = new();
    public MSG_QX_GAME_DATA_USER_AGE_R msg_qx_game_data_user_age_r = new();

    public MSG_QX_GAME_UPDATE_TASK_R msg_qx_game_update_task_r = new();
    public MSG_QX_GAME_DELETE_TASK_R msg_qx_game_delete_task_r = new();
    public MSG_QX_GAME_GET_TASK_R msg_qx_game_get_task_r = new();
    public MSG_QX_GAME_UPDATE_ITEM_R msg_qx_game_update_item_r = new();
    public MSG_QX_GAME_DATA_CHIP_PAGE_R msg_qx_game_data_chip_page_r = new();
    public MSG_QX_GAME_MODIFY_CHIP_PAGE_R msg_qx_game_modify_chip_page_r = new();
    public MSG_QX_GAME_CHIP_PAGE_EQUP_PLANE_R msg_qx_game_chip_page_equp_plane_r = new();
    public MSG_QX_GAME_UPDATE_PLANE_R msg_qx_game_update_plane_r = new();
    public MSG_QX_GAME_UPDATE_WEAPON_R msg_qx_game_update_weapon_r = new();
    public MSG_QX_GAME_DELETE_WEAPON_R msg_qx_game_delete_weapon_r = new();
    public MSG_QX_GAME_PLANE_GRADE_UP_R msg_qx_game_plane_grade_up_r = new();

    public MSG_QX_GAME_DATA_USER_GAMELEVEL_R msg_qx_game_data_user_gamelevel_r = new();
    public MSG_QX_GAME_USER_GAMELEVEL_R msg_qx_game_user_gamelevel_r = new();
    public MSG_QX_GAME_DATA_STAGE_R msg_qx_game_data_stage_r = new();
    public MSG_QX_GAME_USER_STAGE_R msg_qx_game_user_stage_r = new();
    public MSG_QX_GAME_DB_DATA_QIANDAO_R msg_qx_game_db_data_qiandao_r = new();
    public MSG_QX_GAME_DATA_QIANDAO_R msg_qx_game_data_qiandao_r = new();
    public MSG_QX_GAME_QIANDAO_R msg_qx_game_qiandao_r = new();

    /// <summary>Pictures on the shop's first page.</summary>
    public MSG_QX_GAME_DBDATA_SHOPSHOW_R shopShowData = new();

    /// <summary>The player whose card was asked for last.</summary>
    public MSG_QX_GAME_GET_USERINFO_R userInfo = new();

    /// <summary>Rewards that were not shown yet.</summary>
    public MSG_QX_GAME_REWARD_LIST_R? msg_qx_game_reward_list_r;

    /// <summary>What the last battle between players brought, until it was shown.</summary>
    public MSG_QX_GAME_FIGHTOVER_R? fightOver;

    /// <summary>The plane of that battle as it was before.</summary>
    public MSG_QX_GAME_UPDATE_PLANE_R? lastPlaneData;

    /// <summary>How much gold battles may still bring today.</summary>
    public MSG_QX_GAME_DATA_LGLOD_LIMIT_R? goldLimit;

    public MSG_QX_GAME_USER_DATA_LOTTERY_R? goldLotteryData;

    /// <summary>Whether the offer for a first purchase is still open.</summary>
    public MSG_QX_GAME_CZ_FIRST_R? firstRData;

    public MSG_QX_GAME_DATA_FORCE_R? forceData;

    /// <summary>News wait until they were seen; of everything else each message takes the place of the one before.</summary>
    protected override void BeginAnew() { }
}
