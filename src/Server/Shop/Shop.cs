/*
 * Answers purchases and sends the list of goods when a player is greeted. A request first goes to
 * Wear, because asking for a portrait that is already owned means putting it on; everything else
 * goes to Buy. Buy makes its checks in order, takes the payment as the last of them, and then
 * either starts a card through Cards or rewards the item. At the end it refreshes the page of
 * Offers, where the bought item may have to disappear.
 */
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Sells goods for gold and diamonds. Prices, levels and what a player may own are decided here.</summary>
public sealed class Shop : Module
{
    const int FromLevel = 1;

    public override void Register(Registry registry) =>
        registry.Answer<MSG_QX_SHOP_BUY, MSG_QX_SHOP_BUY_R>((player, request, answer) =>
        {
            (answer.nShopId, answer.nNum) = (request.nShopId, request.nNum);
            // An amount of 0 in the answer tells that nothing was bought and the portrait was only
            // put on.
            if (Wear(player, request.nShopId))
                answer.nNum = 0;
            else
                answer.e = Buy(player, request.nShopId, request.nNum);
        });

    public override void Greet(Player player) => player.Send(new MSG_QX_GAME_DBDATA_SHOP_R
    {
        ltShop =
        [
            .. ShopGoodsMgr.Instance.tableData.mDataMap.Values.Select(goods => new MSG_QX_GAME_DBDATA_SHOP_R._SHOP
            {
                nShopId = goods.id, nItemId = goods.itemId, nType = (int)Bag.KindOf(goods.itemId), nNum = goods.count,
                nPayType = goods.payItem, nCost = goods.price, nLimitType = FromLevel, nLimttParam = goods.level,
            }),
        ],
    });

    /// <summary>Puts on a portrait that the player owns. This costs nothing. Other goods are not worn.</summary>
    static bool Wear(Player player, int id)
    {
        if (ShopGoodsMgr.Instance.tableData.Find(id) is not { } goods || !player.Owns(goods.itemId, GoodsType.PORTRAITS_TYPE))
            return false;
        player.PutOn(goods.itemId);
        return true;
    }

    static int Buy(Player player, int id, int times)
    {
        if (ShopGoodsMgr.Instance.tableData.Find(id) is not { } goods)
            return MSG_QX_SHOP_BUY_R.NO_SHOPID;
        // Has to come before the number is multiplied with the count and the price, as a number
        // below 1 would turn both sums to zero or below.
        if (times is < 1 or > 99)
            return MSG_QX_SHOP_BUY_R.ERR_NUM;
        if (player.Level < goods.level)
            return MSG_QX_SHOP_BUY_R.LESS_LEVEL;
        GoodsType kind = Bag.KindOf(goods.itemId);
        if (player.HasAlready(goods.itemId) || (kind.IsUnique() && times > 1))
            return MSG_QX_SHOP_BUY_R.ITEM_EXIST;
        if (!player.HasRoomFor(goods.itemId, goods.count * times))
            return MSG_QX_SHOP_BUY_R.ITEM_FULL;
        // Pay takes the money when it succeeds, so any new check that can refuse the purchase
        // belongs above it.
        if (!player.Pay(goods.payItem, goods.price * times))
            return goods.payItem == Rows.Gold ? MSG_QX_SHOP_BUY_R.LESS_GOLD : MSG_QX_SHOP_BUY_R.LESS_DIA;
        // Begin returns false for goods that are no card, and only then is the item itself handed
        // out.
        if (!Cards.Begin(player, goods.itemId, times))
            player.Reward([(goods.itemId, goods.count * times)]);
        // A portrait is worn as soon as it is bought. For other goods this does nothing.
        Wear(player, id);
        Offers.Tell(player);
        return MSG_QX_SHOP_BUY_R.SUCCEED;
    }
}
