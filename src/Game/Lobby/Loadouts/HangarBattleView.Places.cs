/*
 * Fits and removes the special weapons and manoeuvres of a loadout. The open tab decides which
 * list Strip and Places refer to, and slotIndex marks the selected place in it. BuildPlaces
 * connects the lists and buttons, FillPlaces sets their counts from the loadout, and each
 * selection of a place goes through ChoosePlace. Equipping and removing both end in SendPlace,
 * which sends a request and does not change the loadout itself. Preview and EndPreview work beside
 * this and tell the hangar to hide or show the plane.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Two pylons and four slots for manoeuvres. They are always visible, and a click on one shows the items that fit it.</summary>
public sealed partial class HangarBattleView
{
    const int Empty = 1, Filled = 0;

    /// <summary>
    /// Index into Places, shared by both tabs. ChoosePlace keeps it in range, and SendPlace sends
    /// it as the index of the place to change.
    /// </summary>
    int slotIndex;

    /// <summary>The plane that previews a special weapon, and that weapon. Zeros without a preview.</summary>
    (int Plane, int Special) previewed;

    /// <summary>
    /// A new array on each read, so it follows Slot, but writing into it would not change the
    /// loadout.
    /// </summary>
    int[] Specials => [Slot.nSpecId0, Slot.nSpecId1];

    int[] Manoeuvres => [Slot.nManAct0, Slot.nManAct1, Slot.nManAct2, Slot.nManAct3];

    bool OnPylons => Tab == PlaneEquipmentType.specWeapon;

    UiList Strip => OnPylons ? Pane.specialWeaponList : Pane.beforeBattleMoveList;

    /// <summary>
    /// Any tab other than specWeapon gives the manoeuvres, so the tab must be right before this is
    /// read.
    /// </summary>
    int[] Places => OnPylons ? Specials : Manoeuvres;

    void BuildPlaces()
    {
        Pane.specialWeaponList.ItemRenderer = (index, row) =>
        {
            var pylon = (Hangar.SpecialWeaponBtn)row;
            // A pylon whose id has no row is drawn as free.
            Configs.SpecialWeaponData? special = SpecialWeaponMgr.Instance.GetById(Specials[index]);
            pylon.ctor_isNull.SelectedIndex = special is null ? Empty : Filled;
            pylon.Title = special?.name ?? I18n.Translate("loadout/free");
            pylon.icon.Url = special is null ? "" : ResPaths.IconSpecial + special.icon;
        };
        Pane.beforeBattleMoveList.ItemRenderer = (index, row) =>
        {
            Hangar.HangarBeforeBattleMoveBtn place = ((Hangar.HangarBeforeBattleMoveItem)row).moveBtn;
            place.ShowManoeuvre(Manoeuvres[index]);
            // Comes after ShowManoeuvre, so that this title is the one that stays.
            if (Manoeuvres[index] == 0)
                place.Title = I18n.Translate("loadout/free");
        };
        Pane.specialWeaponList.OnItemClick.Add(OnSpecialSlotClick);
        Pane.beforeBattleMoveList.OnItemClick.Add(OnManoeuvreSlotClick);
        Pane.specialWeaponEquipBtn.OnClick.Add(OnEquipSpecialClick);
        Pane.maneuverActionEquipBtn.OnClick.Add(OnEquipManoeuvreClick);
        Pane.btnUnEquip.ctor_isEquip.SelectedPage = "remove";
        Pane.btnUnEquip.OnClick.Add(OnUnequipClick);
        Pane.ShowBtn.OnClick.Add(Watch);
        Pane.specialWeaponShowInfo.closeBtn.OnClick.Add(() =>
        {
            Pane.specialWeaponShowInfo.effIcon.Hold(null);
            Pane.specialWeaponShowInfo.Visible = false;
        });
        Pane.ManeuverActionShowInfo.OnClick.Add(() =>
        {
            Pane.ManeuverActionShowInfo.icon.Hold(null);
            Pane.ManeuverActionShowInfo.Visible = false;
        });
    }

    void OnSpecialSlotClick() => OnPlaceClick(PlaneEquipmentType.specWeapon, Pane.specialWeaponList.SelectedIndex);

    void OnManoeuvreSlotClick() => OnPlaceClick(PlaneEquipmentType.maneuverAct, Pane.beforeBattleMoveList.SelectedIndex);

    /// <summary>Selects a place. A click from another tab also changes to the place's tab and selects its current item.</summary>
    void OnPlaceClick(PlaneEquipmentType tab, int place)
    {
        if (Tab != tab)
        {
            // Changes the tab first, because Places below depends on it. The place index belongs
            // to the list that was clicked.
            Pane.upCom.ctor_equipment.SelectedIndex = (int)tab;
            // Gives -1 if no candidate has the id in this place; then no card is selected here.
            if (candidates.FindIndex(card => card.Id == Places[place]) is >= 0 and var held)
            {
                Pane.lstPlane.Select(held, scrollTo: true);
                RefreshDetail();
            }
        }
        // Comes last, because ShowPlaceDetail picks the first free place, which would otherwise
        // replace the clicked one.
        ChoosePlace(place);
    }

    void FillPlaces()
    {
        FillSpecialSlots();
        FillManoeuvreSlots();
    }

    void FillSpecialSlots()
    {
        Pane.specialWeaponList.ItemCount = Specials.Length;
        Pane.specialWeaponList.ClearSelection();
    }

    void FillManoeuvreSlots()
    {
        Pane.beforeBattleMoveList.ItemCount = Manoeuvres.Length;
        Pane.beforeBattleMoveList.ClearSelection();
    }

    /// <summary>Selects the first free place for the item, or keeps the last selected one if none is free. The player can still choose another.</summary>
    void SelectFirstEmptySlot() => ChoosePlace(Array.IndexOf(Places, 0) is >= 0 and var free ? free : slotIndex);

    void ChoosePlace(int place)
    {
        // The index can come from the longer list: with slot 3 of the manoeuvres selected and both
        // pylons taken, SelectFirstEmptySlot passes 3, which becomes 1 here.
        slotIndex = Math.Clamp(place, 0, Places.Length - 1);
        Strip.SelectedIndex = slotIndex;
        Pane.btnUnEquip.Visible = Places[slotIndex] != 0;
        // the button names the item that it removes, because another one may be selected beside it
        Pane.btnUnEquip.remove.Title = I18n.Translate("loadout/remove", candidates.Find(card => card.Id == Places[slotIndex])?.Name ?? "");
    }

    void ShowSpecialDetail(Candidate special, CardState state) => ShowPlaceDetail(Pane.specialWeaponEquipBtn, special, state);

    void ShowManoeuvreDetail(Candidate manoeuvre, CardState state) => ShowPlaceDetail(Pane.maneuverActionEquipBtn, manoeuvre, state);

    void ShowPlaceDetail(Hangar.HangarReformEquipBtn button, Candidate chosen, CardState state)
    {
        SelectFirstEmptySlot();
        button.Show(state);
        Pane.lockText.Text = state == CardState.Locked ? I18n.Translate("loadout/fromLevel", chosen.NeedLevel) : "";
    }

    void OnEquipSpecialClick() => EquipPlace(Pane.specialWeaponEquipBtn);

    void OnEquipManoeuvreClick() => EquipPlace(Pane.maneuverActionEquipBtn);

    void EquipPlace(UiObject button)
    {
        if (Chosen is not { } chosen)
            return;
        // A fitted item matches neither branch below, so a click does nothing for it.
        CardState state = chosen.State(Slot);
        // The item is fixed at the click, but SendPlace reads the tab, slotPos and slotIndex only
        // when the callback runs.
        if (state == CardState.Free)
            button.Ask(() => SendPlace(chosen.Id));
        else if (state == CardState.Locked)
            NoticeMgr.Instance.ShowNotice(I18n.Translate("loadout/tooYoungTitle"), I18n.Translate("loadout/tooYoung", chosen.NeedLevel), GoToPlaneLevel,
                deed: "Go there");
    }

    /// <summary>
    /// Id 0 stands for an empty place, so removing uses the same request as equipping.
    /// </summary>
    void OnUnequipClick() => Pane.btnUnEquip.Ask(() => SendPlace(0));

    void SendPlace(int id)
    {
        if (OnPylons)
            BasicPlaneProxy.Instance.SendPlaneCfgSetSpecid(new() { nPos = slotPos, nSpecIndex = slotIndex, nSpecId = id });
        else
            BasicPlaneProxy.Instance.SendPlaneCfgSetManact(new() { nPos = slotPos, nManActIndex = slotIndex, nManActId = id });
    }

    void GoToPlaneLevel()
    {
        Close();
        UIWindowManager.Instance.OpenWindow<PlaneLevelMainView>(null, Slot.nPlaneId);
    }

    void Watch()
    {
        if (Chosen is not { } chosen)
            return;
        if (OnPylons)
        {
            Pane.specialWeaponShowInfo.effIcon.Fire(chosen.Id);
            Pane.specialWeaponShowInfo.Visible = true;
        }
        else
        {
            Pane.ManeuverActionShowInfo.icon.Fly(chosen.Id);
            Pane.ManeuverActionShowInfo.Visible = true;
        }
    }

    /// <summary>Whether a special weapon changes the plane itself, which then previews the effect in the hangar.</summary>
    static bool IsGhost(Candidate chosen) => chosen.Kind == GoodsType.FLAMEMISSILE_TYPE
        && SpecialWeaponMgr.Instance.GetById(chosen.Id) is { } row && SpecialWeapons.KindOf(row) is { Hides: true };

    void Preview(int special)
    {
        // Skips a repeated weapon. Going from 0 to 7 sends only "shown" for 7, from 7 to 9 first
        // ends 7 and then shows 9, and from 9 to 0 only ends 9.
        if (special == previewed.Special)
            return;
        EndPreview();
        // Stored before the message, because TellPreview takes both ids from here.
        previewed = (Slot.nPlaneId, special);
        if (special != 0)
            TellPreview(true);
    }

    void EndPreview()
    {
        // Uses the stored plane, not Slot, so the message reaches the plane that was hidden even
        // if Slot now names another. The reset must follow it.
        if (previewed.Special != 0)
            TellPreview(false);
        previewed = default;
    }

    /// <summary>
    /// HangerPlaneMgr.OnHangarPlaneSelected receives these arguments in this order and passes the
    /// last one to the plane's CloakShow, if that plane has a model.
    /// </summary>
    void TellPreview(bool shown) =>
        Messenger.BroadcastEvent(FightConst.HANGAR_PLANE_SELECTED, Digits.Of(previewed.Plane), Digits.Of(previewed.Special), shown);
}
