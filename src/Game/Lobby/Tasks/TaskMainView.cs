/*
 * Sorts the active tasks into a daily and a main group and draws the selected one, with its reward
 * boxes and a list of its tasks. The events registered in Build run Redraw, which rebuilds groups,
 * corrects shown and calls ShowTaskGroup; a click on a tab changes shown and calls ShowTaskGroup
 * alone. Ids come from the active list, texts and rewards from the config tables, and progress
 * from States, which needs an entry for each id drawn. Clicks on rows end in Act, and clicks on
 * boxes open TaskBoxRwdView.
 */
using Saltwing.Engine.Ui;
using Saltwing.Game.TaskView;

namespace Saltwing.Game;

/// <summary>Contents of a task box, and the player's progress.</summary>
public sealed record TaskRwdStatue(List<ItemInfo> items, MSG_QX_ACT_UPDATE_ACT_R? info);

/// <summary>Daily tasks with their boxes, and the tasks of a chapter. The server counts the progress; this screen only shows it.
/// Parameter: the group to select first, 1 or 99.</summary>
public sealed partial class TaskMainView : Screen<TaskMainFrame>
{
    /// <summary>Kinds of tasks.</summary>
    public const int Daily = 1, Main = 99;

    /// <summary>
    /// Box is compared with kind in the main table, WeeklyBox with boxKind in the daily table. Box
    /// and Main are both 99 but belong to different fields.
    /// </summary>
    const int Box = 99, WeeklyBox = 2;

    /// <summary>
    /// Task ids by nActType. BuildTaskGroups adds a key only together with its first id, so a group
    /// that is present has at least one task.
    /// </summary>
    readonly Dictionary<int, List<int>> groups = [];
    /// <summary>
    /// Holds Daily or Main. Redraw makes sure that it is a key of groups before ShowTaskGroup
    /// indexes with it.
    /// </summary>
    int shown;

    static Dictionary<int, MSG_QX_ACT_UPDATE_ACT_R> States => BasicActProxy.Instance.GetActStateMap();

    protected override void Build()
    {
        RedrawOn(BasicActProxy.DATA_REFRESH_ACTIVITY_DATA, BasicActProxy.DATA_REFRESH_ACTIVITY_PLAYER_GET_BACK);
        ReadParams();
        Pane.taskLeftList.ItemRenderer = RenderGroupTab;
        Pane.taskLeftList.OnItemClick.Add(OnGroupTabClick);
        Pane.rightDailyCom.listDaliyTask.SetVirtual();
        Pane.rightTaskCom.SetVirtual();
        Pane.leftDailyCom.txtRecountTime.Text = I18n.Translate("task/weekly");
    }

