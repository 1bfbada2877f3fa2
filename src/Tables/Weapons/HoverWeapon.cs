/*
 * Keeps the slowing time and the energy and rotation factors of hover equipment by the id of its
 * SpecialWeapon row; the lookup can return null.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class HoverWeapon : RowMap<HoverWeaponData>;

    public class HoverWeaponData
    {
        [RowOf(typeof(SpecialWeapon))] public string id = "";
        [Shown] public string name = "";
        public float slowTime;
        public float energyFactor;
        public float rotFactor;
    }
}

public class HoverEquipmentMgr : ConfigDataMgr<HoverEquipmentMgr, Configs.HoverWeapon>
{
    public Configs.HoverWeaponData? GetById(string id) => tableData.Find(id);
}
