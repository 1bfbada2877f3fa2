using System.Net;
using System.Net.Sockets;

namespace Saltwing.Game;

/// <summary>Public keys of friends' servers. The key of the first visit is remembered; if it differs later, the player is asked,
/// because a stranger may have replaced the server.</summary>
public static class KnownServers
{
    const int LettersShown = 16;

    static ServerSettings Servers => Session.Get<ServerSettings>();

    static Setting<string> Known => Settings.ServerKey.Of(Servers.Name);

    /// <summary>A check of the server's key, or null for the player's own server, which needs no encryption.</summary>
    public static Func<string, bool>? Guard()
    {
        string known = Known.Value;
        return Servers.IsElsewhere ? identity => known.Length == 0 || known == identity : null;
    }

    public static bool IsAnother(string? identity) => identity is not null && Known.Value.Length > 0 && Known.Value != identity;

    public static string? Remember(string? identity)
    {
        if (identity is not null)
            Known.Value = identity;
        return identity;
    }

    public static void Ask(string identity, Callback goOn) => NoticeMgr.Instance.ShowNotice(
        I18n.Translate("start/otherKeyTitle"),
        I18n.Translate("start/otherKey", Servers.Name, identity[..LettersShown]),
        () =>
        {
            Remember(identity);
            goOn();
        },
        World.Current.Quit,
        deed: "Continue",
        refusal: "@profile/quit").AwaitCalm();

    /// <summary>Whether the host is an address of a private network.</summary>
    public static bool IsInner(string? host)
    {
        if (!IPAddress.TryParse(host, out IPAddress? address))
            return false;
        byte[] bytes = address.GetAddressBytes();
        return IPAddress.IsLoopback(address) || (address.AddressFamily == AddressFamily.InterNetworkV6
            ? address.IsIPv6LinkLocal || address.IsIPv6UniqueLocal
            : bytes[0] == 10 || (bytes[0], bytes[1]) is (192, 168) or (169, 254) or (172, >= 16 and <= 31) or (100, >= 64 and <= 127));
    }
}
