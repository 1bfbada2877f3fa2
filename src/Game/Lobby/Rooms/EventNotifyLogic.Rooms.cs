using static Saltwing.Game.ReceiveMsg;

namespace Saltwing.Game;

/// <summary>Follows the player's team and room.</summary>
public sealed partial class EventNotifyLogic
{
    /// <summary>Whichever of the two the player was in.</summary>
    [On(LEAVE_BATTLE)]
    static void OnLeaveBattle()
    {
        Answering.Post(SEND_LEAVE_ROOM_OWNER);
        Answering.Post(SEND_LEAVE_TEAM_OWNER);
    }

    [On(RECEIVE_TEAM_DATA_INFO)]
    static void OnTeam(MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R answer)
    {
        GameDataManager.basicTeamDataInfo.SetTeam(answer.teamInfo);
        GameDataManager.basicTeamDataInfo.SetUsers(answer.ltUser);
        Answering.Post(DATA_REFRESH_TEAM_INFO, true);
        Answering.Post(REFRESH_CHAT_TYPE);
    }

    [On(RECEIVE_LEAVE_TEAM)]
    static void OnTeamLeft(MSG_QX_FIGHT_ORD_TEAM_DATA_USER_LEAVE_R answer)
    {
        GameDataManager.basicTeamDataInfo.Users.Clear();
        if (answer.nLeaveType != MSG_QX_FIGHT_ORD_TEAM_DATA_USER_LEAVE_R.KICKLEAVE)
            return;
        LeaveRoomWindow();
        UIWindowManager.Instance.OpenWindow("MainMenuView");
        NoticeMgr.Instance.ShowTip(I18n.Translate("room/removed"));
    }

    [On(ReceiveMsg.LEAVE_TEAM)]
    static void LeaveRoomWindow()
    {
        Messenger.BroadcastEvent(Constant.Msg_ToMainMenu, true, "");
        UIWindowManager.Instance.CloseWindow("RoomMainView");
        Answering.Post(REFRESH_CHAT_TYPE);
    }

    [On(RECEIVE_ROOM_INFO)]
    static void OnRoom(MSG_QX_FIGHT_ORD_ROOM_DATA_INFO_R answer)
    {
        GameVoiceCtrl.Instance.PlayPvpGameVoice(SoundKey.VoiceRoomFormed);
        GameDataManager.basicRoomDataInfo.SetRoom(answer.roomInfo);
        GameDataManager.basicRoomDataInfo.SetUsers(answer.ltUser);
    }

    /// <summary>Whoever stays is told the whole list again.</summary>
    [On(RECEIVE_LEAVE_ROOM)]
    static void OnRoomLeft(MSG_QX_FIGHT_ORD_ROOM_DATA_USER_LEAVE_R answer) => GameDataManager.basicRoomDataInfo.Users.Clear();

    [On(RECEIVE_START_BATTLE_INFO)]
    static void OnBattleFound(MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R answer) => BasicFightProxy.Instance.ReceiveFightCall(answer);
}
