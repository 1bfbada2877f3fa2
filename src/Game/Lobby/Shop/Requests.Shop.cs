/*
 * Packs the arguments of a purchase or of a turn of the prize wheel into a request and hands it to
 * BasicShopProxy, which sends it.
 */
using static Saltwing.Game.ReceiveMsg;

namespace Saltwing.Game;

/// <summary>Requests about the shop and its prize wheels.</summary>
public static partial class Requests
{
    [On(SEND_BUY_SHOP)]
    public static void NetSendBuyShop(int shopId, int count) => BasicShopProxy.Instance.SendShopBuy(new() { nShopId = shopId, nNum = count });

    [On(SEND_THEME_ROLL)]
    public static void NetSendThemeRoll(int themeId) => BasicShopProxy.Instance.SendShopThemeRangeRoll(new() { nTrId = themeId });
}
