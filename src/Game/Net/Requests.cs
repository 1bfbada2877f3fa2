using System.Security.Cryptography;
using System.Text;
using static Saltwing.Game.ReceiveMsg;

namespace Saltwing.Game;

/// <summary>Everything that the game asks of its servers, one method a request. They return at once; the answer comes
/// to the proxies and to the listeners of its event.</summary>
public static partial class Requests
{
    /// <summary>Spaces would let two names look alike.</summary>
    const string NotInNames = " ", Mask = "*";

    static void Send(BasicMsgStruct message) => TcpManager.SendMsg(message);

    /// <param name="server">who is asked, when that is not the player's own server: the secret itself stays here</param>
    public static void NetSendLogin(string secret, string? server = null) => TcpManager.inst.SendToLogin(server is null
        ? new MSG_QX_LOGIN_USER_OPENID { strOpenId = secret }
        : new MSG_QX_LOGIN_USER_OPENID
        {
            strOpenId = ServerIdentity.SecretFor(server, secret),
            strToken = ServerIdentity.ProofFor(server, SHA256.HashData(Encoding.UTF8.GetBytes(secret))),
        });

    public static void NetSendConnectGame()
    {
        BasicPlayerInfo player = GameDataManager.basicPlayerInfo;
        TcpManager.inst.SendToGame(new MSG_QX_GAME_USER_LOGIN
        {
            nUserId = player.nUserId,
            nCheckId = player.nCheckId,
            nVersion = player.nVersion,
            nSId = player.nSId,
            nLangId = player.nLangId,
            nAge = player.nAge,
        });
    }

    /// <summary>The server goes by this that the game is still there.</summary>
    [On(SEND_GAME_PING)]
    public static void NetSendGamePing(int ping) => TcpManager.inst.SendToGame(new MSG_QX_GAME_PING { nPing = ping });

    [On(SEND_GET_RANDOM_NICKNAME)]
    public static void NetSendGetRandomNickname() => Send(new MSG_QX_GAME_USER_RAND_NICK());

    public static void NetSendCreateRole(int serverId, int langId, string nick, string device) =>
        Send(new MSG_QX_GAME_USER_CREATE_ROLE { nSId = serverId, nLangId = langId, strNick = nick, strDevice = device });

    public static void NetSendChangeNick(string nick) => Send(new MSG_QX_GAME_USER_MODIFY_NICK
    {
        strNick = DirtyConfigMgr.GetInst().ReplaceWords(nick.Replace(NotInNames, ""), Mask),
    });

    [On(SEND_GAME_GET_USERINFO)]
    public static void NetSendGetUserInfo(int userId) => Send(new MSG_QX_GAME_GET_USERINFO { nObjId = userId });

    /// <summary>Deletes the account for good.</summary>
    public static void NetSendAccountCancellation()
    {
        TcpManager.inst.EndsAccount = true;
        Send(new MSG_QX_GAME_LOGOFF_ROLE());
    }

    public static void NetSendGetWebKey() => Send(new MSG_QX_GAME_GET_WEB_KEY());

    public static void NetSendShowAds(int adId) => Send(new MSG_QX_GAME_LOOK_AVI { nAviId = adId });

    /// <summary>Servers fulfil it for developers only.</summary>
    public static void NetRechargeTest(long gold, long diamonds) =>
        Send(new MSG_QX_GAME_USER_MODIFY_GOLD_DIA { llGold = gold, llDia = diamonds });
}
