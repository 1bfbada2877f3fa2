/*
 * Edits one loadout: a tab picks the kind of item, a list offers candidates, and the detail area
 * and turntable show the chosen one. FillCandidateList rebuilds the list for the tab, and both
 * Redraw and a click on another row end in RefreshDetail. Equipping sends a request and changes
 * nothing locally; the new state appears when the info message causes a redraw, because Slot is
 * looked up again at each read. The chips and skin tabs get the slot position and fill panes of
 * their own.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>The editor of one loadout, with items to choose from and the values that each would change.
/// Parameters: the tab, and the slot of the loadout.</summary>
public sealed partial class HangarBattleView : Screen<Hangar.HangarBattleFrame>
{
    List<Candidate> candidates = [];
    /// <summary>
    /// candidatesPlane is the plane that the candidates were built for, which lets Redraw notice a
    /// change of plane. lastShownId is the item in the detail area, which lets a repeated click be
    /// ignored.
    /// </summary>
    int slotPos, lastShownId, candidatesPlane;
    UiComponent? skinTabGuide;

    /// <summary>The loadout as the server has sent it last. It is never changed here.</summary>
    MSG_QX_PLANE_CFG_DATA_R Slot => BasicPlaneProxy.Instance.planeCfgDataDic.GetValueOrDefault(slotPos) ?? BasicPlaneProxy.Instance.curEquipedPlaneData;

    /// <summary>
    /// Read from the controller each time, so there is no copy to keep in step. The cast needs the
    /// controller's pages in the order of the enum, from Plane at 0 to skin at 6.
    /// </summary>
    PlaneEquipmentType Tab => (PlaneEquipmentType)Pane.upCom.ctor_equipment.SelectedIndex;

    /// <summary>
    /// Null when the list is empty or no row is selected, since an index of -1 is out of range too.
    /// Callers have to check for it.
    /// </summary>
    Candidate? Chosen => candidates.ElementAtOrDefault(Pane.lstPlane.SelectedIndex);

    /// <summary>An open preview covers the page and is closed first.</summary>
    public override UiButton? BackButton => ContentPane switch
    {
        Hangar.HangarBattleFrame { specialWeaponShowInfo: { Visible: true } special } => special.closeBtn,
        Hangar.HangarBattleFrame { ManeuverActionShowInfo: { Visible: true } move } => move.closeBtn_2,
        _ => base.BackButton,
    };

    /// <summary>Nothing in the game calls it.</summary>
    public void OpenChipTab() => Pane.upCom.ctor_equipment.SelectedIndex = (int)PlaneEquipmentType.clips;

    public override void Dispose()
    {
        EndPreview();
        base.Dispose();
    }

    protected override void Build()
    {
        // Parameters are read by position: 0 is the tab and 1 the slot. Callers of OpenWindow must
        // keep that order.
        slotPos = Given(1, 0);
        RedrawOn(ReceiveMsg.REFESH_HANGAR_BATTLE_INFO);
        Pane.btnClose.Title = HangarBeforeBattleView.ShowSlotName(slotPos);
        Pane.lstPlane.SetVirtual();
        Pane.lstPlane.ItemRenderer = RenderCandidate;
        Pane.lstPlane.OnItemClick.Add(OnCandidateClick);
        Pane.btnEquip.OnClick.Add(OnEquipClick);
        Pane.btnSkin.OnClick.Add(OnSkinClick);
        Pane.btnSupply.OnClick.Add(OnSupplyClick);
        BuildPlaces();
        // The condition is a delegate, so it judges the tab at the time it is called, not the one
        // at build time.
        HangerPlaneMgr.TurnBy(Pane.planeRotControl, () => Tab == PlaneEquipmentType.Plane);
        skinTabGuide = HangarGuide.Show(HangarGuide.Paint, Pane.upCom.skinBtn);
        // Set before OnTabChanged is subscribed, so that the first tab does not run the handler
        // while the screen is still being built. FillCandidateList is therefore called directly
        // below.
        Pane.upCom.ctor_equipment.SelectedIndex = (int)Given(0, PlaneEquipmentType.Plane);
        Pane.upCom.ctor_equipment.OnChanged.Add(OnTabChanged);
        FillCandidateList();
    }

    /// <summary>
    /// Moving the controller is enough, because OnTabChanged then fills the list and redraws.
    /// </summary>
    void OnSkinClick() => Pane.upCom.ctor_equipment.SelectedIndex = (int)PlaneEquipmentType.skin;

    /// <summary>
    /// Slot can still be read after Close, as it depends on the proxy and slotPos and not on the
    /// pane.
    /// </summary>
    void OnSupplyClick()
    {
        Close();
        UIWindowManager.Instance.OpenWindow<HangarReformView>(null, Slot.nPlaneId);
    }

    protected override void OnShown()
    {
        base.OnShown();
        if (Tab == PlaneEquipmentType.clips)
            LookAtParts();
        // Puts the focus on the part of the page that the tab uses. The chips case takes the first
        // entry of the first part list, so that list has to exist by the time the screen is shown.
        Root.Focus(Tab switch
        {
            PlaneEquipmentType.clips => ((Hangar.ChipPartList)Pane.chipCom.AllChipList.Children[0]).ChipList.ItemAt(0),
            PlaneEquipmentType.skin => Pane.planeSkinCom.planeList.ItemAt(Pane.planeSkinCom.planeList.SelectedIndex),
            _ => Pane.lstPlane.ItemAt(Pane.lstPlane.SelectedIndex),
        });
    }

    /// <summary>Moves the camera to the view from above, because it shows all parts of the plane.</summary>
    static void LookAtParts()
    {
        // Without a turntable there is no camera to move, and the tab works without it.
        if (HangerPlaneMgr.Exist)
            HangerPlaneMgr.Instance.SetCamera(nameof(Hangar.ChipMainFrame));
    }

    void OnTabChanged()
    {
        // Must come before Redraw, which may start a preview for the first item of the new tab
        // through ShowModel. Ending it afterwards would stop the new one.
        EndPreview();
        FillCandidateList();
        Redraw();
    }

    /// <summary>
    /// Starts the tab afresh, with the first row and place 0. The candidates have to be assigned
    /// before ItemCount, because RenderCandidate indexes into them, and the row can be selected
    /// once the count is set.
    /// </summary>
    void FillCandidateList()
    {
        // The pane has a tab controller of its own, apart from the one in upCom that Tab reads.
        // Both must show the same page.
        Pane.ctor_equipment.SelectedIndex = (int)Tab;
        // The values are in the order in which Build reads its parameters, tab first and slot
        // second.
        UIWindowManager.Instance.Remember(this, Tab, slotPos);
        slotIndex = 0;
        candidates = Candidate.For(Tab, Slot);
        candidatesPlane = Slot.nPlaneId;
        Pane.lstPlane.ItemCount = candidates.Count;
        Pane.lstPlane.Select(0, scrollTo: true);
        if (Tab == PlaneEquipmentType.clips)
            ShowChipTab();
        else if (Tab == PlaneEquipmentType.skin)
            ShowSkinTab();
    }

    /// <summary>
    /// Runs after a tab change and on the info message. While the plane is the same, the rows are
    /// just rendered again and the selection stays. The test relies on the enum order: specWeapon,
    /// maneuverAct, clips and skin come after Gun. On the first three tabs a new plane in the
    /// loadout leaves the list as it is.
    /// </summary>
    protected override void Redraw()
    {
        // the items of these tabs depend on the plane
        if (Tab > PlaneEquipmentType.Gun && candidatesPlane != Slot.nPlaneId)
            FillCandidateList();
        Pane.lstPlane.Refresh();
        FillPlaces();
        RefreshDetail();
    }

    /// <summary>
    /// Fact and state are worked out from Slot at each rendering, so a refresh after a server
    /// message is enough to move the fitted mark to another row.
    /// </summary>
    void RenderCandidate(int index, UiObject row)
    {
        Candidate candidate = candidates[index];
        ((Basics.HangarMainListItemRenderer)row).SetData(candidate.Id, candidate.Name, candidate.Fact(Slot.nPlaneId), candidate.State(Slot));
    }

    /// <summary>Shows another item. A click on the current one changes nothing, so that the place selected for it stays.</summary>
    void OnCandidateClick()
    {
        if (Chosen is { } chosen && chosen.Id != lastShownId)
            RefreshDetail();
    }

    /// <summary>
    /// Fills the detail area for the chosen candidate. Without one it returns early and leaves the
    /// model alone, so a model put up by the chips or skin tab stays. Those two tabs have no case
    /// in the switch because their own panes show the details.
    /// </summary>
    void RefreshDetail()
    {
        if (Chosen is not { } chosen)
            return;
        lastShownId = chosen.Id;
        CardState state = chosen.State(Slot);
        Pane.picture.Url = ItemURLUtil.GetItemUrl(chosen.Id);
        Pane.detailCom.txtPlaneName.Text = chosen.Name;
        Pane.detailCom.txtMain.Text = chosen.Description;
        ShowModel(chosen, state);
        switch (Tab)
        {
            case PlaneEquipmentType.Plane: ShowPlaneDetail(chosen, state); break;
            case PlaneEquipmentType.Missile: ShowMissileDetail(chosen, state); break;
            case PlaneEquipmentType.Gun: ShowCannonDetail(chosen, state); break;
            case PlaneEquipmentType.specWeapon: ShowSpecialDetail(chosen, state); break;
            case PlaneEquipmentType.maneuverAct: ShowManoeuvreDetail(chosen, state); break;
        }
    }

    void ShowPlaneDetail(Candidate plane, CardState state)
    {
        ShowGoodsDetail(plane, state, ValueRows.Plane(plane.Id, Slot.nPlaneId));
        // both buttons are about the plane of this loadout
        Pane.btnSkin.Visible = Pane.btnSupply.Visible = state == CardState.Fitted;
    }

    /// <summary>
    /// Both weapons are valued on the loadout's plane: the candidate and the missile now fitted, so
    /// that the rows can compare them. The cannon below works in the same way.
    /// </summary>
    void ShowMissileDetail(Candidate missile, CardState state) => ShowGoodsDetail(missile, state, ValueRows.Weapon(Slot.nPlaneId, missile.Id, Slot.nMisId));

    void ShowCannonDetail(Candidate cannon, CardState state) => ShowGoodsDetail(cannon, state, ValueRows.Weapon(Slot.nPlaneId, cannon.Id, Slot.nCanId));

    void ShowGoodsDetail(Candidate chosen, CardState state, List<ValueRow> values)
    {
        Pane.attrList.Show(values);
        Pane.txtStore.Text = chosen.Stock;
        Pane.btnEquip.Show(state);
    }

    /// <summary>Shows the selected item on the turntable: a plane with its loadout's weapons, or a weapon alone.</summary>
    void ShowModel(Candidate chosen, CardState state)
    {
        if (!HangerPlaneMgr.Exist)
            return;
        // The && binds first, so missiles and cannons are shown alone in any case, and a flame
        // missile just when it is no ghost. A plane that is not fitted gets the player's skin for
        // it, or 0 if the player does not own it. What is left, such as the fitted plane or a
        // ghost, shows the loadout's plane.
        if (chosen.Kind is GoodsType.MISSILE_TYPE or GoodsType.CANNON_TYPE || chosen.Kind == GoodsType.FLAMEMISSILE_TYPE && !IsGhost(chosen))
            HangerPlaneMgr.Instance.CreateModelByPos(chosen.Kind, chosen.Id);
        else if (chosen.Kind == GoodsType.PLANE_TYPE && state != CardState.Fitted)
            HangerPlaneMgr.Instance.CreateModelByPos(chosen.Kind, chosen.Id, GameDataManager.planeInfoDic.GetValueOrDefault(chosen.Id)?.nSkinId ?? 0);
        else
            EquippedPlane.Show(Slot);
        // Runs after the model has been chosen, and with 0 for an item that is not a ghost.
        Preview(IsGhost(chosen) ? chosen.Id : 0);
    }

    /// <summary>
    /// A fitted item can still play its voice message, but a request goes out just for a free one.
    /// A locked item does neither. The chosen candidate is captured, so the request names the item
    /// that was selected at the press.
    /// </summary>
    void OnEquipClick()
    {
        if (Chosen is not { } chosen)
            return;
        CardState state = chosen.State(Slot);
        if (Announcement(chosen.Kind, state) is { } voice)
            GameVoiceCtrl.Instance.PlayUIVoiceByPackage(PackageName, voice, 1f);
        if (state == CardState.Free)
            Pane.btnEquip.Ask(() => Send(chosen));
    }

    /// <summary>The voice message for a press on the button.</summary>
    static string? Announcement(GoodsType kind, CardState state) => (kind, state) switch
    {
        (GoodsType.PLANE_TYPE, CardState.Fitted) => "voice-plane-mounted",
        (GoodsType.MISSILE_TYPE, CardState.Fitted) => "voice-missile-mounted",
        (GoodsType.MISSILE_TYPE, CardState.Free) => "voice-missile-changed",
        (GoodsType.CANNON_TYPE, CardState.Fitted) => "voice-cannon-mounted",
        (GoodsType.CANNON_TYPE, CardState.Free) => "voice-cannon-changed",
        _ => null,
    };

    /// <summary>
    /// Each kind has its own request with the slot position and the new id. Kinds without a case
    /// send nothing.
    /// </summary>
    void Send(Candidate chosen)
    {
        BasicPlaneProxy proxy = BasicPlaneProxy.Instance;
        switch (chosen.Kind)
        {
            case GoodsType.PLANE_TYPE:
                proxy.SendPlaneCfgSetPlane(new() { nPos = slotPos, nPlaneId = chosen.Id });
                break;
            case GoodsType.MISSILE_TYPE:
                proxy.SendPlaneCfgSetMisid(new() { nPos = slotPos, nMisId = chosen.Id });
                break;
            case GoodsType.CANNON_TYPE:
                proxy.SendPlaneCfgSetCanid(new() { nPos = slotPos, nCanId = chosen.Id });
                break;
        }
    }

    /// <summary>
    /// The loadout's plane goes up first, keeping the view, and then the camera moves above it, so
    /// that the parts shown belong to this loadout.
    /// </summary>
    void ShowChipTab()
    {
        EquippedPlane.Show(Slot, keepsView: true);
        LookAtParts();
        Pane.chipCom.SetData(slotPos);
    }

    void ShowSkinTab()
    {
        // Has to come first, because ScrollToSkin below searches the list that SetData fills.
        Pane.planeSkinCom.SetData(slotPos);
        if (HangarGuide.IsAt(HangarGuide.Paint))
        {
            HangarGuide.Pass(HangarGuide.Paint);
            skinTabGuide?.Visible = false;
        }
        // Tested after the Paint step has been passed, so that a guide that thereby reaches Wear
        // is noticed in the same visit.
        if (HangarGuide.IsAt(HangarGuide.Wear))
            Pane.planeSkinCom.ScrollToSkin(Rows.FirstPaint);
        // keeps the hand of an earlier visit, because only the last one would be hidden again
        Pane.planeSkinCom.skinGuideCom ??= HangarGuide.Show(HangarGuide.Wear, Pane.planeSkinCom.useBtn);
    }
}
