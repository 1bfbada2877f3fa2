namespace Saltwing.Tables;

partial class Configs
{
    public class BuidingAttr : RowMap<BuidingAttrData>;

    /// <summary>Buildings, launch pads and standing missiles.</summary>
    public class BuidingAttrData
    {
        public int id;
        [Positive] public int hp;
        public string model = "";
        /// <summary>what a launch pad starts, and every how many seconds</summary>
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
