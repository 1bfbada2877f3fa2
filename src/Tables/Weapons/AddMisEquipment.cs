/*
 * Keeps the equipment that adds missiles, looked up by string id; the result can be null, so
 * callers must check it.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class AddMisEquipment : RowMap<AddMisEquipmentData>;

    public class AddMisEquipmentData
    {
        /// <summary>
        /// Must match a row of SpecialWeapon, which shares this id.
        /// </summary>
        [RowOf(typeof(SpecialWeapon))] public string id = "";
        [Shown] public string name = "";
        /// <summary>additional missiles, half of them on each side</summary>
        [Positive] public int count;
    }
}

public class AddMisEquipmentMgr : ConfigDataMgr<AddMisEquipmentMgr, Configs.AddMisEquipment>
{
    public Configs.AddMisEquipmentData? GetById(string id) => tableData.Find(id);
}
