/*
 * Lists the player's refits for the selected part and compares the chosen one with the fitted one.
 * RefreshRefitPanel, called by Redraw, fills the list, selects the fitted refit and draws the
 * comparison; a click on a row draws it again. The buttons send a request through SetRefit, and
 * nothing is changed here until OnRefitChanged redraws the screen. Id 0 means no refit throughout.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Refits for the selected part, compared with the fitted one.</summary>
public sealed partial class PartMainView
{
    List<MSG_QX_GAME_UPDATE_ITEM_R> refits = [];

    int Fitted => PartDataMgr.GetPartRecord(planeId, part)?.nTZId ?? 0;

    /// <summary>
    /// Gives 0 if nothing is selected or the list is empty, as an index outside the list yields
    /// null.
    /// </summary>
    int Chosen => refits.ElementAtOrDefault(Pane.refitList.SelectedIndex)?.nItemId ?? 0;

    void BuildRefits()
    {
        Pane.refitList.SetVirtual();
        Pane.refitList.ItemRenderer = RenderRefitItem;
        Pane.refitList.OnItemClick.Add(OnRefitItemClick);
        Pane.partBottomCom.btnEquip.OnClick.Add(() => SetRefit(Chosen));
        // Taking a refit off is the same request with id 0.
        Pane.partBottomCom.btnUnequip.OnClick.Add(() => SetRefit(0));
    }

    void OnRefitChanged(int plane, int changed, int refit)
    {
        Root.PlaySound(refit == 0 ? "button-click" : "button-equip");
        Redraw();
    }

    void RenderRefitItem(int index, UiObject row)
    {
        var item = (PartView.Refititem)row;
        int id = refits[index].nItemId;
        ((Basics.CommonItem)item.itemCom).SetData(new ItemInfo { id = id }, showQuality: true);
        // The plane on screen is tested first, and Elsewhere skips it, so a row names another
        // plane only if the refit is not fitted to this part. A free refit gets an empty text,
        // which also clears a reused row.
        item.equipText.Text = id == Fitted ? I18n.Translate("part/fitted") : Elsewhere(id) is { } other ? I18n.Translate("part/onPlane", other) : "";
    }

    /// <summary>Name of the other plane that has this refit, or null. The player owns each refit only once, so fitting it here removes it there.</summary>
    string? Elsewhere(int refit) =>
        GameDataManager.planeInfoDic.Values.FirstOrDefault(plane => plane.nItemId != planeId && plane.ltData.Exists(part => part.nTZId == refit)) is { } plane
        ? PlaneConfigureMgr.Instance.tableData.Find(plane.nItemId)?.name
        : null;

    static ILookup<int, MSG_QX_GAME_UPDATE_ITEM_R> GroupRefitItemsByPart() =>
        GameDataManager.GetOwnedGoodsList(GoodsType.TZID_TYPE).OrderBy(item => item.nItemId).ToLookup(item => EquipmentMgr.PartOf(item.nItemId));

    void RefreshRefitPanel()
    {
        // A lookup gives an empty sequence for an unknown key, so a part without refits shows the
        // hint instead of failing.
        refits = [.. GroupRefitItemsByPart()[part]];
        Pane.refitList.ItemCount = refits.Count;
        Pane.noRefits.Visible = refits.Count == 0;
        Pane.partBottomCom.Visible = refits.Count > 0;
        SelectMountedRefit();
        // Called directly to fill the panel without a click. It reads the selection, so it has to
        // follow SelectMountedRefit.
        OnRefitItemClick();
    }

    /// <summary>
    /// FindIndex gives -1 if no refit is fitted, and Max turns that into the first row.
    /// </summary>
    void SelectMountedRefit() => Pane.refitList.SelectedIndex = Math.Max(0, refits.FindIndex(item => item.nItemId == Fitted));

    void OnRefitItemClick()
    {
        if (Chosen == 0)
            return;
        PartView.PartBottomCom panel = Pane.partBottomCom;
        // Both sets of keys are joined, so values that would be lost appear too. If the fitted
        // refit gives 5 of one value and the chosen one 3 of another, the rows hold 3 with a
        // change of +3, and 0 with a change of -5.
        IReadOnlyDictionary<string, float> now = Values(Fitted), then = Values(Chosen);
        (string Key, float Value, float Change)[] rows =
            [.. then.Keys.Union(now.Keys).Select(key => (key, then.GetValueOrDefault(key), then.GetValueOrDefault(key) - now.GetValueOrDefault(key)))];
        panel.txtName.Text = EquipmentMgr.Instance.GetById(Chosen)?.name ?? "";
        panel.attrList.ItemRenderer = RenderCompareAttr;
        panel.attrList.ItemCount = rows.Length;
        List<EquipmentSkillData> skills = EquipmentMgr.Instance.GetSkills(Chosen);
        panel.skillList.ItemRenderer = RenderRefitSkill;
        panel.skillList.ItemCount = skills.Count;
        panel.btnEquip.Visible = Chosen != Fitted;
        panel.btnUnequip.Visible = Chosen == Fitted;

        void RenderCompareAttr(int index, UiObject row) =>
            ((PartView.PartAttrCom)row).SetData(rows[index].Key, rows[index].Value, Chosen == Fitted ? 0f : rows[index].Change);

        // None leaves out the name of the part, which is already clear from the selection.
        void RenderRefitSkill(int index, UiObject row) => ((PartView.SkillCom)row).SetData(None, skills[index]);
    }

    /// <summary>
    /// No refit counts as an empty set, so against an empty place the whole value of the chosen
    /// refit is a gain.
    /// </summary>
    static IReadOnlyDictionary<string, float> Values(int refit) =>
        refit == 0 ? new Dictionary<string, float>() : EquipmentAttrMgr.Instance.GetEquipAttr(refit.ToString(CultureInfo.InvariantCulture)).Values;

    void SetRefit(int refit)
    {
        UiButton button = refit == 0 ? Pane.partBottomCom.btnUnequip : Pane.partBottomCom.btnEquip;
        button.Ask(() => Requests.NetSendReform(planeId, part, refit));
    }
}
