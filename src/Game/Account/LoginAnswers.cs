using static Saltwing.Game.Answering;
using Entry = qxmsg.MSG_QX_GAME_USER_LOGIN_R._ERR;

namespace Saltwing.Game;

/// <summary>Answers to the two steps of a login: login server, then game server.</summary>
public static class LoginAnswers
{
    /// <summary>Seconds until a refused login is tried again.</summary>
    internal const double RefusedPause = 5;

    public static void NetReceiveLogin(MSG_QX_LOGIN_USER_OPENID_R answer)
    {
        if (Tell(answer))
            Post(ReceiveMsg.RECEIVE_CONNECT_LOGIN, answer);
        else
            TcpManager.Instance.LogInAfter(RefusedPause);
    }

    public static void NetReceiveConnectGame(MSG_QX_GAME_USER_LOGIN_R answer)
    {
        BasicPlayerInfo player = GameDataManager.basicPlayerInfo;
        if (answer.nUserId != 0)
            player.nUserId = answer.nUserId;
        if (answer.nCheckId != 0)
            player.nCheckId = answer.nCheckId;
        switch (answer.e)
        {
            case Entry.SUCCEED:
                // if another version refuses the game later, the server has been replaced, and the date of the new one is unknown
                Session.Get<ServerSettings>().Date = 0;
                TcpManager.Instance.LetIn();
                Post(ReceiveMsg.RECEIVE_CONNECT_GAME);
                break;
            case Entry.USER_BEGIN_LOAD:
                GameDataManager.BeginAnew();
                break;
            // the host has gone back to accounts from before the player's first visit: the new name can wait until the lobby is there
            case Entry.USER_CREATE_ROLE when SceneMgr.isFightScene || IsLobbyLoading:
                TcpManager.Instance.LogInAfter(RefusedPause);
                break;
            // the account was deleted, but the answer was lost with the connection
            case Entry.USER_CREATE_ROLE when TcpManager.Instance.EndsAccount:
                AccountAnswers.NetReceiveAccountCancellation(new() { bSucceed = 1 });
                break;
            case Entry.USER_CREATE_ROLE:
                TcpManager.Instance.LetInToCreateRole();
                GameDataManager.IsNewClient = true;
                // a player who has chosen his name already only waits for the answer
                if (!TcpManager.Instance.Awaits(MSG_QX_GAME_USER_CREATE_ROLE_R._MSG_QX_GAME_USER_CREATE_ROLE_R))
                    UIWindowManager.Instance.OpenWindow<CommonRenameView>();
                PlatformTool.PlatformCreateRole();
                break;
            case Entry.USER_RELOGIN:
                AskToLogIn();
                break;
            case Entry.MSG_ERR:
                // another attempt would end the same way
                TcpManager.Instance.StayAway();
                NoticeMgr.ShowInLobby(TellOfVersion);
                break;
            default:
                Tell(answer);
                TcpManager.Instance.LogInAfter(RefusedPause);
                break;
        }
    }

    /// <summary>Whether the lobby is about to open its first screen, which would cover a window that opens now.</summary>
    static bool IsLobbyLoading => GameDataManager.FirstConnectSuccessful && UIWindowManager.Instance.CurrentWindow() is LoadingWindow;

    static void TellOfVersion() => NoticeMgr.Instance.ShowNotice(I18n.Translate("login/otherVersionTitle"),
        OtherVersion(Session.Get<ServerSettings>().Date, TableSet.Current.Date), World.Current.Quit, World.Current.Quit,
        deed: "@profile/quit", refusal: "").AwaitCalm();

    /// <summary>Text that says whether the server or the game is out of date.</summary>
    internal static string OtherVersion(long server, long game) => I18n.Translate(
        server == 0 || game == 0 || server == game ? "answer/MSG_ERR" : server < game ? "login/olderServer" : "login/olderGame");

    /// <summary>Asks whether to log in again after another game has used this account. Two games that did so by themselves would throw each other out
    /// for ever. The new login loads everything again, as the other game may have changed it.</summary>
    internal static void AskToLogIn()
    {
        TcpManager.Instance.StayAway();
        NoticeMgr.ShowInLobby(Ask);

        static void Ask() => NoticeMgr.Instance.ShowNotice(I18n.Translate("login/elsewhereTitle"), I18n.Translate("login/elsewhere"),
            LogIn, World.Current.Quit, deed: "Log in", refusal: "@profile/quit").AwaitCalm();

        static void LogIn()
        {
            BroadcastMsg.Instance.RemoveEventListener(SceneMgr.EnteringLobby, Ask);
            SceneMgr.EnterReLoginScene();
        }
    }
}
