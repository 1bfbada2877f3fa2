namespace Saltwing.Game;

/// <summary>What the player owns and wears.</summary>
public static partial class GameDataManager
{
    const int Endless = -1;

    public static long GetItemCount(int itemId) => itemId switch
    {
        Rows.Gold => basicPlayerInfo.llGold,
        Rows.Diamonds => basicPlayerInfo.llDia,
        _ => itemInfoDic.GetValueOrDefault(itemId)?.nNum ?? 0,
    };

    /// <summary>Planes come as new records with id and time; everything else as the records themselves.</summary>
    public static List<MSG_QX_GAME_UPDATE_ITEM_R> GetOwnedGoodsList(GoodsType type) => type == GoodsType.PLANE_TYPE
        ? [.. planeInfoDic.Values.Select(plane => new MSG_QX_GAME_UPDATE_ITEM_R { nItemId = plane.nItemId, nCTimer = plane.nCTimer })]
        : [.. itemInfoDic.Values.Where(item => ItemMgr.Instance.GetById(item.nItemId)?.type == (int)type)];

    /// <summary>The same by id, as copies that may be changed.</summary>
    public static Dictionary<int, MSG_QX_GAME_UPDATE_ITEM_R> GetOwnedGoodsDic(GoodsType type) =>
        GetOwnedGoodsList(type).ToDictionary(item => item.nItemId,
            item => new MSG_QX_GAME_UPDATE_ITEM_R { nItemId = item.nItemId, nNum = item.nNum, nCTimer = item.nCTimer });

    /// <summary>Whether the player has it and can use no second one, by the server's own rule: another would become money.</summary>
    public static bool IsGoodsOwned(int id, GoodsType type) =>
        type == GoodsType.PLANE_TYPE ? planeInfoDic.ContainsKey(id) : type.IsUnique() && itemInfoDic.ContainsKey(id);

    /// <summary>Whether the loadout in a slot uses something.</summary>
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

    /// <summary>The plane or weapon of the current loadout; the free weapon when the chosen one is spent.</summary>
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

    /// <summary>Takes shots from the stock, which the server hears of after the battle.</summary>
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

    /// <summary>Whatever the server tells of a stock before it has heard of the shots is too much by them: after a lost
    /// connection, or when a reward arrives.</summary>
    internal static void TakeShots(MSG_QX_GAME_UPDATE_ITEM_R item)
    {
        if (item.nNum != Endless)
            item.nNum = Math.Max(0, item.nNum - Data.Shots.GetValueOrDefault(item.nItemId));
    }

    internal static void ShotsAreTold() => Data.Shots.Clear();

    /// <summary>The maps of a mode between players; nothing for a mode that is not known.</summary>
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
