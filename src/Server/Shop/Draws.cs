/*
 * Answers requests for one draw or for ten, and keeps the list of draws in a player's game
 * current. Both requests look the draw up with Find and settle the price before Draw runs, which
 * counts the draws in the database, picks the prizes by lot, hands them out and then reports the
 * result. The list is sent again on greeting, on a new day, after a rise in level and after each
 * request that was carried out. Free draws are daily counters of the player under the name from
 * Free, and the request for ten does not touch them.
 */
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Prize draws for gold and diamonds. The chances are those of the table; every tenth draw has an extra prize, and one draw a day is free.</summary>
public sealed class Draws : Module
{
    /// <summary>
    /// Ten is both the size of the large request and the length of the cycle that ends in the extra
    /// prize. Lots run from 0 to Percent - 1, so the chances of a draw must add up to 100. A prize
    /// with a chance of Rare or less is announced to others.
    /// </summary>
    const int Ten = 10, Percent = 100, Rare = 5;

    /// <summary>
    /// Seconds that are added to the countdown for the next free draw. A game's clock may be ahead, and it must not show the draw as free too early.
    /// </summary>
    const int ClockError = 5;

    public override void Register(Registry registry)
    {
        registry.Answer<MSG_QX_GAME_USER_ONE_LOTTERY, MSG_QX_GAME_USER_ONE_LOTTERY_R>((player, request, answer) =>
        {
            answer.nLoId = request.nLoId;
            // A waiting free draw is used up before anything is paid: Pay runs only when the draw
            // has no free hours or TakeDaily returns false.
            if (Find(player, request.nLoId) is not { } draw)
                answer.e = MSG_QX_GAME_USER_ONE_LOTTERY_R._ERR.NO_LOID;
            else if (!(draw.freeHours > 0 && player.TakeDaily(Free(draw))) && !player.Pay(draw.payItem, draw.price))
                answer.e = MSG_QX_GAME_USER_ONE_LOTTERY_R._ERR.LESS_USE_ITEM;
            else
                Draw(player, draw, 1);
        });

        registry.Answer<MSG_QX_GAME_USER_TEN_LOTTERY, MSG_QX_GAME_USER_TEN_LOTTERY_R>((player, request, answer) =>
        {
            answer.nLoId = request.nLoId;
            if (Find(player, request.nLoId) is not { } draw)
                answer.e = MSG_QX_GAME_USER_TEN_LOTTERY_R._ERR.NO_LOID;
            else if (!player.Pay(draw.payItem, draw.price * Ten))
                answer.e = MSG_QX_GAME_USER_TEN_LOTTERY_R._ERR.LESS_USE_ITEM;
            else
                Draw(player, draw, Ten);
        });
    }

    public override void Greet(Player player) => Tell(player);

    public override void NewDay(Player player) => Tell(player);

    /// <summary>A new level can unlock a draw.</summary>
    public override void Count(Player player, Deed deed, int count, int detail)
    {
        if (deed == Deed.PilotLevel)
            Tell(player);
    }

    /// <summary>
    /// Gives null for an unknown id and also for a draw that is still locked for the player, so
    /// both get the same error.
    /// </summary>
    static Configs.DrawData? Find(Player player, int id) =>
        DrawMgr.Instance.tableData.Find(id) is { } draw && player.IsOpen(draw.functionId) ? draw : null;

    /// <summary>
    /// TakeDaily, OpenDaily and Waiting must get the same key, or the free draw that is shown is
    /// not the one that is used.
    /// </summary>
    static string Free(Configs.DrawData draw) => "draw " + draw.id;

