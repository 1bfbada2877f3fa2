/*
 * Keeps the timing, range and number of flares by string id, on top of what SpecialWeaponRow
 * provides; GetById can return null, so callers must check the result.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class FlameMisAttr : RowMap<FlameMisAttrData>;

    /// <summary>Flares, which distract missiles.</summary>
    public class FlameMisAttrData : SpecialWeaponRow
    {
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
