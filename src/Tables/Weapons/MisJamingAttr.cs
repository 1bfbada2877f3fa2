/*
 * Adds a cooldown to the common special weapon columns and finds a row by id; callers must handle
 * null.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class MisJamingAttr : RowMap<MisJamingAttrData>;

    public class MisJamingAttrData : SpecialWeaponRow
    {
        [Positive] public float cooldown;
    }
}

public class MisJamingAttrMgr : ConfigDataMgr<MisJamingAttrMgr, Configs.MisJamingAttr>
{
    public Configs.MisJamingAttrData? GetById(string id) => tableData.Find(id);
}
