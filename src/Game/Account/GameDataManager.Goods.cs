namespace Saltwing.Game;

/// <summary>The player's items and equipment.</summary>
public static partial class GameDataManager
{
    const int Endless = -1;

    public static long GetItemCount(int itemId) => itemId switch
    {
        Rows.Gold => basicPlayerInfo.llGold,
        Rows.Diamonds => basicPlayerInfo.llDia,
        _ => itemInfoDic.GetValueOrDefault(itemId)?.nNum ?? 0,
    };

    /// <summary>Items of one type that the player owns. Planes have another kind of record, so they come as new records with id and time.</summary>
    public static List<MSG_QX_GAME_UPDATE_ITEM_R> GetOwnedGoodsList(GoodsType type) => type == GoodsType.PLANE_TYPE
        ? [.. planeInfoDic.Values.Select(plane => new MSG_QX_GAME_UPDATE_ITEM_R { nItemId = plane.nItemId, nCTimer = plane.nCTimer })]
        : [.. itemInfoDic.Values.Where(item => ItemMgr.Instance.GetById(item.nItemId)?.type == (int)type)];

    /// <summary>Copies of these items, by id. Nothing in the game calls it.</summary>
    public static Dictionary<int, MSG_QX_GAME_UPDATE_ITEM_R> GetOwnedGoodsDic(GoodsType type) =>
        GetOwnedGoodsList(type).ToDictionary(item => item.nItemId,
            item => new MSG_QX_GAME_UPDATE_ITEM_R { nItemId = item.nItemId, nNum = item.nNum, nCTimer = item.nCTimer });

    /// <summary>Whether the player has the item and cannot use a second one. The server would turn another one into money.</summary>
    public static bool IsGoodsOwned(int id, GoodsType type) =>
        type == GoodsType.PLANE_TYPE ? planeInfoDic.ContainsKey(id) : type.IsUnique() && itemInfoDic.ContainsKey(id);

    /// <summary>Whether the loadout in a slot uses the item.</summary>
    public static bool IsEquippedOnPlane(int slot, int id, GoodsType type)
    {
        if (!BasicPlaneProxy.Instance.planeCfgDataDic.TryGetValue(slot, out MSG_QX_PLANE_CFG_DATA_R? loadout))
            return false;
        return type switch
        {
            GoodsType.PLANE_TYPE => loadout.nPlaneId == id,
            GoodsType.MISSILE_TYPE => loadout.nMisId == id,
            GoodsType.CANNON_TYPE => loadout.nCanId == id,
            GoodsType.FLAMEMISSILE_TYPE => loadout.nSpecId0 == id || loadout.nSpecId1 == id,
            GoodsType.SPECIALSKILL_TYPE => loadout.nManAct0 == id || loadout.nManAct1 == id || loadout.nManAct2 == id
                || loadout.nManAct3 == id,
            GoodsType.SKIN_TYPE => PlaneSkinMgr.Instance.PlaneOf(id) is { } plane && planeInfoDic.GetValueOrDefault(plane)?.nSkinId == id,
            _ => false,
        };
    }

    /// <summary>The plane or weapon of the current loadout. A weapon without ammunition is replaced by the free one.</summary>
    public static BaseLocalData GetEquippedWeapon(WeaponType type)
    {
        MSG_QX_PLANE_CFG_DATA_R loadout = BasicPlaneProxy.Instance.curEquipedPlaneData;
        return type switch
        {
            WeaponType.Plane => GetEquippedPlane(loadout),
            WeaponType.Cannon => Weapon(loadout.nCanId, cannonAttrInfoDic, WeaponAttrMgr.FreeCannon),
            WeaponType.Missile => Weapon(loadout.nMisId, missileAttrInfoDic, WeaponAttrMgr.FreeMissile),
            _ => new LocalEquipData(),
        };
    }

    static LocalPlaneData GetEquippedPlane(MSG_QX_PLANE_CFG_DATA_R loadout) => new() { ConfigID = Digits.Of(loadout.nPlaneId) };

    /// <summary>Takes ammunition from the stock. The server is told after the battle.</summary>
    public static void UseItem(WeaponType type, string id, int amount)
    {
        Dictionary<int, MSG_QX_GAME_UPDATE_ITEM_R>? stock = type switch
        {
            WeaponType.Cannon => cannonAttrInfoDic,
            WeaponType.Missile => missileAttrInfoDic,
            _ => null,
        };
        if (stock is null || !int.TryParse(id, CultureInfo.InvariantCulture, out int key)
            || !stock.TryGetValue(key, out MSG_QX_GAME_UPDATE_ITEM_R? item) || item.nNum == Endless)
            return;
        int used = Math.Min(amount, item.nNum);
        item.nNum -= used;
        Data.Shots[key] = Data.Shots.GetValueOrDefault(key) + used;
    }

    /// <summary>Subtracts ammunition that the server does not know to be used yet. It may send the old
    /// stock after a lost connection or with a reward.</summary>
    internal static void TakeShots(MSG_QX_GAME_UPDATE_ITEM_R item)
    {
        if (item.nNum != Endless)
            item.nNum = Math.Max(0, item.nNum - Data.Shots.GetValueOrDefault(item.nItemId));
    }

    internal static void ShotsAreTold() => Data.Shots.Clear();

    /// <summary>Maps of a mode between players, or an empty list for an unknown mode.</summary>
    public static List<Configs.MapData> GetModeMaps(int modeId)
    {
        if (Data.ModeMaps.TryGetValue(modeId, out List<Configs.MapData>? known))
            return known;
        if (ModeDataMgr.Instance.tableData.Find(modeId) is not { } mode)
            return [];
        return Data.ModeMaps[modeId] = [.. mode.mapIds.Select(id => MapDataMgr.Instance.GetByKey(Digits.Of(id)))];
    }

    static LocalEquipData Weapon(int id, Dictionary<int, MSG_QX_GAME_UPDATE_ITEM_R> stock, string free)
    {
        string code = Digits.Of(id);
        return stock.GetValueOrDefault(id) is { nNum: not 0 } item
            ? new() { ConfigID = code, CurNum = code == free ? Endless : item.nNum }
            : new() { ConfigID = free, CurNum = Endless };
    }
}
