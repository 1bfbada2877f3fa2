using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Rewards for missions and survival runs, won or lost. The first few battles of a day pay double.</summary>
public static class BattlePay
{
    public static Configs.BattlePayData For(string kind) => BattlePayMgr.Instance.tableData.Get(kind);

    static int Parameter(int id) => parameterMagr.Instance.GetById(id).value;

    /// <param name="kind">id of a row of the table</param>
    /// <param name="times">number of waves survived; 1 for all other battles</param>
    /// <param name="chapter">chapter of the story; later chapters pay more</param>
    /// <param name="besides">items that this battle gives in addition</param>
    /// <param name="left">id of a mission that was not won, else 0</param>
    public static void PayBattle(this Player player, string kind, int times = 1, int chapter = 1, List<(int Item, int Count)>? besides = null, int left = 0)
    {
        Configs.BattlePayData pay = For(kind);
        times *= Rest(player).Times;
        int plane = player.ActiveLoadout().nPlaneId;
        int gold = times * (pay.gold + (chapter - 1) * pay.chapterGold);
        List<(int, int)> rewards = [];
        if (gold > 0)
            rewards.Add((Rows.Gold, gold));
        if (pay.material > 0 && MaterialFor(player, plane) is var material and > 0)
            rewards.Add((material, times * pay.material));
        rewards.AddRange(Rewards.Parse(pay.rewards).Select(reward => (reward.Item, reward.Count * times)));

        // rewards come before experience: a new level announces new goods in the shop, and those just won must not be among them
        player.Reward(rewards, besides, left, exp: times * pay.exp);
        player.GainExperience(times * pay.exp);
        player.Did(Deed.BattleFlown);
    }

    /// <summary>Uses up one battle of the player's rest bonus. The bonus refills every day, and unused days are saved up to a limit.</summary>
    /// <param name="planeExp">experience that the plane would gain; the gain from matches is limited per day</param>
    /// <returns>factor for all rewards (2 with the rest bonus, else 1), and the experience that the plane gains</returns>
    public static (int Times, int PlaneExp) Rest(Player player, int planeExp = 0)
    {
        const int BattlesADay = 301;
        int today = World.Today;
        (int day, int battles, int learned) = player.Data.Rows($"SELECT day, battles, plane_exp FROM rest WHERE player = {player.Id}",
            row => (row.GetInt32(0), row.GetInt32(1), row.GetInt32(2))).DefaultIfEmpty((today - 1, 0, 0)).First();
        if (day < today)
        {
            int most = Parameter(parameterMagr.DaysThatWait) * Parameter(BattlesADay);
            (battles, learned) = (Math.Min(battles + Math.Min(today - day, most) * Parameter(BattlesADay), most), 0);
        }
        bool rested = battles > 0;
        planeExp = Math.Clamp(Parameter(parameterMagr.PlaneExpADay) - learned, 0, rested ? 2 * planeExp : planeExp);
        player.Data.Run($"""
            INSERT INTO rest (player, day, battles, plane_exp) VALUES ({player.Id}, {today}, {battles - (rested ? 1 : 0)}, {learned + planeExp})
            ON CONFLICT DO UPDATE SET day = excluded.day, battles = excluded.battles, plane_exp = excluded.plane_exp
            """);
        return (rested ? 2 : 1, planeExp);
    }

    /// <summary>The material that the next level of the plane's lowest part costs.</summary>
    static int MaterialFor(Player player, int plane)
    {
        (int part, int level) = player.Data.Rows($"SELECT part, level FROM part WHERE player = {player.Id} AND plane = {plane} ORDER BY level, part LIMIT 1",
            row => (row.GetInt32(0), row.GetInt32(1))).FirstOrDefault();
        // a fully upgraded plane gets the material of its last level
        for (; level >= 0; level--)
            if (PlaneUpGradeMgr.Instance.GetById(plane, level) is { } row
                && Rewards.Parse(PlaneUpGradeMgr.GetPartColumn(row, part, "Cost")).Find(cost =>
                    Bag.KindOf(cost.Item) == GoodsType.ITEM_TYPE) is { Item: > 0 } found)
                return found.Item;
        return 0;
    }
}
