/*
 * Shows what the player owns in tabs, with a list on one side and the details of the selected item
 * on the other. A tab click goes through SwitchTab, ShowSortOptions and Redraw; Redraw fills the
 * field shown through PassesFilter and SortList, selects a row and describes it with ShowDetail.
 * The row index in the list is also the index in shown, so both have to change together. The first
 * kind of the tab, Kind, decides the sort orders, filters and buttons. Box contents and the use
 * windows depend on boxDic.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Sort orders of the storage.</summary>
public enum SORT_TYPE { LEVEL_DOWN, LEVEL_UP, COLOR_DOWN, COLOR_UP, GET_TIME_DOWN, GET_TIME_UP, PLANEID_DOWN, PLANEID_UP }

/// <summary>The storage: the player's items by kind, with their values. Parameter: the kind to select first.</summary>
public sealed partial class BagView : Screen<Bag.BagFrame>
{
    /// <summary>
    /// One row for each tab, in the order of partTypeList. The first kind of a row stands for the
    /// whole tab in Kind, so a mixed tab is sorted and filtered by its first entry.
    /// </summary>
    static readonly GoodsType[][] kinds =
    [
        [GoodsType.PLANE_TYPE], [GoodsType.MISSILE_TYPE], [GoodsType.CANNON_TYPE], [GoodsType.CHIP_TYPE], [GoodsType.TZID_TYPE],
        [GoodsType.ITEM_TYPE, GoodsType.PLANE_EXP], [GoodsType.BOX_TYPE],
    ];

    /// <summary>
    /// Index of the last tab, 6 for the seven rows above. The row with BOX_TYPE therefore has to
    /// stay last.
    /// </summary>
    public static readonly int Boxes = kinds.Length - 1;

    List<MSG_QX_GAME_UPDATE_ITEM_R> shown = [];
    List<_ITEM> contents = [];
    SORT_TYPE sort;

    /// <summary>
    /// With nothing selected the index is -1, which counts as the first tab.
    /// </summary>
    GoodsType[] Kinds => kinds[Math.Max(0, Pane.partTypeList.SelectedIndex)];

    GoodsType Kind => Kinds[0];

    /// <summary>
    /// Null if the list is empty or nothing is selected, because ElementAtOrDefault accepts an
    /// index outside the list.
    /// </summary>
    MSG_QX_GAME_UPDATE_ITEM_R? Chosen => shown.ElementAtOrDefault(Pane.itemList.SelectedIndex);

    protected override void Build()
    {
        this.ListenLobby(BasicGameProxy.MSG_QX_USE_BOX_R, Redraw);
        BindUI();
        BuildFilters();
        // Runs last because it draws at once: it needs the tab selected in BindUI and the
        // renderers of both calls, and it fills sifted, which the filters read.
        OnTabClick();
    }

    void BindUI()
    {
        Pane.partTypeList.OnItemClick.Add(OnTabClick);
        Pane.partTypeList.SelectedIndex = Given(0, 0);
        Pane.itemList.SetVirtual();
        Pane.itemList.ItemRenderer = (index, row) => ((Basics.Refititem)row).SetData(shown[index].nItemId, CountOf(shown[index]));
        Pane.itemList.OnItemClick.Add(ShowDetail);
        Pane.boxRwdList.ItemRenderer = RenderBoxReward;
        Pane.supplyBtn.OnClick.Add(OnSupplyClick);
        Pane.boxInfoItem.OnClick.Add(OnBoxInfoClick);
        Pane.useBtn.OnClick.Add(OnUseClick);
    }

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.itemList.ItemAt(0) ?? Pane.partTypeList.ItemAt(0));
    }

    protected override void OnHide()
    {
        Pane.graph_ShopItem.Clear();
        base.OnHide();
    }

    protected override void Redraw()
    {
        // Has to be read before FillList, since Chosen looks up the selected row in the old list.
        int before = Chosen?.nItemId ?? 0;
        FillList();
        ShowList(before);
        ShowDetail();
    }

    void FillList()
    {
        // A negative number means unlimited and passes. Planes pass even with a number of 0.
        shown = [.. Kinds.SelectMany(GameDataManager.GetOwnedGoodsList).Where(item => item.nNum != 0 || Kind == GoodsType.PLANE_TYPE).Where(PassesFilter)];
        SortList();
    }

    /// <summary>Fills the list and keeps the selected item as long as the player has any of it.</summary>
    void ShowList(int before)
    {
        Pane.itemList.ItemCount = shown.Count;
        // If the item is gone, FindIndex gives -1 and the first row is selected instead.
        Pane.itemList.Select(Math.Max(0, shown.FindIndex(item => item.nItemId == before)), scrollTo: true);
        Pane.noPlaneCom.Visible = shown.Count == 0;
    }

    void OnTabClick()
    {
        SwitchTab();
        // Puts the filters back to 0 and the sort order to the first of the new kind, so Redraw
        // does not apply those of the previous tab.
        ShowSortOptions();
        Redraw();
    }

    void SwitchTab()
    {
        ShowContents(false);
        Pane.supplyBtn.Visible = Kind is GoodsType.MISSILE_TYPE or GoodsType.CANNON_TYPE;
        Pane.selectComHight.SelectedPage = Kind == GoodsType.BOX_TYPE ? "boxes" : "planes";
        UIWindowManager.Instance.Remember(this, Pane.partTypeList.SelectedIndex);
    }

    /// <summary>
    /// A known plane shows its level, a negative number the word for unlimited, and 1500 becomes
    /// "1,500".
    /// </summary>
    static string CountOf(MSG_QX_GAME_UPDATE_ITEM_R item) => GameDataManager.planeInfoDic.TryGetValue(item.nItemId, out MSG_QX_GAME_UPDATE_PLANE_R? plane)
        ? I18n.Translate("menu/level", plane.nLevel)
        : item.nNum < 0 ? I18n.Translate("loadout/unlimited") : item.nNum.ToString("N0", CultureInfo.InvariantCulture);

    void ShowDetail()
    {
        Pane.useBtn.Greyed = Pane.boxInfoItem.Greyed = Chosen is null;
        if (ItemMgr.Instance.GetById(Chosen?.nItemId ?? 0) is not { } row)
        {
            ResetDetail();
            return;
        }
        Pane.txtItemName.Text = row.name;
        Pane.txtDes.Text = row.desc;
        // An item with a hangar model hides the flat icon; the icon is loaded only when there is
        // no model.
        bool turns = Pane.graph_ShopItem.ShowHangarModel(row.id);
        Pane.itemIcon.Visible = !turns;
        Pane.itemIcon.Url = turns ? "" : ItemURLUtil.GetItemUrl(row);
        List<ValueRow> values = GoodsValues.Of(Kind, row.id);
        if (Kind is GoodsType.MISSILE_TYPE or GoodsType.CANNON_TYPE)
            values.Add(ValueRow.Plain(I18n.Translate("bag/stored"), CountOf(Chosen!)));
        Pane.selectCom.attrList.Show(values);
        // If the contents are open while another box is selected, they are filled again for that
        // box.
        if (Pane.boxRwdList.Visible)
            ShowContents(true);
    }

    void ResetDetail()
    {
        Pane.txtItemName.Text = Pane.txtDes.Text = "";
        Pane.graph_ShopItem.Clear();
        Pane.itemIcon.Visible = false;
        Pane.selectCom.attrList.ItemCount = 0;
        ShowContents(false);
    }

    void OnSupplyClick() => GameDataManager.OpenFunction(FunctionOpenType.SHOP, Close, null, ShopPart.ShopView, Kind);

    void OnBoxInfoClick() => ShowContents(!Pane.boxRwdList.Visible);

    /// <summary>
    /// The parameter hides the list field shown in this method. The contents are set before
    /// ItemCount, because RenderBoxReward reads them by row index.
    /// </summary>
    void ShowContents(bool shown)
    {
        Pane.boxRwdList.Visible = Pane.rwdBg.Visible = shown;
        if (!shown || !BasicGameProxy.Instance.boxDic.TryGetValue(Chosen?.nItemId ?? 0, out MSG_QX_GAME_DBDATA_BOX_R? box))
            return;
        contents = box.ltData;
        Pane.boxRwdList.ItemCount = contents.Count;
    }

    void RenderBoxReward(int index, UiObject row) =>
        ((Basics.Refititem)row).SetData(contents[index].nItemId, contents[index].nItemNum.ToString("N0", CultureInfo.InvariantCulture));

    void OnUseClick()
    {
        // Continues only with at least one item whose box data is known. BoxRwdWindow relies on
        // this, as it reads boxDic without a check.
        if (Chosen is not { nNum: > 0 } chosen || !BasicGameProxy.Instance.boxDic.TryGetValue(chosen.nItemId, out MSG_QX_GAME_DBDATA_BOX_R? box))
            return;
        const int Choice = 2;
        if (box.nType == Choice)
            UIWindowManager.Instance.OpenWindow<BoxRwdWindow>(null, chosen.nItemId);
        else
            UIWindowManager.Instance.OpenWindow<UseItemWindow>(null, chosen.nItemId);
    }
}
