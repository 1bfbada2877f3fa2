namespace Saltwing.Game.Hangar;

/// <summary>Shows a plane, a paint, a missile or a cannon by its number.</summary>
partial class ObjChgBtn
{
    public string objId { get; private set; } = "";

    public GoodsType goodsType { get; private set; }

    /// <summary>Whatever its screen wants to find again.</summary>
    public object? param { get; private set; }

    /// <summary>Of any other kind it goes on showing what it showed.</summary>
    public void Init(string id, GoodsType type, object? parameter)
    {
        (objId, goodsType, param) = (id, type, parameter);
        if (type is not (GoodsType.PLANE_TYPE or GoodsType.SKIN_TYPE or GoodsType.MISSILE_TYPE or GoodsType.CANNON_TYPE))
        {
            Log.Error($"a button cannot show {type} {id}");
            return;
        }
        int number = int.Parse(id, CultureInfo.InvariantCulture);
        Icon = ItemURLUtil.GetItemUrl(number);
        Title = ItemMgr.GetGoodsName(number, type) ?? "";
    }
}
