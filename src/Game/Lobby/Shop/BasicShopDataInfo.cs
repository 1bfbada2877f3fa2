namespace Saltwing.Game;

/// <summary>Goods of the shop, all together and by type.</summary>
public sealed class BasicShopDataInfo : ServerState<BasicShopDataInfo>
{
    public List<MSG_QX_GAME_DBDATA_SHOP_R._SHOP> GoodsList { get; private set; } = [];

    /// <summary>One list for each page of the shop, in the server's order.</summary>
    public Dictionary<GoodsType, List<MSG_QX_GAME_DBDATA_SHOP_R._SHOP>> shopData { get; private set; } = [];

    public void UpdateData(List<MSG_QX_GAME_DBDATA_SHOP_R._SHOP> goods)
    {
        // a page that still holds the old list must not sell from it
        if (goods != GoodsList)
            GoodsList.Clear();
        GoodsList = goods;
        shopData = [];
        foreach (MSG_QX_GAME_DBDATA_SHOP_R._SHOP row in goods)
        {
            if (ItemMgr.Instance.GetById(row.nItemId) is not { } item)
            {
                Log.Error($"the shop sells {row.nItemId}, which is in no table");
                continue;
            }
            if (!shopData.TryGetValue((GoodsType)item.type, out List<MSG_QX_GAME_DBDATA_SHOP_R._SHOP>? page))
                shopData[(GoodsType)item.type] = page = [];
            page.Add(row);
        }
    }
}

public static partial class GameDataManager
{
    public static BasicShopDataInfo basicShopDataInfo => BasicShopDataInfo.Instance;
}
