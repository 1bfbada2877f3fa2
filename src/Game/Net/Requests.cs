namespace Saltwing.Game;

/// <summary>All requests to the game's servers, one method each. They return at once; the answer goes to
/// the proxies and to the listeners of its event.</summary>
public static partial class Requests
{
    static void Send(BasicMsgStruct message) => TcpManager.SendMsg(message);

    /// <param name="server">the server's name if it is not the player's own: it gets a secret derived for it, never the original</param>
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
