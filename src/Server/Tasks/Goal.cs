using System.Globalization;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Kinds of goals, with the numbers by which the game tells them apart.</summary>
public enum GoalKind
{
    Daily = 1,
    /// <summary>A step of an activity. The game has no separate screen for this number.</summary>
    Step = 3,
    Main = 99,
}

/// <summary>Something that a player can achieve for a reward: a task, the box for a group of tasks, or a step of an activity.</summary>
/// <param name="Activity">id of the activity that a step belongs to; 0 for tasks</param>
/// <param name="Points">activity points of a daily task</param>
public sealed record Goal(int Id, GoalKind Kind, int Activity, Deed Deed, int Param, int Target, int Points, string Text, int Function,
    List<(int Item, int Count)> Rewards)
{
    const int Box = 99;

    /// <summary>Whether counting starts again with each set of daily tasks.</summary>
    public bool IsOfToday => Kind == GoalKind.Daily && Deed != Deed.TaskDone;

    /// <summary>Reads all goals, in the order in which players see them. The tables do not change while a server runs.</summary>
    public static Dictionary<int, Goal> ReadAll()
    {
        static List<(int, int)> Some(params (int Item, int Count)[] rewards) => [.. rewards.Where(reward => reward.Item != 0)];
        static int Number(string function) => int.TryParse(function, CultureInfo.InvariantCulture, out int number) ? number : 0;
        Configs.TaskGoalData Counted(int id) => TaskGoalMgr.Instance.tableData.Get(id);

        IEnumerable<Goal> daily = TaskDailyDataMgr.Instance.tableData.mDataMap.Values.Select(row => new Goal(
            row.taskId, GoalKind.Daily, 0, Counted(row.taskId).deed, Counted(row.taskId).param, row.target, Counted(row.taskId).points, row.text,
            Number(row.jumpFunctionId), Some((row.rewardId1, row.rewardNum1), (row.rewardId2, row.rewardNum2), (row.rewardId3, row.rewardNum3))));
        Dictionary<string, Configs.taskMainData>.ValueCollection mains = TaskMainDataMgr.Instance.tableData.mDataMap.Values;
        IEnumerable<Goal> main = mains.Select(row => new Goal(
            row.taskId, GoalKind.Main, 0, Counted(row.taskId).deed, Counted(row.taskId).param,
            // the box of a chapter needs all other tasks of the chapter
            row.kind == Box ? mains.Count(other => other.chapter == row.chapter && other.kind != Box) : row.target, 0, row.text,
            Number(row.jumpFunctionId), Some((row.rewardId1, row.rewardNum1), (row.rewardId2, row.rewardNum2), (row.rewardId3, row.rewardNum3))));
        IEnumerable<Goal> steps = ActivityStepMgr.Instance.tableData.mDataMap.Values.Select(row => new Goal(
            row.id, GoalKind.Step, row.activityId, row.deed, row.param, row.target, 0, row.text, row.functionId, Server.Rewards.Parse(row.rewards)));
        return daily.Concat(main).Concat(steps).ToDictionary(goal => goal.Id);
    }
}
