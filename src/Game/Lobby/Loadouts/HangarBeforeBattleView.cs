/*
 * Shows a row for each configured loadout position and the contents of the selected one beside it.
 * selectedPos is the state that both halves share: clicks and unlocks change it, and Redraw builds
 * list and detail from it. The item buttons open HangarBattleView for that position at the
 * matching tab and place. Equipping, renaming and unlocking are sent through the proxy, and the
 * server's messages bring the result back to the screen.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>All loadouts. The player chooses the one for battles and opens their editor here.</summary>
public sealed class HangarBeforeBattleView : Screen<Hangar.HangarBeforeBattleFrame>
{
    /// <summary>
    /// The unlockType of a position that shows a price and can be bought here. Locked positions of
    /// other types show no name and do not react to the purchase question.
    /// </summary>
    const int CanBeBought = 1;

    /// <summary>
    /// Holds the configured positions, while Slots holds those the player has. A row without an
    /// entry in Slots is a locked loadout.
    /// </summary>
    readonly List<Configs.battlePageData> slotRows = [.. BattlePageMgr.Instance.GetAll()];
    /// <summary>
    /// The id of a position, not an index into the list. BuildSlotList and the click handler
    /// translate between the two through slotRows.
    /// </summary>
    int selectedPos;

    static Dictionary<int, MSG_QX_PLANE_CFG_DATA_R> Slots => BasicPlaneProxy.Instance.planeCfgDataDic;

    protected override void Build()
    {
        selectedPos = Given(0, BasicPlaneProxy.Instance.curEquipedPlaneData.nPos);
        BasicGameProxy.Instance.SendLogEvent(LogType.HangarBattle, "");
        RedrawOn(ReceiveMsg.REFESH_HANGAR_BATTLE_INFO, ReceiveMsg.REFESH_HANGAR_BATTLE_RENAME);
        this.ListenLobby<int>(ReceiveMsg.REFESH_HANGAR_BATTLE_UNLOCK, OnSlotUnlocked);
        Pane.lstLeft.SetVirtual();
        Pane.lstLeft.ItemRenderer = RenderSlotItem;
        Pane.lstLeft.OnItemClick.Add(() => OnSlotClicked(slotRows[Pane.lstLeft.SelectedIndex].id));
        Pane.btnEdit.OnClick.Add(OnRenameClicked);

        Hangar.HangarBeforeBattleRightCom right = Pane.rightCom;
        Lead(right.planeCom, PlaneEquipmentType.Plane);
        Lead(right.misCom, PlaneEquipmentType.Missile);
        Lead(right.gunCom, PlaneEquipmentType.Gun);
        // Places count from 1 here, although the data fields count from 0: place 1 belongs to
        // nSpecId0 and place 2 to nSpecId1. The manoeuvres below run from 1 to 4 in the same way,
        // and 0 stands for a tab opened without a particular place.
        Lead(right.spec1Com, PlaneEquipmentType.specWeapon, 1);
        Lead(right.spec2Com, PlaneEquipmentType.specWeapon, 2);
        Lead(right.movCom1, PlaneEquipmentType.maneuverAct, 1);
        Lead(right.movCom2, PlaneEquipmentType.maneuverAct, 2);
        Lead(right.movCom3, PlaneEquipmentType.maneuverAct, 3);
        Lead(right.movCom4, PlaneEquipmentType.maneuverAct, 4);
        Lead(right.btnClips, PlaneEquipmentType.clips);
        HangarGuide.Show(HangarGuide.Plane, right.planeCom);
    }

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.rightCom.planeCom);
    }

    protected override void Redraw()
    {
        BuildSlotList();
        ShowSlotDetail();
    }

    void BuildSlotList()
    {
        Pane.lstLeft.ItemCount = slotRows.Count;
        // Set after ItemCount, so that the row exists. FindIndex gives -1 for a position without a
        // row, which leaves nothing selected.
        Pane.lstLeft.SelectedIndex = slotRows.FindIndex(row => row.id == selectedPos);
    }

    /// <summary>The player's name for a loadout, or its number.</summary>
    internal static string ShowSlotName(int position) =>
        Slots.GetValueOrDefault(position) is { strNick.Length: > 0 } slot ? slot.strNick : I18n.Translate("loadout/name", position + 1);

    void Lead(UiObject button, PlaneEquipmentType tab, int place = 0) => button.OnClick.Add(() => OpenEditor(tab, place));

    /// <summary>
    /// Any of the item buttons completes the guide's Plane step, not just the plane's own. The
    /// parameters follow the order that HangarBattleView reads: tab, slot, place.
    /// </summary>
    void OpenEditor(PlaneEquipmentType tab, int place)
    {
        HangarGuide.Pass(HangarGuide.Plane);
        Close();
        UIWindowManager.Instance.OpenWindow<HangarBattleView>(null, tab, selectedPos, place);
    }

    void RenderSlotItem(int index, UiObject row)
    {
        // Pages of ctor_isUnlock. A missing slot is tested first, because nEqup can be read just
        // from a loadout that exists.
        const int Active = 0, Open = 1, Locked = 2;
        int position = slotRows[index].id;
        var item = (Hangar.HangarBeforeBattleLeftListItemRenderer)row;
        MSG_QX_PLANE_CFG_DATA_R? slot = Slots.GetValueOrDefault(position);
        // Positions start at 0 and are shown from 1, so position 0 reads "1".
        item.txtIndex.Text = (position + 1).ToString(CultureInfo.InvariantCulture);
        // Page 0 is the selected look and page 1 the normal one.
        item.ctor_isSelect.SelectedIndex = position == selectedPos ? 0 : 1;
        item.ctor_isUnlock.SelectedIndex = slot is null ? Locked : slot.nEqup == 1 ? Active : Open;
        item.txtPlaneName.Text = slot is not null ? ShowSlotName(position)
            : slotRows[index].unlockType == CanBeBought ? I18n.Translate("loadout/price", slotRows[index].unlockCost) : "";
        item.loader.Url = slot is null ? "" : SkinPicture(slot);
        // Set replaces the handler, where Add would pile up another at each rendering. Rows of a
        // virtual list are reused, so an old handler would also act for an earlier position.
        item.btnEquip.OnClick.Set(OnEquipClicked);

        void OnEquipClicked(UiEvent e)
        {
            // a click on the row would also select the loadout
            e.StopPropagation();
            item.btnEquip.Ask(() => BasicPlaneProxy.Instance.SendPlaneCfgSetEqup(position));
        }
    }

    /// <summary>
    /// A skin of 0 means that none was chosen, and the plane's default is used. For example, nSkin
    /// 0 with a default of 7 looks up skin 7. An unknown plane ends at 0, and an unknown skin adds
    /// nothing to the folder path.
    /// </summary>
    static string SkinPicture(MSG_QX_PLANE_CFG_DATA_R slot)
    {
        int skin = slot.nSkin == 0 ? PlaneConfigureMgr.Instance.tableData.Find(slot.nPlaneId)?.defaultSkinId ?? 0 : slot.nSkin;
        return ResPaths.IconSkin + PlaneSkinMgr.Instance.tableData.Find(skin)?.icon;
    }

    /// <summary>
    /// Selects a loadout the player has, or offers to unlock it. A locked one does not become
    /// selectedPos, so the Redraw at the end moves the list's highlight back from the clicked row
    /// to the loadout still shown.
    /// </summary>
    void OnSlotClicked(int position)
    {
        if (Slots.ContainsKey(position))
            selectedPos = position;
        else
            AskUnlock(position);
        UIWindowManager.Instance.Remember(this, selectedPos);
        Redraw();
    }

    void AskUnlock(int position)
    {
        // Covers a missing row as well as one that cannot be bought. Agreeing to the notice just
        // sends the request; the selection moves in OnSlotUnlocked once the server has answered.
        if (BattlePageMgr.Instance.GetById(position) is not { unlockType: CanBeBought } row)
            return;
        NoticeMgr.Instance.ShowNotice(I18n.Translate("loadout/unlockTitle", ShowSlotName(position)),
            I18n.Translate("loadout/unlock", row.unlockCost, GameDataManager.basicPlayerInfo.llDia),
            () => BasicPlaneProxy.Instance.SendPlaneCfgUnlock(new() { nPos = position }), deed: "Buy");
    }

    /// <summary>
    /// Makes the new loadout the selected one. Its data must be in Slots by then for the detail
    /// side to change.
    /// </summary>
    void OnSlotUnlocked(int position)
    {
        Root.PlaySound("purchase");
        selectedPos = position;
        Redraw();
    }

    void ShowSlotDetail()
    {
        // Without data for the position, the details shown before stay as they are.
        if (!Slots.TryGetValue(selectedPos, out MSG_QX_PLANE_CFG_DATA_R? slot))
            return;
        Hangar.HangarBeforeBattleRightCom right = Pane.rightCom;
        Pane.txtBagName.Text = ShowSlotName(selectedPos);
        // Needs the text set above, whose width decides where the button goes. With the text at
        // 100 and 80 wide, the button moves to 188. If the button is 24 wide and the ground starts
        // at 90, the ground becomes 122 wide, so it ends with the button.
        Pane.btnEdit.X = Pane.txtBagName.X + Pane.txtBagName.Width + 8f;
        Pane.nameGround.Width = Pane.btnEdit.X + Pane.btnEdit.Width - Pane.nameGround.X;
        right.chipNameText.Text = ChipDataMgr.GetPageInUse(selectedPos) is { } page ? ChipDataMgr.GetPageName(page) : "";
        ShowPlane(slot);
        ShowMissile(slot.nMisId, right.misCom);
        ShowCannon(slot.nCanId, right.gunCom);
        ShowSpecial(slot.nSpecId0, right.spec1Com);
        ShowSpecial(slot.nSpecId1, right.spec2Com);
        right.movCom1.ShowManoeuvre(slot.nManAct0);
        right.movCom2.ShowManoeuvre(slot.nManAct1);
        right.movCom3.ShowManoeuvre(slot.nManAct2);
        right.movCom4.ShowManoeuvre(slot.nManAct3);
    }

    /// <summary>
    /// Fills the plane button and also puts the whole loadout on the turntable, so each redraw
    /// updates the model too. An unknown plane gives page 1, the empty look, and no name.
    /// </summary>
    void ShowPlane(MSG_QX_PLANE_CFG_DATA_R slot)
    {
        Hangar.HangarBeforeBattlePlaneBtn button = Pane.rightCom.planeCom;
        Configs.PlaneCodeData? plane = PlaneConfigureMgr.Instance.tableData.Find(slot.nPlaneId);
        button.ctor_isNull.SelectedIndex = plane is null ? 1 : 0;
        button.txtPlaneName.Text = plane?.name ?? "";
        button.loader.Url = SkinPicture(slot);
        EquippedPlane.Show(slot);
    }

    static void ShowMissile(int id, Hangar.HangarBeforeBattleMissileBtn button) => Show(button.ctor_isNull, button.loader, button.txtMissileName, id);

    static void ShowCannon(int id, Hangar.HangarBeforeBattleGunBtn button) => Show(button.ctor_isNull, button.loader, button.txtGunName, id);

    /// <summary>
    /// Missiles and cannons share this because both are found in the same weapon table. An id that
    /// is not there, as for an empty place, gives page 1 and clears picture and name, so nothing
    /// stays from the loadout shown before.
    /// </summary>
    static void Show(UiController isNull, UiLoader picture, UiText name, int id)
    {
        WeaponAttribute? weapon = WeaponAttrMgr.Instance.Find(id);
        isNull.SelectedIndex = weapon is null ? 1 : 0;
        picture.Url = weapon is null ? "" : ResPaths.IconWeapon + weapon.picid;
        name.Text = weapon?.name ?? "";
    }

    /// <summary>
    /// Follows the pattern of Show, but special weapons have a table and an icon folder of their
    /// own.
    /// </summary>
    static void ShowSpecial(int id, Hangar.HangarBeforeBattleSpecBtn button)
    {
        Configs.SpecialWeaponData? special = SpecialWeaponMgr.Instance.GetById(id);
        button.ctor_isNull.SelectedIndex = special is null ? 1 : 0;
        button.loader.Url = special is null ? "" : ResPaths.IconSpecial + special.icon;
        button.txtSpecName.Text = special?.name ?? "";
    }

    void OnRenameClicked() =>
        NoticeMgr.Instance.ShowNickInputNotice(I18n.Translate("loadout/rename"), OnNameEntered, null, rename: false);

    /// <summary>
    /// The request goes out from the callback of the check, with the name that the check hands back
    /// and not the one typed in. The list changes when the rename message arrives.
    /// </summary>
    void OnNameEntered(string name) =>
        GivenNames.Check(name, good => BasicPlaneProxy.Instance.SendPlaneCfgSetNick(new() { nPos = selectedPos, strNick = good }));
}
