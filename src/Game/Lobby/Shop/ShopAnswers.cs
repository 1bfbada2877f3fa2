using static Saltwing.Game.Answering;

namespace Saltwing.Game;

/// <summary>Handles answers about the shop and its prize wheels.</summary>
public static class ShopAnswers
{
    public static void NetReceiveGameShopData(MSG_QX_GAME_DBDATA_SHOP_R answer) =>
        GameDataManager.basicShopDataInfo.UpdateData(answer.ltShop);

    public static void NetReceiveBuyShop(MSG_QX_SHOP_BUY_R answer)
    {
        // an amount of 0 means that an owned portrait was selected, so no purchase is announced
        if (answer is { e: MSG_QX_SHOP_BUY_R.SUCCEED, nNum: 0 } || Tell(answer))
            Post(ReceiveMsg.DATA_REFRESH_SHOP_ITEM_LIST);
    }

    public static void NetReceiveLotteryInfo(MSG_QX_GAME_DBDATA_THEME_RANGE_R answer)
    {
        GameDataManager.basicLotteryDataInfo.SetThemeList(answer);
        Post(ReceiveMsg.RECEIVE_LOTTERY_INFO);
    }

    /// <summary>Stores a won prize. During a login these are old prizes, so the wheel does not turn.</summary>
    public static void NetReceiveLotteryRange(MSG_QX_SHOP_DATA_THEME_RANGE_R answer)
    {
        if (!GameDataManager.basicLotteryDataInfo.AddRangeResult(answer))
            return;
        if (BroadcastMsg.Instance.IsHeld)
            Post(ReceiveMsg.RECEIVE_LOTTERY_INFO);
        else
            Post(ReceiveMsg.RECEIVE_LOTTERY_RANGE, answer.nTrIndex);
    }

    /// <summary>Redraws the wheel. This answer comes last, after all changes that the turn has made.</summary>
    public static void NetReceiveThemeRoll(MSG_QX_SHOP_THEME_RANGE_ROLL_R answer)
    {
        Tell(answer);
        Post(ReceiveMsg.RECEIVE_LOTTERY_INFO);
    }
}
