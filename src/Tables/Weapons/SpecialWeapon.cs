namespace Saltwing.Tables;

partial class Configs
{
    public class SpecialWeapon : RowMap<SpecialWeaponData>;

    /// <summary>What every special weapon has; its values stand under the same id in the table of its type.</summary>
    public class SpecialWeaponData
    {
        public int id;
        [Shown] public string name = "";
        [Limits(4, 4)] public int type = 4;
        public int position;
        [Picture("items")] public string icon = "";
        /// <summary>name of the preview picture</summary>
        [Picture("items")] public string tipText = "";
        [Shown] public string desc = "";
        /// <summary>name of a <see cref="SpecialWeaponType"/></summary>
        public string weaponType = "";
        /// <summary>mount under the wing; empty = none</summary>
        public string model = "";
        /// <summary>1 = stands in the hangar</summary>
        public int showKind;
        public float[] showOffset = [0, 0, 0];
        public int modelIndex;
        public bool spare1;
    }
}

public class SpecialWeaponMgr : ConfigDataMgr<SpecialWeaponMgr, Configs.SpecialWeapon>
{
    public Configs.SpecialWeaponData? GetById(int id) => tableData.Find(id);
}
