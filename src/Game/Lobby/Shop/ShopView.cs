/*
 * Shows the goods of one type, with details and price of the selected one, and leads a purchase
 * from the click to the request. A click on a tab runs ShowTypeGoods, which fills the list and
 * selects the first card; SelectGoods then shows the details, and ShowPrice the price and whatever
 * stands in the way of buying. The purchase goes through AskToBuy and ConfirmPurchase, and the
 * answer comes back as a message that redraws the list and the details. Indexes in the two lists
 * are indexes in kinds and goods, so these must change together with the item counts.
 */
using Saltwing.Engine.Ui;
using Goods = qxmsg.MSG_QX_GAME_DBDATA_SHOP_R._SHOP;

namespace Saltwing.Game.SynthesizeShoppingView;

/// <summary>Goods by type. The values of the selected one are compared with the current loadout.</summary>
partial class ShopView
{
    List<GoodsType> kinds = [];
    List<Goods> goods = [];

    /// <summary>
    /// Null if nothing is selected or the type has no goods, since ElementAtOrDefault accepts an
    /// index of -1 or one past the end.
    /// </summary>
    Goods? Chosen => goods.ElementAtOrDefault(list_ShopData.SelectedIndex);

    /// <param name="id">the goods to select first, or 0 for the first ones of their type</param>
    public void SelectGoodsType(GoodsType kind, int id = 0)
    {
        // A type that the shop does not have gives -1, which becomes 0 and so opens the first tab.
        list_ShopType.Select(Math.Max(0, kinds.IndexOf(kind)), scrollTo: true);
        ShowTypeGoods();
        // ShowTypeGoods has already selected place 0, and -1 means that the id is not among these
        // goods, so only later places need a second selection.
        if (goods.FindIndex(row => row.nShopId == id) is > 0 and var place)
        {
            list_ShopData.Select(place, scrollTo: true);
            SelectGoods();
            Root.Focus(list_ShopData.ItemAt(place));
        }
    }

    partial void OnConstructed()
    {
        HangerPlaneMgr.Instance.SetCamera(nameof(ShopView));
        // Fixes the order of the tabs: the tab at an index stands for the type at the same index
        // here.
        kinds = [.. GameDataManager.basicShopDataInfo.shopData.Keys];
        list_ShopType.ItemRenderer = RenderTypeTab;
        list_ShopType.ItemCount = kinds.Count;
        MakeRoomForKinds();
        list_ShopType.OnItemClick.Add(ShowTypeGoods);
        list_ShopData.SetVirtual();
        list_ShopData.ItemRenderer = RenderGoods;
        list_ShopData.OnItemClick.Add(SelectGoods);
        btn_Buy.OnClick.Add(OnBuyClick);
        btn_Wear.OnClick.Add(OnWearClick);
        btn_ShopItem.OnClick.Add(OnGoodsTipClick);
        this.ListenLobby(ReceiveMsg.DATA_REFRESH_SHOP_ITEM_LIST, OnShopItemListRefresh);
        // A change of money leaves the selection alone but changes how much is left or missing
        // after the purchase.
        this.ListenLobby(Constant.Msg_RefreshMoney, SelectGoods);
    }

    protected override void SizeChanged(Vector2 change)
    {
        base.SizeChanged(change);
        // Until OnConstructed has filled kinds, there are no tabs to make room for.
        if (kinds.Count > 0)
            MakeRoomForKinds();
    }

    /// <summary>Makes the list of types high enough for all tabs, and the list of goods smaller.</summary>
    void MakeRoomForKinds()
    {
        // With tabs 480 high in a list of 400, more is 80: the goods begin 80 lower and lose 80 in
        // height, so their lower edge stays in place. If the tabs need less than the list has,
        // more is negative and the goods gain the space.
        float more = list_ShopType.Scroll!.ContentSize.Y - list_ShopType.Height;
        list_ShopType.Height += more;
        list_ShopData.Y += more;
        list_ShopData.Height -= more;
    }

