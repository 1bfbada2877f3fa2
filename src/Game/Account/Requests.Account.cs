using static Saltwing.Game.ReceiveMsg;

namespace Saltwing.Game;

/// <summary>Requests about the player's name, money and public profile.</summary>
public static partial class Requests
{
    [On(SEND_GET_RANDOM_NICKNAME)]
    public static void NetSendGetRandomNickname() => BasicGameProxy.Instance.SendGameUserRandNick();

    public static void NetSendCreateRole(int serverId, int langId, string nick, string device) =>
        BasicGameProxy.Instance.SendGameUserCreateRole(new() { nSId = serverId, nLangId = langId, strNick = nick, strDevice = device });

    /// <summary>Sends the name as typed, because only the server checks names.</summary>
    public static void NetSendChangeNick(string nick) => BasicGameProxy.Instance.SendGameUserModifyNick(new() { strNick = nick });

    /// <summary>Tells the server that the game is still connected.</summary>
    [On(SEND_GAME_PING)]
    public static void NetSendGamePing(int ping) => BasicGameProxy.Instance.SendGamePing(new() { nPing = ping });

    [On(SEND_GAME_GET_USERINFO)]
    public static void NetSendGetUserInfo(int userId) => BasicGameProxy.Instance.SendGameGetUserinfo(new() { nObjId = userId });

    public static void NetSendGetWebKey() => Send(new MSG_QX_GAME_GET_WEB_KEY());

    public static void NetSendShowAds(int adId) => Send(new MSG_QX_GAME_LOOK_AVI { nAviId = adId });

    /// <summary>Adds gold and diamonds. Servers accept this from developers only. Nothing in the game calls it.</summary>
    public static void NetRechargeTest(long gold, long diamonds) =>
        BasicGameProxy.Instance.SendGameUserModifyGoldDia(new() { llGold = gold, llDia = diamonds });
}
