using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Sorting, and filters for chips and refits.</summary>
public sealed partial class BagView
{
    const int NoPanel = 0, OrderPanel = 1, RefitPanel = 2, ChipPanel = 3;

    /// <summary>Filter choices that were applied with "Show". The lists themselves hold the choices that are not applied yet.</summary>
    readonly Dictionary<UiList, int> sifted = [];

    /// <summary>Sort orders for the current kind of item. The first one is the default.</summary>
    SORT_TYPE[] Orders => Kind switch
    {
        GoodsType.PLANE_TYPE => [SORT_TYPE.LEVEL_DOWN, SORT_TYPE.COLOR_DOWN, SORT_TYPE.GET_TIME_DOWN],
        GoodsType.TZID_TYPE =>
        [
            SORT_TYPE.COLOR_DOWN, SORT_TYPE.GET_TIME_DOWN, SORT_TYPE.PLANEID_DOWN,
            SORT_TYPE.COLOR_UP, SORT_TYPE.GET_TIME_UP, SORT_TYPE.PLANEID_UP,
        ],
        _ => [SORT_TYPE.COLOR_DOWN, SORT_TYPE.GET_TIME_DOWN],
    };

    int Panel => Kind switch
    {
        GoodsType.CHIP_TYPE => ChipPanel,
        GoodsType.TZID_TYPE => RefitPanel,
        _ => OrderPanel,
    };

    UiList[] Filters => [Pane.siftCom.slectBtnList, Pane.siftCom.slectBtnList2, Pane.siftCom3.slectBtnList, Pane.siftCom3.slectBtnList2];

    void BuildFilters()
    {
        Pane.siftTitleBtn.OnClick.Add(OnSiftTitleClick);
        // rows below an open panel would take the focus while keys move it through the panel; the mouse still reaches the rows beside it
        Pane.OnUpdate = () => Pane.itemList.Touchable = !Root.KeysInUse || Pane.sortType.SelectedIndex is NoPanel or OrderPanel;
        Pane.siftCom2.slectList.ItemRenderer = Pane.siftCom.slectBtnList2.ItemRenderer = RenderSortOption;
        Pane.siftCom2.slectList.OnItemClick.Add(OnSortOptionClick);
        foreach (UiButton done in (UiButton[])[Pane.siftCom.siftBtn, Pane.siftCom3.siftBtn])
            done.OnClick.Add(OnSiftClick);
    }

    void ShowSortOptions()
    {
        Pane.sortType.SelectedIndex = NoPanel;
        sort = Orders[0];
        Pane.siftCom2.slectList.ItemCount = Pane.siftCom.slectBtnList2.ItemCount = Orders.Length;
        Pane.siftCom2.slectList.SelectedIndex = 0;
        foreach (UiList filter in Filters)
            sifted[filter] = filter.SelectedIndex = 0;
        ShowSortTitle();
    }

    /// <summary>Applies the choices of the panel.</summary>
    void OnSiftClick()
    {
        Pane.sortType.SelectedIndex = NoPanel;
        foreach (UiList filter in Filters)
            sifted[filter] = filter.SelectedIndex;
        Order(Orders[Kind == GoodsType.TZID_TYPE ? sifted[Pane.siftCom.slectBtnList2] : 0]);
    }

    /// <summary>Shows the chosen colour of chips or part of refits on the button, or else the sort order.</summary>
    void ShowSortTitle() => Pane.siftTitleBtn.Title = Panel switch
    {
        ChipPanel => NameOf(Pane.siftCom3.slectBtnList2),
        RefitPanel when sifted[Pane.siftCom.slectBtnList] > 0 => NameOf(Pane.siftCom.slectBtnList),
        _ => GetSortName(sort),
    };

    string NameOf(UiList filter) => ((UiButton)filter.Children[Math.Max(0, sifted[filter])]).Title;

    void OnSiftTitleClick()
    {
        Pane.sortType.SelectedIndex = Pane.sortType.SelectedIndex == NoPanel ? Panel : NoPanel;
        foreach (UiList filter in Filters)
            filter.SelectedIndex = sifted[filter];
    }

    void RenderSortOption(int index, UiObject row) => ((UiButton)row).Title = GetSortName(Orders[index]);

    void OnSortOptionClick() => Order(Orders[Pane.siftCom2.slectList.SelectedIndex]);

    static string GetSortName(SORT_TYPE order) => I18n.Translate("bag/" + order);

    void Order(SORT_TYPE order)
    {
        sort = order;
        ShowSortTitle();
        Redraw();
    }

    /// <summary>Whether an item passes the filters. The first choice of each filter lets everything through.</summary>
    bool PassesFilter(MSG_QX_GAME_UPDATE_ITEM_R item) => Kind switch
    {
        GoodsType.TZID_TYPE => FilterRefits(item.nItemId),
        GoodsType.CHIP_TYPE => FilterChips(item.nItemId),
        _ => true,
    };

    bool FilterRefits(int refit)
    {
        int part = sifted[Pane.siftCom.slectBtnList];
        return part <= 0 || EquipmentMgr.PartOf(refit) == part - 1;
    }

    bool FilterChips(int id)
    {
        int level = sifted[Pane.siftCom3.slectBtnList], colour = sifted[Pane.siftCom3.slectBtnList2];
        return ChipMgr.Instance.GetById(id) is { } chip && (level <= 0 || chip.level == level) && (colour <= 0 || chip.colour == colour);
    }

    /// <summary>Sorts the list. Equal items are sorted by id.</summary>
    void SortList()
    {
        Comparison<MSG_QX_GAME_UPDATE_ITEM_R> upwards = sort switch
        {
            SORT_TYPE.LEVEL_DOWN or SORT_TYPE.LEVEL_UP => static (a, b) => LevelOf(a).CompareTo(LevelOf(b)),
            SORT_TYPE.COLOR_DOWN or SORT_TYPE.COLOR_UP => static (a, b) => QualityOf(a).CompareTo(QualityOf(b)),
            SORT_TYPE.GET_TIME_DOWN or SORT_TYPE.GET_TIME_UP => static (a, b) => a.nCTimer.CompareTo(b.nCTimer),
            _ => static (a, b) => PlaceOf(a).CompareTo(PlaceOf(b)),
        };
        bool up = sort is SORT_TYPE.LEVEL_UP or SORT_TYPE.COLOR_UP or SORT_TYPE.GET_TIME_UP or SORT_TYPE.PLANEID_UP;
        shown.Sort((a, b) => (up ? upwards(a, b) : upwards(b, a)) is not 0 and var order ? order : a.nItemId.CompareTo(b.nItemId));
    }

    static int LevelOf(MSG_QX_GAME_UPDATE_ITEM_R item) => GameDataManager.planeInfoDic.GetValueOrDefault(item.nItemId)?.nLevel ?? 0;

    /// <summary>The plane and part for which a refit is made.</summary>
    static (int Plane, int Part) PlaceOf(MSG_QX_GAME_UPDATE_ITEM_R refit) =>
        (int.Parse(EquipmentMgr.Instance.GetById(refit.nItemId)?.planeId ?? "0", CultureInfo.InvariantCulture), EquipmentMgr.PartOf(refit.nItemId));

    static int QualityOf(MSG_QX_GAME_UPDATE_ITEM_R item) => ItemMgr.Instance.GetById(item.nItemId)?.quality ?? 0;
}
