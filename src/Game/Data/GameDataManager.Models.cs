namespace Saltwing.Game;

/// <summary>What screens follow of the server's state, where it takes more than the last message.</summary>
public static partial class GameDataManager
{
    public static BasicTeamDataInfo basicTeamDataInfo => BasicTeamDataInfo.Instance;
    public static BasicRoomDataInfo basicRoomDataInfo => BasicRoomDataInfo.Instance;
    public static BasicFriendDataInfo basicFriendDataInfo => BasicFriendDataInfo.Instance;
    public static BasicAccectFriendDataInfo basicAccectFriendDataInfo => BasicAccectFriendDataInfo.Instance;
    public static BasicSearchFriendDataInfo basicSearchFriendDataInfo => BasicSearchFriendDataInfo.Instance;
    public static BasicRecommendFriendDataInfo basicRecommendFriendDataInfo => BasicRecommendFriendDataInfo.Instance;
    public static BasicChatDataInfo basicChatDataInfo => BasicChatDataInfo.Instance;
    public static BasicShopDataInfo basicShopDataInfo => BasicShopDataInfo.Instance;
    public static BasicLotteryDataInfo basicLotteryDataInfo => BasicLotteryDataInfo.Instance;
    public static BasicSignDataProxy basicSignDataInfo => BasicSignDataProxy.Instance;

    /// <summary>Invitations that the player has not answered, by inviter.</summary>
    public static Dictionary<int, InviteData> beInvitedFriendDic => Invitations.Instance.ByInviter;
}
