namespace Saltwing.Tables;

partial class Configs
{
    public class GoldCosume : RowList<GoldCosumeData>;

    public class GoldCosumeData
    {
        /// <summary>price of each refresh of a buff offer; the last one applies to all later ones</summary>
        public int[] refreshCosts = [];
        /// <summary>price of doubling a buff</summary>
        public int buffCost;
        /// <summary>price of each revive, 0 = free; the number of prices is the number of revives</summary>
        public int[] reviveCosts = [];
        [Limits(1)] public float recordRewardFactor;
    }
}

public class GoldComsumeMgr : ConfigDataMgr<GoldComsumeMgr, Configs.GoldCosume>
{
    public int[] GetCostList() => tableData.First?.refreshCosts ?? [];

    public int GetBuffCost() => tableData.First?.buffCost ?? 0;

    public int[] GetReviveCosts() => tableData.First?.reviveCosts ?? [];

    public float GetRecordRewardFactor() => tableData.First?.recordRewardFactor ?? 0;

    /// <summary>Whether a revive is left and the player has the gold for it.</summary>
    public bool CanAfford(int index) => index < GetReviveCosts().Length && Set.Player.Gold >= GetCost(index);

    public int GetCost(int index) => index < GetReviveCosts().Length ? GetReviveCosts()[index] : 0;
}
