/*
 * Counts deeds, pays the rewards of goals and tells the game what has changed. Count writes deeds
 * to the database, a fresh Progress reads them back, and Tell compares the result with what was
 * last sent. Renew deletes the rows of finished daily sets, so it runs before Tell wherever both
 * are called. Greet first sends the descriptions of activities and goals, and then the status of
 * the goals that are shown.
 */
using System.Globalization;
using System.Runtime.CompilerServices;
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>
/// Tasks, their boxes and the steps of activities. A set of daily tasks stays until it is done, even past midnight; then the next set that waits begins.
/// </summary>
public sealed class Tasks : Module
{
    const int Running = 0, Ready = 5, Taken = 10, EnoughPoints = 100;
    const string Set = "tasks";

    /// <summary>Added to the position of an activity without open steps, which then stands behind the others of its group.</summary>
    const int Done = 100;

    /// <summary>Goals for each set of tables: they contain texts, so every language has its own.</summary>
    readonly ConditionalWeakTable<TableSet, Dictionary<int, Goal>> read = [];

    /// <summary>The status of goals that was last sent to each player, so that only changes are sent.</summary>
    readonly ConditionalWeakTable<Player, Dictionary<int, (int Status, int Count)>> told = [];

    public override void Register(Registry registry) => registry.Answer<MSG_QX_ACT_GET_ACT, MSG_QX_ACT_GET_ACT_R>((player, request, answer) =>
    {
        answer.nActId = request.nActId;
        // The status is worked out anew from the database, so a reward is paid only while the goal
        // is Ready; one that is running or already taken gives NO_GET.
        if (!Goals.TryGetValue(request.nActId, out Goal? goal))
            answer.e = MSG_QX_ACT_GET_ACT_R.NO_ACTID;
        else if (StatusOf(new Progress(player, Goals), goal).Status != Ready)
            answer.e = MSG_QX_ACT_GET_ACT_R.NO_GET;
        else
            Take(player, goal);
    });

    public override void Greet(Player player)
    {
        Renew(player);
        var progress = new Progress(player, Goals);
        // A step that is finished but not yet taken still keeps its activity in front. Once the
        // last one is taken, position 3 becomes 103.
        player.Send(new MSG_QX_ACT_ACTDATA_UPDATE_R
        {
            ltActData = [.. ActivityMgr.Instance.tableData.mDataMap.Values.Select(row => new MSG_QX_ACT_ACTDATA_UPDATE_R._ACTDATA
            {
                nDataId = row.id, strName = row.name, nType = row.kind, strContent = row.text,
                nSortid = row.position + (Goals.Values.Any(goal => goal.Activity == row.id && !progress.IsTaken(goal)) ? 0 : Done),
                nData0 = row.functionId, nData3 = row.group,
            })],
        });
        player.Send(new MSG_QX_ACT_ACTID_UPDATE_R
        {
            ltActId = [.. Goals.Values.Select(goal => new MSG_QX_ACT_ACTID_UPDATE_R._ACTID
            {
                nActId = goal.Id, nDataId = goal.Activity, strBehdes = goal.Text, nPace = goal.Target, nActType = (int)goal.Kind,
                strCButton = goal.Function.ToString(CultureInfo.InvariantCulture),
                ltItem = [.. goal.Rewards.Select(reward => new _ITEM { nItemId = reward.Item, nItemNum = reward.Count })],
            })],
        });
        // Without this, goals whose status is the same as before would be left out, although the
        // lists above have just been sent anew.
        told.Remove(player);
        Tell(player);
    }

    public override void NewDay(Player player)
    {
        Renew(player);
        Tell(player);
    }

    public override void Count(Player player, Deed deed, int count, int detail)
    {
        // Deeds from PilotLevel on are not added up here; they merely lead to the Tell below.
        if (count > 0 && deed < Deed.PilotLevel)
        {
            // Detail 0 holds the total over all details. A deed with detail 7 and count 2 adds 2
            // to both rows; with detail 0, Distinct prevents the same row from being raised twice.
            foreach (int which in new[] { 0, detail }.Distinct())
                player.Data.Run($"""
                    INSERT INTO deed (player, deed, detail, count) VALUES ({player.Id}, {(int)deed}, {which}, {count})
                    ON CONFLICT DO UPDATE SET count = count + excluded.count
                    """);
            // Daily goals have their own count in the task table, so that a new set can start from
            // 0 without touching the totals in deed. A Param of 0 accepts any detail.
            foreach (Goal goal in Goals.Values.Where(goal => goal.Kind == GoalKind.Daily && goal.Deed == deed && (goal.Param == 0 || goal.Param == detail)))
                player.Data.Run($"""
                    INSERT INTO task (player, id, count) VALUES ({player.Id}, {goal.Id}, {count}) ON CONFLICT DO UPDATE SET count = count + excluded.count
                    """);
        }
        Tell(player);
    }

