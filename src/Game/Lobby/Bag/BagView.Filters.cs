using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Order, and what of many chips or refits is shown. Each choice holds at once.</summary>
public sealed partial class BagView
{
    const int NoPanel = 0, OrderPanel = 1, RefitPanel = 2, ChipPanel = 3;

    SORT_TYPE[] Orders => Kind == GoodsType.PLANE_TYPE
        ? [SORT_TYPE.LEVEL_DOWN, SORT_TYPE.COLOR_DOWN, SORT_TYPE.GET_TIME_DOWN]
        : [SORT_TYPE.COLOR_DOWN, SORT_TYPE.GET_TIME_DOWN];

    int Panel => Kind switch
    {
        GoodsType.CHIP_TYPE => ChipPanel,
        GoodsType.TZID_TYPE => RefitPanel,
        _ => OrderPanel,
    };

    void BuildFilters()
    {
        Pane.siftTitleBtn.OnClick.Add(() => Pane.sortType.SelectedIndex = Pane.sortType.SelectedIndex == NoPanel ? Panel : NoPanel);
        UiList orders = Pane.siftCom2.slectList;
        orders.ItemRenderer = (index, row) => ((UiButton)row).Title = NameOf(Orders[index]);
        orders.OnItemClick.Add(() => Order(Orders[orders.SelectedIndex]));
        UiList refitOrders = Pane.siftCom.slectBtnList2;
        refitOrders.OnItemClick.Add(() => Order(refitOrders.SelectedIndex == 0 ? SORT_TYPE.COLOR_DOWN : SORT_TYPE.GET_TIME_DOWN));
        foreach (UiList filter in (UiList[])[Pane.siftCom.slectBtnList, Pane.siftCom3.slectBtnList, Pane.siftCom3.slectBtnList2])
            filter.OnItemClick.Add(Redraw);
        foreach (UiButton done in (UiButton[])[Pane.siftCom.siftBtn, Pane.siftCom3.siftBtn])
            done.OnClick.Add(() => Pane.sortType.SelectedIndex = NoPanel);
    }

    void OfferFilters()
    {
        Pane.sortType.SelectedIndex = NoPanel;
        sort = Orders[0];
        Pane.siftCom2.slectList.ItemCount = Orders.Length;
        foreach (UiList choice in (UiList[])[Pane.siftCom2.slectList, Pane.siftCom.slectBtnList, Pane.siftCom.slectBtnList2, Pane.siftCom3.slectBtnList, Pane.siftCom3.slectBtnList2])
            choice.SelectedIndex = 0;
        Pane.siftTitleBtn.Title = NameOf(sort);
    }

    static string NameOf(SORT_TYPE order) => I18n.Translate("bag/" + order);

    void Order(SORT_TYPE order)
    {
        sort = order;
        Pane.siftTitleBtn.Title = NameOf(order);
        if (Panel == OrderPanel)
            Pane.sortType.SelectedIndex = NoPanel;
        Redraw();
    }

    /// <summary>The first choice of each filter lets everything through.</summary>
    bool PassesFilter(MSG_QX_GAME_UPDATE_ITEM_R item)
    {
        if (Kind == GoodsType.TZID_TYPE)
            return Pane.siftCom.slectBtnList.SelectedIndex is var part && (part <= 0 || EquipmentMgr.PartOf(item.nItemId) == part - 1);
        if (Kind != GoodsType.CHIP_TYPE || ChipMgr.Instance.GetById(item.nItemId) is not { } chip)
            return Kind != GoodsType.CHIP_TYPE;
        int level = Pane.siftCom3.slectBtnList.SelectedIndex, colour = Pane.siftCom3.slectBtnList2.SelectedIndex;
        return (level <= 0 || chip.level == level) && (colour <= 0 || chip.colour == colour);
    }

    /// <summary>The best, or the newest, comes first; equals stay in the order of their tables.</summary>
    int Compare(MSG_QX_GAME_UPDATE_ITEM_R a, MSG_QX_GAME_UPDATE_ITEM_R b)
    {
        int order = sort switch
        {
            SORT_TYPE.LEVEL_DOWN => LevelOf(b).CompareTo(LevelOf(a)),
            SORT_TYPE.COLOR_DOWN => QualityOf(b).CompareTo(QualityOf(a)),
            _ => b.nCTimer.CompareTo(a.nCTimer),
        };
        return order != 0 ? order : a.nItemId.CompareTo(b.nItemId);
    }

    static int LevelOf(MSG_QX_GAME_UPDATE_ITEM_R item) => GameDataManager.planeInfoDic.GetValueOrDefault(item.nItemId)?.nLevel ?? 0;

    static int QualityOf(MSG_QX_GAME_UPDATE_ITEM_R item) => ItemMgr.Instance.GetById(item.nItemId)?.quality ?? 0;
}
