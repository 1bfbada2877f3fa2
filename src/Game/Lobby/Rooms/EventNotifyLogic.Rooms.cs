using static Saltwing.Game.ReceiveMsg;

namespace Saltwing.Game;

/// <summary>Follows the player's team and room.</summary>
public sealed partial class EventNotifyLogic
{
    /// <summary>Out of the team, whichever kind it is, and so out of its battle.</summary>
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

    /// <summary>A player who flies elsewhere stops looking for others: they would meet an empty seat.</summary>
    [On(SceneMgr.EnteringFight)]
    static void CallSearchOff()
    {
        if (PreFightInfo.Instance.PvpMode)
            return;
        // a search that has just begun is not confirmed yet; the server hears of both in their order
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

    /// <summary>A server that fell knows of no team, and says so by saying nothing.</summary>
    [On(RECEIVE_CONNECT_GAME)]
    static void OnLinkFound()
    {
        Answering.Post(DATA_REFRESH_TEAM_INFO, GameDataManager.basicTeamDataInfo.Users.Count > 0);
        BattleCall.Instance.FindLink();
        if (GameDataManager.teamType != RoomMatchType.None)
            return;
        // back from his loadout he would open a team of his own
        UIWindowManager.Instance.Forget<RoomMainView>();
        UIWindowManager.Instance.Forget<QualifyingRoomView>();
    }

    [On(RECEIVE_TEAM_DATA_INFO)]
    static void OnTeam(MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R answer)
    {
        bool searched = GameDataManager.IsSearching;
        GameDataManager.basicTeamDataInfo.SetTeam(answer.teamInfo);
        GameDataManager.basicTeamDataInfo.SetUsers(answer.ltUser);
        Answering.Post(DATA_REFRESH_TEAM_INFO, true);
        BattleCall.HearTeam(searched, answer.ltUser.Find(static user => user.byOnline == 0)?.strNick);
        Answering.Post(REFRESH_CHAT_TYPE);
    }

    /// <summary>A player who goes to another team hears of that one at once.</summary>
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
        // back from his loadout he would open a room of his own
        UIWindowManager.Instance.Forget<RoomMainView>();
        NoticeMgr.Instance.ShowTip(I18n.Translate("room/removed"));
    }

    [On(RECEIVE_ROOM_INFO)]
    static void OnRoom(MSG_QX_FIGHT_ORD_ROOM_DATA_INFO_R answer)
    {
        GameVoiceCtrl.Instance.PlayPvpGameVoice(SoundKey.VoiceRoomFormed);
        GameDataManager.basicRoomDataInfo.SetRoom(answer.roomInfo);
        GameDataManager.basicRoomDataInfo.SetUsers(answer.ltUser);
    }

    /// <summary>Players who stay are told the whole list again.</summary>
    [On(RECEIVE_LEAVE_ROOM)]
    static void OnRoomLeft(MSG_QX_FIGHT_ORD_ROOM_DATA_USER_LEAVE_R answer) => GameDataManager.basicRoomDataInfo.Users.Clear();

    [On(RECEIVE_START_BATTLE_INFO)]
    static void OnBattleFound(MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R answer) => BattleCall.Instance.Hear(answer);
}
