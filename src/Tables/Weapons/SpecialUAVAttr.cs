/*
 * Gives each drone its reload, hit points, times, flight speed and blast on top of the common
 * special weapon columns, and finds a row by id, which may give null.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class SpecialUAVAttr : RowMap<SpecialUAVAttrData>;

    /// <summary>A drone that follows a target and explodes near it.</summary>
    public class SpecialUAVAttrData : SpecialWeaponRow
    {
        [Positive] public float reload;
        [Positive] public int unitHp;
        public float loadTime;
        public float seekTime;
        public float trackTime;
        [Positive] public float flySpeed;
        [Positive] public float blastRadius;
        public float blastDamage;
        /// <summary>
        /// Refers to a row of BuffData by its id.
        /// </summary>
        [RowOf(typeof(BuffData))] public int buffId;
    }
}

public class SpecialUAVMgr : ConfigDataMgr<SpecialUAVMgr, Configs.SpecialUAVAttr>
{
    public Configs.SpecialUAVAttrData? GetById(string id) => tableData.Find(id);
}
