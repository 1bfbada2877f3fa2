namespace Saltwing.Tables;

partial class Configs
{
    public class battlePage : RowMap<battlePageData>;

    /// <summary>A slot for a plane with its weapons.</summary>
    public class battlePageData
    {
        public int id;
        public int spare1;
        public int unlockCost;
        /// <summary>1 = can be bought</summary>
        public int unlockType;
        public string spare2 = "";
    }
}

public class BattlePageMgr : ConfigDataMgr<BattlePageMgr, Configs.battlePage>
{
    public Configs.battlePageData? GetById(int id) => tableData.Find(id);

    public List<Configs.battlePageData> GetAll() => [.. tableData.mDataMap.Values];
}
