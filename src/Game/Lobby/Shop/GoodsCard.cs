/*
 * Fills a shop card for one offer and holds the rules about price, discount, ownership and level
 * that the special offers use partly as well. BindGoods first settles whether the goods are owned
 * or need a higher level, and the rest of the card follows from that. The static methods keep no
 * results: they read the server's clock and the player's data at each call, so a price can change
 * between two calls.
 */
using Goods = qxmsg.MSG_QX_GAME_DBDATA_SHOP_R._SHOP;

namespace Saltwing.Game.SynthesizeShoppingView;

/// <summary>An offer with its picture and price, or a mark if the player owns it.</summary>
partial class btn_ShopItemByList
{
    const int FromLevel = 1;

    public void BindGoods(Goods goods)
    {
        Configs.itemData? item = ItemMgr.Instance.GetById(goods.nItemId);
        // Index 0 is for goods without a known item, so qualities are shifted by one: quality 0
        // selects index 1.
        back.ctor_quality.SelectedIndex = item is null ? 0 : item.quality + 1;
        Icon = item is null ? "" : ItemURLUtil.GetItemUrl(item);
        Title = item?.Counted(goods.nNum) ?? "";
        int price = GetGoodsPrice(goods);
        bool owned = IsOwned(goods), later = IsForLater(goods);
        payImg.Visible = !owned && !later;
        payImg.Url = CurrencyIcon(goods);
        txt_Num.Text = owned || later ? "" : price.ToString("N0", CultureInfo.InvariantCulture);
        // One text with two uses: the required level, or the regular price beside a lower one.
        // With a cost of 500 and an active discount price of 400, it shows 500.
        txtOld.Text = later ? I18n.Translate("menu/level", goods.nLimttParam)
            : price < goods.nCost ? goods.nCost.ToString("N0", CultureInfo.InvariantCulture) : "";
        loader_Purchased.Visible = owned;
        Alpha = later ? 0.5f : 1f;
    }

    public static string CurrencyIcon(Goods goods) => goods.nPayType == Rows.Diamonds ? "icon:diamond" : "icon:gold";

    /// <summary>Whether the discount applies now. Its first and last second are not included.</summary>
    public static bool IsDiscountActive(Goods goods) =>
        goods.nDisCount > 0 && TimeUtil.ServerNow() is var now && now > goods.nActBTimer && now < goods.nActETimer;

    /// <summary>
    /// nDisCount is the reduced price itself, not the amount taken off.
    /// </summary>
    public static int GetGoodsPrice(Goods goods) => IsDiscountActive(goods) ? goods.nDisCount : goods.nCost;

    public static bool IsOwned(Goods goods) => GameDataManager.IsGoodsOwned(goods.nItemId, (GoodsType)goods.nType);

    /// <summary>Whether the storage is too full for this purchase.</summary>
    public static bool HasNoRoom(Goods goods) => goods.nType == (int)GoodsType.ITEM_TYPE
        && GameDataManager.GetItemCount(goods.nItemId) + goods.nNum > parameterMagr.Instance.GetById(parameterMagr.FullShelf).value;

    /// <summary>
    /// The required level itself is enough: goods for level 12 are open to a player of level 12.
    /// </summary>
    public static bool IsForLater(Goods goods) => goods.nLimitType == FromLevel && goods.nLimttParam > GameDataManager.basicPlayerInfo.nLevel;
}
