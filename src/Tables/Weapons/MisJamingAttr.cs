namespace Saltwing.Tables;

partial class Configs
{
    public class MisJamingAttr : RowMap<MisJamingAttrData>;

    public class MisJamingAttrData
    {
        [RowOf(typeof(SpecialWeapon))] public string id = "";
        [Shown] public string name = "";
        public string icon = "";
        [Shown] public string desc = "";
        public int type = 4;
        public int position;
        [Positive] public float cooldown;
    }
}

public class MisJamingAttrMgr : ConfigDataMgr<MisJamingAttrMgr, Configs.MisJamingAttr>
{
    public Configs.MisJamingAttrData? GetById(string id) => tableData.Find(id);
}