    void ReadParams() => shown = Given(0, Daily) == Main ? Main : Daily;

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.taskLeftList.ItemAt(0));
    }

    /// <summary>Redraws the tasks after each message of the server and keeps the selected group.</summary>
    protected override void Redraw()
    {
        BuildTaskGroups();
        if (groups.Count == 0)
        {
            MyDebug.Debug.Log("there are no tasks");
            GoBack();
            return;
        }
        // The selected group can vanish between two messages. This must come before ItemCount and
        // ShowTaskGroup, because the tabs compare with shown and ShowTaskGroup indexes groups with
        // it.
        if (!groups.ContainsKey(shown))
            shown = groups.Keys.First();
        Pane.taskLeftList.ItemCount = groups.Count;
        ShowTaskGroup();
    }

    void BuildTaskGroups()
    {
        groups.Clear();
        foreach (MSG_QX_ACT_ACTID_UPDATE_R._ACTID task in BasicActProxy.Instance.GetActiveActIds().Values)
        {
            if (task.nActType is not (Daily or Main))
                continue;
            if (!groups.TryGetValue(task.nActType, out List<int>? group))
                groups[task.nActType] = group = [];
            group.Add(task.nActId);
        }
    }

    void RenderGroupTab(int index, UiObject row)
    {
        // Tabs follow the sorted keys, the same order that OnGroupTabClick uses: with both groups
        // index 0 is 1 and index 1 is 99, with main tasks alone index 0 is 99.
        int group = groups.Keys.Order().ElementAt(index);
        var tab = (TaskViewLeftListItemRenderer)row;
        (tab.Title, tab.Icon, tab.Selected) = (I18n.Translate($"task/group{group}"), group == Daily ? "icon:calendar" : "icon:campaign", group == shown);
        tab.reddot.Visible = groups[group].Exists(task => States[task].nStatus == BasicActProxy.ReadyToClaim);
    }

    void OnGroupTabClick()
    {
        shown = groups.Keys.Order().ElementAt(Math.Max(0, Pane.taskLeftList.SelectedIndex));
        ShowTaskGroup();
    }

    void ShowTaskGroup()
    {
        Pane.ctor_task.SelectedIndex = shown == Daily ? 0 : 1;
        if (shown == Daily)
            ShowDailyGroup(groups[Daily]);
        else
            ShowMainGroup(groups[Main]);
    }

    void ShowDailyGroup(List<int> tasks)
    {
        // OfType drops nulls, so an id for which Find returns null is left out. The rows keep the
        // order of the ids, which decides the button that each box gets.
        List<Configs.taskDailyData> rows = [.. tasks.Select(task => TaskDailyDataMgr.Instance.tableData.Find(task)).OfType<Configs.taskDailyData>()];
        RefreshWeeklyBoxes([.. rows.Where(row => row.isBox == 1 && row.boxKind == WeeklyBox)]);
        RefreshDailyBoxes([.. rows.Where(row => row.isBox == 1 && row.boxKind != WeeklyBox)]);
        FillDailyTaskList(rows.Where(row => row.isBox != 1));
    }

    /// <summary>Sorts tasks with a reward to claim first, and finished ones last.</summary>
    static int CompareDailyTasks(Configs.taskDailyData a, Configs.taskDailyData b)
    {
        // Ready gives 0, claimed 2 and the rest 1, so ready against claimed is 0 - 2 = -2 and
        // ready comes first. Order is stable, so tasks of equal rank keep their sequence.
        return Turn(a) - Turn(b);

        static int Turn(Configs.taskDailyData task) =>
            States[task.taskId].nStatus switch { BasicActProxy.ReadyToClaim => 0, BasicActProxy.Claimed => 2, _ => 1 };
    }

    void FillDailyTaskList(IEnumerable<Configs.taskDailyData> rows)
    {
        Configs.taskDailyData[] own = [.. rows.Order(Comparer<Configs.taskDailyData>.Create(CompareDailyTasks))];
        // Set before ItemCount, so that the new count is not paired with a renderer that still
        // holds the previous, perhaps shorter array.
        Pane.rightDailyCom.listDaliyTask.ItemRenderer = RenderDailyTask;
        Pane.rightDailyCom.listDaliyTask.ItemCount = own.Length;

        void RenderDailyTask(int index, UiObject row) => ((TaskViewDailyListItemRenderer)row).SetData(own[index], States[own[index].taskId], Act);
    }

    void RefreshWeeklyBoxes(List<Configs.taskDailyData> boxes)
    {
        TaskViewDailyCountBoxCom[] buttons = [Pane.leftDailyCom.taskBoxCom_1, Pane.leftDailyCom.taskBoxCom_2];
        for (int i = 0; i < buttons.Length; i++)
        {
            buttons[i].Visible = i < boxes.Count;
            if (i >= boxes.Count)
                continue;
            MSG_QX_ACT_UPDATE_ACT_R state = States[boxes[i].taskId];
            Pane.leftDailyCom.txtWeekNum.Text = state.nData0.ToString(CultureInfo.InvariantCulture);
            buttons[i].Title = $"{state.nData0} / {boxes[i].param1}";
            buttons[i].ctor_isOpen.SelectedIndex = BasicActProxy.PageOf(state);
            Opens(buttons[i], boxes[i].GetTaskRewards(), state);
        }
    }

    void RefreshDailyBoxes(List<Configs.taskDailyData> boxes)
    {
        const int Points = 100;
        TaskViewDailyTaskRightCom part = Pane.rightDailyCom;
        TaskViewDailyBoxCom[] buttons = [part.DailyBoxCom_1, part.DailyBoxCom_2, part.DailyBoxCom_3, part.DailyBoxCom_4, part.DailyBoxCom_5];
        TaskViewDailyProgressbarNumCom[] marks = [part.progressItem_1, part.progressItem_2, part.progressItem_3, part.progressItem_4, part.progressItem_5];
        for (int i = 0; i < buttons.Length; i++)
        {
            // A button and its mark share an index and are hidden together; with three boxes the
            // last two pairs disappear.
            buttons[i].Visible = marks[i].Visible = i < boxes.Count;
            if (i >= boxes.Count)
                continue;
            MSG_QX_ACT_UPDATE_ACT_R state = States[boxes[i].taskId];
            buttons[i].ctor_state.SelectedIndex = marks[i].ctor_statue.SelectedIndex = BasicActProxy.PageOf(state);
            marks[i].Title = boxes[i].target.ToString(CultureInfo.InvariantCulture);
            part.txtActiveNum.Text = state.nData0.ToString(CultureInfo.InvariantCulture);
            (part.dailyProgressbar.Max, part.dailyProgressbar.Value) = (Points, state.nData0);
            Opens(buttons[i], boxes[i].GetTaskRewards(), state);
        }
    }

    /// <summary>Shows the first chapter whose box has not been claimed.</summary>
    void ShowMainGroup(List<int> tasks)
    {
        List<Configs.taskMainData> rows = [.. tasks.Select(task => TaskMainDataMgr.Instance.tableData.Find(task)).OfType<Configs.taskMainData>()];
        // False sorts before true, so unclaimed boxes lead in their existing order. Once all are
        // claimed the first box is still taken, and the error is reached only without any box row.
        if (rows.Where(row => row.kind == Box).OrderBy(row => States[row.taskId].nStatus == BasicActProxy.Claimed).FirstOrDefault() is not { } box)
        {
            Log.Error("no chapter has a box");
            return;
        }
        Configs.taskMainData[] own = [.. rows.Where(row => row.chapter == box.chapter && row.kind != Box)];
        RefreshChapterBox(box, own);
        FillMainTaskList(own);
    }

    void FillMainTaskList(Configs.taskMainData[] own)
    {
        Pane.rightTaskCom.ItemRenderer = RenderMainTask;
        Pane.rightTaskCom.ItemCount = own.Length;

        void RenderMainTask(int index, UiObject row) => ((TaskViewMainTaskListItemRenderer)row).SetData(own[index], States[own[index].taskId], Act);
    }

    void RefreshChapterBox(Configs.taskMainData box, Configs.taskMainData[] own)
    {
        TaskViewMainTaskLeftCom chapter = Pane.taskBoxCom_1;
        // "A|B" gives the title A and the detail B. Split returns at least one element here, so
        // texts[0] exists even without a bar, and the detail is then empty.
        string[] texts = box.text.Split('|');
        (chapter.txtCampain.Text, chapter.txtCampainDetail.Text) = (texts[0], texts.ElementAtOrDefault(1) ?? "");
        chapter.txtRwdCount.Text = I18n.Translate("task/chapter", own.Count(row => States[row.taskId].nStatus == BasicActProxy.Claimed), own.Length);
        chapter.taskBoxCom_1.ctor_isOpen.SelectedIndex = BasicActProxy.PageOf(States[box.taskId]);
        Opens(chapter.taskBoxCom_1, box.GetTaskRewards(), States[box.taskId]);
    }

    /// <summary>
    /// Set rather than Add, because this runs with each redraw and added handlers would pile up.
    /// The state is the one of that redraw; the popup looks up the current one by its id.
    /// </summary>
    static void Opens(UiObject button, List<ItemInfo> items, MSG_QX_ACT_UPDATE_ACT_R state) =>
        button.OnClick.Set(() => OpenTaskBox(new TaskRwdStatue(items, state)));

    static void OpenTaskBox(TaskRwdStatue box) => UIWindowManager.Instance.OpenWindow<TaskBoxRwdView>(null, box);

    /// <summary>Claims a reward, or opens the screen where the task can be done.</summary>
    void Act(UiObject button, MSG_QX_ACT_UPDATE_ACT_R state, string function)
    {
        // A claimed task matches neither branch, so its button does nothing. In progress, "12"
        // opens function 12, while "0", an empty text or a non-number opens nothing.
        if (state.nStatus == BasicActProxy.ReadyToClaim)
            button.Ask(() => BasicActProxy.Instance.SendGetAct(state.nActId));
        else if (state.nStatus == BasicActProxy.InProgress && int.TryParse(function, CultureInfo.InvariantCulture, out int target) && target != 0)
            GameDataManager.OpenFunction((FunctionOpenType)target, Close);
    }
}
