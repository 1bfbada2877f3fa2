using static Saltwing.Game.ReceiveMsg;

namespace Saltwing.Game;

/// <summary>The shop and its wheels.</summary>
public static partial class Requests
{
    [On(SEND_BUY_SHOP)]
    public static void NetSendBuyShop(int shopId, int count) => Send(new MSG_QX_SHOP_BUY { nShopId = shopId, nNum = count });

    [On(SEND_THEME_ROLL)]
    public static void NetSendThemeRoll(int themeId) => Send(new MSG_QX_SHOP_THEME_RANGE_ROLL { nTrId = themeId });
}
