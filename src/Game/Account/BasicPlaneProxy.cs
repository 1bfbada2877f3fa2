/*
 * Holds the player's loadouts and turns the server's answers into events for the screens. Data and
 * results take separate paths: ReceivePlaneCfgData alone stores loadouts, while the answers to
 * single changes go through Answering.Tell and post an event only on success. A screen that reacts
 * to such an event therefore reads whatever record has arrived by then.
 */
namespace Saltwing.Game;

/// <summary>The player's loadouts as stored on the server. Answers to changes only report success:
/// the loadout itself comes in a record of its own.</summary>
public sealed partial class BasicPlaneProxy : ServerState<BasicPlaneProxy>
{
    /// <summary>Loadouts by the position of their slot. A record is never changed, only replaced.</summary>
    public Dictionary<int, MSG_QX_PLANE_CFG_DATA_R> planeCfgDataDic { get; } = [];

    /// <summary>The loadout that is used in battle.</summary>
    public MSG_QX_PLANE_CFG_DATA_R curEquipedPlaneData { get; set; } = new();

    /// <summary>A loadout with this plane, preferably the one in use.</summary>
    public MSG_QX_PLANE_CFG_DATA_R? LoadoutOf(int plane) =>
        curEquipedPlaneData.nPlaneId == plane ? curEquipedPlaneData : planeCfgDataDic.Values.FirstOrDefault(slot => slot.nPlaneId == plane);

    public MSG_QX_PLANE_CFG_DATA_R _msg_qx_plane_cfg_data_r = new();

    public void ReceivePlaneCfgData(MSG_QX_PLANE_CFG_DATA_R slot)
    {
        _msg_qx_plane_cfg_data_r = slot;
        // Only a record marked as equipped moves the current loadout. If slot 1 is in use and slot
        // 2 arrives with nEqup 1, curEquipedPlaneData becomes the same object as
        // planeCfgDataDic[2]; a record with another value leaves the current loadout as it is.
        if (slot.nEqup == 1)
            curEquipedPlaneData = slot;
        planeCfgDataDic[slot.nPos] = slot;
        // Comes last, so that listeners find both the dictionary and the current loadout updated.
        Answering.Post(ReceiveMsg.REFESH_HANGAR_BATTLE_INFO);
    }

    public MSG_QX_PLANE_CFG_SET_EQUP_R _msg_qx_plane_cfg_set_equp_r = new();
    /// <summary>
    /// Posts nothing, because the newly chosen loadout is taken over and announced by
    /// ReceivePlaneCfgData.
    /// </summary>
    public void ReceivePlaneCfgSetEqup(MSG_QX_PLANE_CFG_SET_EQUP_R answer) => _msg_qx_plane_cfg_set_equp_r = answer;

    public MSG_QX_PLANE_SET_TZID_R _msg_qx_plane_set_tzid_r = new();
    public void ReceivePlaneSetTzid(MSG_QX_PLANE_SET_TZID_R answer) => _msg_qx_plane_set_tzid_r = answer;

    public void ReceivePlaneUseItemLevel(MSG_QX_PLANE_USE_ITEM_LEVEL_R answer) => Refresh(answer, ReceiveMsg.REFESH_PLANE_USE_EXP);

    public void ReceivePlaneCfgSetPlane(MSG_QX_PLANE_CFG_SET_PLANE_R answer) => Refresh(answer, ReceiveMsg.REFESH_HANGAR_BATTLE_EQUIP_UPDATE);

    /// <summary>
    /// The answers for misid, canid and specid share one event, so a listener cannot tell from it
    /// which of them has changed.
    /// </summary>
    public void ReceivePlaneCfgSetMisid(MSG_QX_PLANE_CFG_SET_MISID_R answer) => Refresh(answer, ReceiveMsg.REFESH_HANGAR_BATTLE_SPECID_UPDATE);

    public void ReceivePlaneCfgSetCanid(MSG_QX_PLANE_CFG_SET_CANID_R answer) => Refresh(answer, ReceiveMsg.REFESH_HANGAR_BATTLE_SPECID_UPDATE);

    public void ReceivePlaneCfgSetSpecid(MSG_QX_PLANE_CFG_SET_SPECID_R answer) => Refresh(answer, ReceiveMsg.REFESH_HANGAR_BATTLE_SPECID_UPDATE);

    public void ReceivePlaneCfgSetManact(MSG_QX_PLANE_CFG_SET_MANACT_R answer) => Refresh(answer, ReceiveMsg.REFESH_HANGAR_BATTLE_MA_UPDATE);

    public void ReceivePlaneCfgSetChippage(MSG_QX_PLANE_CFG_SET_CHIPPAGE_R answer)
    {
        // Broadcast directly with two values, so listeners must accept the position first and the
        // chip page second.
        if (Answering.Tell(answer))
            BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.RECEIVE_CHIP_PAGE_EQUIP, answer.nPos, answer.nChipPage);
    }

    public void ReceivePlaneCfgSetNick(MSG_QX_PLANE_CFG_SET_NICK_R answer)
    {
        // After a failure neither event is posted, so CLOSE_RENAME goes out only for an accepted
        // name.
        if (!Answering.Tell(answer))
            return;
        Answering.Post(ReceiveMsg.CLOSE_RENAME);
        Answering.Post(ReceiveMsg.REFESH_HANGAR_BATTLE_RENAME);
    }

    public void ReceivePlaneCfgUnlock(MSG_QX_PLANE_CFG_UNLOCK_R answer)
    {
        if (Answering.Tell(answer))
            Answering.Post(ReceiveMsg.REFESH_HANGAR_BATTLE_UNLOCK, answer.nPos);
    }

    public void ReceivePlaneCfgSetSkin(MSG_QX_PLANE_CFG_SET_SKIN_R answer)
    {
        if (Answering.Tell(answer))
            Answering.Post(ReceiveMsg.REFESH_HANGAR_BATTLE_SKIN, answer.nPos);
    }

    /// <summary>
    /// Common ending for answers whose event carries no values; a failed answer leaves the screens
    /// without a refresh.
    /// </summary>
    static void Refresh(IResult answer, ReceiveMsg screens)
    {
        if (Answering.Tell(answer))
            Answering.Post(screens);
    }
}