    Dictionary<int, Goal> Goals => read.GetValue(TableSet.Current, _ => Goal.ReadAll());

    static (int Status, int Count) StatusOf(Progress progress, Goal goal)
    {
        // Taken goes before Ready, as the count usually stays at the target after the reward. The
        // count is capped for display: 7 of 5 is sent as 5.
        int count = progress.Of(goal);
        return (progress.IsTaken(goal) ? Taken : count >= goal.Target ? Ready : Running, Math.Min(count, goal.Target));
    }

    /// <summary>Whether a goal is shown. Daily tasks need the function that they are about to be unlocked, and planes that can still be improved.</summary>
    static bool IsShown(Player player, Goal goal, int status) => goal.Kind != GoalKind.Daily
        || ((goal.Function == 0 || player.IsOpen(goal.Function)) && (status != Running || PlaneGrowth.IsPossible(player, goal.Deed)));

    /// <summary>
    /// The caller must have checked that the goal is Ready; nothing here checks it again.
    /// </summary>
    void Take(Player player, Goal goal)
    {
        // Cards can pay for several times at once: if Cards.Take returns 3, a reward of 50 becomes
        // 150. They get no taken mark, since Progress derives that from what is still waiting.
        int times = 1;
        if (goal.Deed == Deed.CardDay)
            times = Cards.Take(player, goal.Param);
        else
            player.Data.Run($"INSERT INTO task (player, id, taken) VALUES ({player.Id}, {goal.Id}, 1) ON CONFLICT DO UPDATE SET taken = 1");
        player.Reward([.. goal.Rewards.Select(reward => (reward.Item, reward.Count * times))]);
        // Only daily tasks have points. Their taken mark is already stored here, so a Progress
        // created from now on includes the new points.
        if (goal.Points > 0)
        {
            player.Did(Deed.TaskDone);
            player.Did(Deed.ActivityPoint, goal.Points);
        }
        // Taking this reward may have finished the set, in which case the next one can begin at
        // once.
        Renew(player);
        Tell(player);
    }

    void Renew(Player player)
    {
        var progress = new Progress(player, Goals);
        // These are the daily goals that count finished tasks. They outlast the sets of daily
        // tasks and start again together, once the last of them is taken.
        List<Goal> weekly = [.. Goals.Values.Where(goal => goal.Kind == GoalKind.Daily && !goal.IsOfToday)];
        if (weekly.All(progress.IsTaken))
            Forget(player, weekly);
        List<Goal> today = [.. Goals.Values.Where(goal => goal.IsOfToday)];
        bool isFirst = player.Data.One<long>($"SELECT 1 FROM daily WHERE player = {player.Id} AND what = {Set}") == 0;
        // Unfinished tasks do not hold up the next set, but a reward that can still be collected
        // does. At 100 points with one box Ready, the set stays until that box is taken.
        bool isDone = progress.Points >= EnoughPoints && today.All(goal => StatusOf(progress, goal).Status != Ready);
        // TakeDaily stands last because it uses up a waiting set, which must not happen while the
        // current one is still going on. If it returns false, the old set stays.
        if ((isFirst || isDone) && player.TakeDaily(Set))
            Forget(player, today);
    }

    static void Forget(Player player, List<Goal> done)
    {
        // Deleting the row resets the count and the taken mark together, as Progress reads a
        // missing row as 0 and not taken.
        foreach (Goal goal in done)
            player.Data.Run($"DELETE FROM task WHERE player = {player.Id} AND id = {goal.Id}");
    }

    void Tell(Player player)
    {
        if (player.Link is not { } link)
            return;
        // What was noted as sent may not have arrived, so the notes are dropped and every goal
        // that is shown is sent again.
        if (link.HasMissed)
            told.Remove(player);
        link.HasMissed = false;
        Dictionary<int, (int Status, int Count)> known = told.GetOrCreateValue(player);
        var progress = new Progress(player, Goals);
        foreach (Goal goal in Goals.Values)
        {
            (int Status, int Count) now = StatusOf(progress, goal);
            // A hidden goal is not noted as sent. It is therefore sent as soon as it is shown,
            // even if its status has not changed since.
            if ((known.TryGetValue(goal.Id, out var before) && before == now) || !IsShown(player, goal, now.Status))
                continue;
            known[goal.Id] = now;
            player.Send(new MSG_QX_ACT_UPDATE_ACT_R { nActId = goal.Id, nStatus = now.Status, nData0 = now.Count });
        }
    }
}
