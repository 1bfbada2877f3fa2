/*
 * Works out how far a player has come towards a goal and whether its reward was taken. Rows of the
 * task table are read once, at construction, while the other sources are queried at each call, so
 * a new object is needed after task rows have changed. The methods build on each other: a card
 * goal is taken when its count is 0, and boxes count goals that are taken.
 */
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>A player's progress towards all goals. Deeds are counted as they happen; levels and records are read from the player's data.</summary>
public sealed class Progress(Player player, Dictionary<int, Goal> goals)
{
    readonly Dictionary<int, (int Count, bool Taken)> kept = player.Data.Rows(
        $"SELECT id, count, taken FROM task WHERE player = {player.Id}", row => (row.GetInt32(0), row.GetInt32(1), row.GetInt32(2) != 0))
        .ToDictionary(row => row.Item1, row => (row.Item2, row.Item3));

    /// <summary>
    /// Card goals use no taken mark here; they count as taken while no card reward is waiting.
    /// </summary>
    public bool IsTaken(Goal goal) => goal.Deed == Deed.CardDay ? Of(goal) == 0 : kept.GetValueOrDefault(goal.Id).Taken;

    public int Points => goals.Values.Where(goal => goal.Points > 0 && IsTaken(goal)).Sum(goal => goal.Points);

    /// <summary>
    /// The order of the cases matters: activity points of goals that are not daily skip the first
    /// case and end at the deed table. Tasks of a chapter share the hundreds of their ids, so 1203
    /// and 1299 both give 12.
    /// </summary>
    public int Of(Goal goal) => goal.Deed switch
    {
        Deed.ActivityPoint when goal.Kind == GoalKind.Daily => Points,
        Deed.CardDay => Cards.Waiting(player, goal.Param),
        Deed.PilotLevel => player.Level,
        Deed.ChapterMissions => Missions(goal.Param),
        Deed.ChapterTasks => goals.Values.Count(other => other.Kind == GoalKind.Main && other.Id / 100 == goal.Id / 100 && other != goal && IsTaken(other)),
        Deed.BestWave => Most($"SELECT MAX(waves) FROM survival WHERE player = {player.Id}"),
        Deed.BestPart => Most($"SELECT MAX(level) FROM part WHERE player = {player.Id}"),
        Deed.BestPlane => Most($"SELECT MAX(level) FROM plane WHERE player = {player.Id}"),
        Deed.PlanesOwned => Most($"SELECT COUNT(*) FROM plane WHERE player = {player.Id}"),
        _ when goal.Kind == GoalKind.Daily => kept.GetValueOrDefault(goal.Id).Count,
        _ => Most($"SELECT count FROM deed WHERE player = {player.Id} AND deed = {(int)goal.Deed} AND detail = {goal.Param}"),
    };

    int Most(FormattableString query) => (int)player.Data.One<long>(query);

    int Missions(int chapter)
    {
        HashSet<int> stages = [.. GameChapterMgr.GetStageIds(GameChapterMgr.Instance.tableData.Find(chapter)) ?? []];
        return player.Data.Rows($"SELECT id FROM stage WHERE player = {player.Id} AND wins > 0", row => row.GetInt32(0)).Count(stages.Contains);
    }
}
