/*
 * Turns chip answers from the server into stored pages and messages for the screens.
 * NetReceivePlaneChipPage only stores; the others change no page themselves and post their message
 * only if Tell returns true for the answer.
 */
using static Saltwing.Game.Answering;

namespace Saltwing.Game;

/// <summary>Handles answers about chips and chip pages.</summary>
public static class ChipAnswers
{
    /// <summary>Stores a page. A known page keeps its place in the order of arrival.</summary>
    public static void NetReceivePlaneChipPage(MSG_QX_GAME_DATA_CHIP_PAGE_R page)
    {
        // The first page of a plane creates its list.
        if (!ChipDataMgr.chipPageInfoDic.TryGetValue(page.nPlaneId, out List<MSG_QX_GAME_DATA_CHIP_PAGE_R>? pages))
            ChipDataMgr.chipPageInfoDic[page.nPlaneId] = pages = [];
        // Pages are matched by nIndex, not by their place in the list, so the two can differ: if
        // page 2 arrives before page 0, it stays in front.
        int place = pages.FindIndex(known => known.nIndex == page.nIndex);
        if (place >= 0)
            pages[place] = page;
        else
            pages.Add(page);
    }

    public static void NetReceiveRecommendChip(MSG_QX_GAME_MODIFY_CHIP_PAGE_R answer)
    {
        if (Tell(answer))
            Post(ReceiveMsg.RECEIVE_RECOMMEND_CHIP);
    }

    /// <summary>Tells the screens, which identify a page by the slot of the loadout with this plane.</summary>
    public static void NetReceiveChipPageEquip(MSG_QX_GAME_CHIP_PAGE_EQUP_PLANE_R answer)
    {
        if (!Tell(answer))
            return;
        // Loops over a copy, because a listener that changes the dictionary during the broadcast
        // would otherwise break the loop.
        foreach (MSG_QX_PLANE_CFG_DATA_R slot in BasicPlaneProxy.Instance.planeCfgDataDic.Values.ToArray())
        {
            // Sends one event for each slot with the plane: two if it is in two slots, none if it
            // is in no slot.
            if (slot.nPlaneId == answer.nPlaneId)
                BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.RECEIVE_CHIP_PAGE_EQUIP, slot.nPos, answer.nIndex);
        }
    }

    public static void NetReceivePlaneChip(MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R answer)
    {
        if (Tell(answer))
            Post(ReceiveMsg.RECEIVE_PLANE_CHIP, answer);
    }

    public static void NetReceiveChipPageRename(MSG_QX_CHIP_PAGE_SET_NICK_R answer)
    {
        if (!Tell(answer))
            return;
        // The message to close the renaming comes first, then the one with the new name.
        Post(ReceiveMsg.CLOSE_RENAME);
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.RECEIVE_CHIP_PAGE_RENAME, answer.nPlaneId, answer.nPageIndex, answer.strNick);
    }

    public static void NetReceiveChipOnekeyUnload(MSG_QX_CHIP_PAGE_CLEAR_R answer)
    {
        if (Tell(answer))
            Post(ReceiveMsg.RECEIVE_CHIP_ONEKEYUNLOAD);
    }

    public static void NetReceiveChipLevelUp(MSG_QX_CHIP_LEVEL_R answer)
    {
        if (Tell(answer))
            Post(ReceiveMsg.RECEIVE_CHIP_LEVELUP, answer.nChipId);
    }

    public static void NetReceiveChipSell(MSG_QX_CHIP_SELL_LIST_R answer)
    {
        if (Tell(answer, answer.nNum))
            Post(ReceiveMsg.RECEIVE_CHIP_SELL);
    }
}
