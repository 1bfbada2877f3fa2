using static Saltwing.Game.Answering;

namespace Saltwing.Game;

/// <summary>The shop and its theme wheels.</summary>
public static class ShopAnswers
{
    public static void NetReceiveGameShopData(MSG_QX_GAME_DBDATA_SHOP_R answer) =>
        GameDataManager.basicShopDataInfo.UpdateData(answer.ltShop);

    public static void NetReceiveBuyShop(MSG_QX_SHOP_BUY_R answer)
    {
        if (Tell(answer))
            Post(ReceiveMsg.DATA_REFRESH_SHOP_ITEM_LIST);
    }

    public static void NetReceiveLotteryInfo(MSG_QX_GAME_DBDATA_THEME_RANGE_R answer)
    {
        GameDataManager.basicLotteryDataInfo.SetThemeList(answer);
        Post(ReceiveMsg.RECEIVE_LOTTERY_INFO);
    }

    public static void NetReceiveLotteryRange(MSG_QX_SHOP_DATA_THEME_RANGE_R answer)
    {
        if (GameDataManager.basicLotteryDataInfo.AddRangeResult(answer))
            Post(ReceiveMsg.RECEIVE_LOTTERY_RANGE, answer.nTrIndex);
    }

    public static void NetReceiveThemeRoll(MSG_QX_SHOP_THEME_RANGE_ROLL_R answer) => Tell(answer);
}
