namespace Saltwing.Game;

/// <summary>Rewards, lotteries and gift codes.</summary>
public sealed partial class BasicGameProxy
{
    /// <summary>The server's time at which a lottery's next draw is free, by lottery.</summary>
    public readonly Dictionary<int, int> goldLotteryFreeTime = [];

    public void SendGameUserOneLottery(MSG_QX_GAME_USER_ONE_LOTTERY request) => TcpManager.SendMsg(request);

    public void SendGameUserTenLottery(MSG_QX_GAME_USER_TEN_LOTTERY request) => TcpManager.SendMsg(request);

    public void SendGameLibaomaGet(MSG_QX_GAME_LIBAOMA_GET request) => TcpManager.SendMsg(request);

    public MSG_QX_GAME_USER_DATA_LOTTERY_R._LOTTERY? GetLottery(int id) => goldLotteryData?.ltData.Find(lottery => lottery.nLoId == id);

    /// <summary>Whether the next single draw is free.</summary>
    public bool IsFree(MSG_QX_GAME_USER_DATA_LOTTERY_R._LOTTERY lottery) =>
        lottery.nLeftNum > 0 && goldLotteryFreeTime.GetValueOrDefault(lottery.nLoId) - TimeUtil.ServerNow() < 1;

    /// <summary>Keeps the rewards until a screen with a presentation of its own takes them, or the reward window shows
    /// them. During a battle they wait for its result.</summary>
    public void ReceiveGameRewardList(MSG_QX_GAME_REWARD_LIST_R answer)
    {
        if (_msg_qx_game_reward_list_r is { } unseen)
        {
            answer.ltData.InsertRange(0, unseen.ltData);
            answer.ltSold.InsertRange(0, unseen.ltSold);
            if (answer is { nStage: 0, nMatch: 0 })
                (answer.nStage, answer.nMatch, answer.nExp) = (unseen.nStage, unseen.nMatch, unseen.nExp);
        }
        _msg_qx_game_reward_list_r = answer;
        Answering.Post(MSG_QX_GAME_REWARD_LIST_R);
        Celebrations.ShowNext();
    }

    public void ReceiveGameUserDataLottery(MSG_QX_GAME_USER_DATA_LOTTERY_R answer)
    {
        goldLotteryData = answer;
        foreach (MSG_QX_GAME_USER_DATA_LOTTERY_R._LOTTERY lottery in answer.ltData)
            goldLotteryFreeTime[lottery.nLoId] = TimeUtil.ServerNow() + lottery.nLeftTimes;
        Answering.Post(MSG_QX_GOLD_LOTTERY);
    }

    // The prizes come as a separate list of rewards.

    public void ReceiveGameUserOneLottery(MSG_QX_GAME_USER_ONE_LOTTERY_R answer) => Answering.Tell(answer);

    public void ReceiveGameUserTenLottery(MSG_QX_GAME_USER_TEN_LOTTERY_R answer) => Answering.Tell(answer);

    public void ReceiveGameLibaomaGet(MSG_QX_GAME_LIBAOMA_GET_R answer) => Answering.Tell(answer);

    /// <summary>Tells whether the server has a store for money, and whether a payment has arrived.</summary>
    public void ReceiveGameCzFirst(MSG_QX_GAME_CZ_FIRST_R answer)
    {
        firstRData = answer;
        ServerSettings servers = Session.Get<ServerSettings>();
        (servers.StoreAddress, servers.WebKey) = (answer.strStore, answer.strKey);
        servers.PromotionAddress = $"{servers.ListAddress}/promotion?user={GameDataManager.basicPlayerInfo.UserIdText}";
        Answering.Post(MSG_QX_GAME_CZ_FIRST);
        if (answer.bModify == 1)
            PhonePlatform.Instance.PlatformPaySuccessCallback(PlatformTool.Receipt(answer.nTka));
        // the main menu sends this request on its first visit; later it is sent here
        else if (GameDataManager.isFirstEnterMainmenu)
            PayTool.RequestDoubleRechargeInfo();
    }
}