    void RenderTypeTab(int index, UiObject tab) => ((UiButton)tab).Title = I18n.Translate($"shop/kind{(int)kinds[index]}");

    void RenderGoods(int index, UiObject card) => ((btn_ShopItemByList)card).BindGoods(goods[index]);

    void ShowTypeGoods()
    {
        // A type without an entry gives an empty list, so goods is never null.
        goods = GameDataManager.basicShopDataInfo.shopData.GetValueOrDefault(kinds.ElementAtOrDefault(list_ShopType.SelectedIndex), []);
        list_ShopData.ItemCount = goods.Count;
        list_ShopData.Select(0, scrollTo: true);
        SelectGoods();
        Root.Focus(list_ShopData.ItemAt(0));
    }

    void SelectGoods()
    {
        const int NotForSale = 2;
        btn_ShopItem.Visible = Chosen is not null;
        btn_Buy.Visible = Chosen is { nEnable: not NotForSale };
        // Only ShowPortrait turns this button on, so it must go off here, or it would stay after a
        // change from an owned portrait to other goods.
        btn_Wear.Visible = false;
        if (Chosen is not { } chosen || ItemMgr.Instance.GetById(chosen.nItemId) is not { } item)
            return;
        btn_ShopItem.Title = item.name;
        infoText.Text = item.desc;
        // ShowHangarModel tells whether the item has been shown as a model; if not, the icon takes
        // its place.
        bool turns = graph_ShopItem.ShowHangarModel(item.id);
        itemIcon.Visible = !turns;
        itemIcon.Url = turns ? "" : ItemURLUtil.GetItemUrl(item);
        attrList.Show(GoodsValues.Of((GoodsType)item.type, item.id));
        ShowPrice(chosen);
    }

    void ShowPrice(Goods chosen)
    {
        int price = btn_ShopItemByList.GetGoodsPrice(chosen);
        // Negative if the player has too little: 300 in hand and a price of 500 give -200, which
        // the text below turns into 200 missing.
        long left = GameDataManager.GetItemCount(chosen.nPayType) - price;
        bool owned = btn_ShopItemByList.IsOwned(chosen), later = btn_ShopItemByList.IsForLater(chosen), full = btn_ShopItemByList.HasNoRoom(chosen);
        btn_Buy.Icon = ItemURLUtil.GetItemUrl(chosen.nPayType);
        // The title shows nCost even while a discount is active. The reduced amount has its own
        // text, and the sum for what is left uses GetGoodsPrice.
        btn_Buy.Title = chosen.nCost.ToString("N0", CultureInfo.InvariantCulture);
        btn_Buy.diCount.SelectedIndex = btn_ShopItemByList.IsDiscountActive(chosen) ? 1 : 0;
        btn_Buy.diCont.Text = chosen.nDisCount.ToString("N0", CultureInfo.InvariantCulture);
        // Too little money or a missing plane does not grey the button; those only change the text
        // and its colour.
        btn_Buy.Greyed = owned || later || full;
        txtWon.Text = !owned && AlsoWonIn(chosen) is { } mission ? I18n.Translate("hangar/wonIn", mission.stageName) : "";
        string? missing = Origin.MissingPlane(chosen.nItemId);
        txtOwned.Colour = (left < 0 || missing is not null) && !owned && !later ? Palette.Warning : Palette.Text2;
        // The first reason that applies wins, so goods that are owned and also too expensive are
        // shown as owned.
        txtOwned.Text = owned ? I18n.Translate("shop/owned")
            : later ? I18n.Translate("hangar/shopLater", chosen.nLimttParam)
            : full ? I18n.Translate("answer/ITEM_FULL")
            : missing is not null ? I18n.Translate("shop/noPlane", missing)
            : left < 0 ? I18n.Translate("shop/missing", -left, Currency(chosen.nPayType))
            : I18n.Translate("shop/left", left, Currency(chosen.nPayType));
        // Comes after the text and the buttons are set, because ShowPortrait replaces both for an
        // owned portrait.
        if (owned && chosen.nType == (int)GoodsType.PORTRAITS_TYPE)
            ShowPortrait(worn: GameDataManager.basicPlayerInfo.nIconId == Digits.Of(chosen.nItemId));
    }

