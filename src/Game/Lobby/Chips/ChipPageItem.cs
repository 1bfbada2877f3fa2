/*
 * Shows one chip page, either a stored one that can be put to use or a recommended one that can be
 * copied into the loadout's current page. SetData fills the row and may run again with another
 * page, while the button handlers are added once and read the slot and page fields when pressed.
 * Copy works out what the player can really place; ShowCopy uses it to set the button, and
 * OnUseClick builds it again to send it.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Hangar;

/// <summary>A row in the list of chip pages, with those of its chips that the player owns, and buttons for the page.</summary>
partial class ChipPageItem
{
    const int Own = 0, Advice = 2;

    MSG_QX_GAME_DATA_CHIP_PAGE_R page = new();
    int slot;
    Basics.ChipAttrTipCom? tip;

    MSG_QX_PLANE_CFG_DATA_R Slot => BasicPlaneProxy.Instance.planeCfgDataDic[slot];

    public void SetData(int slotPosition, MSG_QX_GAME_DATA_CHIP_PAGE_R shown, bool own)
    {
        (slot, page) = (slotPosition, shown);
        // One list serves the count, the icons and the tip, so the three agree until the next
        // SetData.
        int[] held = [.. ChipDataMgr.Held(page)];
        title.Text = ChipDataMgr.GetPageName(page);
        ChipNum.Text = own
            ? I18n.Translate("chip/held", held.Length)
            : I18n.Translate("chip/heldOf", held.Length, ChipDataMgr.CollectSlottedChips(page).Count());
        ChipList.ItemRenderer = (index, row) =>
            ((Basics.ChipItem)row).SetData(new ChipItemData(index, held[index], ChipMgr.Instance.GetById(held[index])?.colour ?? 0, false));
        ChipList.ItemCount = held.Length;
        Lock.SelectedIndex = own ? Own : Advice;
        bool used = own && Slot.nChipPage == page.nIndex;
        CurPageTip.Visible = used;
        ChangePageBtn.Visible = own && !used;
        // For a recommended page these are first guesses, which ShowCopy then refines.
        UseBtn.Visible = txtReplaces.Visible = !own;
        if (!own)
            ShowCopy();
        // Set instead of Add, as SetData can run many times on the same row. The tip is created at
        // the first press and kept for later ones.
        AttrTipBtn.OnClick.Set(() =>
        {
            tip ??= Basics.ChipAttrTipCom.CreateInstance();
            tip.SetData(held);
            Root.ShowPopup(tip);
        });
    }

    /// <summary>Updates the copy button, and names the page whose chips the copy replaces. If nothing can be copied, the button shows the reason.</summary>
    void ShowCopy()
    {
        MSG_QX_GAME_DATA_CHIP_PAGE_R? target = ChipDataMgr.GetPageInUse(slot);
        // Both lists run by part and place, so they are equal only if the same chips sit in the
        // same places. The page then counts as in use, and the copy button gives way to the tip.
        List<(int Part, int Place, int Chip)> now = target is null ? [] : [.. ChipDataMgr.CollectSlottedChips(target)], placed = Copy().Placed;
        CurPageTip.Visible = placed.Count > 0 && placed.SequenceEqual(now);
        UseBtn.Visible = !CurPageTip.Visible;
        UseBtn.Greyed = placed.Count == 0;
        txtReplaces.Visible = now.Count > 0 && UseBtn is { Visible: true, Greyed: false };
        txtReplaces.Text = I18n.Translate("chip/replaces", ChipDataMgr.GetPageName(target, Slot.nChipPage));
        // A grey button has two possible reasons: the plane has no unlocked place at all, or none
        // of the page's chips is both owned and meant for an unlocked place.
        UseBtn.Title = !UseBtn.Greyed ? Root.Translate("Copy it")
            : I18n.Translate(ChipDataMgr.CountPlaces(Slot).Open == 0 ? "chip/allClosed" : "chip/noneFits");
        UseBtn.Icon = UseBtn.Greyed ? "icon:lock" : "";
    }

    public override void Dispose()
    {
        // The popup is created apart from this row, so it is released here if it was ever opened.
        tip?.Dispose();
        base.Dispose();
    }

    partial void OnConstructed()
    {
        ChangePageBtn.OnClick.Add(() =>
            ChangePageBtn.Ask(() => BasicPlaneProxy.Instance.SendPlaneCfgSetChippage(new() { nPos = slot, nChipPage = page.nIndex })));
        UseBtn.OnClick.Add(OnUseClick);
        PageRenameBtn.OnClick.Add(() => NoticeMgr.Instance.ShowNickInputNotice(I18n.Translate("chip/rename"), RequestRename, null, rename: false));
    }

    void RequestRename(string name) =>
        GivenNames.Check(name, good => Requests.NetSendChipPageRename(page.nPlaneId, page.nIndex, good));

    void OnUseClick() => UseBtn.Ask(() => Requests.SendGameModifyChipPage(Copy().Page));

    /// <summary>Builds a copy of the page for the loadout, limited to unlocked places and owned chips.</summary>
    (MSG_QX_GAME_MODIFY_CHIP_PAGE Page, List<(int Part, int Place, int Chip)> Placed) Copy()
    {
        // The index is that of the loadout's current page, which the copy overwrites, not that of
        // the page shown.
        var copy = new MSG_QX_GAME_MODIFY_CHIP_PAGE { nPlaneId = page.nPlaneId, nIndex = Slot.nChipPage };
        var placed = new List<(int Part, int Place, int Chip)>();
        foreach (var (part, place, chip) in ChipDataMgr.CollectSlottedChips(page))
        {
            // Copies already placed count against the number owned. If the page wants a chip three
            // times and the player has two, the first two unlocked places get it and the third
            // stays empty.
            if (PlaneUpGradeMgr.Instance.GetChipSlotFlags(page.nPlaneId, part)[place] == ChipDataMgr.Closed
                || placed.Count(other => other.Chip == chip) >= GameDataManager.GetItemCount(chip))
                continue;
            placed.Add((part, place, chip));
            copy.Part(part)[place] = chip;
        }
        return (copy, placed);
    }
}
