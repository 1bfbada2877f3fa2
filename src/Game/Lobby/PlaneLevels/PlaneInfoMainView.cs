/*
 * Lists the manoeuvres or special weapons that a plane gets by level and plays a film of the
 * selected one. Build wires the controls once; a change of infoType calls Redraw, which loads the
 * unlocks, selects the first row and calls ShowDetails. The row renderer and ShowDetails both
 * index the shared list of unlocks, so it has to be replaced before the row count is set.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Manoeuvres and special weapons that a plane learns by level. Parameter: the plane, owned or not.</summary>
public sealed class PlaneInfoMainView : Screen<PlaneInfoView.PlaneInfoFrame>
{
    /// <summary>
    /// Index in infoType. Any other index shows special weapons.
    /// </summary>
    const int Manoeuvres = 0;

    List<Configs.planeMasterData> unlocks = [];
    int planeId;

    bool ShowsManoeuvres => Pane.infoType.SelectedIndex == Manoeuvres;

    protected override void Build()
    {
        planeId = Given(0, BasicPlaneProxy.Instance.curEquipedPlaneData.nPlaneId);
        Pane.planeTextCom.Title = PlaneConfigureMgr.Instance.tableData.Find(planeId)?.name ?? "";
        Pane.actList.SetVirtual();
        Pane.actList.ItemRenderer = (index, row) =>
        {
            var button = (UiButton)row;
            button.Title = PlaneGifts.Name(unlocks[index]);
            ((UiLoader)button.GetChild("icon")!).Url = PlaneGifts.Picture(unlocks[index]);
            ((UiText)button.GetChild("state")!).Text = State(unlocks[index]);
            button.GetChild("lock")!.Visible = !IsLearned(unlocks[index]);
        };
        Pane.actList.OnItemClick.Add(ShowDetails);
        // A click on the film hides the details and clears the selection, so that no row stays
        // marked without them.
        Pane.maneuverActionCom.OnClick.Add(() =>
        {
            Pane.info.Visible = false;
            Pane.actList.ClearSelection();
        });
        Pane.infoType.OnChanged.Add(Redraw);
        Pane.values.Show(ValueRows.Plane(planeId, planeId));
    }

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.actList.ItemAt(0));
    }

    protected override void Redraw()
    {
        unlocks = PlaneMasterMgr.Instance.GetUnlocksOfType(planeId, ShowsManoeuvres ? PlaneGifts.Manoeuvre : PlaneGifts.Special);
        Pane.actList.ItemCount = unlocks.Count;
        Pane.actList.SelectedIndex = 0;
        ShowDetails();
        if (HangerPlaneMgr.Exist)
            HangerPlaneMgr.Instance.CreateModelByPos(GoodsType.PLANE_TYPE, planeId, GameDataManager.planeInfoDic.GetValueOrDefault(planeId)?.nSkinId ?? 0);
    }

    /// <summary>
    /// A plane that the player does not own has no level here, and null &gt;= needLevel is false,
    /// so nothing counts as learned. Level 5 is enough for a needLevel of 5.
    /// </summary>
    bool IsLearned(Configs.planeMasterData unlock) => GameDataManager.planeInfoDic.GetValueOrDefault(planeId)?.nLevel >= unlock.needLevel;

    string State(Configs.planeMasterData unlock) => I18n.Translate(IsLearned(unlock) ? "plane/learned" : "loadout/fromLevel", unlock.needLevel);

    void ShowDetails()
    {
        Pane.info.Visible = unlocks.Count > 0;
        // An empty list or an index of -1 gives null, and the texts stay as they were.
        if (unlocks.ElementAtOrDefault(Pane.actList.SelectedIndex) is not { } unlock)
            return;
        Pane.txtName.Text = PlaneGifts.Name(unlock);
        Pane.txtMain.Text = ItemMgr.Instance.GetById(unlock.giveValue)?.desc ?? "";
        Pane.txtLockLv.Text = State(unlock);
        Pane.txtLockLv.Style = Palette.TextStyleOf(IsLearned(unlock) ? "gain" : "loss");
        Pane.energy.Visible = ShowsManoeuvres;
        Pane.txtEnergy.Text = I18n.Translate("plane/energy", ManeuverActionMgr.Instance.GetById(unlock.giveValue)?.energy ?? 0);
        Pane.maneuverActionCom.icon.Url = "";
        if (ShowsManoeuvres)
            Pane.maneuverActionCom.icon.Fly(unlock.giveValue);
        else
            Pane.maneuverActionCom.icon.Fire(unlock.giveValue);
    }
}
