namespace Saltwing.Tables;

partial class Configs
{
    public class planeMaster : RowMap<planeMasterData>;

    /// <summary>A reward for reaching a plane level.</summary>
    public class planeMasterData
    {
        /// <summary>plane × 1000 + level × 10 + index from 1</summary>
        public int id;
        [RowOf(typeof(PlaneCode))] public int planeId;
        public string spare1 = "";
        public string name = "";
        [Limits(1, 99)] public int needLevel;
        /// <summary>1 special weapon, 2 manoeuvre, 3 skin, 4 part level, 5 item</summary>
        [Limits(1, 5)] public int giveType;
        /// <summary>id of the reward, or the part level that becomes available</summary>
        [Positive] public int giveValue;
        public int giveNum;
    }
}

public class PlaneMasterMgr : ConfigDataMgr<PlaneMasterMgr, Configs.planeMaster>
{
    public Configs.planeMasterData? GetById(int id) => tableData.Find(id);

    public Configs.planeMasterData? GetById(int planeId, int level, int index) =>
        tableData.Find(planeId * 1000 + level * 10 + index);

    public List<Configs.planeMasterData> GetUnlocksOfType(int planeId, int type) =>
        [.. tableData.mDataMap.Values.Where(row => row.planeId == planeId && row.giveType == type)];

    /// <summary>Whether the plane's level is high enough for a part level. Part levels without a row have no limit.</summary>
    public bool IsPartLevelAllowed(int planeId, int partLevel)
    {
        foreach (Configs.planeMasterData row in tableData.mDataMap.Values)
        {
            if (row.planeId == planeId && row.giveType == 4 && row.giveValue == partLevel)
                return Set.Player.PlaneLevel(planeId) >= row.needLevel;
        }
        return true;
    }
}
