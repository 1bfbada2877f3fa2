namespace Saltwing.Tables;

partial class Configs
{
    public class SpecialWeapon : RowMap<SpecialWeaponData>;

    /// <summary>Common columns of all special weapons. Their values have the same id in the table of the weapon's type.</summary>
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
        /// <summary>name of the 3D model under the wing; empty = none</summary>
        public string model = "";
        /// <summary>1 = shown in the hangar</summary>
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
