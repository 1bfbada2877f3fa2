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
        Pane.siftTitleBtn.OnClick.Add(OnSiftTitleClick);
        Pane.siftCom2.slectList.ItemRenderer = RenderSortOption;
        Pane.siftCom2.slectList.OnItemClick.Add(OnSortOptionClick);
        Pane.siftCom.slectBtnList2.OnItemClick.Add(OnRefitSortClick);
        foreach (UiList filter in (UiList[])[Pane.siftCom.slectBtnList, Pane.siftCom3.slectBtnList, Pane.siftCom3.slectBtnList2])
            filter.OnItemClick.Add(Redraw);
        foreach (UiButton done in (UiButton[])[Pane.siftCom.siftBtn, Pane.siftCom3.siftBtn])
            done.OnClick.Add(() => Pane.sortType.SelectedIndex = NoPanel);
    }

    void ShowSortOptions()
    {
        Pane.sortType.SelectedIndex = NoPanel;
        sort = Orders[0];
        Pane.siftCom2.slectList.ItemCount = Orders.Length;
        foreach (UiList choice in (UiList[])[Pane.siftCom2.slectList, Pane.siftCom.slectBtnList, Pane.siftCom.slectBtnList2, Pane.siftCom3.slectBtnList, Pane.siftCom3.slectBtnList2])
            choice.SelectedIndex = 0;
        Pane.siftTitleBtn.Title = GetSortName(sort);
    }

    void OnSiftTitleClick() => Pane.sortType.SelectedIndex = Pane.sortType.SelectedIndex == NoPanel ? Panel : NoPanel;

    void RenderSortOption(int index, UiObject row) => ((UiButton)row).Title = GetSortName(Orders[index]);

    void OnSortOptionClick() => Order(Orders[Pane.siftCom2.slectList.SelectedIndex]);

    void OnRefitSortClick() => Order(Pane.siftCom.slectBtnList2.SelectedIndex == 0 ? SORT_TYPE.COLOR_DOWN : SORT_TYPE.GET_TIME_DOWN);

    static string GetSortName(SORT_TYPE order) => I18n.Translate("bag/" + order);

    void Order(SORT_TYPE order)
    {
        sort = order;
        Pane.siftTitleBtn.Title = GetSortName(order);
        if (Panel == OrderPanel)
            Pane.sortType.SelectedIndex = NoPanel;
        Redraw();
    }

    /// <summary>The first choice of each filter lets everything through.</summary>
    bool PassesFilter(MSG_QX_GAME_UPDATE_ITEM_R item) => Kind switch
    {
        GoodsType.TZID_TYPE => FilterRefits(item.nItemId),
        GoodsType.CHIP_TYPE => FilterChips(item.nItemId),
        _ => true,
    };

    bool FilterRefits(int refit)
    {
        int part = Pane.siftCom.slectBtnList.SelectedIndex;
        return part <= 0 || EquipmentMgr.PartOf(refit) == part - 1;
    }

    bool FilterChips(int id)
    {
        int level = Pane.siftCom3.slectBtnList.SelectedIndex, colour = Pane.siftCom3.slectBtnList2.SelectedIndex;
        return ChipMgr.Instance.GetById(id) is { } chip && (level <= 0 || chip.level == level) && (colour <= 0 || chip.colour == colour);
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
