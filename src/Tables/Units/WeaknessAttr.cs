namespace Saltwing.Tables;

partial class Configs
{
    public class WeaknessAttr : RowMap<WeaknessAttrData>;

    public class WeaknessAttrData
    {
        public int id;
        /// <summary>part of the carrier that has the weak point: "kind_n", with n from 1</summary>
        public string mount = "";
        [Positive] public int hp;
        /// <summary>share of its speed that the carrier loses when the weak point is destroyed</summary>
        [Limits(0, 1)] public float slowRatio;
        public bool spare;
        public int respawnInterval;
        [RowOf(typeof(MapStroyCombat), OrNone = true)] public int childCombatId;
    }
}

public class WeaknessAttrMgr : ConfigDataMgr<WeaknessAttrMgr, Configs.WeaknessAttr>
{
    public Configs.WeaknessAttrData? GetById(string id) => tableData.Find(id);
}
