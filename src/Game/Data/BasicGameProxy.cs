namespace Saltwing.Game;

/// <summary>What the server last told of the player's account.</summary>
public sealed partial class BasicGameProxy : Singleton<BasicGameProxy>
{
    /// <summary>Rewards that were not shown yet.</summary>
    public MSG_QX_GAME_REWARD_LIST_R? msg_qx_game_reward_list_r { get; set; }
}
