using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Name, picture and text of an item, from whichever table has them.</summary>
public class BaseGoodsData
{
    public int ID;
    public string name = "", picID = "", des = "";
    public GoodsType type;
    public int position, num;
}

public static class DataTool
{
    /// <summary>Data of an item of a known type. Logs an error and returns null if it has no name. Nothing in the game calls it.</summary>
    public static BaseGoodsData? GetGoodsData(int id, GoodsType type)
    {
        var goods = new BaseGoodsData { ID = id, type = type };
        Fill(goods, type);
        return Named(goods);
    }

    /// <summary>Data of an item for the shop, which knows only its id. The type comes from the table of items. Nothing in the game calls it.</summary>
    public static BaseGoodsData? GetShopData(int id)
    {
        var goods = new BaseGoodsData { ID = id, type = (GoodsType)(ItemMgr.Instance.GetById(id)?.type ?? 0) };
        if (!Fill(goods, goods.type))
            FillFromItem(goods, withText: true);
        return Named(goods);
    }

    /// <summary>Model of an item for a window, or null if it has only a picture, such as money, paint and portraits.</summary>
    public static SceneObject? GetGoodsModel(int id, GoodsType type) => type switch
    {
        GoodsType.PLANE_TYPE => PlaneConfigureMgr.Instance.tableData.Find(id) is { } plane ? TurningThing.Plane(plane.model) : null,
        GoodsType.TZID_TYPE => EquipmentMgr.Instance.GetById(id) is { } refit ? DisplayModels.CreateEquipmentInMenu(refit) : null,
        GoodsType.SKIN_TYPE or GoodsType.SPECIALSKILL_TYPE or GoodsType.PORTRAITS_TYPE or GoodsType.CURRENCY_TYPE or GoodsType.ITEM_TYPE => null,
        _ => DisplayModels.CreateItemObj(id),
    };

    /// <summary>Appends the skins of a plane that the player owns. Nothing in the game calls it.</summary>
    public static void GetOwnedSkinsOfPlane(string planeId, List<Configs.PlaneSkinData> skins)
    {
        foreach (int id in GameDataManager.skinInfoDic.Keys)
        {
            if (PlaneSkinMgr.Instance.tableData.Find(id) is { } skin && skin.planeId == planeId)
                skins.Add(skin);
        }
    }

    /// <summary>Reads the data from the table of a type. False for types without a table of their own.</summary>
    static bool Fill(BaseGoodsData goods, GoodsType type)
    {
        switch (type)
        {
            case GoodsType.PLANE_TYPE:
                if (PlaneConfigureMgr.Instance.tableData.Find(goods.ID) is { } plane)
                    (goods.name, goods.picID, goods.des, goods.position) = (plane.name, plane.icon, plane.desc, plane.position);
                return true;
            case GoodsType.MISSILE_TYPE or GoodsType.CANNON_TYPE:
                if (WeaponAttrMgr.Instance.Find(goods.ID) is { } weapon)
                    (goods.name, goods.picID, goods.des, goods.position) = (weapon.name, weapon.picid, weapon.des, weapon.position);
                return true;
            case GoodsType.SKIN_TYPE:
                if (PlaneSkinMgr.Instance.tableData.Find(goods.ID) is { } skin)
                    (goods.name, goods.picID, goods.des, goods.type) = (skin.name, skin.icon, skin.desc, (GoodsType)skin.type);
                return true;
            case GoodsType.CHIP_TYPE:
                if (ChipMgr.Instance.GetById(goods.ID) is { } chip)
                    (goods.name, goods.picID, goods.des, goods.type) = (chip.name, chip.icon, chip.desc, (GoodsType)chip.type);
                return true;
            case GoodsType.TZID_TYPE:
                if (EquipmentMgr.Instance.GetById(goods.ID) is { } refit)
                    (goods.name, goods.picID) = (refit.name, refit.icon);
                return true;
            case GoodsType.CURRENCY_TYPE:
                FillFromItem(goods, withText: true);
                return true;
            case GoodsType.ITEM_TYPE:
                FillFromItem(goods, withText: false);
                return true;
            default:
                return false;
        }
    }

    static void FillFromItem(BaseGoodsData goods, bool withText)
    {
        if (ItemMgr.Instance.GetById(goods.ID) is { } item)
            (goods.name, goods.picID, goods.des) = (item.name, item.icon, withText ? item.desc : "");
    }

    static BaseGoodsData? Named(BaseGoodsData goods)
    {
        if (goods.name.Length > 0)
            return goods;
        Log.Error($"{goods.type} {goods.ID} has no name in its table");
        return null;
    }
}
