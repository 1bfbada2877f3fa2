using static Saltwing.Game.ReceiveMsg;

namespace Saltwing.Game;

/// <summary>The player's name and purse, and what others see of him.</summary>
public static partial class Requests
{
    [On(SEND_GET_RANDOM_NICKNAME)]
    public static void NetSendGetRandomNickname() => Send(new MSG_QX_GAME_USER_RAND_NICK());

    public static void NetSendCreateRole(int serverId, int langId, string nick, string device) =>
        Send(new MSG_QX_GAME_USER_CREATE_ROLE { nSId = serverId, nLangId = langId, strNick = nick, strDevice = device });

    /// <summary>As it was typed: the server alone judges names.</summary>
    public static void NetSendChangeNick(string nick) => Send(new MSG_QX_GAME_USER_MODIFY_NICK { strNick = nick });

    [On(SEND_GAME_GET_USERINFO)]
    public static void NetSendGetUserInfo(int userId) => Send(new MSG_QX_GAME_GET_USERINFO { nObjId = userId });

    public static void NetSendGetWebKey() => Send(new MSG_QX_GAME_GET_WEB_KEY());

    public static void NetSendShowAds(int adId) => Send(new MSG_QX_GAME_LOOK_AVI { nAviId = adId });

    /// <summary>Servers fulfil it for developers only.</summary>
    public static void NetRechargeTest(long gold, long diamonds) =>
        Send(new MSG_QX_GAME_USER_MODIFY_GOLD_DIA { llGold = gold, llDia = diamonds });
}
