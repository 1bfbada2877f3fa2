namespace Saltwing.Game;

/// <summary>An item that could be added to a loadout.</summary>
/// <param name="NeedLevel">the plane level that unlocks it, or 0</param>
sealed record Candidate(int Id, GoodsType Kind, int NeedLevel = 0)
{
    /// <summary>All items for one tab: the player's goods with the fitted one first, or the abilities that the plane has or will learn.</summary>
    public static List<Candidate> For(PlaneEquipmentType tab, MSG_QX_PLANE_CFG_DATA_R slot) => tab switch
    {
        PlaneEquipmentType.Plane => Goods(GoodsType.PLANE_TYPE, GameDataManager.planeInfoDic.Keys, slot.nPlaneId),
        PlaneEquipmentType.Missile => Goods(GoodsType.MISSILE_TYPE, GameDataManager.missileAttrInfoDic.Keys, slot.nMisId),
        PlaneEquipmentType.Gun => Goods(GoodsType.CANNON_TYPE, GameDataManager.cannonAttrInfoDic.Keys, slot.nCanId),
        PlaneEquipmentType.specWeapon => Gifts(slot.nPlaneId, PlaneGifts.Special, GoodsType.FLAMEMISSILE_TYPE),
        PlaneEquipmentType.maneuverAct => Gifts(slot.nPlaneId, PlaneGifts.Manoeuvre, GoodsType.SPECIALSKILL_TYPE),
        _ => [],
    };

    public string Name => ItemMgr.GetGoodsName(Id, Kind) ?? "";

    public string Description => ItemMgr.Instance.GetById(Id)?.desc ?? "";

    public CardState State(MSG_QX_PLANE_CFG_DATA_R slot) =>
        GameDataManager.IsEquippedOnPlane(slot.nPos, Id, Kind) ? CardState.Fitted : IsOpen(slot.nPlaneId) ? CardState.Free : CardState.Locked;

    public string Fact(int plane) => Kind switch
    {
        _ when NeedLevel > 0 => IsOpen(plane) ? "" : I18n.Translate("loadout/fromLevel", NeedLevel),
        GoodsType.PLANE_TYPE => I18n.Translate("menu/level", GameDataManager.planeInfoDic.GetValueOrDefault(Id)?.nLevel ?? 1),
        _ => Stock,
    };

    /// <summary>Text with the amount of ammunition.</summary>
    public string Stock => GameDataManager.itemInfoDic.GetValueOrDefault(Id)?.nNum is { } count and >= 0
        ? I18n.Translate("loadout/store", count)
        : I18n.Translate("loadout/unlimited");

    bool IsOpen(int plane) => NeedLevel == 0 || GameDataManager.planeInfoDic.GetValueOrDefault(plane)?.nLevel >= NeedLevel;

    static List<Candidate> Goods(GoodsType kind, IEnumerable<int> owned, int fitted) =>
        [.. owned.OrderBy(id => id != fitted).Select(id => new Candidate(id, kind))];

    static List<Candidate> Gifts(int plane, int kind, GoodsType type) =>
    [
        .. PlaneMasterMgr.Instance.GetUnlocksOfType(plane, kind).Select(gift => new Candidate(gift.giveValue, type, gift.needLevel)),
    ];
}
