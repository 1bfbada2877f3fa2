/*
 * Server answers are copied into the shared objects of GameDataManager, and refresh events then
 * tell the screens. HearAnswers and HearLink, both run by Created, register the listeners. For the
 * link, OnLoginAnswer stores the game server's address and connects to it, OnLetIn chooses between
 * the main scene and the lesson once the player is accepted, and OnLinkLost starts a new login,
 * which leads back to OnLoginAnswer.
 */
using static Saltwing.Game.ReceiveMsg;

namespace Saltwing.Game;

/// <summary>Takes the player's data over from the answers, and follows the link: in, out and in again.</summary>
public sealed partial class EventNotifyLogic
{
    const int FirstStage = 10001;

    static BasicPlayerInfo Player => GameDataManager.basicPlayerInfo;

    /// <summary>
    /// Msg_RefreshMoney carries no amount, so the handlers write the new value to Player before
    /// they post it; the other way round, a screen could show the old one.
    /// </summary>
    void HearAnswers()
    {
        this.ListenLobby<string>(RECEIVE_GET_RANDOM_NICKNAME, OnRandomName);
        this.ListenLobby<MSG_QX_GAME_DATA_USERINFO_R>(RECEIVE_BASE_ROLE_INFO, OnRoleInfo);
        this.ListenLobby<MSG_QX_GAME_DATA_USER_GOLD_R>(RECEIVE_GOLD_CHANGE, answer =>
        {
            Player.llGold = answer.llGold;
            Answering.Post(Constant.Msg_RefreshMoney);
        });
        this.ListenLobby<MSG_QX_GAME_DATA_USER_DIA_R>(RECEIVE_DIAMOND_CHANGE, answer =>
        {
            Player.llDia = answer.llDia;
            Answering.Post(Constant.Msg_RefreshMoney);
        });
        this.ListenLobby<MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R>(RECEIVE_TEAM_DATA_INFO, answer =>
        {
            GameDataManager.basicTeamDataInfo.SetTeam(answer.teamInfo);
            GameDataManager.basicTeamDataInfo.SetUsers(answer.ltUser);
            Answering.Post(DATA_REFRESH_TEAM_INFO, true);
            Answering.Post(REFRESH_CHAT_TYPE);
        });
        this.ListenLobby<MSG_QX_FIGHT_ORD_TEAM_DATA_USER_LEAVE_R>(RECEIVE_LEAVE_TEAM, OnTeamLeft);
        this.ListenLobby(ReceiveMsg.LEAVE_TEAM, LeaveRoomWindow);
        this.ListenLobby<MSG_QX_FIGHT_ORD_ROOM_DATA_INFO_R>(RECEIVE_ROOM_INFO, answer =>
        {
            GameVoiceCtrl.inst.PlayPvpGameVoice(SoundKey.VoiceRoomFormed);
            GameDataManager.basicRoomDataInfo.SetRoom(answer.roomInfo);
            GameDataManager.basicRoomDataInfo.SetUsers(answer.ltUser);
        });
        // whoever stays is told the whole list again
        this.ListenLobby<MSG_QX_FIGHT_ORD_ROOM_DATA_USER_LEAVE_R>(RECEIVE_LEAVE_ROOM,
            _ => GameDataManager.basicRoomDataInfo.Users.Clear());
        this.ListenLobby<MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R>(RECEIVE_START_BATTLE_INFO,
            answer => UIWindowManager.Instance.OpenWindow("MatchMainView", null, answer));
        this.ListenLobby<int>(GO_TO_FRIEND_CHAT_VIEW, tab => UIWindowManager.Instance.OpenWindow("ChatView", null, tab));
        this.ListenLobby(REFRESH_EQUIP_PLANE_INFO, () => Answering.Post(RECEIVE_EQUIP_PLANE));
        this.ListenLobby(OPEN_LOGIN_VIEW, PlatformTool.Restart1);
    }

    void HearLink()
    {
        this.ListenLobby<MSG_QX_LOGIN_USER_OPENID_R>(RECEIVE_CONNECT_LOGIN, OnLoginAnswer);
        this.ListenLobby(RECEIVE_CONNECT_GAME, OnLetIn);
        this.ListenLobby(RECEIVE_GAME_USER_DISCONNECT, ForgetTeam);
        // The instance is looked up here, at registration, not when the event arrives. TcpManager
        // broadcasts this event before BREAK_LINE_RECONNECTION, so the old connection is closed
        // before OnLinkLost asks for a login.
        this.ListenLobby(DISCONNECT_SOCKET_CONNECT, TcpManager.inst.CloseByGameServer);
        this.ListenLobby(BREAK_LINE_RECONNECTION, OnLinkLost);
    }

