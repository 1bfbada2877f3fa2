using System.Globalization;

namespace Saltwing.Tables;

partial class Configs
{
    public class item : RowMap<itemData>;

    /// <summary>An item. Everything that a player can own has a row here, with the same id as in its own table.</summary>
    public class itemData
    {
        public int id;
        [Shown] public string name = "";
        public string icon = "";
        [Shown] public string desc = "";
        [Limits(1, 4)] public int quality;
        /// <summary>a <see cref="GoodsType"/></summary>
        [Limits(1, 13)] public int type;
        /// <summary>effect of using the item; for experience items the amount of experience</summary>
        public string effectValue = "";
        public int spare1, spare2, spare3;

        /// <summary>Name with amount, such as "Silicon × 8".</summary>
        public string Counted(int count) => count > 1 ? string.Create(CultureInfo.InvariantCulture, $"{name} × {count:N0}") : name;
    }
}

public class ItemMgr : ConfigDataMgr<ItemMgr, Configs.item>
{
    public Configs.itemData? GetById(int id) => tableData.Find(id);

    /// <summary>Adds a box, which is described by the server. A later description replaces an earlier one.</summary>
    public void AddServerBox(int id, string name, string icon, string desc, int quality) =>
        tableData.mDataMap[id.ToString(CultureInfo.InvariantCulture)] = new()
        {
            id = id,
            name = name,
            icon = icon,
            desc = desc,
            quality = quality,
            type = (int)GoodsType.BOX_TYPE,
        };

    /// <summary>Name of an item. Empty for kinds without names, null when the row is missing.</summary>
    public static string? GetGoodsName(int id, GoodsType kind) => kind switch
    {
        GoodsType.PLANE_TYPE => PlaneConfigureMgr.Instance.tableData.Find(id)?.name,
        GoodsType.MISSILE_TYPE or GoodsType.CANNON_TYPE => WeaponAttrMgr.Instance.Find(id)?.name,
        GoodsType.FLAMEMISSILE_TYPE => SpecialWeaponMgr.Instance.GetById(id)?.name,
        GoodsType.SPECIALSKILL_TYPE => ManeuverActionMgr.Instance.GetById(id)?.name,
        GoodsType.SKIN_TYPE => PlaneSkinMgr.Instance.tableData.Find(id)?.name,
        GoodsType.CHIP_TYPE => ChipMgr.Instance.GetById(id)?.name,
        GoodsType.TZID_TYPE => EquipmentMgr.Instance.GetById(id)?.name,
        GoodsType.ITEM_TYPE => Instance.GetById(id)?.name,
        _ => "",
    };
}

/// <summary>The item table without the boxes of the server.</summary>
public class ItemConfigMgr : ConfigDataMgr<ItemConfigMgr, Configs.item>
{
    /// <summary>Nothing in the game calls it.</summary>
    public Configs.itemData? GetItemByKey(string id) => tableData.Find(id);
}
