namespace Saltwing.Tables;

partial class Configs
{
    public class SpecialCanAttr : RowMap<SpecialCanAttrData>;

    /// <summary>Gun pods that fire together with the cannon.</summary>
    public class SpecialCanAttrData : SpecialWeaponRow
    {
        public float damageFactor;
        /// <summary>share by which bursts are shorter</summary>
        [Limits(0, 0.99)] public float durationCut;
        /// <summary>share by which cooling down takes longer</summary>
        [Limits(0, 5)] public float cdAdd;
    }
}

public class SpecialCanAttrMgr : ConfigDataMgr<SpecialCanAttrMgr, Configs.SpecialCanAttr>
{
    public Configs.SpecialCanAttrData? GetById(string id) => tableData.Find(id);
}
