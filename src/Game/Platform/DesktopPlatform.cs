using System.Diagnostics;
using System.Security.Cryptography;

namespace Saltwing.Game;

/// <summary>What a desktop can do for the game. It has an account for the player, and says so when it has no shop, no
/// videos or no browser.</summary>
public sealed class DesktopPlatform
{
    const int SecretLetters = 64;
    const string SecretFile = "account.json";

    /// <summary>Lets the program begin the game anew when this one has ended.</summary>
    public Action Restart { get; set; } = static () => { };

    /// <summary>Shows a web page.</summary>
    public Action<string> Browse { get; set; } = OpenBrowser;

    /// <summary>The key to the player's account on every server: long, random, and known to this profile alone. It has a file of its own, for people
    /// edit their settings, and delete them when something is wrong.</summary>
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

    /// <summary>The address is one argument of the program that opens it; no shell reads it.</summary>
    static void OpenBrowser(string address)
    {
        using Process? opened = Process.Start(OperatingSystem.IsWindows()
            ? new ProcessStartInfo(address) { UseShellExecute = true }
            : new ProcessStartInfo(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [address]));
    }
}
