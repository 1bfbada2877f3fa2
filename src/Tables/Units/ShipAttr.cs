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
        /// <summary>3D model of the ship, which also decides where it can be hit</summary>
        public string model = "cargo";
    }
}

public class ShipAttrMgr : ConfigDataMgr<ShipAttrMgr, Configs.ShipAttr>
{
    public Configs.ShipAttrData GetShipAttr(int id) => tableData.Get(id);
}
