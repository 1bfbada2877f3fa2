/*
 * Turns chip events into server messages, which the chip or game proxy sends. The first two
 * handlers receive a finished message, while the others build one from a plane, a page or a list.
 * Nothing is checked or changed locally here.
 */
using static Saltwing.Game.ReceiveMsg;

namespace Saltwing.Game;

/// <summary>Requests about chips and chip pages.</summary>
public static partial class Requests
{
    [On(SEND_CHIP_PLACE)]
    public static void SendChipPageSetChipidOne(MSG_QX_CHIP_PAGE_SET_CHIPID_ONE place) => BasicChipProxy.Instance.SendChipPageSetChipidOne(place);

    [On(SEND_RECOMMEND_CHIP)]
    public static void SendGameModifyChipPage(MSG_QX_GAME_MODIFY_CHIP_PAGE page) => BasicGameProxy.Instance.SendGameModifyChipPage(page);

    /// <summary>
    /// Equipping goes through the game proxy, and its message holds the page in nIndex, not in
    /// nPageIndex as the rename, clear and upgrade messages do.
    /// </summary>
    [On(SEND_CHIP_PAGE_EQUP)]
    public static void NetSendChipPageEquip(int planeId, int page) =>
        BasicGameProxy.Instance.SendGameChipPageEqupPlane(new() { nPlaneId = planeId, nIndex = page });

    [On(SEND_CHIP_PAGE_RENAME)]
    public static void NetSendChipPageRename(int planeId, int page, string name) =>
        BasicChipProxy.Instance.SendChipPageSetNick(new() { nPlaneId = planeId, nPageIndex = page, strNick = name });

    /// <summary>
    /// Despite the event's name, this sends the message that clears a page.
    /// </summary>
    [On(SEND_CHIP_ONEKEY_UNLOCK)]
    public static void NetSendChipOnekeyUnload(int planeId, int page) =>
        BasicChipProxy.Instance.SendChipPageClear(new() { nPlaneId = planeId, nPageIndex = page });

    [On(SEND_CHIP_LEVLEUP)]
    public static void NetSendChipLevelUp(int planeId, int page, List<MSG_QX_CHIP_LEVEL._CHIP> chips) =>
        BasicChipProxy.Instance.SendChipLevel(new() { nPlaneId = planeId, nPageIndex = page, ltData = chips });

    [On(SEND_CHIP_SELL)]
    public static void NetSendChipSell(List<MSG_QX_CHIP_SELL_LIST._ITEM> items) =>
        BasicChipProxy.Instance.SendChipSellList(new() { ltData = items });
}
