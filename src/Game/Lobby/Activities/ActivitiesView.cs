/*
 * Shows groups, their activities and the steps of one activity, or the sign-in calendar. Build
 * wires the lists and the server events; Redraw then groups the activities and selects a group.
 * From there control runs down one path, from OnGroupClick to OnActivityClick, which fills the
 * steps through RenderStep. A click by the player enters that path at its own level.
 * RenderActivity finds its group through the selected index, so a group must be selected before
 * the list of activities is filled.
 */
using Saltwing.Engine.Ui;
using Saltwing.Game.ActivityView;
using Activity = qxmsg.MSG_QX_ACT_ACTDATA_UPDATE_R._ACTDATA;
using Step = qxmsg.MSG_QX_ACT_ACTID_UPDATE_R._ACTID;

namespace Saltwing.Game;

/// <summary>Activities by group with their steps, or the daily sign-in. Parameter: −1 for the sign-in, or the activity to select first.</summary>
public sealed partial class ActivitiesView : Screen<SighViewFrame>
{
    const int SignIn = -1, Hundredths = 502;

    /// <summary>Activities with a screen of their own, such as the monthly cards.</summary>
    static readonly int[] excluded = [50, 51, Rows.PatrolCard, Rows.WorkshopCard];

    List<IGrouping<int, Activity>> groups = [];
    /// <summary>
    /// These hold a group's key and an activity's id, not list positions, so that the selection can
    /// be found again after the server has changed the lists.
    /// </summary>
    int selectedGroup, selectedActivity;

    bool ShowsSignIn => Given(0, 0) == SignIn;

    internal static bool IsListed(Activity activity) => activity.nType != BasicActProxy.PopUp && !excluded.Contains(activity.nDataId);

    /// <summary>
    /// Pop-ups need no test here, because HasClaimableActivity is true only for activities with
    /// steps.
    /// </summary>
    internal static bool IsClaimable(int activity) => !excluded.Contains(activity) && BasicActProxy.Instance.HasClaimableActivity(activity);

    protected override void Build()
    {
        RedrawOn(BasicActProxy.DATA_REFRESH_ACTIVITY_DATA, BasicActProxy.DATA_REFRESH_ACTIVITY_ID, BasicActProxy.DATA_REFRESH_ACTIVITY_PLAYER_DATA_BACK,
            BasicActProxy.DATA_REFRESH_ACTIVITY_PLAYER_DELETE_BACK, BasicActProxy.DATA_REFRESH_ACTIVITY_PLAYER_GET_BACK,
            ReceiveMsg.DATA_REFRESH_SIGN_DATA, ReceiveMsg.DATA_REFRESH_SIGN_DAY);
        selectedActivity = Given(0, 0);
        Pane.isSigh.SelectedIndex = ShowsSignIn ? 1 : 0;
        Pane.btnBack.Title = I18n.Translate(ShowsSignIn ? "activity/signIn" : "activity/title");
        Pane.btnGo.Visible = false;
        Pane.typeList.ItemRenderer = RenderGroup;
        Pane.typeList.OnItemClick.Add(OnGroupClick);
        Pane.lstActivity.SetVirtual();
        Pane.lstActivity.ItemRenderer = RenderActivity;
        Pane.lstActivity.OnItemClick.Add(OnActivityClick);
        Pane.btnGo.OnClick.Add(OnJump);
        Pane.Activity_1.listActivity_1.SetVirtual();
        Root.Timers.EachFrame(WatchHeldDay);
    }

