using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

static class LobbyRules
{
    /// <summary>Modes that the client asks for, with the map it asks for.</summary>
    static readonly (int Mode, int Map)[] known = [(10001, 101), (10002, 101), (10004, 105), (10005, 101), (10006, 101)];

    const int ChapterBox = 99;

    public static void Modes(TableCheck check)
    {
        var modes = check.Table<Configs.Mode>();
        foreach (var (mode, map) in known)
            check.That<Configs.Mode>(modes.Find(mode)?.mapIds.Contains(map) == true, $"row {mode} must exist and have map {map}");
        foreach (var (id, row) in modes.mDataMap)
        {
            check.That<Configs.Mode>(row.mapIds.Length > 0, id, "mapIds", "is empty");
            check.That<Configs.Mode>(row.playerNum % 2 == 0 && (row.roomListed == 0 || row.playerNum <= 10), id, "playerNum", "is even, and at most 10 where rooms offer the mode");
            foreach (var map in row.mapIds)
                check.That<Configs.Mode>(check.Has<Configs.PvpMapParam>(map), id, "mapIds", $"PvpMapParam has no row {map}");
        }
        foreach (var (id, row) in check.Table<Configs.PvpMapParam>().mDataMap)
            check.That<Configs.PvpMapParam>(row is { centre.Length: 3, halfExtents: [> 2000, > 2000] }, id, "areaHalfSize", "a centre x, y, z and two half sizes above 2000");
    }

    public static void Ranks(TableCheck check)
    {
        var ranks = check.Table<Configs.rank>();
        check.Complete<Configs.rank>(1, ranks.mDataMap.Count, "ranks have no gaps");
        foreach (var (id, row) in ranks.mDataMap)
        {
            var before = ranks.Find(row.id - 1);
            check.That<Configs.rank>(row.star == (before?.group == row.group ? before.star + 1 : 1), id, "star", "counts from 1 within its group");
        }
    }

    public static void Shop(TableCheck check)
    {
        var products = check.Table<Configs.Pay>().mDataMap;
        foreach (var card in (string[])["101", "102"])
            check.That<Configs.Pay>(products.GetValueOrDefault(card)?.showInRecharge == 0, $"row {card} is a monthly card, which the recharge page leaves out");
        foreach (var same in products.Values.GroupBy(row => row.sortOrder).Where(same => same.Count() > 1))
            check.That<Configs.Pay>(false, same.Last().productId, "sortOrder", "another product has the same place");
    }

    public static void Tasks(TableCheck check)
    {
        var daily = check.Table<Configs.taskDaily>().mDataMap;
        var main = check.Table<Configs.taskMain>().mDataMap;
        foreach (var id in main.Keys.Where(daily.ContainsKey))
            check.That<Configs.taskMain>(false, id, "id", "taskDaily uses the same id");
        foreach (var (id, function) in daily.Select(row => (row.Key, row.Value.jumpFunctionId)).Where(row => row.jumpFunctionId.Length > 0))
            check.That<Configs.taskDaily>(IsFunction(function), id, "jumpFunctionId", "opens no screen");
        foreach (var (id, function) in main.Select(row => (row.Key, row.Value.jumpFunctionId)).Where(row => row.jumpFunctionId.Length > 0))
            check.That<Configs.taskMain>(IsFunction(function), id, "jumpFunctionId", "opens no screen");
        check.That<Configs.taskDaily>(daily.Values.Count(row => row is { isBox: 1, boxKind: 2 }) == 2 && daily.Values.Count(row => row is { isBox: 1, boxKind: 1 }) == 5, "the screen shows 2 weekly and 5 daily boxes");
        foreach (var chapter in main.Values.GroupBy(row => row.chapter))
        {
            check.That<Configs.taskMain>(chapter.Count(row => row.kind == ChapterBox) == 1, $"chapter {chapter.Key} needs one box");
            foreach (var box in chapter.Where(row => row.kind == ChapterBox))
                check.That<Configs.taskMain>(box.text.Split('|').Length == 2, box.taskId, "text", "write title|detail");
        }
    }

    static bool IsFunction(string id) => Enum.TryParse<FunctionOpenType>(id, out var function) && Enum.IsDefined(function);
}
