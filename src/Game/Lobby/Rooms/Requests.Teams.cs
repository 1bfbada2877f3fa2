/*
 * Turns the lobby's team and matchmaking actions into messages to the server. Nothing is returned
 * or awaited here: RoomMainView learns the outcome when the team data is refreshed. Methods marked
 * with On are tied to a ReceiveMsg constant, and several of them are also called directly by that
 * view.
 */
using static Saltwing.Game.ReceiveMsg;

namespace Saltwing.Game;

/// <summary>Requests about teams, rooms and matchmaking.</summary>
public static partial class Requests
{
    /// <summary>
    /// RoomMainView passes its room type as other, and reads bOhter in the team data as custom when
    /// 0 and as a team otherwise.
    /// </summary>
    [On(SEND_CREATE_TEAM)]
    public static void NetSendCreateTeam(ushort modeId, ushort mapId, byte other) =>
        Send(new MSG_QX_FIGHT_ORD_TEAM_CREATE { wModelId = modeId, wMapId = mapId, bOther = other });

    [On(SEND_ENTER_TEAM)]
    public static void NetSendEnterTeam(int teamId, byte search) =>
        Send(new MSG_QX_FIGHT_ORD_TEAM_ENTER { nTeamId = teamId, bSearch = search });

    [On(SEND_LEAVE_TEAM_OWNER)]
    public static void NetSendLeaveTeamByOwner() => BasicFightProxy.Instance.SendFightOrdTeamLeave();

    [On(SEND_LEAVE_ROOM_OWNER)]
    public static void NetSendLeaveRoomByOwner() => Send(new MSG_QX_FIGHT_ORD_ROOM_USER_LEAVE());

    /// <summary>
    /// RoomMainView passes an EZY value as camp and counts seats from 0 within a side.
    /// </summary>
    [On(SEND_CHANGE_TROOP)]
    public static void NetSendChangeTroop(int camp, byte seat) =>
        Send(new MSG_QX_FIGHT_ORD_TEAM_CHANGE_ZY { eZhenYing = camp, byIndex = seat });

    [On(SEND_READY)]
    public static void NetSendReady() => Send(new MSG_QX_FIGHT_ORD_TEAM_SET_READY());

    [On(SEND_UNREADY)]
    public static void NetSendUnReady() => Send(new MSG_QX_FIGHT_ORD_TEAM_CANCEL_READY());

    [On(SEND_START_BATTLE)]
    public static void NetSendStartBattle() => Send(new MSG_QX_FIGHT_ORD_TEAM_FIGHT());

    /// <summary>Sends nothing, because a started battle cannot be cancelled.</summary>
    public static void NetSendUnStartBattle() { }

    public static void NetSendStartMatch() => Send(new MSG_QX_FIGHT_ORD_TEAM_PIPEI());

    public static void NetSendCancelMatch() => Send(new MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI());

    /// <summary>
    /// Both ids must fit into a ushort, because an unchecked cast keeps only the low 16 bits: 65537
    /// would be sent as 1.
    /// </summary>
    public static void NetSendChangeModeAndMap(int modeId, int mapId) =>
        Send(new MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_MAP { wModelId = (ushort)modeId, wMapId = (ushort)mapId });

    /// <summary>
    /// Takes the member's user id, not his seat, so the request still means the same person after a
    /// change of seats.
    /// </summary>
    public static void NetSendKickUser(int userId) => Send(new MSG_QX_FIGHT_ORD_TEAM_KICK_USER { nKickId = userId });

    public static void NetSendTranOwner(int userId) => Send(new MSG_QX_FIGHT_ORD_TEAM_TRAN_OWNER { nObjId = userId });

    public static void NetSendInvateFriend(int userId) => Send(new MSG_QX_FIGHT_INV { nInvId = userId });
}
