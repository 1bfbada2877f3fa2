namespace Saltwing.Game;

/// <summary>Everything that the game asks of its servers, one method a request. They return at once; the answer comes
/// to the proxies and to the listeners of its event.</summary>
public static partial class Requests
{
    static void Send(BasicMsgStruct message) => TcpManager.SendMsg(message);

    /// <param name="server">who is asked, when that is not the player's own server: the secret itself stays here</param>
    public static void NetSendLogin(string secret, string? server = null) => TcpManager.Instance.SendToLogin(
        new MSG_QX_LOGIN_USER_OPENID { strOpenId = server is null ? secret : ServerIdentity.SecretFor(server, secret) });

    public static void NetSendConnectGame()
    {
        BasicPlayerInfo player = GameDataManager.basicPlayerInfo;
        TcpManager.Instance.SendToGame(new MSG_QX_GAME_USER_LOGIN
        {
            nUserId = player.nUserId,
            nCheckId = player.nCheckId,
            nVersion = player.nVersion,
            nSId = player.nSId,
            nLangId = player.nLangId,
            nAge = player.nAge,
        });
    }

    /// <summary>Deletes the account for good.</summary>
    public static void NetSendAccountCancellation()
    {
        TcpManager.Instance.EndsAccount = true;
        Send(new MSG_QX_GAME_LOGOFF_ROLE());
    }
}