    /// <summary>The mission that gives the same item for free. Only for items that a player needs once.</summary>
    static Configs.GamestageData? AlsoWonIn(Goods goods) => ((GoodsType)goods.nType).IsUnique() ? Origin.Mission(goods.nItemId) : null;

    void ShowPortrait(bool worn)
    {
        (btn_Buy.Visible, btn_Wear.Visible, btn_Wear.Greyed) = (false, true, worn);
        if (worn)
            txtOwned.Text = I18n.Translate("shop/worn");
    }

    void OnGoodsTipClick()
    {
        if (Chosen is { } chosen)
            UIWindowManager.Instance.OpenWindow<ItemTips>(null, new ItemInfo { id = chosen.nItemId, kind = chosen.nType, num = chosen.nNum });
    }

    void OnBuyClick()
    {
        if (Chosen is { } chosen)
            AskToBuy(chosen, btn_Buy);
    }

    /// <summary>Selects an owned portrait. The request is a purchase, which costs nothing for an owned one.</summary>
    void OnWearClick()
    {
        if (Chosen is { } chosen)
            btn_Wear.Ask(() => Requests.NetSendBuyShop(chosen.nShopId, 1));
    }

    /// <summary>Asks for confirmation and repeats the price.</summary>
    /// <param name="pressed">the button to disable until the server has answered</param>
    internal static void AskToBuy(Goods goods, UiObject pressed)
    {
        string name = ItemMgr.Instance.GetById(goods.nItemId)?.Counted(goods.nNum) ?? "";
        string question = I18n.Translate("shop/buy", btn_ShopItemByList.GetGoodsPrice(goods), Currency(goods.nPayType), name);
        // Neither of the two extra lines stops the purchase; they tell the player about a missing
        // plane or a free way to get the item before he confirms.
        if (Origin.MissingPlane(goods.nItemId) is { } plane)
            question += "\n" + I18n.Translate("shop/noPlane", plane);
        if (AlsoWonIn(goods) is { } mission)
            question += "\n" + I18n.Translate("shop/wonToo", mission.stageName);
        NoticeMgr.Instance.ShowNotice(I18n.Translate("shop/buyTitle"), question, () => ConfirmPurchase(goods, pressed), deed: "Buy");
    }

    /// <summary>
    /// Runs after the confirmation and reads the balance and the price again, since both may have
    /// changed while the question was open. Exactly enough passes: 500 in hand for a price of 500
    /// sends the request. The request has a count of 1, while nNum appears only in the name in the
    /// question.
    /// </summary>
    static void ConfirmPurchase(Goods goods, UiObject pressed)
    {
        // for other currencies the server checks whether there is enough
        if (goods.nPayType is Rows.Diamonds or Rows.Gold && GameDataManager.GetItemCount(goods.nPayType) < btn_ShopItemByList.GetGoodsPrice(goods))
            NoticeMgr.Instance.ShowTip(I18n.Translate(goods.nPayType == Rows.Diamonds ? "answer/LESS_DIA" : "answer/LESS_GOLD"));
        else
            pressed.Ask(() => Requests.NetSendBuyShop(goods.nShopId, 1));
    }

    /// <summary>
    /// ShopAnswers posts this message after a purchase and also after an owned portrait was
    /// selected, so the sound plays for both. SelectGoods must follow, because the goods may now be
    /// owned and the buttons have to change.
    /// </summary>
    void OnShopItemListRefresh()
    {
        Root.PlaySound("purchase");
        list_ShopData.Refresh();
        SelectGoods();
    }

    /// <summary>Name of a currency for use in a sentence.</summary>
    internal static string Currency(int item) => item switch
    {
        Rows.Diamonds => I18n.Translate("shop/diamonds"),
        Rows.Gold => I18n.Translate("shop/gold"),
        _ => ItemMgr.Instance.GetById(item)?.name ?? "",
    };
}
