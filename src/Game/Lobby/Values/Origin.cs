namespace Saltwing.Game;

/// <summary>Where a thing that the player lacks comes from.</summary>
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

    /// <summary>One that still has it to give.</summary>
    public static Configs.GamestageData? Mission(int item) => GamestageMgr.Instance.tableData.mDataMap.Values.FirstOrDefault(stage =>
        !GameDataManager.gameDataStageDic.ContainsKey(stage.stageId) && Things.Parse(stage.rewards).Exists(thing => thing.id == item));

    /// <summary>The name of the plane that some paint is for, when the player does not have it.</summary>
    public static string? MissingPlane(int paint) => PlaneSkinMgr.Instance.PlaneOf(paint) is { } plane && !GameDataManager.planeInfoDic.ContainsKey(plane)
        ? ItemMgr.Instance.GetById(plane)?.name : null;

    public static Configs.ShopGoodsData? Offer(int item) => ShopGoodsMgr.Instance.tableData.mDataMap.Values.FirstOrDefault(offer => offer.itemId == item);
}
