namespace Saltwing.Game;

/// <summary>Names of the shop's categories, addresses of common pictures and of the servers.</summary>
public static class Constants
{
    // Nothing in the game uses these names.
    public const string SHOP_TYPE_PLANE = "飞机";
    public const string SHOP_TYPE_MISSILE = "导弹";
    public const string SHOP_TYPE_CANNON = "机炮";
    public const string SHOP_TYPE_SKIN = "皮肤";
    public const string SHOP_TYPE_CHIP = "芯片";
    public const string SHOP_PLANE_EXP = "经验卡";
    public const string SHOP_TYPE_REFIT = "改造图纸";

    public const string BASIC_PATH = "ui://Basics/";
    public const string DEFAULT_PLANE_ICON = "ui://Basics/plane_icon";

    static ServerSettings Servers => Session.Get<ServerSettings>();

    // Nothing in the game uses these three.
    public static string SERVER_IP_CONFIG => Servers.RoomHost;
    public static int SERVER_IP_PORT => Servers.LoginPort;
    public static string phpAppid => Servers.WebAppId;

    public static string loginServerGetUrl => Servers.ListAddress + "/loginServer?channel={0}";
    public static string phpKey => Servers.WebKey;
    public static string DoubleRechargeInfoUrl => Servers.PromotionAddress;

    /// <summary>The list of login servers for the player's channel.</summary>
    public static string GetLoginServerUrl() =>
        string.Format(CultureInfo.InvariantCulture, loginServerGetUrl, GameDataManager.basicPlayerInfo.nSId);
}
