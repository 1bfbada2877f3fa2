/*
 * Runs the prize wheels: it checks and charges a turn, picks a slot by lot and remembers the slots
 * won in one database row for each player and wheel. Register makes the checks and takes the
 * price, then Turn saves the new state, reports the slot and gives the prize. When the last slot
 * is won, Turn opens the next round and sends the wheels again under their new number. Greet sends
 * the wheels first and then repeats each slot already won, so that the game can mark them.
 */
using System.Numerics;
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>
/// The prize wheels. Each turn wins one of the slots that are left. A game never clears a slot that was won, so each new round of a wheel has a new id.
/// </summary>
public sealed class Wheels : Module
{
    /// <summary>
    /// A wheel's number in messages is its id plus 100 for each round, so ids must stay below 100.
    /// Wheel 3 in round 2 is 203, and 203 % 100 leads back to 3. The ids of slots hold their
    /// position in the same way.
    /// </summary>
    const int ARound = 100;

    /// <param name="Won">one bit for each slot that was won; Other has those that gave the second prize, because the player owned the first one already</param>
    readonly record struct State(int Round, int Won, int Other);

    public override void Register(Registry registry) =>
        registry.Answer<MSG_QX_SHOP_THEME_RANGE_ROLL, MSG_QX_SHOP_THEME_RANGE_ROLL_R>((player, request, answer) =>
        {
            answer.nTrId = request.nTrId;
            // Comparing the full number refuses a request that was meant for another round of the
            // same wheel. The price further down depends on how many slots are won: with Won = 5
            // (binary 101) two are gone, so prices[2] is paid.
            if (!IsOpen(player) || WheelMgr.Instance.tableData.Find(request.nTrId % ARound) is not { } wheel
                || Number(wheel, StateOf(player, wheel)) != request.nTrId)
                answer.e = MSG_QX_SHOP_THEME_RANGE_ROLL_R.NO_TRID;
            else if (IsOver(wheel))
                answer.e = MSG_QX_SHOP_THEME_RANGE_ROLL_R.ERR_ETIMER;
            else if (!player.Pay(wheel.payItem, wheel.prices[BitOperations.PopCount((uint)StateOf(player, wheel).Won)]))
                answer.e = MSG_QX_SHOP_THEME_RANGE_ROLL_R.LESS_ITEM;
            else
                Turn(player, wheel);
        });

    public override void Greet(Player player)
    {
        if (!IsOpen(player))
            return;
        Tell(player);
        foreach (Configs.WheelData wheel in WheelMgr.Instance.tableData.mDataMap.Values)
        {
            State state = StateOf(player, wheel);
            for (int slot = 0; slot < wheel.prices.Length; slot++)
            {
                // There is one price for each slot, so the length of the prices is also the number
                // of slots, and bit 0 of Won belongs to the first.
                if ((state.Won >> slot & 1) == 1)
                    player.Send(Slot(wheel, state, slot));
            }
        }
    }

    /// <summary>A new level can unlock the wheels.</summary>
    public override void Count(Player player, Deed deed, int count, int detail)
    {
        if (deed == Deed.PilotLevel)
            Greet(player);
    }

    static bool IsOpen(Player player) => player.IsOpen((int)FunctionOpenType.LOTTERY);

    /// <summary>
    /// Gives 0 for a wheel without an end, which is why IsOver must look at End as well. It turns
    /// negative once the last day has passed.
    /// </summary>
    static int SecondsLeft(Configs.WheelData wheel) => wheel.End is { } day ? World.EndOf(day.DayNumber) - World.Now : 0;

    static bool IsOver(Configs.WheelData wheel) => wheel.End is not null && SecondsLeft(wheel) <= 0;

    static int Number(Configs.WheelData wheel, State state) => wheel.id + ARound * state.Round;