    static void OnLoginAnswer(MSG_QX_LOGIN_USER_OPENID_R answer)
    {
        (Player.nUserId, Player.nGameId, Player.nCheckId) = (answer.nUserId, answer.nGameId, answer.nCheckId);
        (Player.strURL, Player.wPort) = (answer.strURL, answer.wPort);
        (Player.strIPV4, Player.strIPV6) = (answer.strIPV4, answer.strIPV6);
        // OnConnectedGameServer reads strURL and wPort from Player, so both have to be stored by
        // now. Closing the login connection this way calls no lost callback, which would start
        // another login.
        TcpManager.inst.CloseByLoginTcp();
        TcpManager.inst.OnConnectedGameServer();
    }

    /// <summary>Whoever has never flown begins with the lesson. A player who comes back stays where he is.</summary>
    static void OnLetIn()
    {
        const string Lesson = "10000";
        // Both signs must be missing: without the TutorialDone setting but with one entry in
        // gameDataStageDic, the player is no beginner.
        bool beginner = !World.Current.Settings.Has(SettingsKeys.TutorialDone) && GameDataManager.gameDataStageDic.Count == 0;
        // The order counts: SetGameData runs only for a beginner on the first connection, and
        // GameMode and MissionIndex are read only after it has succeeded. If it fails or no
        // mission can be created, even a beginner goes to the main scene.
        if (GameDataManager.FirstConnectSuccessful || !beginner || !PreFightInfo.inst.SetGameData(Lesson)
            || Missions.Create(PreFightInfo.inst.GameMode, PreFightInfo.inst.MissionIndex) is null)
        {
            SceneMgr.EnterMainSceneAfterLogin();
            return;
        }
        // Set before the fight starts, so that being let in again after a lost link does not begin
        // the lesson a second time.
        GameDataManager.FirstConnectSuccessful = true;
        GameDataManager.curSelectSingleModeId = FirstStage;
        SceneMgr.EnterFightScene();
    }

    /// <summary>A battle between players has a link of its own and goes on; the login follows after it.</summary>
    static void OnLinkLost()
    {
        if (SceneMgr.isFightScene)
            Messenger.BroadcastEvent(nameof(BREAK_LINE_RECONNECTION_BY_FIGHT));
        else
            ForgetTeam();
        // A battle without other players logs in at once and keeps its team data. Where the login
        // is skipped, TcpManager.CheckServerConnection announces the loss again once InPvpBattle
        // is false, which leads back here.
        if (!TcpManager.InPvpBattle)
            TcpManager.inst.OnLogin();
    }

    static void OnRandomName(string name)
    {
        Player.strNick = name;
        Requests.NetSendCreateRole(Player.nSId, Player.nLangId, name, "");
    }

    static void OnRoleInfo(MSG_QX_GAME_DATA_USERINFO_R answer)
    {
        Player.strNick = answer.strNick;
        (Player.llGold, Player.llDia) = (answer.llGold, answer.llDia);
        (Player.nLevel, Player.nExp) = (answer.nLevel, answer.nExp);
        (Player.vipLv, Player.vipExp) = (answer.nVIPLevel, answer.nVIPExp);
        (Player.nCTimer, Player.nPlaneId, Player.nCountryId) = (answer.nCTimer, answer.nPlaneId, answer.nCountryId);
        // The invariant culture keeps the stored text independent of the language of the device.
        Player.nIconId = answer.nIconId.ToString(CultureInfo.InvariantCulture);
        Messenger.BroadcastEvent(Constant.Msg_RefreshPlayerInfo);
        Answering.Post(Constant.Msg_RefreshMoney);
    }

    static void OnTeamLeft(MSG_QX_FIGHT_ORD_TEAM_DATA_USER_LEAVE_R answer)
    {
        // The user list is emptied for every kind of leaving, but only KICKLEAVE also closes the
        // room window and opens the main menu.
        GameDataManager.basicTeamDataInfo.Users.Clear();
        if (answer.nLeaveType != MSG_QX_FIGHT_ORD_TEAM_DATA_USER_LEAVE_R.KICKLEAVE)
            return;
        LeaveRoomWindow();
        UIWindowManager.Instance.OpenWindow("MainMenuView");
    }

    static void LeaveRoomWindow()
    {
        Messenger.BroadcastEvent(Constant.Msg_ToMainMenu, true, "");
        UIWindowManager.Instance.CloseWindow("RoomMainView");
        Answering.Post(REFRESH_CHAT_TYPE);
    }

    /// <summary>
    /// Clears team and room as a whole, whereas the two leave answers empty only their user lists.
    /// </summary>
    static void ForgetTeam()
    {
        GameDataManager.basicTeamDataInfo.Clear();
        GameDataManager.basicRoomDataInfo.Clear();
    }
}
