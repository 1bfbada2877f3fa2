using static Saltwing.Game.ReceiveMsg;

namespace Saltwing.Game;

/// <summary>The player's name and purse, and what others see of him.</summary>
public static partial class Requests
{
    [On(SEND_GET_RANDOM_NICKNAME)]
    public static void NetSendGetRandomNickname() => BasicGameProxy.Instance.SendGameUserRandNick();

    public static void NetSendCreateRole(int serverId, int langId, string nick, string device) =>
        BasicGameProxy.Instance.SendGameUserCreateRole(new() { nSId = serverId, nLangId = langId, strNick = nick, strDevice = device });

    /// <summary>As it was typed: the server alone judges names.</summary>
    public static void NetSendChangeNick(string nick) => BasicGameProxy.Instance.SendGameUserModifyNick(new() { strNick = nick });

    /// <summary>The server goes by this that the game is still there.</summary>
    [On(SEND_GAME_PING)]
    public static void NetSendGamePing(int ping) => BasicGameProxy.Instance.SendGamePing(new() { nPing = ping });

    [On(SEND_GAME_GET_USERINFO)]
    public static void NetSendGetUserInfo(int userId) => BasicGameProxy.Instance.SendGameGetUserinfo(new() { nObjId = userId });

    public static void NetSendGetWebKey() => Send(new MSG_QX_GAME_GET_WEB_KEY());

    public static void NetSendShowAds(int adId) => Send(new MSG_QX_GAME_LOOK_AVI { nAviId = adId });

    /// <summary>Servers fulfil it for developers only.</summary>
    public static void NetRechargeTest(long gold, long diamonds) =>
        BasicGameProxy.Instance.SendGameUserModifyGoldDia(new() { llGold = gold, llDia = diamonds });
}
