namespace Saltwing.Tables;

partial class Configs
{
    public class FlameMisAttr : RowMap<FlameMisAttrData>;

    /// <summary>Flares that lure missiles away.</summary>
    public class FlameMisAttrData
    {
        [RowOf(typeof(SpecialWeapon))] public string id = "";
        [Shown] public string name = "";
        public string icon = "";
        [Shown] public string desc = "";
        public int type = 4;
        public int position;
        public int spare1, spare2;
        [Positive] public float cooldown;
        [Positive] public float flyTime;
        [Positive] public float lureRange;
        [Limits(2)] public int count;
        [Positive] public float gap;
    }
}

public class FlameMisDataMgr : ConfigDataMgr<FlameMisDataMgr, Configs.FlameMisAttr>
{
    public Configs.FlameMisAttrData? GetById(string id) => tableData.Find(id);
}
