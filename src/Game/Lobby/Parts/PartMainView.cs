/*
 * Shows either an overview of all parts or one part, depending on the field part. A choice in one
 * of the lists goes through Choose to Redraw, which fills the shared controls and then one of the
 * two halves. The overview has three info tabs, changed by click or swipe, and both end in
 * OnInfoTabClick. Answers from the server also lead to Redraw, so the screen follows planeInfoDic
 * and keeps no copy of the levels or refits.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>The seven parts of a plane with their levels and refits. Parameters: the plane, and the part
/// to select first; the default is the overview.</summary>
public sealed partial class PartMainView : Screen<PartView.PartMainFrame>
{
    /// <summary>
    /// None marks the overview and also means "no part" to PartPointer and SkillCom. OnePart and
    /// AllParts are the pages of isAll, and Swipe is the distance that a touch has to exceed.
    /// </summary>
    const int None = -1, OnePart = 0, AllParts = 1, Swipe = 50;

    /// <summary>
    /// Positions in slectButtonList. OnSwipeEnd relies on ValuesTab being the first and SkillsTab
    /// the last.
    /// </summary>
    const int ValuesTab = 0, RefitsTab = 1, SkillsTab = 2;

    int planeId, part = None;
    Vector2 swipeStart;

    MSG_QX_GAME_UPDATE_PLANE_R? Plane => GameDataManager.planeInfoDic.GetValueOrDefault(planeId);

    bool IsOverview => part == None;

    protected override void Build()
    {
        planeId = Given(0, BasicPlaneProxy.Instance.curEquipedPlaneData.nPlaneId);
        // The default shows the overview only as long as PlaneUpGradeType.None has the same number
        // as None, -1.
        part = (int)Given(1, PlaneUpGradeType.None);
        this.ListenLobby<MSG_QX_GAME_PLANE_GRADE_UP_R>(ReceiveMsg.RECEIVE_PLANE_UP_GRADE, OnPartUpgraded);
        this.ListenLobby<int, int, int>(ReceiveMsg.RECEIVE_EQUP_REFORM, OnRefitChanged);
        BindControls();
        BuildRefits();
        Pane.partUpTip.Alpha = 0f;
        Pane.slectButtonList.SelectedIndex = ValuesTab;
    }

    void BindControls()
    {
        Pane.partTypeList.ItemRenderer = RenderPart;
        Pane.partTypeList.OnItemClick.Add(OnPartTypeClick);
        // This list has no row for the overview, so its index is the part number itself, unlike in
        // partTypeList.
        Pane.partDataList.OnItemClick.Add(() => Choose(Pane.partDataList.SelectedIndex));
        Pane.levelUpBtn.OnClick.Add(OnLevelUpClick);
        Pane.slectButtonList.OnItemClick.Add(OnInfoTabClick);
        Pane.slectControl.OnTouchBegin.Add(OnSwipeBegin);
        Pane.slectControl.OnTouchEnd.Add(OnSwipeEnd);
    }

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.partTypeList.ItemAt(part + 1));
    }

    protected override void Redraw()
    {
        Pane.isAll.SelectedIndex = IsOverview ? AllParts : OnePart;
        Pane.txtPlaneName.Text = PlaneConfigureMgr.Instance.GetPlaneCode(planeId.ToString(CultureInfo.InvariantCulture))?.name ?? "";
        // One row more than there are parts: row 0 is the overview and row n is part n - 1. Hence
        // the part + 1 here and in OnShown, and the - 1 in OnPartTypeClick.
        Pane.partTypeList.ItemCount = MSG_QX_GAME_DATA_CHIP_PAGE_R.Parts + 1;
        Pane.partTypeList.SelectedIndex = part + 1;
        if (HangerPlaneMgr.Exist)
            HangerPlaneMgr.Instance.CreateModelByPos(GoodsType.PLANE_TYPE, planeId, Plane?.nSkinId ?? 0);
        // Needs the rows made above, since the line starts at one of them. In the overview part is
        // -1, which hides the line.
        PartPointer.Point(Pane, Pane.partTypeList.ItemAt(part + 1), planeId, part);
        if (IsOverview)
        {
            FillPartList();
            OnInfoTabClick();
        }
        else
        {
            ShowNextLevel();
            RefreshRefitPanel();
        }
        // Stores the parameters in the order and types that Build reads, so that coming back shows
        // the same plane and part.
        UIWindowManager.Instance.Remember(this, planeId, (PlaneUpGradeType)part);
    }

    void OnPartTypeClick() => Choose(Pane.partTypeList.SelectedIndex - 1);

    void Choose(int chosen)
    {
        // Choosing the selected part again keeps the open tab and skips the redraw.
        if (chosen == part)
            return;
        part = chosen;
        Pane.slectButtonList.SelectedIndex = ValuesTab;
        Redraw();
    }

    /// <summary>Renders the tab of a part. A dot marks a part that can be upgraded now.</summary>
    void RenderPart(int index, UiObject row)
    {
        var tab = (PartView.PartTab)row;
        tab.Title = index == 0 ? I18n.Translate("part/all") : PartDataMgr.GetPartName(index - 1);
        tab.Icon = index == 0 ? "icon:plane" : PartDataMgr.GetPartIcon(index - 1);
        tab.txtLevel.Text = index == 0 ? "" : PartDataMgr.GetPartLevel(planeId, index - 1).ToString(CultureInfo.InvariantCulture);
        tab.dot.Visible = index > 0 && PartPrice.CanRaise(planeId, index - 1);
    }

    void FillPartList()
    {
        Pane.partDataList.ItemRenderer = (index, row) =>
        {
            var item = (PartView.PartListItemCom)row;
            Configs.EquipmentData? refit = EquipmentMgr.Instance.GetById(PartDataMgr.GetPartRecord(planeId, index)?.nTZId ?? 0);
            item.title.Text = PartDataMgr.GetPartName(index);
            item.txtLv.Text = I18n.Translate("menu/level", PartDataMgr.GetPartLevel(planeId, index));
            item.txtName.Text = refit?.name ?? I18n.Translate("part/noRefit");
            item.imgLoader.Url = refit is null ? PartDataMgr.GetPartIcon(index) : ResPaths.RefitPicture + refit.icon;
        };
        // Without data for the plane the count is 0 and no row is drawn.
        Pane.partDataList.ItemCount = Plane?.ltData.Count ?? 0;
    }

    /// <summary>Shows the values of the plane, of all refits, or the skills of the refits.</summary>
    void OnInfoTabClick()
    {
        int tab = Pane.slectButtonList.SelectedIndex;
        List<int> refits = PartDataMgr.GetMountedRefitIds(planeId);
        Pane.attrList.Visible = Pane.partDataList.Visible = tab == ValuesTab;
        Pane.equipAttrList.Visible = tab == RefitsTab;
        Pane.skillList.Visible = tab == SkillsTab;
        ShowPlaneAttrs();
        ShowRefitAttrs();
        ShowRefitSkills();
        Pane.noAttrTip.Visible = tab == RefitsTab && refits.Count == 0;
        // Reads the count that ShowRefitSkills has just set, so it must stay after that call. The
        // lists are filled on each call, even those that are hidden.
        Pane.noSkillTip.Visible = tab == SkillsTab && Pane.skillList.ItemCount == 0;
    }

    void ShowPlaneAttrs() => Pane.attrList.Show(ValueRows.Plane(planeId, planeId));

    void ShowRefitAttrs()
    {
        // One row for each value of each refit, without adding them up: two refits that raise the
        // same value give two rows.
        KeyValuePair<string, float>[] values = [.. PartDataMgr.GetMountedRefitIds(planeId).SelectMany(Values)];
        // The value is passed as the change, too, so the row shows it with a sign and the marker
        // for more or less.
        Pane.equipAttrList.ItemRenderer = (index, row) => ((PartView.PartAttrCom)row).SetData(values[index].Key, values[index].Value, values[index].Value);
        Pane.equipAttrList.ItemCount = values.Length;
    }

    /// <summary>
    /// The places run only up to the plane's own part count, which is why the record is read
    /// without a null test.
    /// </summary>
    void ShowRefitSkills()
    {
        (int Part, EquipmentSkillData Skill)[] skills =
        [
            .. from place in Enumerable.Range(0, Plane?.ltData.Count ?? 0)
               from skill in EquipmentMgr.Instance.GetSkills(PartDataMgr.GetPartRecord(planeId, place)!.nTZId)
               select (place, skill),
        ];
        Pane.skillList.ItemRenderer = (index, row) => ((PartView.SkillCom)row).SetData(skills[index].Part, skills[index].Skill);
        Pane.skillList.ItemCount = skills.Length;
    }

    void OnSwipeBegin(UiEvent e)
    {
        swipeStart = e.Position;
        e.CaptureTouch();
    }

    void OnSwipeEnd(UiEvent e)
    {
        float way = e.Position.X - swipeStart.X;
        // A movement of exactly 50 still counts as a tap.
        if (MathF.Abs(way) <= Swipe)
            return;
        // Moving left goes forward: from X 300 to 220 the way is -80, which turns tab 0 into 1.
        // Past either end it wraps, so 3 becomes ValuesTab and -1 becomes SkillsTab.
        int tab = Pane.slectButtonList.SelectedIndex + (way < 0f ? 1 : -1);
        Pane.slectButtonList.SelectedIndex = tab < ValuesTab ? SkillsTab : tab > SkillsTab ? ValuesTab : tab;
        OnInfoTabClick();
    }
}
