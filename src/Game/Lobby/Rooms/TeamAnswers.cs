/*
 * Turns server answers about teams, matchmaking and rooms into effects on the client. A handler
 * passes its answer to Tell, forwards it with Post under a ReceiveMsg key, or does both, depending
 * on whether the player needs a message or a listener needs the data. Tell returns a bool, and the
 * handlers for creating and entering a team build on it. The class holds no state of its own: what
 * it has to know about the present team it reads from GameDataManager.basicTeamDataInfo.
 */
using static Saltwing.Game.Answering;

namespace Saltwing.Game;

/// <summary>Handles answers about teams, matchmaking and rooms of ordinary battles between players.</summary>
public static class TeamAnswers
{
    /// <summary>
    /// The invitation is copied field by field, so a new field of the message has to be added here
    /// too. TEAM_TYPE marks it with the same room type that NetReceiveEnterTeam uses to open the
    /// room.
    /// </summary>
    public static void NetReceiveInvateInfo(MSG_QX_FIGHT_DATA_INV_R answer) => new InviteData
    {
        userId = answer.m_nUserId,
        nTeamId = answer.nTeamId,
        wModelId = answer.wModelId,
        wMapId = answer.wMapId,
        nInvId = answer.nInvId,
        strNick = answer.strNick,
        nLevel = answer.nLevel,
        nIcon = answer.nIcon,
        nCTimer = answer.nCTimer,
        curInviteType = RoomMatchType.TEAM_TYPE,
    }.Receive();

    public static void NetReceiveInvateFriend(MSG_QX_FIGHT_INV_R answer) => Tell(answer);

    public static void NetReceiveTeamDataInfo(MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R answer) =>
        Post(ReceiveMsg.RECEIVE_TEAM_DATA_INFO, answer);

    public static void NetReceiveLeaveTeam(MSG_QX_FIGHT_ORD_TEAM_DATA_USER_LEAVE_R answer) =>
        Post(ReceiveMsg.RECEIVE_LEAVE_TEAM, answer);

    public static void NetReceiveStartMatch(MSG_QX_FIGHT_ORD_TEAM_PIPEI_R answer) => Tell(answer);

    public static void NetReceiveCancelMatch(MSG_QX_FIGHT_ORD_TEAM_CANCEL_PIPEI_R answer) => Tell(answer);

    /// <summary>
    /// Tell runs first, because its result is what gets posted. SEND_CREATE_ERROR therefore goes
    /// out after a success as well, and a listener must look at the value.
    /// </summary>
    public static void NetReceiveCreateTeam(MSG_QX_FIGHT_ORD_TEAM_CREATE_R answer) =>
        Post(ReceiveMsg.SEND_CREATE_ERROR, Tell(answer, TimeUtil.FormatServerMinute(answer.nTaoPao)));

    /// <summary>Opens the room that the player has entered. If he was refused, he stays in his own.</summary>
    public static void NetReceiveEnterTeam(MSG_QX_FIGHT_ORD_TEAM_ENTER_R answer)
    {
        // Told before the windows are looked at, so that a refusal is reported whether or not a
        // room is open.
        bool entered = Tell(answer, TimeUtil.FormatServerMinute(answer.nTaoPao));
        UIWindowManager windows = UIWindowManager.Instance;
        if (windows.IsWindowOpen(nameof(RoomMainView)))
        {
            // An open room is refreshed instead of being opened twice. The value is false only if
            // the player was refused and his team has no users either.
            Post(ReceiveMsg.DATA_REFRESH_TEAM_INFO, entered || GameDataManager.basicTeamDataInfo.Users.Count > 0);
            return;
        }
        if (!entered)
            return;
        windows.CloseCurrent();
        // the way back must not lead to the team that the player has left
        windows.Forget<QualifyingRoomView>();
        windows.OpenWindow<RoomMainView>(null, RoomMatchType.TEAM_TYPE);
    }

    /// <summary>Leaves the team's screen. Errors about a missing team are ignored, because the player has left it in any case.</summary>
    public static void NetReceiveLeaveTeamByOwner(MSG_QX_FIGHT_ORD_TEAM_LEAVE_R answer)
    {
        // UNKNOWN and NO_TEAMID end here without a message and without LEAVE_TEAM. Other failures
        // are told, but post nothing.
        if (answer.e == MSG_QX_FIGHT_ORD_TEAM_LEAVE_R.SUCCEED)
            Post(ReceiveMsg.LEAVE_TEAM);
        else if (answer.e is not (MSG_QX_FIGHT_ORD_TEAM_LEAVE_R.UNKNOWN or MSG_QX_FIGHT_ORD_TEAM_LEAVE_R.NO_TEAMID))
            Tell(answer);
    }

    public static void NetReceiveKickUser(MSG_QX_FIGHT_ORD_TEAM_KICK_USER_R answer) => Tell(answer);

    public static void NetReceiveTranOwner(MSG_QX_FIGHT_ORD_TEAM_TRAN_OWNER_R answer) => Tell(answer);

    public static void NetReceiveChangeTroop(MSG_QX_FIGHT_ORD_TEAM_CHANGE_ZY_R answer) => Tell(answer);

    public static void NetReceiveReady(MSG_QX_FIGHT_ORD_TEAM_SET_READY_R answer)
    {
        // Posted whatever the outcome, so listeners get refusals too.
        Post(ReceiveMsg.RECEIVE_READY, answer);
        Tell(answer);
    }

    public static void NetReceiveUnReady(MSG_QX_FIGHT_ORD_TEAM_CANCEL_READY_R answer) => Tell(answer);

    public static void NetReceiveStartBattle(MSG_QX_FIGHT_ORD_TEAM_FIGHT_R answer) => Tell(answer);

    /// <summary>The room redraws when the changed team arrives.</summary>
    public static void NetReceiveChangeModeAndMap(MSG_QX_FIGHT_ORD_TEAM_SET_MODEL_MAP_R answer) => Tell(answer);

    public static void NetReceiveLeaveRoom(MSG_QX_FIGHT_ORD_ROOM_DATA_USER_LEAVE_R answer) =>
        Post(ReceiveMsg.RECEIVE_LEAVE_ROOM, answer);

    public static void NetReceiveRoomInfo(MSG_QX_FIGHT_ORD_ROOM_DATA_INFO_R answer) =>
        Post(ReceiveMsg.RECEIVE_ROOM_INFO, answer);

    public static void NetReceiveStartBattleInfo(MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R answer) =>
        Post(ReceiveMsg.RECEIVE_START_BATTLE_INFO, answer);

    public static void NetReceiveLeaveRoomResult(MSG_QX_FIGHT_ORD_ROOM_USER_LEAVE_R answer)
    {
        // Compares by number: UNKNOWN and codes below it stay silent, so the order of the
        // constants matters.
        if (answer.e > MSG_QX_FIGHT_ORD_ROOM_USER_LEAVE_R.UNKNOWN)
            Tell(answer);
    }
}