    public override void Dispose()
    {
        // The timer set in Build must be removed here, or it would go on calling into a closed
        // screen.
        Root.Timers.Remove(WatchHeldDay);
        base.Dispose();
    }

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(ShowsSignIn ? Pane.SighViewList.ItemAt(Math.Max(0, signedCount)) : Pane.lstActivity.ItemAt(Math.Max(0, Pane.lstActivity.SelectedIndex)));
    }

    protected override void Redraw()
    {
        if (ShowsSignIn)
        {
            BuildSignDays();
            return;
        }
        // The proxy sorts its map by nData3 and then nSortid, and GroupBy keeps that order, so
        // nothing is sorted here.
        groups = [.. BasicActProxy.Instance.GetActDataMap().Values.Where(IsListed).GroupBy(activity => activity.nData3)];
        if (groups.Count == 0)
        {
            MyDebug.Debug.Log("there are no activities");
            GoBack();
            return;
        }
        // The group of the selected activity is preferred, then the group shown last, then the
        // first. FindIndex gives −1 when nothing matches, which Math.Max turns into 0.
        int group = groups.FindIndex(g => g.Any(activity => activity.nDataId == selectedActivity));
        Pane.typeList.ItemCount = groups.Count;
        Pane.typeList.Select(group >= 0 ? group : Math.Max(0, groups.FindIndex(g => g.Key == selectedGroup)));
        OnGroupClick();
    }

    void RenderGroup(int index, UiObject row)
    {
        var tab = (TypeBtn)row;
        tab.Title = I18n.Translate($"rules/activities{groups[index].Key}");
        tab.iconUp.Url = tab.iconDown.Url = ResPaths.IconActivities + groups[index].Key;
        tab.reddot.Visible = groups[index].Any(activity => IsClaimable(activity.nDataId));
    }

    void OnGroupClick()
    {
        IGrouping<int, Activity> group = groups[Math.Max(0, Pane.typeList.SelectedIndex)];
        selectedGroup = group.Key;
        Pane.bg.Url = PictureOf(group.Key);
        Pane.lstActivity.ItemCount = group.Count();
        // When the player opens another group, the selected activity is not in it, so −1 becomes 0
        // and the group's first activity is shown.
        Pane.lstActivity.Select(Math.Max(0, group.ToList().FindLastIndex(activity => activity.nDataId == selectedActivity)), scrollTo: true);
        OnActivityClick();
    }

    /// <summary>Picture of a group: the place where the chapter with its number begins.</summary>
    static string PictureOf(int group) =>
        GameChapterMgr.GetStageIds(GameChapterMgr.Instance.tableData.mDataMap.Values.ElementAtOrDefault(group - 1)) is [var first, ..]
        && GamestageMgr.Instance.tableData.Find(first) is { } stage
            ? ResPaths.PictureChapter + Maps.PlacePicture.Show(World.Current.View, stage) : "";

    void RenderActivity(int index, UiObject row)
    {
        Activity activity = groups[Math.Max(0, Pane.typeList.SelectedIndex)].ElementAt(index);
        var entry = (SighViewSelectBtnItem)row;
        entry.Title = activity.strName;
        entry.reddot.Visible = IsClaimable(activity.nDataId);
    }

    void OnActivityClick()
    {
        Activity activity = groups[Math.Max(0, Pane.typeList.SelectedIndex)].ElementAt(Math.Max(0, Pane.lstActivity.SelectedIndex));
        // Only a change of activity scrolls to the top. A redraw, such as the one after a claim,
        // keeps the player's place among the steps.
        if (activity.nDataId != selectedActivity)
            Pane.Activity_1.listActivity_1.ScrollToItem(0);
        selectedActivity = activity.nDataId;
        Pane.actTitle.Url = activity.strTitle;
        // A target of 0 means no button. The value −1 passes this test and opens a page in the
        // browser.
        Pane.btnGo.Visible = activity.nType == BasicActProxy.Jump && activity.nData0 != 0;
        Activity_1TopCom top = Pane.Activity_1.ActivityTopCom;
        // GetActMsg leaves out steps for which no state has arrived, so the lookups in states
        // below find an entry for each step.
        List<Step> steps = activity.nType == BasicActProxy.WithSteps ? BasicActProxy.Instance.GetActMsg(activity.nDataId)?.actDetail ?? [] : [];
        // a text without steps has the whole page
        top.timeText.Text = steps.Count > 0 ? activity.strContent : "";
        Pane.Activity_1.txtStory.Text = steps.Count > 0 ? "" : activity.strContent;
        Dictionary<int, MSG_QX_ACT_UPDATE_ACT_R> states = BasicActProxy.Instance.GetActStateMap();
        int done = steps.Count(step => states[step.nActId].nStatus == BasicActProxy.Claimed);
        top.Visible = steps.Count > 0;
        Pane.Activity_1.letter.Visible = steps.Count == 0;
        top.levelCom.txtLevel.Text = done.ToString(CultureInfo.InvariantCulture);
        top.actProgress.txtProgressNum.Text = $"{done} / {steps.Count}";
        (top.Activity_1ProgressBar.Max, top.Activity_1ProgressBar.Value) = (Math.Max(1, steps.Count), done);
        Pane.Activity_1.listActivity_1.ItemRenderer = (index, row) => RenderStep((Activity_1TaskItem)row, steps[index], states[steps[index].nActId]);
        Pane.Activity_1.listActivity_1.ItemCount = steps.Count;
    }

    void RenderStep(Activity_1TaskItem row, Step step, MSG_QX_ACT_UPDATE_ACT_R state)
    {
        // Numbers of this behaviour are shown as hundredths: a state of 250 with a goal of 500
        // reads 2.5 / 5.
        float unit = step.nBehId == Hundredths ? 0.01f : 1f;
        row.txtTaskName.Text = step.strBehdes;
        row.txtCondi.Visible = step.nPace != 0;
        row.txtCondi.Text = string.Create(CultureInfo.InvariantCulture, $"{state.nData0 * unit} / {step.nPace * unit}");
        ItemTips.ShowExplained(row.listRwd, [.. step.ltItem.Select(item => new ItemInfo { id = item.nItemId, num = item.nItemNum })]);
        // The control's pages run opposite to PageOf: in progress is 0, ready is 1 and claimed is
        // 2.
        row.btn_TaskBar.ctor_get.SelectedIndex = 2 - BasicActProxy.PageOf(state);
        // Set replaces the handler of the previous drawing. Rows are drawn again with other steps,
        // and added handlers would pile up and act on old ones.
        row.btn_TaskBar.OnClick.Set(() => OnStepClick(row.btn_TaskBar, step, state));
    }

    /// <summary>
    /// A ready step claims its reward. A step in progress opens the screen whose number is in
    /// strCButton; text that is no number, or 0, does nothing, and neither does a claimed step.
    /// </summary>
    void OnStepClick(UiObject button, Step step, MSG_QX_ACT_UPDATE_ACT_R state)
    {
        if (state.nStatus == BasicActProxy.ReadyToClaim)
            button.Ask(() => BasicActProxy.Instance.SendGetAct(step.nActId));
        else if (state.nStatus == BasicActProxy.InProgress && int.TryParse(step.strCButton, CultureInfo.InvariantCulture, out int function) && function != 0)
            GameDataManager.OpenFunction((FunctionOpenType)function, Close);
    }

    void OnJump()
    {
        // The activity is looked up again at the click, so nothing happens if the server has
        // deleted it since.
        if (BasicActProxy.Instance.GetActMsg(selectedActivity)?.actInfo is { } activity)
            BasicActProxy.Instance.OpenActivityTarget(activity.nData0, activity.strButton);
    }
}
