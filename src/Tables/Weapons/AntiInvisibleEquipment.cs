/*
 * Keeps the anti-invisibility equipment, whose lookup can return null.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class AntiInvisibleEquipment : RowMap<AntiInvisibleEquipmentData>;

    public class AntiInvisibleEquipmentData
    {
        [RowOf(typeof(SpecialWeapon))] public string id = "";
        [Shown] public string name = "";
        public int spare1;
        public float spare2;
    }
}

public class AntiInvisibleEquipMgr : ConfigDataMgr<AntiInvisibleEquipMgr, Configs.AntiInvisibleEquipment>
{
    /// <summary>
    /// Takes a number although the id column is text, unlike the lookups of the other special
    /// equipment.
    /// </summary>
    public Configs.AntiInvisibleEquipmentData? GetById(int id) => tableData.Find(id);
}
