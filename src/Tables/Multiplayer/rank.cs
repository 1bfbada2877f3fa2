/*
 * Describes the levels of ranked play and works out what leaving a ranked battle costs. The level
 * is itself the row id in GetRankData, while DesertionCost takes its amount from the parameter
 * table and needs no rank row.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class rank : RowMap<rankData>;

    public class rankData
    {
        public int id;
        public int group;
        [Shown] public string name = "";
        [Positive] public int star;
        [Picture("icons")] public string icon = "";
        [Positive] public int points;
        public int spare1, spare2, spare3, spare4, spare5, spare6, spare7, spare8, spare9;
        public int spare10, spare11, spare12, spare13, spare14, spare15, spare16, spare17;
        public int rewardId1, rewardNum1, rewardId2, rewardNum2, rewardId3, rewardNum3, rewardId4, rewardNum4;
    }
}

public class RankMgr : ConfigDataMgr<RankMgr, Configs.rank>
{
    public Configs.rankData? GetRankData(int level) => tableData.Find(level);

    /// <summary>Points lost by leaving a ranked battle. Players cannot fall below the first level.</summary>
    public static int DesertionCost(int level, int points)
    {
        // If the parameter were 20, a player with 15 points would lose 15 at level 1, ending at 0,
        // but the full 20 at level 2.
        int cost = parameterMagr.Instance.GetById(parameterMagr.DesertionPoints).value;
        return level > 1 ? cost : Math.Min(points, cost);
    }

    /// <summary>Nothing in the game calls it.</summary>
    public Dictionary<string, Configs.rankData> GetAllRanks() => tableData.mDataMap;
}
