/*
 * Runs the chip page of a loadout, from choosing a place to filling, changing or upgrading it.
 * SetData has to name the loadout before the handlers can work, since they look it up by nPos.
 * Selecting a place stores it in part and chosen, switches the view and filters the library; a
 * click in the library then requests a placement or picks a candidate. The screen changes no page
 * data itself: it sends requests, and redraws from ChipDataMgr when the lobby's answers arrive.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Hangar;

/// <summary>Chips of one loadout: seven parts with their places, and the chips that fit the selected place.</summary>
partial class ChipMainFrame
{
    /// <summary>Colours of chip names: for chips that fit everywhere, then for red, blue and green ones.</summary>
    static readonly Colour[] nameColours = [Palette.Text1, new(0.737f, 0.247f, 0.2f), new(0.345f, 0.647f, 0.925f), new(0.369f, 0.773f, 0.294f)];

    /// <summary>
    /// The first four are states of the type controller, the last two those of attrType.
    /// </summary>
    const int Overview = 0, EmptyPlace = 1, FilledPlace = 2, Changing = 3, InMissions = 0, AgainstPilots = 1;

    List<ItemInfo> library = [];
    ChipItemData chosen;
    /// <summary>
    /// A part of −1 means that no place is selected, and chosen may then still hold an old one. A
    /// candidate of 0 means none picked yet.
    /// </summary>
    int nPos, planeId, part = -1, candidate;

    /// <summary>Time until which "Take all out" does nothing: it appears where the player may still be clicking to fill the page.</summary>
    double busyUntil;

    /// <summary>
    /// Looked up on each use, so nChipPage is that of the loadout's current data. Throws if the
    /// slot has no loadout.
    /// </summary>
    MSG_QX_PLANE_CFG_DATA_R Slot => BasicPlaneProxy.Instance.planeCfgDataDic[nPos];

    ChipPartList PartAt(int index) => (ChipPartList)AllChipList.Children[index];

    public void SetData(int slot)
    {
        (nPos, planeId) = (slot, BasicPlaneProxy.Instance.planeCfgDataDic[slot].nPlaneId);
        attrType.SelectedIndex = InMissions;
        RefreshPartLists();
        ShowOverview();
    }

    partial void OnConstructed()
    {
        AddListeners();
        InitChildren();
        AddClickListeners();
    }

    void AddListeners()
    {
        this.ListenLobby<MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R>(ReceiveMsg.RECEIVE_PLANE_CHIP, OnChipPlaced);
        this.ListenLobby<int, int>(ReceiveMsg.RECEIVE_CHIP_PAGE_EQUIP, OnPageEquipped);
        this.ListenLobby<int, int, string>(ReceiveMsg.RECEIVE_CHIP_PAGE_RENAME, (_, _, _) => ShowPageName());
        this.ListenLobby<int>(ReceiveMsg.RECEIVE_CHIP_LEVELUP, OnChipLevelUp);
        // These changes keep the selected place, unlike a change of page, which returns to the
        // overview.
        foreach (ReceiveMsg change in (ReceiveMsg[])[ReceiveMsg.RECEIVE_CHIP_SELL, ReceiveMsg.RECEIVE_CHIP_ONEKEYUNLOAD, ReceiveMsg.RECEIVE_RECOMMEND_CHIP])
            this.ListenLobby(change, RefreshLibrarySource);
    }

    void InitChildren()
    {
        for (int index = 0; index < AllChipList.Children.Count; index++)
        {
            // A for loop has one variable for all its rounds. Without this copy, each part would
            // report the index after the last one.
            int own = index;
            PartAt(index).Chosen = place => OnSlotClick(own, place);
        }
        ChipLibraryList.SetVirtual();
        ChipLibraryList.ItemRenderer = RenderLibraryItem;
        // The mode changes only the values shown in the rows, not which chips are listed, so
        // redrawing them is enough.
        attrType.OnChanged.Add(ChipLibraryList.Refresh);
    }

    void AddClickListeners()
    {
        PartList.OnItemClick.Add(OnPartClick);
        ChipLibraryList.OnItemClick.Add(OnLibraryItemClick);
        ChipBagBtn.OnClick.Add(OnChipBagClick);
        ChipPageBtn.OnClick.Add(OnChipPageClick);
        OneKeyUnload.OnClick.Add(OnOneKeyUnloadClick);
        OneKeyUpgrade.OnClick.Add(PlanUpgrades);
        ChipAttrBg.closeButton.OnClick.Add(ShowOverview);
        ChipChuange.OnClick.Add(OnChangeClick);
        ChangeChipBtn.OnClick.Add(OnChangeConfirmClick);
        ChipLevelUp.OnClick.Add(OnLevelUpClick);
    }

    void OnPageEquipped(int slot, int page)
    {
        RefreshPartLists();
        ShowOverview();
    }

    void OnChipLevelUp(int chip)
    {
        Root.PlaySound("level-up");
        RefreshLibrarySource();
    }

    static void OnChipBagClick()
    {
        UIWindowManager.Instance.CloseWindow("HangarBattleView");
        UIWindowManager.Instance.OpenWindow<ChipBagView>();
    }

    void OnChipPageClick() => UIWindowManager.Instance.OpenWindow<ChipPagesWindow>(null, planeId, nPos);

    /// <summary>
    /// A click during the pause is dropped and starts the half second anew, so rapid clicking
    /// cannot run into the question.
    /// </summary>
    void OnOneKeyUnloadClick()
    {
        if (World.Current.Clock.RealTime < busyUntil)
            AwaitPause();
        else
            OneKeyUnload.Ask(() => Requests.NetSendChipOnekeyUnload(planeId, Slot.nChipPage));
    }

    void AwaitPause() => busyUntil = World.Current.Clock.RealTime + 0.5;

    /// <summary>
    /// Starts the comparison without a candidate, which keeps the confirm button grey until a chip
    /// is picked from the library.
    /// </summary>
    void OnChangeClick()
    {
        type.SelectedIndex = Changing;
        EquipTip.Hush();
        CurChip.SetData(chosen.chipId);
        SetCandidateShown(0);
        // the pointer's line would cross the comparison
        PartPointer.Point(this, null, planeId, part);
    }

    void OnChangeConfirmClick() => RequestPlaceChip(candidate, ChangeChipBtn);

    void OnPartClick()
    {
        // The click has already moved the list's selection. It is put back first, so that a part
        // that is empty or locked leaves the old selection standing; OnSlotSelected moves it if
        // the part opens.
        int clicked = PartList.SelectedIndex;
        PartList.SelectedIndex = part;
        if (PartAt(clicked) is not { Count: > 0 } row)
            return;
        if (row[0].isLock)
            row.SayWhatOpens(row[0]);
        else
            OnSlotSelected(clicked, row[0]);
    }

    void RefreshLibrarySource()
    {
        // The parts must be reloaded first: chosen is a snapshot, and reading the same place again
        // gives its new chip after an upgrade, a sale or an unloading.
        RefreshPartLists();
        if (part >= 0)
            OnSlotSelected(part, PartAt(part)[chosen.index]);
        else
            ShowOverview();
    }

    void RefreshPartLists()
    {
        ShowPageName();
        RefreshMaterialCount();
        for (int index = 0; index < AllChipList.Children.Count; index++)
        {
            PartAt(index).SetData(planeId, index, nPos);
            ((ChipPartTab)PartList.Children[index]).txtLevel.Text = I18n.Translate("menu/level", PartDataMgr.GetPartLevel(planeId, index));
        }
    }

    void ShowPageName()
    {
        MSG_QX_GAME_DATA_CHIP_PAGE_R? page = ChipDataMgr.GetPageInUse(nPos);
        ChipPageBtn.Title = ChipDataMgr.GetPageName(page, page?.nIndex ?? 0);
    }

    void RefreshMaterialCount() => chipUpNum.Text = GameDataManager.GetItemCount(Rows.Silicon).ToString("N0", CultureInfo.InvariantCulture);

    /// <summary>
    /// Also the way to drop a selection: part goes back to −1, so later refreshes stay in the
    /// overview instead of selecting a place again.
    /// </summary>
    void ShowOverview()
    {
        type.SelectedIndex = Overview;
        part = -1;
        PartPointer.Point(this, null, planeId, part);
        PartList.ClearSelection();
        for (int index = 0; index < AllChipList.Children.Count; index++)
            PartAt(index).ChipList.ClearSelection();
        List<int> placed = ChipDataMgr.GetSlottedChipIds(nPos);
        ChipAllLevelPvpList.SetData(ChipValue.Sum(placed, pvp: true));
        ChipAllLevelPveList.SetData(ChipValue.Sum(placed, pvp: false));
        // A chip without a configuration row counts as level 0.
        txtLevels.Text = I18n.Translate("chip/levels", placed.Sum(chip => ChipMgr.Instance.GetById(chip)?.level ?? 0));
        OneKeyUnload.Greyed = placed.Count == 0;
    }

    /// <summary>Selects a place. With keys, the focus moves on to the chips that fit it.</summary>
    void OnSlotClick(int clickedPart, ChipItemData place)
    {
        // Only the selection is dropped here. The part list explains what unlocks the place, right
        // after this callback returns.
        if (place.isLock)
        {
            ShowOverview();
            return;
        }
        // Selecting fills the library, so it has to come before the search for its first row.
        OnSlotSelected(clickedPart, place);
        if (Root.KeysInUse && ChipLibraryList.Reach(0) is { } first)
            Root.Focus(first);
    }

    void OnSlotSelected(int chosenPart, ChipItemData place)
    {
        (part, chosen) = (chosenPart, place);
        PartList.SelectedIndex = part;
        // Each part has a list of its own, so the others are cleared to leave a single place
        // marked.
        for (int index = 0; index < AllChipList.Children.Count; index++)
            PartAt(index).ChipList.SelectedIndex = index == part ? place.index : -1;
        PartPointer.Point(this, PartAt(part), planeId, part);
        // This also ends a comparison, as it replaces the Changing state.
        type.SelectedIndex = place.chipId == 0 ? EmptyPlace : FilledPlace;
        if (place.chipId != 0)
            ShowChipDetail();
        FilterLibrary();
    }

    void ShowChipDetail()
    {
        // Stays 0 at the highest level or without a level row.
        int next = ChipLevelMgr.Instance.GetById(chosen.chipId)?.nextId ?? 0;
        Configs.ChipData chip = ChipMgr.Instance.GetById(chosen.chipId)!;
        (ChipName.Text, ChipName.Colour) = (chip.name, nameColours[chip.colour]);
        txtChipNote.Text = chip.desc;
        ChipIcon.SetData(chip.id);
        ChipChangePveList.SetData(ChipValue.Of(chip.id, pvp: false, next));
        ChipChangePvpList.SetData(ChipValue.Of(chip.id, pvp: true, next));
    }

    /// <summary>Lists owned chips that fit and are not on this page: those of the place's own colour first, and higher levels before lower ones.</summary>
    void FilterLibrary()
    {
        // Owned copies include those on the page, so these are subtracted: of 3 owned with 2
        // placed, 1 is listed, and with all 3 placed the chip is left out. Colour 0 fits any place
        // but comes after the place's own colour.
        List<int> placed = ChipDataMgr.GetSlottedChipIds(nPos);
        library =
        [
            .. from item in GameDataManager.GetOwnedGoodsList(GoodsType.CHIP_TYPE)
               let chip = ChipMgr.Instance.GetById(item.nItemId)
               where chip is not null && (chip.colour == 0 || chip.colour == chosen.chipColor)
               let free = item.nNum - placed.Count(id => id == chip.id)
               where free > 0
               orderby chip.colour == chosen.chipColor ? 0 : 1, chip.id descending
               select new ItemInfo { id = chip.id, num = free },
        ];
        // Set after library is replaced, because the renderer reads its rows from there by index.
        ChipLibraryList.ItemCount = library.Count;
        noFitting.Visible = library.Count == 0;
    }

    void RenderLibraryItem(int index, UiObject row)
    {
        var item = (ChipLibraryItem)row;
        Configs.ChipData chip = ChipMgr.Instance.GetById(library[index].id)!;
        item.Title = chip.name;
        item.icon.Url = ResPaths.IconChip + chip.icon;
        item.num.Text = I18n.Translate("chip/times", library[index].num);
        item.attrList.Show(ChipValue.Of(chip.id, attrType.SelectedIndex == AgainstPilots));
    }

    void OnLibraryItemClick()
    {
        // Read before the selection is cleared, which lets the same row be clicked again.
        int chip = library[ChipLibraryList.SelectedIndex].id;
        ChipLibraryList.ClearSelection();
        if (type.SelectedIndex == Changing)
            SetCandidateShown(chip);
        else
            RequestPlaceChip(chip, ChipLibraryList);
    }

    void SetCandidateShown(int chip)
    {
        candidate = chip;
        ChuangChip.SetData(chip);
        ChangeChipBtn.Greyed = chip == 0;
    }

    void RequestPlaceChip(int chip, UiObject pressed)
    {
        // Built before asking, so the request keeps the place that was selected at the press, even
        // if the selection moves before it is sent.
        var request = new MSG_QX_CHIP_PAGE_SET_CHIPID_ONE
        {
            nPlaneId = planeId, nPageIndex = Slot.nChipPage, nChipId = chip, nPlaneGrade = part, nPlaneGradePos = chosen.index,
        };
        // after an empty place the next one is selected, so a page can be filled by clicking on
        pressed.Ask(() => Requests.SendChipPageSetChipidOne(request), repeats: chosen.chipId == 0);
    }

    void OnChipPlaced(MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R answer)
    {
        // Must come first, since the search for the next place reads the reloaded parts.
        RefreshPartLists();
        // An answer with chip 0 means the place is now empty, so there is no chip to announce.
        if (answer.nChipId != 0)
            EquipTip.Enqueue(answer.nChipId);
        AdvanceToNextEmptySlot(answer);
    }

    /// <summary>Selects the next empty place, so that the player can fill the page quickly.</summary>
    void AdvanceToNextEmptySlot(MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R answer)
    {
        // Searches forward only. After part 2, place 1, it tries part 2 from place 2, then part 3
        // from place 0, and so on; gaps before the answered place are not visited.
        for (int index = answer.nPlaneGrade; index < AllChipList.Children.Count; index++)
        {
            for (int place = index == answer.nPlaneGrade ? answer.nPlaneGradePos + 1 : 0; place < PartAt(index).Count; place++)
            {
                if (PartAt(index)[place] is not { chipId: 0, isLock: false } next)
                    continue;
                OnSlotSelected(index, next);
                return;
            }
        }
        // No empty place is left further on. The pause starts here because the overview brings up
        // the button for taking all chips out, just where the last clicks may have landed.
        ShowOverview();
        AwaitPause();
    }
}
