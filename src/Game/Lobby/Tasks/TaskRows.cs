/*
 * Fills the rows of the daily and main task lists and turns the reward columns of a config row
 * into items. TaskMainView calls SetData for each row it renders and passes its Act method, so a
 * row only reports its click, with its button, state and jump target, and leaves the decision to
 * Act.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game
{
    delegate void TaskAction(UiObject button, MSG_QX_ACT_UPDATE_ACT_R state, string function);

    static class TaskRewards
    {
        public static List<ItemInfo> GetTaskRewards(this Configs.taskDailyData row) =>
            Some((row.rewardId1, row.rewardNum1), (row.rewardId2, row.rewardNum2), (row.rewardId3, row.rewardNum3));

        public static List<ItemInfo> GetTaskRewards(this Configs.taskMainData row) =>
            Some((row.rewardId1, row.rewardNum1), (row.rewardId2, row.rewardNum2), (row.rewardId3, row.rewardNum3));

        /// <summary>
        /// Id 0 marks an unused reward column: (5, 10), (0, 0), (7, 1) gives two items. The order
        /// is kept, and equal ids are not merged.
        /// </summary>
        static List<ItemInfo> Some(params (int Id, int Count)[] rewards) =>
            [.. rewards.Where(reward => reward.Id != 0).Select(reward => new ItemInfo { id = reward.Id, num = reward.Count })];
    }
}

namespace Saltwing.Game.TaskView
{
    partial class TaskViewDailyListItemRenderer
    {
        internal void SetData(Configs.taskDailyData task, MSG_QX_ACT_UPDATE_ACT_R state, TaskAction act)
        {
            Title = task.text;
            string points = I18n.Translate("task/points", TaskGoalMgr.Instance.tableData.Get(task.taskId).points);
            // Only tasks with a target above 1 show progress: 3 of 5 reads "3 / 5" before the
            // points, while a target of 1 shows the points alone.
            txtPoints.Text = task.target > 1 ? $"{state.nData0} / {task.target}   {points}" : points;
            ItemTips.ShowExplained(listRwd, task.GetTaskRewards());
            btnDaily.ctor_statue.SelectedIndex = BasicActProxy.PageOf(state);
            btnDaily.OnClick.Set(OnDailyTaskClick);

            void OnDailyTaskClick() => act(btnDaily, state, task.jumpFunctionId);
        }
    }

    partial class TaskViewMainTaskListItemRenderer
    {
        internal void SetData(Configs.taskMainData task, MSG_QX_ACT_UPDATE_ACT_R state, TaskAction act)
        {
            Title = task.text;
            txtNums.Text = $"{state.nData0} / {task.target}";
            ItemTips.ShowExplained(listRwd, task.GetTaskRewards());
            btnDaily.ctor_statue.SelectedIndex = BasicActProxy.PageOf(state);
            btnDaily.OnClick.Set(OnMainTaskClick);

            void OnMainTaskClick() => act(btnDaily, state, task.jumpFunctionId);
        }
    }
}
