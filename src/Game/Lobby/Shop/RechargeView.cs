/*
 * Lists the products that are marked for this page and starts a platform payment for the one the
 * player clicks and confirms. The view picks and sorts the products once, when it is built;
 * RenderItem hands each to a RechargeItem, and a click reads the product back from that item.
 * PayTool decides on the double offer each time a row, a question or a payment needs it, so a
 * redraw is enough when the offer changes.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game.SynthesizeShoppingView;

/// <summary>Diamonds for money, on servers with a store. The game only opens the store; the diamonds come from the server.</summary>
partial class RechargeView
{
    List<Configs.PayData> products = [];

    partial void OnConstructed()
    {
        this.ListenLobby(ReceiveMsg.REFRESH_RECHARGE_DOUBLE_ICON, OnDoubleBonusUsed);
        HangerPlaneMgr.Instance.SetCamera(nameof(RechargeView));
        // Products with equal sortOrder keep their order from GetAll, because OrderBy is stable.
        products = [.. PayDataMgr.Instance.GetAll().Values.Where(static product => product.showInRecharge == 1).OrderBy(static product => product.sortOrder)];
        list_RechargeData.SetVirtual();
        list_RechargeData.ItemRenderer = RenderItem;
        list_RechargeData.OnItemClick.Add(OnRechargeItemClick);
        list_RechargeData.ItemCount = products.Count;
    }

    void RenderItem(int index, UiObject item) => ((RechargeItem)item).SetData(products[index]);

    void OnRechargeItemClick(UiEvent click)
    {
        Configs.PayData product = ((RechargeItem)click.Data!).Product;
        string question = I18n.Translate("shop/pay", RechargeItem.Price(product), GetRechargeDiamonds(product));
        // a payment that is still being processed may use up the double offer, so the text says that it counts only once
        if (PayTool.IsPromoted(product.productId))
            question += "\n" + I18n.Translate("shop/payFirst");
        NoticeMgr.Instance.ShowNotice(I18n.Translate("shop/buyTitle"), question, () => StartRechargePayment(product), deed: "Buy");
    }

    /// <summary>
    /// The offer doubles the base amount but not the bonus: 100 diamonds with a bonus of 20 give
    /// 220 while promoted and 120 otherwise.
    /// </summary>
    static int GetRechargeDiamonds(Configs.PayData product) => product.bonusDiamonds + product.diamonds * (PayTool.IsPromoted(product.productId) ? 2 : 1);

    static void StartRechargePayment(Configs.PayData product) =>
        PlatformTool.PlatformPayHC(product.productId, product.priceCents, GetRechargeDiamonds(product));

    void OnDoubleBonusUsed() => list_RechargeData.Refresh();
}

partial class RechargeItem
{
    /// <summary>
    /// Set together with the texts in SetData, so a click finds the product that its row shows.
    /// </summary>
    public Configs.PayData Product { get; private set; } = new();

    public override bool Focusable => true;

    /// <summary>
    /// The decimal division keeps cents exact, and the format drops zeros at the end: 499 gives
    /// 4.99, 450 gives 4.5 and 500 gives 5.
    /// </summary>
    public static string Price(Configs.PayData product) =>
        I18n.Translate("shop/price", (product.priceCents / 100m).ToString("0.##", CultureInfo.InvariantCulture));

    public void SetData(Configs.PayData product)
    {
        Product = product;
        txt_RechargeCostValue.Text = Price(product);
        txt_RechargeDiamondValue.Text = I18n.Translate("shop/payDiamonds", product.diamonds)
            + (product.bonusDiamonds == 0 ? "" : I18n.Translate("shop/payBonus", product.bonusDiamonds));
        loader_Icon.Url = $"{ResPaths.IconItem}pay-{product.iconId}";
        group_DoubleRecharge.Visible = PayTool.IsPromoted(product.productId);
    }

    partial void OnConstructed() => group_DoubleRecharge.Visible = group_Discount.Visible = false;
}
