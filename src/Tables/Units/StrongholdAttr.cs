namespace Saltwing.Tables;

partial class Configs
{
    public class StrongholdAttr : RowMap<StrongholdAttrData>;

    public class StrongholdAttrData
    {
        public int id;
        /// <summary>seconds for which the stronghold must be held</summary>
        [Positive] public int holdHp;
        [Positive] public int zoneDiameter;
        [Positive] public int zoneHeight;
        /// <summary>not used by the game</summary>
        public float drainBase;
    }
}

public class StrongholdAttrMgr : ConfigDataMgr<StrongholdAttrMgr, Configs.StrongholdAttr>
{
    public Configs.StrongholdAttrData GetStrongholdAttr(int id) => tableData.Get(id);
}
