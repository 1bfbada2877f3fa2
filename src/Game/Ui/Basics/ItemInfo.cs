namespace Saltwing.Game;

/// <summary>An item and its amount.</summary>
public class ItemInfo
{
    public int id, num, kind;

    /// <summary>Not used by the game.</summary>
    public bool detailsable = true;
}

/// <summary>Addresses of item pictures.</summary>
public static class ItemURLUtil
{
    public static string GetItemUrl(Configs.itemData row) => (GoodsType)row.type switch
    {
        GoodsType.PLANE_TYPE or GoodsType.SKIN_TYPE => ResPaths.IconSkin + row.icon,
        GoodsType.SPECIALSKILL_TYPE => ResPaths.IconManoeuvre + row.icon,
        GoodsType.PORTRAITS_TYPE => ResPaths.IconBadge + row.icon,
        _ => ResPaths.IconItem + row.icon,
    };

    /// <summary>Address of an item's picture, or an empty text for an unknown item.</summary>
    public static string GetItemUrl(int id) => ItemMgr.Instance.GetById(id) is { } row ? GetItemUrl(row) : "";
}
