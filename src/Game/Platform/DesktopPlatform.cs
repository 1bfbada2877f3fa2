using System.Diagnostics;
using System.Security.Cryptography;

namespace Saltwing.Game;

/// <summary>Platform services on a desktop. It provides the account; shop, videos and browser may be missing, and the player is told so.</summary>
public sealed class DesktopPlatform
{
    const int SecretLetters = 64;
    const string SecretFile = "account.json";

    /// <summary>Makes the program start the game again when this run has ended.</summary>
    public Action Restart { get; set; } = static () => { };

    /// <summary>Shows a web page.</summary>
    public Action<string> Browse { get; set; } = OpenBrowser;

    /// <summary>The key to the player's account on every server: long, random and stored in this profile only. It has a file of its own, because
    /// players edit their settings, or delete them when something is wrong.</summary>
    public static string AccountSecret()
    {
        SettingsStore safe = World.Current.Settings.Beside(SecretFile);
        string secret = safe.GetText(Settings.AccountId.Key, Settings.AccountId.Value);
        if (secret.Length == 0)
            secret = RandomNumberGenerator.GetHexString(SecretLetters, lowercase: true);
        Settings.AccountId.Value = secret;
        safe.Set(Settings.AccountId.Key, secret);
        safe.Save();
        return secret;
    }

    /// <summary>Opens a web page. The address is passed as one argument, not through a shell.</summary>
    static void OpenBrowser(string address)
    {
        using Process? opened = Process.Start(OperatingSystem.IsWindows()
            ? new ProcessStartInfo(address) { UseShellExecute = true }
            : new ProcessStartInfo(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [address]));
    }
}
