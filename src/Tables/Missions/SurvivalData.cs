namespace Saltwing.Tables;

partial class Configs
{
    public class SurvivalData : RowMap<SurvivalDataData>;

    /// <summary>One wave of a survival map.</summary>
    public class SurvivalDataData
    {
        /// <summary>map number × 1000 + wave</summary>
        [Key("id")] public int survivalWaveId;
        /// <summary>enemy grades, one entry per plane; one of the three lists is chosen at random</summary>
        [RowOf(typeof(AiPlaneAttr))] public int[] enemyList1 = [];
        [RowOf(typeof(AiPlaneAttr))] public int[] enemyList2 = [];
        [RowOf(typeof(AiPlaneAttr))] public int[] enemyList3 = [];
        /// <summary>buffs offered before the wave; empty = no offer</summary>
        [RowOf(typeof(BuffData))] public int[] buffList = [];
        public int[] buffProList = [];
        public bool buffAll;
        public bool buffX2;
        /// <summary>total gold up to this wave</summary>
        public int goldReward;
    }
}

public class SurvivalDataMgr : ConfigDataMgr<SurvivalDataMgr, Configs.SurvivalData>
{
    public Configs.SurvivalDataData? GetById(int id) => tableData.Find(id);
}

/// <summary>The waves of one survival map. Each list is indexed by wave, starting at 0.</summary>
public class Map_SurvivalData
{
    public int level;
    public List<int[]> wave1List = [], wave2List = [], wave3List = [];
    public List<string> missionTipList = [];
    public List<int[]> buffList = [], buffProList = [];
    public List<bool> buffAllList = [], buffX2List = [];
    public List<int> goldList = [];
}

public class Map_SurvivalDataMgr : ConfigDataMgr<Map_SurvivalDataMgr, Configs.SurvivalData>
{
    readonly Dictionary<int, Map_SurvivalData> maps = [];

    public Map_SurvivalData? GetById(int map) => maps.GetValueOrDefault(map);

    protected override void LoadTableData()
    {
        base.LoadTableData();
        maps.Clear();
        foreach (Configs.SurvivalDataData row in tableData.mDataMap.Values)
        {
            var (level, wave) = Math.DivRem(row.survivalWaveId, 1000);
            if (!maps.TryGetValue(level, out Map_SurvivalData? map))
                maps[level] = map = new() { level = level };
            map.wave1List.Add(row.enemyList1);
            map.wave2List.Add(row.enemyList2);
            map.wave3List.Add(row.enemyList3);
            map.buffList.Add(row.buffList);
            map.buffProList.Add(row.buffProList);
            map.buffAllList.Add(row.buffAll);
            map.buffX2List.Add(row.buffX2);
            map.missionTipList.Add(I18n.Translate("survival/wave", wave));
            map.goldList.Add(row.goldReward);
        }
    }
}
