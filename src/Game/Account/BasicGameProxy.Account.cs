namespace Saltwing.Game;

/// <summary>Names, level, ping, and being logged out by the server.</summary>
public sealed partial class BasicGameProxy
{
    /// <summary>Whether a new level has not been celebrated yet.</summary>
    public bool isLevelUp;

    /// <summary>Level and experience before the last change.</summary>
    public int lastLv = -1, lastExp = -1;

    public void SendCheckNick(string name) => TcpManager.SendMsg(new MSG_QX_GAME_USER_CHECK_NICK { strNick = name });

    /// <summary>Sent at once, because all queued requests wait for its answer. Nothing in the game calls it.</summary>
    public void SendGameUserLogin(MSG_QX_GAME_USER_LOGIN request) => TcpManager.Instance.SendToGame(request);

    public void SendGameUserRandNick() => TcpManager.SendMsg(new MSG_QX_GAME_USER_RAND_NICK());

    public void SendGameUserCreateRole(MSG_QX_GAME_USER_CREATE_ROLE request) => TcpManager.SendMsg(request);

    public void SendGameUserModifyNick(MSG_QX_GAME_USER_MODIFY_NICK request) => TcpManager.SendMsg(request);

    public void SendGameUserModifyGoldDia(MSG_QX_GAME_USER_MODIFY_GOLD_DIA request) => TcpManager.SendMsg(request);

    public void SendGameGetUserinfo(MSG_QX_GAME_GET_USERINFO request) => TcpManager.SendMsg(request);

    /// <summary>Sent at once, even while requests are queued, because it keeps the connection alive. The first one after a login
    /// tells the server that all offline battles have been reported.</summary>
    public void SendGamePing(MSG_QX_GAME_PING request) => TcpManager.Instance.SendToGame(request);

    /// <summary>Reports an action of the player for the server's statistics.</summary>
    public void SendLogEvent(LogType type, string detail) =>
        TcpManager.SendMsg(new MSG_QX_GAME_LOG_EVENT_R { nEId = (int)type, strEData = detail });

    public MSG_QX_GAME_USER_CHECK_NICK_R _msg_qx_game_user_check_nick_r = new();

    public void ReceiveGameUserCheckNick(MSG_QX_GAME_USER_CHECK_NICK_R answer)
    {
        if (Answering.Tell(_msg_qx_game_user_check_nick_r = answer))
            Answering.Post(ReceiveMsg.RECEIVE_FIRSTRENAME_SUCCESS);
    }

    public MSG_QX_GAME_PING_R _msg_qx_game_ping_r = new();

    public void ReceiveGamePing(MSG_QX_GAME_PING_R answer)
    {
        _msg_qx_game_ping_r = answer;
        if (answer.e == MSG_QX_GAME_PING_R.DB_ERR)
        {
            TcpManager.Instance.HearOfFullDisk();
            // in the lobby the player waits for the server and should know why; in battle he does not wait
            if (!SceneMgr.isFightScene)
                NoticeMgr.Instance.ShowTip(I18n.Translate("login/serverIsFull"));
        }
        Requests.NetSendGamePing(answer.nPing);
    }

    public void ReceiveGameDataUserLevel(MSG_QX_GAME_DATA_USER_LEVEL_R answer)
    {
        BasicPlayerInfo player = GameDataManager.basicPlayerInfo;
        NoteLevel(answer.nLevel);
        AnnounceGoods(player.nLevel, answer.nLevel);
        (player.nLevel, player.nExp) = (answer.nLevel, answer.nExp);
        Messenger.BroadcastEvent(Constant.Msg_RefreshPlayerInfo);
        Celebrations.ShowNext();
    }

    /// <summary>Notes the level and experience to celebrate. Must run before the player's record takes the new level.</summary>
    internal void NoteLevel(int level)
    {
        BasicPlayerInfo player = GameDataManager.basicPlayerInfo;
        // an uncelebrated level keeps its old values, even if the server sends another change
        if (!isLevelUp)
            (lastLv, lastExp) = (player.nLevel, player.nExp);
        isLevelUp |= player.nLevel < level;
    }

    public MSG_QX_GAME_DATA_USER_ICON_R _msg_qx_game_data_user_icon_r = new();

