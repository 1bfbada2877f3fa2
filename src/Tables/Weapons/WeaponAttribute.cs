using System.Globalization;

namespace Saltwing.Tables;

partial class Configs
{
    public class CannonAttr : RowMap<WeaponAttribute>;

    public class MissileAttr : RowMap<WeaponAttribute>;
}

/// <summary>A cannon or missile.</summary>
public class WeaponAttribute : AttributeRow
{
    [Key("id")] public string code = "";
    [Shown] public string name = "";
    [Key("icon"), Picture("items")] public string picid = "";
    [Key("desc"), Shown] public string des = "";
    [Limits(2, 3)] public int type;
    public int position;

    public WeaponType weaponType { get; internal set; }
    public IReadOnlyDictionary<string, float> propertyDic => Values;

    public float GetProperty(string property) => GetValue(property);
}

/// <summary>Manager for both cannons and missiles, which have different codes.</summary>
public class WeaponAttrMgr : ConfigDataMgr<WeaponAttrMgr, Configs.CannonAttr>
{
    /// <summary>Weapons that every player owns and that are never used up.</summary>
    public const string FreeCannon = "3001";
    public const string FreeMissile = "2001";
    public const string FreeMissileGr = "2002";

    readonly Dictionary<string, float> lowest = [];
    readonly Dictionary<string, float> highest = [];

    /// <summary>Returns a weapon by its code. Throws an exception when there is none.</summary>
    public WeaponAttribute GetAttr(string code) => tableData.Get(code);

    public WeaponAttribute? Find(int code) => tableData.Find(code);

    /// <summary>Highest value of a property among all cannons and missiles.</summary>
    public float GetMaxValue(string property) => highest[property];

    public float GetMinValue(string property) => lowest[property];

    protected override void LoadTableData()
    {
        var all = new Configs.CannonAttr();
        LoadJsonTable(all, TableData.Parse<Configs.CannonAttr>(Set), WeaponType.Cannon);
        LoadJsonTable(all, TableData.Parse<Configs.MissileAttr>(Set), WeaponType.Missile);
        tableData = all;
    }

    void LoadJsonTable(Configs.CannonAttr all, RowMap<WeaponAttribute> table, WeaponType type)
    {
        foreach (var (code, weapon) in table.mDataMap)
        {
            weapon.weaponType = type;
            all.mDataMap[code] = weapon;
            foreach (var (property, value) in weapon.Values)
            {
                lowest[property] = Math.Min(value, lowest.GetValueOrDefault(property, value));
                highest[property] = Math.Max(value, highest.GetValueOrDefault(property, value));
            }
        }
    }
}