    /// <summary>
    /// A wheel that the player has not turned yet has no row. FirstOrDefault then gives a state of
    /// zeros: round 0 with no slot won.
    /// </summary>
    static State StateOf(Player player, Configs.WheelData wheel) => player.Data.Rows(
        $"SELECT round, won, other FROM wheel WHERE player = {player.Id} AND id = {wheel.id}",
        row => new State(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2))).FirstOrDefault();

    static void Save(Player player, Configs.WheelData wheel, State state) => player.Data.Run($"""
        INSERT INTO wheel (player, id, round, won, other) VALUES ({player.Id}, {wheel.id}, {state.Round}, {state.Won}, {state.Other})
        ON CONFLICT DO UPDATE SET round = excluded.round, won = excluded.won, other = excluded.other
        """);

    static MSG_QX_SHOP_DATA_THEME_RANGE_R Slot(Configs.WheelData wheel, State state, int slot) =>
        new() { nTrId = Number(wheel, state), nTrIndex = slot, bIsBack = state.Other >> slot & 1 };

    static void Turn(Player player, Configs.WheelData wheel)
    {
        State state = StateOf(player, wheel);
        // Cannot be empty for a wheel with slots, since winning the last one starts a new round at
        // once.
        int[] left = [.. Enumerable.Range(0, wheel.prices.Length).Where(slot => (state.Won >> slot & 1) == 0)];
        int won = left[player.World.Luck.Next(left.Length)];
        // The rows of a wheel must cover each position from 0 up to the number of prices less one.
        // First throws if the position drawn has no row.
        Configs.WheelSlotData prize = WheelSlotMgr.Instance.SlotsOf(wheel.id).First(row => row.id % ARound == won);
        // Has to be asked before the reward below, after which the player would own the first
        // prize in any case.
        bool isOther = prize.otherId != 0 && player.HasAlready(prize.itemId);
        // Shifts bind tighter than the bitwise or. With Won = 5 and slot 1 drawn, 5 | 2 gives 7;
        // Other gets the same bit only for the second prize.
        state = state with { Won = state.Won | 1 << won, Other = state.Other | (isOther ? 1 : 0) << won };
        Save(player, wheel, state);
        // Sent while the state still has the old round, because the number in the message must be
        // the one the game is showing.
        player.Send(Slot(wheel, state, won));
        player.Reward([isOther ? (prize.otherId, prize.otherCount) : (prize.itemId, prize.count)]);
        player.Did(Deed.WheelTurned);
        // Left was filled before this turn, so a length of 1 means that the last slot has just
        // been won.
        if (left.Length > 1)
            return;
        // Clearing the bits frees all slots and brings the price back to the first one.
        Save(player, wheel, new State(state.Round + 1, 0, 0));
        Tell(player);
    }

    /// <summary>Sends all wheels that have not ended. The time left is 0 for wheels without an end.</summary>
    static void Tell(Player player) => player.Send(new MSG_QX_GAME_DBDATA_THEME_RANGE_R
    {
        ltData =
        [
            .. WheelMgr.Instance.tableData.mDataMap.Values.Where(wheel => !IsOver(wheel)).Select(wheel => new MSG_QX_GAME_DBDATA_THEME_RANGE_R._TREMERANGE
            {
                nRId = Number(wheel, StateOf(player, wheel)), strRName = wheel.name, nItemId = wheel.payItem, nLeftTimes = SecondsLeft(wheel),
                ltRNum = [.. wheel.prices.Select(price => new MSG_QX_GAME_DBDATA_THEME_RANGE_R._RNUM { nItemNum = price })],
                ltItem =
                [
                    .. WheelSlotMgr.Instance.SlotsOf(wheel.id).OrderBy(slot => slot.id).Select(slot => new MSG_QX_GAME_DBDATA_THEME_RANGE_R._RITEM
                    {
                        nRItemId = slot.itemId, nRItemNum = slot.count,
                        nBItemId = slot.otherId == 0 ? slot.itemId : slot.otherId, nBItemNum = slot.otherId == 0 ? slot.count : slot.otherCount,
                    }),
                ],
            }),
        ],
    });
}
