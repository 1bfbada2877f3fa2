namespace Saltwing.Game;

/// <summary>What the game server last told of the player's account and goods. A field holds the last message of its kind; those that
/// start empty have readers who ask whether anything came.</summary>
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

    /// <summary>The player whose card was asked for last.</summary>
    public MSG_QX_GAME_GET_USERINFO_R userInfo = new();

    /// <summary>Rewards that were not shown yet.</summary>
    public MSG_QX_GAME_REWARD_LIST_R? _msg_qx_game_reward_list_r;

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
