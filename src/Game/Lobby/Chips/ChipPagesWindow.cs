/*
 * Lists the pages of one plane under two tabs, its stored pages and the recommended one.
 * RebuildPageList does all the filling, and runs for a tab click, a redraw and each message about
 * a page, reading the data anew each time. The rows handle their own buttons, so the window only
 * passes them the slot, the page and whether it is a stored one.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>The chip pages of a plane, and a recommended one. Parameters: the plane, and the slot of the loadout that will use the page.</summary>
public sealed class ChipPagesWindow : Dialog<Hangar.ChipPageWindow>
{
    const int OwnPages = 0;

    int planeId, slot;

    protected override void Build()
    {
        (planeId, slot) = (Given(0, 0), Given(1, 0));
        this.ListenLobby<int, int>(ReceiveMsg.RECEIVE_CHIP_PAGE_EQUIP, OnPageEquipped);
        this.ListenLobby<int, int, string>(ReceiveMsg.RECEIVE_CHIP_PAGE_RENAME, OnPageRenamed);
        RedrawOn(ReceiveMsg.RECEIVE_RECOMMEND_CHIP);
        Pane.TagList.OnItemClick.Add(RebuildPageList);
        ((UiButton)Pane.TagList.Children[OwnPages]).Title = PlaneConfigureMgr.Instance.GetPlaneCode(planeId.ToString(CultureInfo.InvariantCulture))?.name ?? "";
        // The selected tab decides where RebuildPageList takes its pages from.
        Pane.TagList.SelectedIndex = OwnPages;
    }

    void OnPageEquipped(int plane, int page) => RebuildPageList();

    void OnPageRenamed(int plane, int page, string name) => RebuildPageList();

    protected override void Redraw() => RebuildPageList();

    void RebuildPageList()
    {
        bool own = Pane.TagList.SelectedIndex == OwnPages;
        // A plane without stored pages, or without a recommendation, gives an empty list.
        List<MSG_QX_GAME_DATA_CHIP_PAGE_R> pages = own ? ChipDataMgr.chipPageInfoDic.GetValueOrDefault(planeId) ?? []
            : ChipDataMgr.BuildRecommendedPage(slot) is { } advice ? [advice] : [];
        // The renderer keeps this call's pages, so it is replaced before the count changes.
        Pane.ChipPageList.ItemRenderer = (index, row) => ((Hangar.ChipPageItem)row).SetData(slot, pages[index], own);
        Pane.ChipPageList.ItemCount = pages.Count;
    }
}
