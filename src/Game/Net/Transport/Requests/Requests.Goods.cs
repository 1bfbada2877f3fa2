/*
 * Builds the messages for stage progress, ammunition, purchases, plane upgrades and chip pages.
 * Most methods only fill one message and pass it to Send. Two do more: a stage goes through
 * TcpManager, and the ammunition report reads the equipped plane and the item table first. Nothing
 * is returned, so callers get no result here.
 */
namespace Saltwing.Game;

/// <summary>Stages, planes, chips and the shop.</summary>
public static partial class Requests
{
    /// <summary>Repeated after a new login until the server has answered: a won stage stays won.</summary>
    public static void NetSendUpdateGameStage(int stage)
    {
        // Without a TcpManager the call does nothing, and the stage is not kept here for later.
        if (TcpManager.Exist)
            TcpManager.inst.ReportStage(stage);
    }

    /// <summary>What is left of the missiles and shells of the current loadout.</summary>
    public static void NetSendUpdateWeaponBullet()
    {
        MSG_QX_PLANE_CFG_DATA_R loadout = BasicPlaneProxy.Instance.curEquipedPlaneData;
        var message = new MSG_QX_EQUP_PVE_SET_NUM();
        // An id that the item table lacks is left out. With missile id 7 (12 left) and a shell id
        // missing from the table, the message holds just the entry 7 with 12.
        foreach (int id in (int[])[loadout.nMisId, loadout.nCanId])
        {
            if (GameDataManager.itemInfoDic.TryGetValue(id, out MSG_QX_GAME_UPDATE_ITEM_R? item))
                message.ltData.Add(new() { nItemId = id, nNum = item.nNum });
        }
        // When neither id was found there is nothing to report, so no empty message goes out.
        if (message.ltData.Count > 0)
            Send(message);
        // Runs even if nothing was sent, and must stay after the loop, which reads the counts to
        // be told.
        GameDataManager.ShotsAreTold();
    }

    /// <summary>The server knows by itself which day it is.</summary>
    public static void NetSendSigned(ushort day) => Send(new MSG_QX_GAME_QIANDAO());

    public static void NetSendBuyShop(int shopId, int count) => Send(new MSG_QX_SHOP_BUY { nShopId = shopId, nNum = count });

    public static void NetSendThemeRoll(int themeId) => Send(new MSG_QX_SHOP_THEME_RANGE_ROLL { nTrId = themeId });

    public static void NetSendPlaneUpGrade(int planeId, int part) =>
        Send(new MSG_QX_GAME_PLANE_GRADE_UP { nPlaneId = planeId, nEqupPos = part });

    /// <param name="refitId">0 takes the refit off</param>
    public static void NetSendReform(int planeId, int grade, int refitId) =>
        Send(new MSG_QX_PLANE_SET_TZID { nPlaneId = planeId, nPlaneGrade = grade, nTZId = refitId });

    /// <summary>
    /// The page travels in nIndex here, but in nPageIndex in the other chip page messages.
    /// </summary>
    public static void NetSendChipPageEquip(int planeId, int page) =>
        Send(new MSG_QX_GAME_CHIP_PAGE_EQUP_PLANE { nPlaneId = planeId, nIndex = page });

    public static void NetSendChipPageRename(int planeId, int page, string name) =>
        Send(new MSG_QX_CHIP_PAGE_SET_NICK { nPlaneId = planeId, nPageIndex = page, strNick = name });

    public static void NetSendChipOnekeyUnload(int planeId, int page) =>
        Send(new MSG_QX_CHIP_PAGE_CLEAR { nPlaneId = planeId, nPageIndex = page });

    public static void NetSendChipLevelUp(int planeId, int page, List<MSG_QX_CHIP_LEVEL._CHIP> chips) =>
        Send(new MSG_QX_CHIP_LEVEL { nPlaneId = planeId, nPageIndex = page, ltData = chips });

    public static void NetSendChipSell(List<MSG_QX_CHIP_SELL_LIST._ITEM> items) =>
        Send(new MSG_QX_CHIP_SELL_LIST { ltData = items });
}
