using static Saltwing.Game.ReceiveMsg;

namespace Saltwing.Game;

/// <summary>Keeps the player's team and room up to date.</summary>
public sealed partial class EventNotifyLogic
{
    /// <summary>Leaves the team, ranked or not, and so its battle.</summary>
    [On(LEAVE_BATTLE)]
    static void OnLeaveBattle()
    {
        if (GameDataManager.teamType == RoomMatchType.RANK_TYPE)
            BasicRankProxy.Instance.SendRankTeamLeave();
        else
        {
            Requests.NetSendLeaveRoomByOwner();
            Requests.NetSendLeaveTeamByOwner();
        }
        GameDataManager.ForgetTeams();
    }

    /// <summary>Cancels a search when the player starts another battle, because the opponents would find an empty seat.</summary>
    [On(SceneMgr.EnteringFight)]
    static void CallSearchOff()
    {
        if (PreFightInfo.Instance.PvpMode)
            return;
        // a new search may not be confirmed yet, but the server handles both requests in their order
        if (GameDataManager.teamType == RoomMatchType.None)
            Requests.NetSendLeaveTeamByOwner();
        else if (!GameDataManager.IsSearching)
            return;
        else if (GameDataManager.IsTeamOfOne)
            Answering.Post(LEAVE_BATTLE);
        else if (GameDataManager.teamType == RoomMatchType.RANK_TYPE)
            BasicRankProxy.Instance.SendRankTeamCancelPipei();
        else
            Requests.NetSendCancelMatch();
    }

    [On(BREAK_LINE_RECONNECTION)]
    static void OnLinkBroken() => BattleCall.Instance.LoseLink();

    /// <summary>Updates the team after a reconnection. A server that was restarted has no teams, so it sends none.</summary>
    [On(RECEIVE_CONNECT_GAME)]
    static void OnLinkFound()
    {
        Answering.Post(DATA_REFRESH_TEAM_INFO, GameDataManager.basicTeamDataInfo.Users.Count > 0);
        BattleCall.Instance.FindLink();
        if (GameDataManager.teamType != RoomMatchType.None)
            return;
        // the way back from the loadouts would create a new team
        UIWindowManager.Instance.Forget<RoomMainView>();
        UIWindowManager.Instance.Forget<QualifyingRoomView>();
    }

    [On(RECEIVE_TEAM_DATA_INFO)]
    static void OnTeam(MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R answer)
    {
        bool searched = GameDataManager.IsSearching;
        GameDataManager.basicTeamDataInfo.SetTeam(answer.teamInfo);
        GameDataManager.basicTeamDataInfo.SetUsers(answer.ltUser);
        BattleAhead.PrepareForTeam(answer.teamInfo.wMapId);
        Answering.Post(DATA_REFRESH_TEAM_INFO, true);
        BattleCall.HearTeam(searched, answer.ltUser.Find(static user => user.byOnline == 0)?.strNick);
        Answering.Post(REFRESH_CHAT_TYPE);
    }

    /// <summary>Clears the team. A player who has changed to another team receives that one's data at once.</summary>
    [On(RECEIVE_LEAVE_TEAM)]
    static void OnTeamLeft(MSG_QX_FIGHT_ORD_TEAM_DATA_USER_LEAVE_R answer)
    {
        GameDataManager.basicTeamDataInfo.Clear();
        if (answer.nLeaveType == MSG_QX_FIGHT_ORD_TEAM_DATA_USER_LEAVE_R.INOTHER)
            return;
        bool removed = answer.nLeaveType == MSG_QX_FIGHT_ORD_TEAM_DATA_USER_LEAVE_R.KICKLEAVE;
        if (removed && UIWindowManager.Instance.IsWindowOpen<RoomMainView>())
            UIWindowManager.Instance.GoHome();
        Answering.Post(DATA_REFRESH_TEAM_INFO, false);
        Answering.Post(REFRESH_CHAT_TYPE);
        if (!removed)
            return;
        // the way back from the loadouts would create a new room
        UIWindowManager.Instance.Forget<RoomMainView>();
        NoticeMgr.Instance.ShowTip(I18n.Translate("room/removed"));
    }

    [On(RECEIVE_ROOM_INFO)]
    static void OnRoom(MSG_QX_FIGHT_ORD_ROOM_DATA_INFO_R answer)
    {
        // a player who has lost the connection in the battle, or restarted the game, gets its list again
        if (!GameDataManager.IsBattleOn)
            GameVoiceCtrl.Instance.PlayPvpGameVoice(SoundKey.VoiceRoomFormed);
        GameDataManager.basicRoomDataInfo.SetRoom(answer.roomInfo);
        GameDataManager.basicRoomDataInfo.SetUsers(answer.ltUser);
    }

    /// <summary>Clears the pilots of the battle that the player has left. When another player leaves, a robot takes over the plane.</summary>
    [On(RECEIVE_LEAVE_ROOM)]
    static void OnRoomLeft(MSG_QX_FIGHT_ORD_ROOM_DATA_USER_LEAVE_R answer)
    {
        if (answer.nLeaveId == GameDataManager.basicPlayerInfo.nUserId)
            GameDataManager.basicRoomDataInfo.Users.Clear();
    }

    [On(RECEIVE_START_BATTLE_INFO)]
    static void OnBattleFound(MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R answer) => BattleCall.Instance.Hear(answer);
}
