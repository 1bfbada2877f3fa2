/*
 * Keeps the timing of equipment that makes a plane invisible, by the id of its SpecialWeapon row;
 * the lookup can return null.
 */
namespace Saltwing.Tables;

partial class Configs
{
    public class InvisibleWeapon : RowMap<InvisibleWeaponData>;

    public class InvisibleWeaponData
    {
        [RowOf(typeof(SpecialWeapon))] public string id = "";
        [Shown] public string name = "";
        /// <summary>seconds of boost until the plane is invisible</summary>
        public float boostTime;
        public float spareTime;
        /// <summary>
        /// Marked positive together with cooldown, while boostTime has no such limit.
        /// </summary>
        [Positive] public float activeTime;
        [Positive] public float cooldown;
    }
}

public class InvisibleWeaponMgr : ConfigDataMgr<InvisibleWeaponMgr, Configs.InvisibleWeapon>
{
    public Configs.InvisibleWeaponData? GetById(string id) => tableData.Find(id);
}
