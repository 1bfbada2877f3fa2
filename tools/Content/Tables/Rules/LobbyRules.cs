/*
 * Checks the tables of modes with their maps, ranks, products and tasks. Each public method stands
 * alone, in no required order: it takes its tables from the TableCheck, goes through the rows and
 * states what must hold through Needs, on a RowCheck for one row or on the check for a whole
 * table. The condition passed is the rule itself, so false means a broken rule.
 */
using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

static class LobbyRules
{
    /// <summary>
    /// The kind that marks a chapter's box in taskMain. Tasks wants one such row per chapter and
    /// splits its text into title and detail.
    /// </summary>
    const int ChapterBox = 99;

    /// <summary>Modes that the game's code uses, each with its map.</summary>
    static readonly (int Mode, int Map)[] known =
    [
        (Rows.Duel, Rows.FirstMap), (Rows.FreeFight, Rows.FirstMap), (Rows.Ranked, Rows.RankedMap), (Rows.SixAgainstSix, Rows.FirstMap),
        (Rows.TenAgainstTen, Rows.FirstMap),
    ];

    public static void Modes(TableCheck check)
    {
        Configs.Mode modes = check.Table<Configs.Mode>();
        // A missing mode makes Find return null, and null == true is false, so one condition
        // covers both a lost row and a lost map.
        foreach (var (mode, map) in known)
            check.Needs<Configs.Mode>(modes.Find(mode)?.mapIds.Contains(map) == true, $"row {mode} must exist and have map {map}");
        foreach (var (line, row) in check.Each(modes))
        {
            bool fits = row.playerNum % 2 == 0 && (row.roomListed == 0 || row.playerNum <= 10);
            line.Needs(row.mapIds.Length > 0, "mapIds", "is empty");
            line.Needs(fits, "playerNum", "is even, and at most 10 where rooms offer the mode");
            foreach (int map in row.mapIds)
                line.Needs(check.Has<Configs.PvpMapParam>(map), "mapIds", $"PvpMapParam has no row {map}");
        }
        foreach (var (line, row) in check.Each(check.Table<Configs.PvpMapParam>()))
            line.Needs(row is { centre.Length: 3, halfExtents: [> 2000, > 2000] }, "areaHalfSize", "a centre x, y, z and two half sizes above 2000");
    }

    public static void Ranks(TableCheck check)
    {
        Configs.rank ranks = check.Table<Configs.rank>();
        check.Complete<Configs.rank>(1, ranks.mDataMap.Count, "ranks have no gaps");
        foreach (var (line, row) in check.Each(ranks))
        {
            // The row before is found by id, hence the check for gaps above. No such row, or one
            // of another group, restarts the count: groups 1, 1, 2 need stars 1, 2, 1.
            Configs.rankData? before = ranks.Find(row.id - 1);
            line.Needs(row.star == (before?.group == row.group ? before.star + 1 : 1), "star", "counts from 1 within its group");
        }
    }

    public static void Shop(TableCheck check)
    {
        Configs.Pay products = check.Table<Configs.Pay>();
        foreach (int card in (int[])[Rows.PatrolCard, Rows.WorkshopCard])
            check.Needs<Configs.Pay>(products.Find(card)?.showInRecharge == 0, $"row {card} is a monthly card, which the recharge page leaves out");
        // The count includes the row itself, so 1 means unique, and two products in one place both
        // break the rule.
        foreach (var (line, row) in check.Each(products))
            line.Needs(products.mDataMap.Values.Count(other => other.sortOrder == row.sortOrder) == 1, "sortOrder", "another product has the same place");
    }

    public static void Tasks(TableCheck check)
    {
        Configs.taskDaily daily = check.Table<Configs.taskDaily>();
        foreach (var (line, row) in check.Each(daily))
            line.Needs(IsFunction(row.jumpFunctionId), "jumpFunctionId", "opens no screen");
        foreach (var (kind, number) in (ReadOnlySpan<(int, int)>)[(2, 2), (1, 5)])
        {
            int boxes = daily.mDataMap.Values.Count(row => row.isBox == 1 && row.boxKind == kind);
            check.Needs<Configs.taskDaily>(boxes == number, $"the screen shows {number} boxes of kind {kind}; there are {boxes}");
        }

        Configs.taskMain main = check.Table<Configs.taskMain>();
        foreach (var (line, row) in check.Each(main))
        {
            int boxes = main.mDataMap.Values.Count(other => other.chapter == row.chapter && other.kind == ChapterBox);
            line.Needs(!check.Has<Configs.taskDaily>(row.taskId), "id", "taskDaily uses the same id");
            line.Needs(IsFunction(row.jumpFunctionId), "jumpFunctionId", "opens no screen");
            line.Needs(boxes == 1, "chapter", $"has {boxes} boxes instead of one");
            line.Needs(row.kind != ChapterBox || row.text.Split('|').Length == 2, "text", "write title|detail");
        }
    }

    /// <summary>
    /// An empty id is allowed and means no jump. TryParse also accepts a number as text, so
    /// IsDefined is needed to turn away one that has no member.
    /// </summary>
    static bool IsFunction(string id) => id.Length == 0 || Enum.TryParse<FunctionOpenType>(id, out FunctionOpenType function) && Enum.IsDefined(function);
}
