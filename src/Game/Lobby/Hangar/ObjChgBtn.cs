namespace Saltwing.Game.Hangar;

/// <summary>A button that shows a plane, paint, missile or cannon by its id.</summary>
partial class ObjChgBtn
{
    public string objId { get; private set; } = "";

    public GoodsType goodsType { get; private set; }

    /// <summary>Any value that the screen attaches to the button.</summary>
    public object? param { get; private set; }

    /// <summary>Sets the item. For other types the button keeps its old picture.</summary>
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