    public void ReceiveGameDataUserIcon(MSG_QX_GAME_DATA_USER_ICON_R answer)
    {
        _msg_qx_game_data_user_icon_r = answer;
        GameDataManager.basicPlayerInfo.nIconId = Digits.Of(answer.nIconId);
        Messenger.BroadcastEvent(Constant.Msg_RefreshPlayerInfo);
    }

    public void ReceiveGameDataForce(MSG_QX_GAME_DATA_FORCE_R answer)
    {
        forceData = answer;
        Answering.Post(MSG_FORCE);
    }

    /// <summary>The server has closed this session, but it is no ban: the player may log in again after a short pause.</summary>
    public void ReceiveGameDataKick(MSG_QX_GAME_DATA_KICK_R answer)
    {
        NoticeMgr.Instance.ShowTip(I18n.Translate("login/kicked"));
        TcpManager.Instance.LogInAfter(LoginAnswers.RefusedPause);
    }

    public void ReceiveGameGetUserinfo(MSG_QX_GAME_GET_USERINFO_R answer)
    {
        userInfo = answer;
        Answering.Post(ReceiveMsg.SHOW_USER_INFO_VIEW);
    }

    public MSG_QX_GAME_USER_LOGIN_R _msg_qx_game_user_login_r = new();
    public void ReceiveGameUserLogin(MSG_QX_GAME_USER_LOGIN_R answer) => _msg_qx_game_user_login_r = answer;

    public MSG_QX_GAME_USER_RAND_NICK_R _msg_qx_game_user_rand_nick_r = new();
    public void ReceiveGameUserRandNick(MSG_QX_GAME_USER_RAND_NICK_R answer) => _msg_qx_game_user_rand_nick_r = answer;

    public MSG_QX_GAME_USER_CREATE_ROLE_R _msg_qx_game_user_create_role_r = new();
    public void ReceiveGameUserCreateRole(MSG_QX_GAME_USER_CREATE_ROLE_R answer) => _msg_qx_game_user_create_role_r = answer;

    public MSG_QX_GAME_USER_MODIFY_NICK_R _msg_qx_game_user_modify_nick_r = new();
    public void ReceiveGameUserModifyNick(MSG_QX_GAME_USER_MODIFY_NICK_R answer) => _msg_qx_game_user_modify_nick_r = answer;

    public MSG_QX_GAME_USER_DISCONNECT_R _msg_qx_game_user_disconnect_r = new();
    public void ReceiveGameUserDisconnect(MSG_QX_GAME_USER_DISCONNECT_R answer) => _msg_qx_game_user_disconnect_r = answer;

    public MSG_QX_GAME_USER_DATA_GOLD_DIA_R _msg_qx_game_user_data_gold_dia_r = new();
    public void ReceiveGameUserDataGoldDia(MSG_QX_GAME_USER_DATA_GOLD_DIA_R answer) => _msg_qx_game_user_data_gold_dia_r = answer;

    public MSG_QX_GAME_DATA_USERINFO_R _msg_qx_game_data_userinfo_r = new();
    public void ReceiveGameDataUserinfo(MSG_QX_GAME_DATA_USERINFO_R answer) => _msg_qx_game_data_userinfo_r = answer;

    public MSG_QX_GAME_DATA_USER_VIPLEVEL_R _msg_qx_game_data_user_viplevel_r = new();
    public void ReceiveGameDataUserViplevel(MSG_QX_GAME_DATA_USER_VIPLEVEL_R answer) => _msg_qx_game_data_user_viplevel_r = answer;

    public MSG_QX_GAME_DATA_USER_GOLD_R _msg_qx_game_data_user_gold_r = new();
    public void ReceiveGameDataUserGold(MSG_QX_GAME_DATA_USER_GOLD_R answer) => _msg_qx_game_data_user_gold_r = answer;

    public MSG_QX_GAME_DATA_USER_DIA_R _msg_qx_game_data_user_dia_r = new();
    public void ReceiveGameDataUserDia(MSG_QX_GAME_DATA_USER_DIA_R answer) => _msg_qx_game_data_user_dia_r = answer;

    public MSG_QX_GAME_DATA_USER_AGE_R _msg_qx_game_data_user_age_r = new();
    public void ReceiveGameDataUserAge(MSG_QX_GAME_DATA_USER_AGE_R answer) => _msg_qx_game_data_user_age_r = answer;
}
