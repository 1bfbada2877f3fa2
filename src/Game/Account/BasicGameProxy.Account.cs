namespace Saltwing.Game;

/// <summary>The account itself: names, level, heartbeat, and being thrown out.</summary>
public sealed partial class BasicGameProxy
{
    /// <summary>A new level that no screen has celebrated yet.</summary>
    public bool isLevelUp;

    /// <summary>Level and experience before the last change.</summary>
    public int lastLv = -1, lastExp = -1;

    public void SendCheckNick(string name) => TcpManager.SendMsg(new MSG_QX_GAME_USER_CHECK_NICK { strNick = name });

    /// <summary>Tells the server what the player does, for its statistics.</summary>
    public void SendLogEvent(LogType type, string detail) =>
        TcpManager.SendMsg(new MSG_QX_GAME_LOG_EVENT_R { nEId = (int)type, strEData = detail });

    public void ReceiveGameUserCheckNick(MSG_QX_GAME_USER_CHECK_NICK_R answer)
    {
        if (Answering.Tell(answer))
            Answering.Post(ReceiveMsg.RECEIVE_FIRSTRENAME_SUCCESS);
    }

    public void ReceiveGamePing(MSG_QX_GAME_PING_R answer) => Requests.NetSendGamePing(answer.nPing);

    public void ReceiveGameDataUserLevel(MSG_QX_GAME_DATA_USER_LEVEL_R answer)
    {
        BasicPlayerInfo player = GameDataManager.basicPlayerInfo;
        // one that nobody has celebrated yet stays, whatever else is told
        if (!isLevelUp)
            (lastLv, lastExp) = (player.nLevel, player.nExp);
        isLevelUp |= player.nLevel < answer.nLevel;
        AnnounceGoods(player.nLevel, answer.nLevel);
        (player.nLevel, player.nExp) = (answer.nLevel, answer.nExp);
        Messenger.BroadcastEvent(Constant.Msg_RefreshPlayerInfo);
        Celebrations.ShowNext();
    }

    public void ReceiveGameDataUserIcon(MSG_QX_GAME_DATA_USER_ICON_R answer)
    {
        GameDataManager.basicPlayerInfo.nIconId = Digits.Of(answer.nIconId);
        Messenger.BroadcastEvent(Constant.Msg_RefreshPlayerInfo);
    }

    public void ReceiveGameDataForce(MSG_QX_GAME_DATA_FORCE_R answer)
    {
        forceData = answer;
        Answering.Post(MSG_FORCE);
    }

    /// <summary>No ban: the player may come back at once, only not this second.</summary>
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
}
