/*
 * Describes drop tanks by their energy and the speed gained on release, and finds them by id.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class OilEquipment : RowMap<OilEquipmentData>;

    /// <summary>Drop tanks.</summary>
    public class OilEquipmentData
    {
        /// <summary>
        /// Declared here with its attribute because this class does not derive from
        /// SpecialWeaponRow.
        /// </summary>
        [RowOf(typeof(SpecialWeapon))] public string id = "";
        [Shown] public string name = "";
        public float energy;
        /// <summary>speed gained when the tanks are dropped</summary>
        public float speedBonus;
    }
}

public class OilEquipmentMgr : ConfigDataMgr<OilEquipmentMgr, Configs.OilEquipment>
{
    public Configs.OilEquipmentData? GetById(string id) => tableData.Find(id);
}
