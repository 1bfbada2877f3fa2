/*
 * Names the lobby events that the proxies send, grouped by proxy. Each constant's value is its own
 * identifier, and it converts implicitly to a LobbyEvent when passed to BroadcastMsg. The bus has
 * one table keyed by that text, so the class plays no part in telling events apart: equal names in
 * two classes would be one event. An event without listeners is dropped silently.
 */
namespace Saltwing.Game;

// What the keepers of server state tell on BroadcastMsg. The classes themselves stand with the network.

public partial class BasicGameProxy
{
    public const string MSG_QX_GAME_REWARD_LIST_R = nameof(MSG_QX_GAME_REWARD_LIST_R);
    public const string MSG_QX_USE_BOX_R = nameof(MSG_QX_USE_BOX_R);
    public const string MSG_QX_GOLD_LIMIT = nameof(MSG_QX_GOLD_LIMIT);
    public const string MSG_QX_GOLD_LOTTERY = nameof(MSG_QX_GOLD_LOTTERY);
    public const string MSG_QX_GAME_CZ_FIRST = nameof(MSG_QX_GAME_CZ_FIRST);
    public const string MSG_FIGHT_OVER = nameof(MSG_FIGHT_OVER);
    public const string MSG_FORCE = nameof(MSG_FORCE);
}

public partial class BasicRankProxy
{
    /// <summary>
    /// Listeners must be a Callback of bool: the bus throws InvalidCastException when the argument
    /// types of an event and its listeners differ.
    /// </summary>
    public const string DATA_REFRESH_RANK_TEAM_CREATE = nameof(DATA_REFRESH_RANK_TEAM_CREATE); // bool ok
    public const string DATA_REFRESH_RANK_TEAM_DATA_INFO = nameof(DATA_REFRESH_RANK_TEAM_DATA_INFO);
    public const string DATA_REFRESH_RANK_TEAM_DATA = nameof(DATA_REFRESH_RANK_TEAM_DATA);
    public const string DATA_REFRESH_RANK_TEAM_SELF_DATA = nameof(DATA_REFRESH_RANK_TEAM_SELF_DATA);
    public const string DATA_REFRESH_RANK_TEAM_LEAVE_DATA = nameof(DATA_REFRESH_RANK_TEAM_LEAVE_DATA);
    public const string DATA_REFRESH_RANK_TEAM_LEAVE_COM_DATA = nameof(DATA_REFRESH_RANK_TEAM_LEAVE_COM_DATA);
    public const string DATA_REFRESH_RANK_TEAM_TIME_DATA = nameof(DATA_REFRESH_RANK_TEAM_TIME_DATA);
    public const string DATA_REFRESH_RANK_TEAM_PIPEI_TIMEOUT_R_DATA = nameof(DATA_REFRESH_RANK_TEAM_PIPEI_TIMEOUT_R_DATA);
    public const string Rank_Taopao = nameof(Rank_Taopao);
}

public partial class BasicTvProxy
{
    /// <summary>
    /// The prefix is part of the text, so this is a different event from MSG_QX_TV_GET_GK_RANK.
    /// </summary>
    public const string DATA_REFRESH_MSG_QX_TV_GET_GK_RANK = nameof(DATA_REFRESH_MSG_QX_TV_GET_GK_RANK);
}

public partial class BasicActProxy
{
    public const string DATA_REFRESH_ACTIVITY_ID = nameof(DATA_REFRESH_ACTIVITY_ID);
    public const string DATA_REFRESH_ACTIVITY_DATA = nameof(DATA_REFRESH_ACTIVITY_DATA);
    public const string DATA_REFRESH_ACTIVITY_PLAYER_GET_BACK = nameof(DATA_REFRESH_ACTIVITY_PLAYER_GET_BACK);
    public const string DATA_REFRESH_ACTIVITY_PLAYER_DATA_BACK = nameof(DATA_REFRESH_ACTIVITY_PLAYER_DATA_BACK);
    public const string DATA_REFRESH_ACTIVITY_PLAYER_DELETE_BACK = nameof(DATA_REFRESH_ACTIVITY_PLAYER_DELETE_BACK);
}

public partial class BasicEmailProxy
{
    /// <summary>
    /// Renaming the constant changes the event's text too, so code that spells the name as a plain
    /// string would no longer match.
    /// </summary>
    public const string MSG_QX_EMAIL_TKA_R_CALL = nameof(MSG_QX_EMAIL_TKA_R_CALL);
}
