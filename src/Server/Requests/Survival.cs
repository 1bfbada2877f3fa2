/*
 * Connects three game messages to the survival table and the player's gold. A finished run goes to
 * Report, which checks it against the stage and wave tables, merges it into the player's stored
 * best, sends the result back and then pays. The ranking request reads those same stored rows
 * across players. Gold spent in battle leaves the table alone: IsPrice compares the amount with
 * the price tables before Pay is tried.
 */
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Records and rewards of survival runs, and gold spent in the middle of a battle.</summary>
public sealed class Survival : Module
{
    private const int RanksShown = 10;

    public override void Register(Registry registry)
    {
        registry.Answer<MSG_QX_TV_GET_GK_RANK, MSG_QX_TV_GET_GK_RANK_R>((player, request, answer) =>
        {
            answer.nGKId = request.nGKId;
            // Between equal wave counts, the shorter time ranks higher.
            answer.ltGK = player.Data.Rows(
                $"SELECT waves, seconds FROM survival WHERE stage = {request.nGKId} ORDER BY waves DESC, seconds LIMIT {RanksShown}",
                row => new MSG_QX_TV_GET_GK_RANK_R._TVGKRANK { nData = row.GetInt32(0), nTimes = row.GetInt32(1) });
        });

        registry.Hear<MSG_QX_TV_CHECKIN_GK_INFO>(Report);

        registry.Answer<MSG_QX_TV_GK_DEL_GOLD, MSG_QX_TV_GK_DEL_GOLD_R>((player, request, answer) =>
        {
            (answer.nGKId, answer.eGoldUse, answer.nBuffId) = (request.nGKId, (MSG_QX_TV_GK_DEL_GOLD_R._GOLDUSE)request.eGoldUse, request.nBuffId);
            answer.nGold = request.nGold;
            // In 64 bits: the smallest int has no positive counterpart.
            long price = -(long)request.nGold;
            // The game sends a cost as a negative number: −50 becomes a price of 50, while a
            // positive nGold fails the range check. Pay stands last, so no gold is taken for a
            // refused price.
            if (price is >= 0 and <= int.MaxValue && IsPrice(request.eGoldUse, (int)price) && player.Pay(Bag.Gold, (int)price))
                return;
            answer.e = MSG_QX_TV_GK_DEL_GOLD_R._ERR.UNKNOWN;
        });
    }

    /// <summary>How often something was bought in this battle is known to the game alone, so any price of the list will do.</summary>
    private static bool IsPrice(MSG_QX_TV_GK_DEL_GOLD._GOLDUSE use, int price)
    {
        GoldComsumeMgr prices = GoldComsumeMgr.GetInst();
        return use switch
        {
            MSG_QX_TV_GK_DEL_GOLD._GOLDUSE.BUFF_DOUBLE => price == prices.GetBuffCost(),
            MSG_QX_TV_GK_DEL_GOLD._GOLDUSE.BUFF_REFRESH => prices.GetCostList().Contains(price),
            MSG_QX_TV_GK_DEL_GOLD._GOLDUSE.RELIVE => prices.GetReviveCosts().Contains(price),
            MSG_QX_TV_GK_DEL_GOLD._GOLDUSE.BUFF_SELALL => price >= BuffDataMgr.GetInst().tableData.mDataMap.Values.Min(buff => buff.gold),
            _ => false,
        };
    }

    /// <summary>Only the number of waves is taken from the game; the table says what they are worth.</summary>
    private static void Report(Player player, MSG_QX_TV_CHECKIN_GK_INFO run)
    {
        // Wave rows are keyed by mission and wave: mission 2, wave 15 is row 2015. Wave −1 would
        // find row 1999, among another mission's keys, hence the check for positive waves.
        if (SurvivalStageMgr.GetInst().GetById(run.nGKId) is not { } stage || run.nTimes < 0
            || SurvivalDataMgr.GetInst().GetById(stage.missionIndex * 1000 + run.nData) is not { } wave || run.nData <= 0)
            return;
        (int waves, int seconds, int runs) = player.Data.Rows(
            $"SELECT waves, seconds, runs FROM survival WHERE player = {player.Id} AND stage = {run.nGKId}",
            row => (row.GetInt32(0), row.GetInt32(1), row.GetInt32(2))).FirstOrDefault();
        // Without a stored row all three values are 0, so a first run is better by its waves
        // alone.
        bool better = run.nData > waves || (run.nData == waves && run.nTimes < seconds);
        // Needs the count from before this run, so it must precede the increment below; a first
        // run is no record.
        bool record = better && runs > 0;
        if (better)
            (waves, seconds) = (run.nData, run.nTimes);
        player.Data.Run($"INSERT OR REPLACE INTO survival VALUES ({player.Id}, {run.nGKId}, {waves}, {seconds}, {++runs})");
        player.Send(new MSG_QX_TV_DATA_GK_INFO_R { nGKId = run.nGKId, nNum = runs, nData = waves, nTimes = seconds });
        // Pays for the waves of this run, even when the stored best stays higher. The cast drops
        // fractions.
        int gold = record ? (int)(wave.goldReward * GoldComsumeMgr.GetInst().GetRecordRewardFactor()) : wave.goldReward;
        if (gold > 0)
            player.Give(Bag.Gold, gold);
    }
}
