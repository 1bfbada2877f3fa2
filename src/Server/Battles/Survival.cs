using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Records and rewards of survival runs, and gold spent in the middle of a battle.</summary>
public sealed class Survival : Module
{
    const int RanksShown = 10;

    public override void Register(Registry registry)
    {
        registry.Answer<MSG_QX_TV_GET_GK_RANK, MSG_QX_TV_GET_GK_RANK_R>((player, request, answer) =>
        {
            answer.nGKId = request.nGKId;
            answer.ltGK = player.Data.Rows(
                $"SELECT waves, seconds FROM survival WHERE stage = {request.nGKId} ORDER BY waves DESC, seconds LIMIT {RanksShown}",
                row => new MSG_QX_TV_GET_GK_RANK_R._TVGKRANK { nData = row.GetInt32(0), nTimes = row.GetInt32(1) });
        });

        registry.Hear<MSG_QX_TV_CHECKIN_GK_INFO>(Report);

        // The game has already subtracted the price on its side. It gives the gold back if the answer is a refusal.
        registry.Answer<MSG_QX_TV_GK_DEL_GOLD, MSG_QX_TV_GK_DEL_GOLD_R>((player, request, answer) =>
        {
            (answer.nGKId, answer.eGoldUse, answer.nBuffId) = (request.nGKId, (MSG_QX_TV_GK_DEL_GOLD_R._GOLDUSE)request.eGoldUse, request.nBuffId);
            answer.nGold = request.nGold;
            Battle battle = SurvivalStageMgr.Instance.GetById(request.nGKId) is not null ? Battle.Run(player, request.nGKId) : Battle.Of(player);
            if (battle.Stage == 0 || battle.Stage != request.nGKId || Price(request, battle) is not { } price || !player.Pay(Rows.Gold, price))
                answer.e = MSG_QX_TV_GK_DEL_GOLD_R._ERR.UNKNOWN;
            else if (request.eGoldUse == MSG_QX_TV_GK_DEL_GOLD._GOLDUSE.RELIVE)
                (battle with { Revives = battle.Revives + 1 }).Save(player);
        });
    }

    /// <summary>
    /// Price of a purchase, or null when there is no such offer. Only the game knows which cards were offered and how often they were redrawn, so any price
    /// that some cards have is accepted.
    /// </summary>
    static int? Price(MSG_QX_TV_GK_DEL_GOLD wish, Battle battle)
    {
        GoldComsumeMgr prices = GoldComsumeMgr.Instance;
        return wish.eGoldUse switch
        {
            MSG_QX_TV_GK_DEL_GOLD._GOLDUSE.BUFF_DOUBLE => prices.GetBuffCost(),
            MSG_QX_TV_GK_DEL_GOLD._GOLDUSE.RELIVE when battle.Revives < prices.GetReviveCosts().Length => prices.GetReviveCosts()[battle.Revives],
            MSG_QX_TV_GK_DEL_GOLD._GOLDUSE.BUFF_REFRESH when prices.GetCostList().Contains(-wish.nGold) => -wish.nGold,
            MSG_QX_TV_GK_DEL_GOLD._GOLDUSE.BUFF_SELALL when IsSum(-(long)wish.nGold,
                [.. BuffDataMgr.Instance.tableData.mDataMap.Values.Select(buff => buff.gold)]) => -wish.nGold,
            _ => null,
        };
    }

    static bool IsSum(long price, int[] cards)
    {
        // zeros stand for missing cards when fewer than three were bought
        cards = [0, 0, .. cards];
        for (int a = 0; a < cards.Length; a++)
            for (int b = a + 1; b < cards.Length; b++)
                for (int c = b + 1; c < cards.Length; c++)
                    if (cards[a] + cards[b] + cards[c] == price)
                        return true;
        return false;
    }

    /// <summary>Records a run and pays for it. Only the number of waves is taken from the game; the rewards come from the table.</summary>
    static void Report(Player player, MSG_QX_TV_CHECKIN_GK_INFO run)
    {
        if (SurvivalStageMgr.Instance.GetById(run.nGKId) is not { } stage || run.nTimes < 0
            || SurvivalDataMgr.Instance.GetById(stage.missionIndex * 1000 + run.nData) is not { } wave || run.nData <= 0)
            return;
        Configs.BattlePayData pay = BattlePay.For("wave");
        if (!Battle.Run(player, run.nGKId).End(player, run.nData * pay.shortest))
            return;
        (int waves, int seconds, int runs) = player.Data.Rows(
            $"SELECT waves, seconds, runs FROM survival WHERE player = {player.Id} AND stage = {run.nGKId}",
            row => (row.GetInt32(0), row.GetInt32(1), row.GetInt32(2))).FirstOrDefault();
        bool better = run.nData > waves || (run.nData == waves && run.nTimes < seconds);
        bool record = better && runs > 0;
        if (better)
            (waves, seconds) = (run.nData, run.nTimes);
        player.Data.Run($"""
            INSERT INTO survival (player, stage, waves, seconds, runs) VALUES ({player.Id}, {run.nGKId}, {waves}, {seconds}, {++runs})
            ON CONFLICT DO UPDATE SET waves = excluded.waves, seconds = excluded.seconds, runs = excluded.runs
            """);
        player.Send(new MSG_QX_TV_DATA_GK_INFO_R { nGKId = run.nGKId, nNum = runs, nData = waves, nTimes = seconds });
        int gold = record ? (int)(wave.goldReward * GoldComsumeMgr.Instance.GetRecordRewardFactor()) : wave.goldReward;
        player.PayBattle("wave", run.nData, besides: gold > 0 ? [(Rows.Gold, gold)] : null);
        player.Did(Deed.WaveSurvived, run.nData);
    }
}
