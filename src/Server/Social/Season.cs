using System.Globalization;
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>
/// Ranked seasons, in which points move players up and down the levels. At the end of a season the best level is rewarded, even if it was lost again, and every
/// player starts the next season a little lower.
/// </summary>
public sealed class Season : Module
{
    const int FirstDay = 739_251, Won = 25, Streak = 10, Lost = 12, LongStreak = 3, NoResult = 2;

    /// <summary>Largest difference between the levels of a team's leader and of its members.</summary>
    public const int Reach = 3;

    public readonly record struct Standing(int Season, int Level, int Points, int Best, int Reached, int Streak, int Fights);

    static int Days => parameterMagr.Instance.GetById(parameterMagr.SeasonDays).value;

    /// <summary>Number of the current season, counted from 1.</summary>
    public static int Number => (World.Today - FirstDay) / Days + 1;

    public static Standing Of(Player player) => player.Data.Rows(
        $"SELECT season, level, points, best, reached, streak, fights FROM season WHERE player = {player.Id}",
        row => new Standing(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row.GetInt32(3), row.GetInt32(4), row.GetInt32(5), row.GetInt32(6)))
        .DefaultIfEmpty(new Standing(Number, 1, 0, 1, 0, 0, 0)).First();

    /// <summary>Counts a ranked battle and sends the player the changes.</summary>
    /// <param name="won">null for a draw, which changes nothing</param>
    public static void Count(Player player, bool? won)
    {
        Standing before = Of(player);
        int streak = won switch { true => before.Streak + 1, false => 0, _ => before.Streak };
        Standing now = Move(player, before, won switch { true => Won + (streak >= LongStreak ? Streak : 0), false => -Lost, _ => 0 }, streak);
        player.Send(new MSG_QX_RANK_GAMEOVER_R { byRet = (byte)(won switch { true => 1, false => 0, _ => NoResult }), nWinCur = streak });
        RewardReached(player, before, now);
    }

    /// <summary>
    /// Punishes a player who deserts a ranked battle. The player loses points at once, whatever the result, and has to wait before the next ranked battle.
    /// </summary>
    public static void Desert(Player player)
    {
        // the player reads the end without seconds
        int until = (World.Now / 60 + parameterMagr.Instance.GetById(parameterMagr.DesertionMinutes).value) * 60;
        Standing before = Of(player);
        int cost = RankMgr.DesertionCost(before.Level, before.Points);
        Standing now = Move(player, before, -cost, streak: 0);
        player.Data.Run($"""
            INSERT INTO penalty (player, until, cost, old_level, new_level) VALUES ({player.Id}, {until}, {cost}, {before.Level}, {now.Level})
            ON CONFLICT DO UPDATE SET until = excluded.until, cost = excluded.cost, old_level = excluded.old_level, new_level = excluded.new_level
            """);
        TellPenalty(player);
        RewardReached(player, before, now);
    }

    public override void Greet(Player player)
    {
        int before = Of(player).Level;
        EndSeason(player);
        if (Of(player).Level != before)
            player.LooksNew();
        player.Send(new MSG_QX_RANK_DBDATA_LEVEL_R
        {
            ltRank = [.. RankMgr.Instance.tableData.mDataMap.Values.OrderBy(row => row.id).Select(row => new MSG_QX_RANK_DBDATA_LEVEL_R._RANK
            {
                nLevel = row.id, nRank = row.group, nStar = row.star, nExp = row.points, strRank = row.name, strBadge = row.icon,
                itemFirstLevelReward = new() { nItemId = row.rewardId1, nItemNum = row.rewardNum1 },
                ltRankReward = [.. AtTheEnd(row).Select(reward => new _ITEM { nItemId = reward.Item, nItemNum = reward.Count })],
            })],
        });
        // the current season comes last, because the game takes the last one for the current one
        Standing now = Of(player);
        Past(player).FindAll(past => past.Season < now.Season).ForEach(past => TellWhole(player, past));
        TellWhole(player, now);
        TellPenalty(player);
    }

    /// <summary>Players without a ranked battle are greeted every day, because nothing is stored that tells which season their game knows.</summary>
    public override void NewDay(Player player)
    {
        if (Of(player) is var now && (now.Season != Number || now.Fights == 0))
            Greet(player);
    }

    /// <summary>Tells the player about a penalty, once. A player who closed the game during the battle is told at the next login.</summary>
    static void TellPenalty(Player player)
    {
        if (!player.IsOnline)
            return;
        foreach (MSG_QX_RANK_TAOPAO_R penalty in player.Data.Rows($"SELECT cost, old_level, new_level FROM penalty WHERE player = {player.Id} AND cost > 0",
            row => new MSG_QX_RANK_TAOPAO_R { nRankId = Number, nData = row.GetInt32(0), nOLevel = row.GetInt32(1), nNLevel = row.GetInt32(2) }))
        {
            player.Data.Run($"UPDATE penalty SET cost = 0 WHERE player = {player.Id}");
            player.Send(penalty);
        }
    }

    static Standing Move(Player player, Standing before, int change, int streak)
    {
        (int level, int points) = (before.Level, before.Points + change);
        for (; RankMgr.Instance.GetRankData(level + 1) is not null && points >= Need(level); level++)
            points -= Need(level);
        if (points < 0 && level > 1)
            points += Need(--level);
        Standing now = before with
        {
            Level = level, Points = Math.Max(0, points), Best = Math.Max(before.Best, level), Reached = Math.Max(before.Reached, level), Streak = streak,
            Fights = before.Fights + 1,
        };
        Save(player, now);
        Tell(player, now);
        // others see no rank before the first battle
        if (level != before.Level || before.Reached == 0)
            player.LooksNew();
        return now;
    }

