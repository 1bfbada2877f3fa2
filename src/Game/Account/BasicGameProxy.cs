namespace Saltwing.Game;

/// <summary>Latest messages of the game server about the player's account and goods. A field holds the last message of its kind.
/// Nullable fields are null until a message has come.</summary>
public sealed partial class BasicGameProxy : ServerState<BasicGameProxy>
{
    // Events posted on BroadcastMsg.
    public const string MSG_QX_GAME_REWARD_LIST_R = nameof(MSG_QX_GAME_REWARD_LIST_R);
    public const string MSG_QX_USE_BOX_R = nameof(MSG_QX_USE_BOX_R);
    public const string MSG_QX_GOLD_LIMIT = nameof(MSG_QX_GOLD_LIMIT);
    public const string MSG_QX_GOLD_LOTTERY = nameof(MSG_QX_GOLD_LOTTERY);
    public const string MSG_QX_GAME_CZ_FIRST = nameof(MSG_QX_GAME_CZ_FIRST);
    public const string MSG_FIGHT_OVER = nameof(MSG_FIGHT_OVER);
    public const string MSG_FORCE = nameof(MSG_FORCE);

    /// <summary>Profile of the player that was requested last.</summary>
    public MSG_QX_GAME_GET_USERINFO_R userInfo = new();

    /// <summary>Rewards that were not shown yet.</summary>
    public MSG_QX_GAME_REWARD_LIST_R? _msg_qx_game_reward_list_r;

    /// <summary>Result of the last battle between players, until it was shown.</summary>
    public MSG_QX_GAME_FIGHTOVER_R? fightOver;

    /// <summary>The plane of that battle as it was before.</summary>
    public MSG_QX_GAME_UPDATE_PLANE_R? lastPlaneData;

    /// <summary>Gold that battles may still bring today.</summary>
    public MSG_QX_GAME_DATA_LGLOD_LIMIT_R? goldLimit;

    public MSG_QX_GAME_USER_DATA_LOTTERY_R? goldLotteryData;

    /// <summary>Whether the offer for a first purchase is still open.</summary>
    public MSG_QX_GAME_CZ_FIRST_R? firstRData;

    public MSG_QX_GAME_DATA_FORCE_R? forceData;

    /// <summary>Keeps everything at a new login: unseen news must not get lost, and every other message replaces the one before.</summary>
    protected override void BeginAnew() { }
}
