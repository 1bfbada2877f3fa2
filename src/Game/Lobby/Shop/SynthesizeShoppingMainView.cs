using Saltwing.Engine.Ui;
using Saltwing.Game.SynthesizeShoppingView;

namespace Saltwing.Game;

/// <summary>The shop, with pages for goods, the prize wheel and draws, for diamonds if the server has a store, and for special offers. Parameters: the
/// page to open first, and for goods their type and id.</summary>
public sealed class SynthesizeShoppingMainView : Screen<Main>
{
    /// <param name="data">id of the draw, on a page for draws</param>
    sealed record PartData(ShopPart part, string Title, string Icon, int data = 0);

    readonly List<PartData> tabs = [];
    UiComponent? page;

    protected override void Build()
    {
        this.ListenLobby<ShopPart>(Constant.Msg_ShopChuangeType, SelectTabByPart);
        Pane.list_TypeBtn.ItemRenderer = (index, row) => (((UiButton)row).Title, ((UiButton)row).Icon) = (tabs[index].Title, tabs[index].Icon);
        Pane.list_TypeBtn.OnItemClick.Add(OnShopTabClick);
        Pane.forYouBtn.OnClick.Add(ShowOffers);
    }

    /// <summary>Redraws the tabs. The first page comes from the parameters; later the current page stays, also after a reconnection.</summary>
    protected override void Redraw()
    {
        PartData? read = tabs.ElementAtOrDefault(Pane.list_TypeBtn.SelectedIndex);
        FillTabs();
        if (page is null)
            Begin();
        else if (read is not null && tabs.IndexOf(read) is var place and >= 0)
            Pane.list_TypeBtn.Select(place, scrollTo: true);
        else if (read is not null)
            SelectTabByPart(ShopPart.ShopView);
    }

    void FillTabs()
    {
        tabs.Clear();
        tabs.Add(new(ShopPart.ShopView, I18n.Translate("shop/goods"), "icon:shop"));
        if (GameDataManager.basicLotteryDataInfo.lottertyInfoList.Count > 0)
            tabs.Add(new(ShopPart.LotteryView, I18n.Translate("shop/wheel"), "icon:wheel"));
        foreach (MSG_QX_GAME_USER_DATA_LOTTERY_R._LOTTERY draw in BasicGameProxy.Instance.goldLotteryData?.ltData ?? [])
            AddLotteryTab(draw, gold: draw == BasicGameProxy.Instance.goldLotteryData!.ltData[0]);
        if (PayTool.HasStore)
            tabs.Add(new(ShopPart.RechargeView, I18n.Translate("shop/recharge"), "icon:gift"));
        Pane.list_TypeBtn.ItemCount = tabs.Count;
    }

    void Begin()
    {
        ShopPart part = Given(0, ShopPart.HotSalesView);
        BasicGameProxy.Instance.SendLogEvent(LogType.ShopView, "");
        StatisticsTools.SendEvent("Shop", part.ToString());
        SelectTabByPart(part);
    }

    void AddLotteryTab(MSG_QX_GAME_USER_DATA_LOTTERY_R._LOTTERY draw, bool gold) =>
        tabs.Add(new(gold ? ShopPart.GoldLotteryView : ShopPart.DiamondLotteryView, draw.strNick, gold ? "icon:crate" : "icon:diamond", draw.nLoId));

    void SelectTabByPart(ShopPart part)
    {
        Pane.list_TypeBtn.Select(Math.Max(0, tabs.FindIndex(tab => tab.part == part)), scrollTo: true);
        OnShopTabClick();
    }

    /// <summary>Shows the special offers. They have no tab, and the way back never leads to them.</summary>
    void ShowOffers()
    {
        Pane.list_TypeBtn.ClearSelection();
        Pane.forYouBtn.Selected = true;
        page?.Dispose();
        CreatePage((int)ShopPart.HotSalesView, Pane.com_HotSalesView, HotSalesView.CreateInstance());
    }

    void OnShopTabClick()
    {
        PartData tab = tabs[Math.Max(0, Pane.list_TypeBtn.SelectedIndex)];
        Pane.forYouBtn.Selected = false;
        page?.Dispose();
        switch (tab.part)
        {
            case ShopPart.LotteryView:
                CreatePage((int)ShopPart.LotteryView, Pane.com_LotteryView, LotteryView.CreateInstance());
                break;
            case ShopPart.GoldLotteryView or ShopPart.DiamondLotteryView:
                CreatePage((int)ShopPart.GoldLotteryView, Pane.com_GoldLotteryView, GoldLotteryView.CreateInstance()).SetLottery(tab.data);
                break;
            case ShopPart.RechargeView:
                CreatePage((int)ShopPart.RechargeView, Pane.com_RechargeView, RechargeView.CreateInstance());
                break;
            default:
                CreatePage((int)ShopPart.ShopView, Pane.com_ShopView, ShopView.CreateInstance()).SelectGoodsType(Given(1, GoodsType.PLANE_TYPE), Given(2, 0));
                break;
        }
        // the way back opens this page again, or the draw for gold after either draw, but without the goods that another screen had selected
        param = [tab.part == ShopPart.DiamondLotteryView ? ShopPart.GoldLotteryView : tab.part];
        UIWindowManager.Instance.Remember(this, param);
    }

    T CreatePage<T>(int tab, UiComponent holder, T made) where T : UiComponent
    {
        Pane.c1.SelectedIndex = tab;
        holder.AddChild(made);
        made.Size = holder.Size;
        made.Pin = Pin.Fill;
        page = made;
        return made;
    }
}