    static void Draw(Player player, Configs.DrawData draw, int times)
    {
        // The table holds only the draws since the last extra prize, 0 to 9. With 9 stored, one
        // more gives 10: the extra prize is due and 0 is stored. With 7 stored, ten more give 17:
        // one extra prize, and 7 is stored again.
        int before = (int)player.Data.One<long>($"SELECT drawn FROM draw WHERE player = {player.Id} AND id = {draw.id}"), drawn = before + times;
        player.Data.Run($"""
            INSERT INTO draw (player, id, drawn) VALUES ({player.Id}, {draw.id}, {drawn % Ten})
            ON CONFLICT DO UPDATE SET drawn = excluded.drawn
            """);
        List<(int, int)> won = [.. Enumerable.Range(0, times).Select(_ => Prize(draw, player.World.Luck))];
        // At most 9 + 10 = 19 can be reached, so one extra prize is enough for any request. A
        // tenthId of 0 means that the draw has none.
        if (drawn >= Ten && draw.tenthId != 0)
            won.Add((draw.tenthId, draw.tenthCount));
        player.Reward(won);
        player.Did(Deed.Drawn, times);
        Tell(player);
        TellOthers(player, draw, won);
    }

    /// <summary>Tells the other players about a rare prize. The winner has already seen it.</summary>
    static void TellOthers(Player player, Configs.DrawData draw, List<(int Item, int Count)> won)
    {
        string name = player.Data.One<string>($"SELECT name FROM player WHERE id = {player.Id}")!;
        // Goes through the rows of the table, not through the prizes won, so a rare item that was
        // won twice in ten draws is announced once for its row.
        foreach (Configs.DrawPrizeData prize in DrawPrizeMgr.Instance.PrizesOf(draw.id).Where(prize => prize.chance <= Rare
            && won.Exists(one => one.Item == prize.itemId)))
        {
            foreach (Player other in player.World.Online.Values.Where(other => other != player && other.HasRole && !Friends.Blocks(other, player.Id)))
                other.Send(new MSG_QX_GAME_NOTICE_R { nUserId = player.Id, strNick = name, nItemId = prize.itemId });
        }
    }

    static (int Item, int Count) Prize(Configs.DrawData draw, Random luck)
    {
        // Each prize owns as many of the 100 lots as its chance says. With chances of 60, 35 and
        // 5, lot 97 falls to 37, then to 2, then to -3, and the third prize is won.
        int lot = luck.Next(Percent);
        foreach (Configs.DrawPrizeData prize in DrawPrizeMgr.Instance.PrizesOf(draw.id))
        {
            lot -= prize.chance;
            if (lot < 0)
                return (prize.itemId, prize.count);
        }
        // Reached only when the chances add up to less than 100 and the lot lies above their sum.
        throw new InvalidOperationException($"the chances of draw {draw.id} are less than all");
    }

    static void Tell(Player player) => player.Send(new MSG_QX_GAME_USER_DATA_LOTTERY_R
    {
        ltData = [.. DrawMgr.Instance.tableData.mDataMap.Values.Where(draw => player.IsOpen(draw.functionId)).Select(draw => Record(player, draw))],
    });

    static MSG_QX_GAME_USER_DATA_LOTTERY_R._LOTTERY Record(Player player, Configs.DrawData draw)
    {
        bool isFree = draw.freeHours > 0;
        if (isFree)
            player.OpenDaily(Free(draw));
        int waiting = isFree ? player.Waiting(Free(draw)) : 0;
        // With 3 free draws waiting the game gets 3 and no countdown. With none waiting it gets 1
        // and the seconds until tomorrow.
        return new()
        {
            nLoId = draw.id, strNick = draw.name,
            nFreeNum = isFree ? parameterMagr.Instance.GetById(parameterMagr.DaysThatWait).value : 0,
            // sends tomorrow's free draw today, so that the player sees a countdown
            nLeftNum = isFree ? Math.Max(1, waiting) : 0, nLeftTimes = isFree && waiting == 0 ? Daily.SecondsToTomorrow() + ClockError : 0,
            nOneUseItemId = draw.payItem, nOneUseItemNum = draw.price, nTenUseItemId = draw.payItem, nTenUseItemNum = draw.price * Ten,
            nTenGetItemId = draw.tenthId, nTenGetItemNum = draw.tenthCount,
        };
    }
}