    /// <summary>
    /// Gives the reward of each level that is reached for the first time. Even the first level is rewarded only after a battle. A player who flies without a
    /// connection to this server gets it by mail, and so hears of it.
    /// </summary>
    static void RewardReached(Player player, in Standing before, in Standing now)
    {
        for (int reached = before.Reached + 1; reached <= now.Reached; reached++)
        {
            Configs.rankData row = RankMgr.Instance.GetRankData(reached)!;
            if (player.IsOnline)
                player.Reward([(row.rewardId1, row.rewardNum1)]);
            else
                Mailbox.Write(player, "full", $"{row.rewardId1},{row.rewardNum1}");
        }
    }

    static List<Standing> Past(Player player) => player.Data.Rows(
        $"SELECT season, level, points, best, fights FROM past_season WHERE player = {player.Id} ORDER BY season",
        row => new Standing(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row.GetInt32(3), 0, 0, row.GetInt32(4)));

    static int Need(int level) => RankMgr.Instance.GetRankData(level)!.points;

    static int Date(int day) => int.Parse(DateOnly.FromDayNumber(day).ToString("yyyyMMdd", CultureInfo.InvariantCulture), CultureInfo.InvariantCulture);

    static List<(int Item, int Count)> AtTheEnd(Configs.rankData row) =>
        [.. new[] { (row.rewardId2, row.rewardNum2), (row.rewardId3, row.rewardNum3), (row.rewardId4, row.rewardNum4) }.Where(reward => reward.Item1 != 0)];

    /// <summary>
    /// The rewards that are due for a season. If a wrong clock has ended the season before, these were given then, and only the difference to the new best
    /// level is due.
    /// </summary>
    static List<(int Item, int Count)> Due(Player player, Standing ended)
    {
        List<(int Item, int Count)> paid =
            RankMgr.Instance.GetRankData(Past(player).Find(past => past.Season == ended.Season).Best) is { } row ? AtTheEnd(row) : [];
        return [.. AtTheEnd(RankMgr.Instance.GetRankData(ended.Best)!)
            .Select(reward => reward with { Count = reward.Count - paid.Find(before => before.Item == reward.Item).Count }).Where(reward => reward.Count > 0)];
    }

    /// <summary>
    /// Handles a stored season that lies in the future. If the player has flown in it, the clock is probably behind now, and the season is kept. Otherwise the
    /// clock was ahead, and the current season goes on as it was.
    /// </summary>
    static void ReturnFromFuture(Player player, Standing future)
    {
        if (future.Fights > 0 || Past(player).Find(past => past.Season == Number) is not { Season: > 0 } kept)
            return;
        Save(player, kept with { Reached = future.Reached });
    }

    static void EndSeason(Player player)
    {
        Standing old = Of(player);
        if (old.Season == Number)
            return;
        if (old.Season > Number)
        {
            ReturnFromFuture(player, old);
            return;
        }
        if (old.Fights > 0)
        {
            List<(int Item, int Count)> due = Due(player, old);
            player.Data.Run($"""
                INSERT INTO past_season (player, season, level, points, best, fights)
                VALUES ({player.Id}, {old.Season}, {old.Level}, {old.Points}, {old.Best}, {old.Fights})
                ON CONFLICT DO UPDATE SET level = excluded.level, points = excluded.points, best = excluded.best, fights = excluded.fights
                """);
            if (due.Count > 0)
                Mailbox.Write(player, "season", string.Join('|', due.Select(reward => $"{reward.Item},{reward.Count}")), old.Season, Mailbox.Rank(old.Best));
        }
        int level = Math.Max(1, old.Level - (old.Fights > 0 ? parameterMagr.Instance.GetById(parameterMagr.SeasonDrop).value : 0));
        Save(player, new Standing(Number, level, 0, level, old.Reached, 0, 0));
    }

    static void Save(Player player, Standing now) => player.Data.Run($"""
        INSERT INTO season (player, season, level, points, best, reached, streak, fights)
        VALUES ({player.Id}, {now.Season}, {now.Level}, {now.Points}, {now.Best}, {now.Reached}, {now.Streak}, {now.Fights})
        ON CONFLICT DO UPDATE SET season = excluded.season, level = excluded.level, points = excluded.points, best = excluded.best,
            reached = excluded.reached, streak = excluded.streak, fights = excluded.fights
        """);

    /// <summary>Sends a season with its dates and the player's standing.</summary>
    static void TellWhole(Player player, Standing season)
    {
        int begin = FirstDay + (season.Season - 1) * Days;
        player.Send(new MSG_QX_RANK_DBDATA_SEASON_R
        {
            nRankId = season.Season, nDateBegin = Date(begin), nDateEnd = Date(begin + Days - 1), nModelId = Rows.Ranked, nMapId = Rows.RankedMap,
            nSvrDate = Date(World.Today), nSvrTimer = World.Now,
        });
        Tell(player, season);
    }

    static void Tell(Player player, Standing now) => player.Send(new MSG_QX_RANK_DATA_USER_SEASON_R
    {
        nRankId = now.Season, nLevel = now.Level, nExp = now.Points, nLevelMax = now.Season == Number ? now.Level : now.Best,
        nFightNum = now.Fights, nRankLevelMin = Reach, nRankLevelMax = Reach,
    });
}
