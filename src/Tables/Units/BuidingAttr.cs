namespace Saltwing.Tables;

partial class Configs
{
    public class BuidingAttr : RowMap<BuidingAttrData>;

    /// <summary>Buildings, launch pads and stationary missiles.</summary>
    public class BuidingAttrData
    {
        public int id;
        [Positive] public int hp;
        public string model = "";
        /// <summary>units started by a launch pad, followed by the interval in seconds</summary>
        [RowOf(typeof(MapStroyCombat), OrNone = true)] public int childCombatId;
        public int spawnInterval;
        public int bigExplosion;
    }
}

public class BuidingAttrMgr : ConfigDataMgr<BuidingAttrMgr, Configs.BuidingAttr>
{
    public Configs.BuidingAttrData GetBuidingAttr(int id) => tableData.Get(id);

    public string GetModelName(int id) => tableData.Get(id).model;
}
