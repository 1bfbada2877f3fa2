using static Saltwing.Game.Answering;

namespace Saltwing.Game;

/// <summary>Handles answers about the player's name, money and account.</summary>
public static class AccountAnswers
{
    public static void NetReceiceGetRandomNickname(MSG_QX_GAME_USER_RAND_NICK_R answer)
    {
        if (Tell(answer))
            Post(ReceiveMsg.RECEIVE_GET_RANDOM_NICKNAME, answer.strNick);
    }

    public static void NetReceiveCreateRole(MSG_QX_GAME_USER_CREATE_ROLE_R answer)
    {
        if (Tell(answer))
            Post(ReceiveMsg.RECEIVE_CREATEROLE_SUCCESS);
        else
            UIWindowManager.Instance.OpenWindow<CommonRenameView>();
    }

    public static void NetReceiveChangeNick(MSG_QX_GAME_USER_MODIFY_NICK_R answer)
    {
        if (!Tell(answer))
            return;
        GameDataManager.basicPlayerInfo.strNick = answer.strNick;
        Messenger.BroadcastEvent(Constant.Msg_RefreshPlayerInfo);
        Post(ReceiveMsg.REFESH_NICK, answer.strNick);
        Post(ReceiveMsg.CLOSE_RENAME);
    }

    /// <summary>The server closes the connection next. The client must not log in again by itself, because that would throw out the other game.</summary>
    public static void NetReceiveGameUserDisconnect(MSG_QX_GAME_USER_DISCONNECT_R answer)
    {
        Post(ReceiveMsg.RECEIVE_GAME_USER_DISCONNECT);
        LoginAnswers.AskToLogIn();
    }

    public static void NetReceiveAccountCancellation(MSG_QX_GAME_LOGOFF_ROLE_R answer)
    {
        if (!TcpManager.Instance.EndsAccount)
            return;
        TcpManager.Instance.EndsAccount = false;
        if (answer.bSucceed != 1)
        {
            NoticeMgr.Instance.ShowTip(I18n.Translate("login/notDeleted", answer.bSucceed));
            return;
        }
        ForgetAccount();
        // another login would begin a new account
        TcpManager.Instance.StayAway();
        NoticeMgr.Instance.ShowConfirmTip(I18n.Translate("login/deletedTitle"), I18n.Translate("login/deleted"), World.Current.Quit);
    }

    /// <summary>Clears the deleted account's reports, and on the player's own server also hints and lessons. The secret stays,
    /// because the accounts on other servers use it.</summary>
    static void ForgetAccount()
    {
        TcpManager.Reports.Forget();
        if (!Session.Get<ServerSettings>().IsElsewhere)
            World.Current.Settings.DeleteAll(except: Settings.OutlivesAccount);
    }

    public static void NetReceiveBaseRoleInfo(MSG_QX_GAME_DATA_USERINFO_R answer) =>
        Post(ReceiveMsg.RECEIVE_BASE_ROLE_INFO, answer);

    public static void NetReceiveGoldChange(MSG_QX_GAME_DATA_USER_GOLD_R answer) =>
        Post(ReceiveMsg.RECEIVE_GOLD_CHANGE, answer);

    public static void NetReceiveChangeDiamond(MSG_QX_GAME_DATA_USER_DIA_R answer) =>
        Post(ReceiveMsg.RECEIVE_DIAMOND_CHANGE, answer);

    public static void NetReceiveUserAge(MSG_QX_GAME_DATA_USER_AGE_R answer) => Post(ReceiveMsg.RECEIVE_USER_AGE, answer);

    public static void NetReceiveGetWebKey(MSG_QX_GAME_GET_WEB_KEY_R answer)
    {
        GameDataManager.nKeyId = answer.nKeyId;
        GameDataManager.nGameId = answer.nGameId;
        Post(ReceiveMsg.OPEN_PAIMAI_FUNCTION);
    }
}
