/*
 * Sends the server a stage number given by the caller and, on entering the lobby, the missile and
 * cannon stock left in itemInfoDic for the current loadout.
 */
using static Saltwing.Game.ReceiveMsg;

namespace Saltwing.Game;

/// <summary>Reports results of battles and used ammunition.</summary>
public static partial class Requests
{
    [On(SEND_GAME_STAGE_INFO)]
    public static void NetSendUpdateGameStage(int stage) => BasicGameProxy.Instance.SendGameUserStage(new() { nStage = stage });

    /// <summary>Sends the remaining ammunition of the current loadout after a battle.</summary>
    [On(SceneMgr.EnteringLobby)]
    public static void NetSendUpdateWeaponBullet()
    {
        MSG_QX_PLANE_CFG_DATA_R loadout = BasicPlaneProxy.Instance.curEquipedPlaneData;
        var message = new MSG_QX_EQUP_PVE_SET_NUM();
        foreach (int id in (int[])[loadout.nMisId, loadout.nCanId])
        {
            // An id without a stock entry is left out, not reported as zero.
            if (GameDataManager.itemInfoDic.TryGetValue(id, out MSG_QX_GAME_UPDATE_ITEM_R? item))
                message.ltData.Add(new() { nItemId = id, nNum = item.nNum });
        }
        // ShotsAreTold runs even when nothing was sent.
        if (message.ltData.Count > 0)
            Send(message);
        GameDataManager.ShotsAreTold();
    }
}
