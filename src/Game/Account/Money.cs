namespace Saltwing.Game.Basics;

partial class ResourcesItem
{
    /// <summary>Shows how much the player has of a currency, with a button that leads to more.</summary>
    public void SetData(int itemId)
    {
        if (ItemMgr.Instance.GetById(itemId) is { } row)
            imgLoader.Url = ItemURLUtil.GetItemUrl(row);
        // without a store the button opens the activities, which are locked at first
        goBtn.Visible = itemId == Rows.Gold || (itemId == Rows.Diamonds && (PayTool.HasStore || !FunctionMgr.Instance.IsLocked((int)FunctionOpenType.ACTIVITY)));
        goBtn.OnClick.Set(itemId == Rows.Gold ? BuyGold : itemId == Rows.Diamonds ? BuyDiamonds : (Action?)null);
        long amount = itemId is Rows.Gold or Rows.Diamonds ? GameDataManager.GetItemCount(itemId) : 0;
        txtItemNum.Text = amount.ToString("N0", CultureInfo.InvariantCulture);
    }

    static void BuyDiamonds() => GameDataManager.OpenFunction(FunctionOpenType.RECHARGE);

    static void BuyGold() =>
        GameDataManager.OpenFunction(FunctionOpenType.SHOP, null, null, ShopPart.ShopView, GoodsType.CURRENCY_TYPE);
}

partial class MainTopCom
{
    public void Refresh()
    {
        resItem_2.SetData(Rows.Gold);
        resItem_1.SetData(Rows.Diamonds);
    }

    public override void Dispose()
    {
        BroadcastMsg.Instance.RemoveEventListener(Constant.Msg_RefreshMoney, Refresh);
        base.Dispose();
    }

    partial void OnConstructed()
    {
        BroadcastMsg.Instance.AddEventListener(Constant.Msg_RefreshMoney, Refresh);
        // a new level may unlock the button
        this.Listen(Constant.Msg_RefreshPlayerInfo, Refresh);
        Refresh();
    }
}

partial class TopBar
{
    /// <summary>Runs after a click on the back button.</summary>
    public Callback? OnBackClickCall;

    /// <summary>Whether the button itself returns to the previous screen.</summary>
    public bool isBackLast = true;

    public void Init() => btns_Back.OnClick.Set(GoBack);

    public void SetData(string title) => btns_Back.Title = title;

    void GoBack()
    {
        if (isBackLast)
            UIWindowManager.Instance.GoBack();
        OnBackClickCall?.Invoke();
    }
}
