namespace Saltwing.Tables;

partial class Configs
{
    public class RocketShellAttr : RowMap<RocketShellAttrData>;

    public class RocketShellAttrData : SpecialWeaponRow
    {
        public int spare1;
        /// <summary>"a|b": damage is a + b × the missile damage of the plane; b is 1 when missing</summary>
        public string damage = "";
        [Positive] public float speed;
        [Positive] public float flyTime;
        /// <summary>seconds</summary>
        [Positive] public float reload;
        [Positive] public int shellsOnce;
        [Positive] public int fireNum;
        [Positive] public float fireGap;
        [Positive] public float bulletSize;
    }
}

public class RocketShellMgr : ConfigDataMgr<RocketShellMgr, Configs.RocketShellAttr>
{
    public Configs.RocketShellAttrData? GetById(string id) => tableData.Find(id);
}
