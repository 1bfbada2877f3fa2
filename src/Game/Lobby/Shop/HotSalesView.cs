/*
 * Fills four lists with special offers when the screen is constructed, from the data that
 * BasicGameProxy holds at that moment. The offers are grouped by nPicType, and Fill gives the
 * places 1 to 4 their lists, while AutoScroll adds a timer to three of them. A click leads to
 * OpenBannerFunction, which opens the function named by the offer. The row classes share Offered,
 * which finds the goods of an offer by shop id at each call and may find none.
 */
using Saltwing.Engine.Ui;
using Goods = qxmsg.MSG_QX_GAME_DBDATA_SHOP_R._SHOP;
using Offer = qxmsg.MSG_QX_GAME_DBDATA_SHOPSHOW_R._SHOPSHOW;

namespace Saltwing.Game.SynthesizeShoppingView;

/// <summary>The shop's special offers, in four places. Three of them turn their pages by themselves,
/// except while the player touches or focuses them.</summary>
partial class HotSalesView
{
    const float PageSeconds = 3f;

    /// <summary>
    /// Offers by place. One whose goods are unknown is kept, and a place without offers has no
    /// entry at all.
    /// </summary>
    Dictionary<int, List<Offer>> offers = [];
    /// <summary>
    /// The timers are removed by delegate, so the very instances that were added must be kept for
    /// Dispose.
    /// </summary>
    readonly List<Action> turning = [];

    public override void Dispose()
    {
        turning.ForEach(turn => Root.Timers.Remove(turn));
        base.Dispose();
    }

    partial void OnConstructed()
    {
        HangerPlaneMgr.Instance.SetCamera(nameof(HotSalesView));
        // leaves out what the player owns by now, for example from a box
        offers = BasicGameProxy.Instance.shopShowData.ltData.Where(static offer => Offered.Goods(offer) is not { } goods
            || !btn_ShopItemByList.IsOwned(goods)).GroupBy(offer => offer.nPicType).ToDictionary(place => place.Key, place => place.ToList());
        Fill(shopList, 1);
        Fill(shopList1, 2);
        Fill(shopList2, 3);
        Fill(shopList3, 4);
        // Also protects OnOkClick, which reads offers[1] directly and would throw if the first
        // place had no entry.
        okBtn.Visible = shopList.ItemCount > 0;
        okBtn.OnClick.Add(OnOkClick);
        // The fourth list is left out: Fill never makes it endless, so it has no way round from
        // its end to its start.
        foreach (UiList list in (UiList[])[shopList, shopList1, shopList2])
            AutoScroll(list);
    }

    void Fill(UiList list, int place)
    {
        List<Offer> shown = offers.GetValueOrDefault(place, []);
        // in a circle, a single offer would follow itself
        if (place == 4 || shown.Count < 2)
            list.SetVirtual();
        else
            list.SetVirtualAndEndless();
        list.ItemRenderer = (index, row) =>
        {
            // Rows of a virtual list are reused, so their position does not tell which offer they
            // show. The click handler below reads the index from here.
            row.Data = index;
            if (row is HotShopItem3 large)
                large.SetData(shown[index]);
            else if (row is HotShopItem small)
                small.SetData(shown[index]);
            else
                ((HotShopItem2)row).SetData(shown[index]);
        };
        list.ItemCount = shown.Count;
        // Rows of the first place do not react to clicks, because okBtn opens the offer in view
        // there.
        if (place != 1)
            list.OnItemClick.Add(e => OpenBannerFunction(shown[(int)((UiObject)e.Data!).Data!]));
    }

    void AutoScroll(UiList list)
    {
        Action turn = () =>
        {
            // While a list has the focus or a fight is on, the timer keeps running and merely
            // skips its step, so turning resumes without a restart.
            if (list.ItemCount > 1 && !SceneMgr.isFightScene && !list.Holds(Root.Focused))
                list.Scroll!.StepRight();
        };
        turning.Add(turn);
        Root.Timers.Add(PageSeconds, 0, turn);
        // Touching removes the timer altogether, so that the full three seconds pass again after
        // the release. The check with Has keeps a repeated release from adding a second timer.
        list.OnTouchBegin.Add(() => Root.Timers.Remove(turn));
        list.OnTouchEnd.Add(() =>
        {
            if (!Root.Timers.Has(turn))
                Root.Timers.Add(PageSeconds, 0, turn);
        });
    }

    void OnOkClick() => OpenBannerFunction(offers[1][shopList.FirstInView]);

    /// <summary>Opens the shop with the offered goods selected.</summary>
    static void OpenBannerFunction(Offer offer) => GameDataManager.OpenFunction((FunctionOpenType)offer.nPicBtn,
        UIWindowManager.Instance.CloseWindow<SynthesizeShoppingMainView>, null, ShopPart.ShopView, (GoodsType)(Offered.Goods(offer)?.nType ?? 0), offer.nPicId);
}

partial class HotShopItem
{
    public override bool Focusable => true;

    public void SetData(Offer offer) => Offered.Show(offer, shopUrl, txtName, payImg, txtPrice);
}

partial class HotShopItem2
{
    public override bool Focusable => true;

    public void SetData(Offer offer) => Offered.Show(offer, shopUrl, txtName, payImg, txtPrice);
}

partial class HotShopItem3
{
    public void SetData(Offer offer)
    {
        Offered.Show(offer, fistShop, txtName, payImg, txtPrice);
        // Missing goods are looked up as item 0, and an unknown item gives an empty description.
        txtInfo.Text = ItemMgr.Instance.GetById(Offered.Goods(offer)?.nItemId ?? 0)?.desc ?? "";
    }
}

/// <summary>Shows an offer. It refers to goods of the shop, but the server may send a picture of its own.</summary>
static class Offered
{
    /// <summary>
    /// Despite its name, nPicId is compared with the shop id of the goods. The result is null if
    /// the shop does not sell them.
    /// </summary>
    public static Goods? Goods(Offer offer) => GameDataManager.basicShopDataInfo.GoodsList.Find(goods => goods.nShopId == offer.nPicId);

    public static void Show(Offer offer, UiLoader picture, UiText name, UiImage currency, UiText price)
    {
        Goods? goods = Goods(offer);
        Configs.itemData? item = ItemMgr.Instance.GetById(goods?.nItemId ?? 0);
        // The server's own picture wins. Without one the item's picture is used, and if the item
        // is unknown too, the address stays empty.
        picture.Url = offer.strIcon.Length > 0 || item is null ? offer.strIcon : ItemURLUtil.GetItemUrl(item);
        name.Text = item?.Counted(goods?.nNum ?? 1) ?? "";
        currency.Visible = goods is not null;
        if (goods is null)
            return;
        currency.Url = btn_ShopItemByList.CurrencyIcon(goods);
        price.Text = btn_ShopItemByList.GetGoodsPrice(goods).ToString("N0", CultureInfo.InvariantCulture);
    }
}
