namespace Saltwing.Tables;

partial class Configs
{
    public class ShipAttr : RowMap<ShipAttrData>;

    public class ShipAttrData
    {
        public int id;
        [Positive] public int hp;
        [Positive] public float cruiseSpeed;
        [Positive] public float hitSpeed;
        /// <summary>which ship it is to see and to hit</summary>
        public string model = "cargo";
    }
}

public class ShipAttrMgr : ConfigDataMgr<ShipAttrMgr, Configs.ShipAttr>
{
    public Configs.ShipAttrData GetShipAttr(int id) => tableData.Get(id);
}
