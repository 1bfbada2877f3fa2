namespace Saltwing.Game;

/// <summary>Tells the player where to get an item.</summary>
static class Origin
{
    public static string Of(int item)
    {
        if (Mission(item) is { } mission)
            return I18n.Translate("hangar/wonIn", mission.stageName);
        if (Offer(item) is not { } offer)
            return I18n.Translate("hangar/wonByPlaying");
        string price = I18n.Translate(offer.payItem == Rows.Diamonds ? "hangar/diamonds" : "hangar/gold", offer.price);
        return offer.level <= GameDataManager.basicPlayerInfo.nLevel ? price : I18n.Translate("hangar/shopLater", offer.level);
    }

    /// <summary>A mission that gives the item and was not cleared yet.</summary>
    public static Configs.GamestageData? Mission(int item) => GamestageMgr.Instance.tableData.mDataMap.Values.FirstOrDefault(stage =>
        !GameDataManager.gameDataStageDic.ContainsKey(stage.stageId) && Things.Parse(stage.rewards).Exists(thing => thing.id == item));

    /// <summary>Name of the plane for which a paint is made, or null if the player owns that plane.</summary>
    public static string? MissingPlane(int paint) => PlaneSkinMgr.Instance.PlaneOf(paint) is { } plane && !GameDataManager.planeInfoDic.ContainsKey(plane)
        ? ItemMgr.Instance.GetById(plane)?.name : null;

    public static Configs.ShopGoodsData? Offer(int item) => ShopGoodsMgr.Instance.tableData.mDataMap.Values.FirstOrDefault(offer => offer.itemId == item);
}
