namespace Saltwing.Tables;

partial class Configs
{
    public class WarShipAttr : RowMap<WarShipAttrData>;

    public class WarShipAttrData
    {
        public int id;
        [Positive] public int hp;
        /// <summary>turrets of the ship</summary>
        [RowOf(typeof(MapStroyCombat))] public int[] childCombatIds = [];
        /// <summary>not used: warships stay where they are</summary>
        public float speed;
    }
}

public class WarShipAttrMgr : ConfigDataMgr<WarShipAttrMgr, Configs.WarShipAttr>
{
    public Configs.WarShipAttrData? GetById(int id) => tableData.Find(id);
}
