using static Saltwing.Game.ReceiveMsg;

namespace Saltwing.Game;

/// <summary>Copies the player's data from answers, and reacts to a lost connection and to logins.</summary>
public sealed partial class EventNotifyLogic
{
    /// <summary>Event for battles that react to the lost connection. None does at present.</summary>
    static readonly Event LostInFight = new(nameof(BREAK_LINE_RECONNECTION_BY_FIGHT));

    static BasicPlayerInfo Player => GameDataManager.basicPlayerInfo;

    [On(RECEIVE_GET_RANDOM_NICKNAME)]
    static void OnRandomName(string name)
    {
        Player.strNick = name;
        Requests.NetSendCreateRole(Player.nSId, Player.nLangId, name, "");
    }

    [On(RECEIVE_BASE_ROLE_INFO)]
    static void OnRoleInfo(MSG_QX_GAME_DATA_USERINFO_R answer)
    {
        // the message about a new level may have got lost with the connection; levels from another game were celebrated there
        if (GameDataManager.FirstConnectSuccessful && Player.nLevel > 0)
            BasicGameProxy.Instance.NoteLevel(answer.nLevel);
        Player.strNick = answer.strNick;
        Player.HearOfGold(answer.llGold);
        Player.llDia = answer.llDia;
        (Player.nLevel, Player.nExp) = (answer.nLevel, answer.nExp);
        (Player.vipLv, Player.vipExp) = (answer.nVIPLevel, answer.nVIPExp);
        (Player.nCTimer, Player.nPlaneId, Player.nCountryId) = (answer.nCTimer, answer.nPlaneId, answer.nCountryId);
        Player.nIconId = answer.nIconId.ToString(CultureInfo.InvariantCulture);
        Messenger.BroadcastEvent(Constant.Msg_RefreshPlayerInfo);
        Answering.Post(Constant.Msg_RefreshMoney);
    }

    [On(RECEIVE_GOLD_CHANGE)]
    static void OnGold(MSG_QX_GAME_DATA_USER_GOLD_R answer)
    {
        Player.HearOfGold(answer.llGold);
        Answering.Post(Constant.Msg_RefreshMoney);
    }

    [On(RECEIVE_DIAMOND_CHANGE)]
    static void OnDiamonds(MSG_QX_GAME_DATA_USER_DIA_R answer)
    {
        Player.llDia = answer.llDia;
        Answering.Post(Constant.Msg_RefreshMoney);
    }

    [On(RECEIVE_CONNECT_LOGIN)]
    static void OnLoginAnswer(MSG_QX_LOGIN_USER_OPENID_R answer)
    {
        (Player.nUserId, Player.nGameId, Player.nCheckId) = (answer.nUserId, answer.nGameId, answer.nCheckId);
        (Player.strURL, Player.wPort) = (answer.strURL, answer.wPort);
        (Player.strIPV4, Player.strIPV6) = (answer.strIPV4, answer.strIPV6);
        TcpManager.Instance.CloseByLoginTcp();
        TcpManager.Instance.OnConnectedGameServer();
    }

    /// <summary>Starts the tutorial for a player who has never flown. Everyone else enters the lobby, or stays in it after a lost connection.</summary>
    [On(RECEIVE_CONNECT_GAME)]
    static void OnLetIn()
    {
        bool beginner = !Settings.TutorialDone.Value && GameDataManager.gameDataStageDic.Count == 0;
        if (GameDataManager.FirstConnectSuccessful || !beginner || !PreFightInfo.Instance.SetGameData(Digits.Of(Rows.FlightSchool)))
        {
            SceneMgr.EnterMainSceneAfterLogin();
            return;
        }
        GameDataManager.FirstConnectSuccessful = true;
        GameDataManager.curSelectSingleModeId = Rows.FirstStage;
        SceneMgr.EnterFightScene();
    }

    [On(DISCONNECT_SOCKET_CONNECT)]
    static void OnDisconnect() => TcpManager.Instance.CloseByGameServer();

    /// <summary>A battle between players has a connection of its own and goes on. The login follows after it.</summary>
    [On(BREAK_LINE_RECONNECTION)]
    static void OnLinkLost()
    {
        if (SceneMgr.isFightScene)
            Messenger.BroadcastEvent(LostInFight);
        if (!TcpManager.InPvpBattle)
            TcpManager.Instance.OnLogin();
    }

    [On(OPEN_LOGIN_VIEW)]
    static void OnLoginWanted() => PlatformTool.Restart1();

    [On(RECEIVE_GAME_USER_DISCONNECT)]
    static void OnThrownOut() => GameDataManager.ForgetTeams();

    [On(SceneMgr.EnteringFight)]
    static void ForgetRankedResult() => BasicRankProxy.Instance._msg_qx_rank_gameover_r = null;
}
