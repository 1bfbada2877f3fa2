using System.Diagnostics;
using System.Security.Cryptography;

namespace Saltwing.Game;

/// <summary>What a desktop can do for the game. It has an account for the player, and says so when it has no shop, no
/// videos or no browser.</summary>
public sealed class DesktopPlatform
{
    const int SecretLetters = 64;

    /// <summary>Lets the program begin the game anew when this one has ended.</summary>
    public Action Restart { get; set; } = static () => { };

    /// <summary>Shows a web page.</summary>
    public Action<string> Browse { get; set; } = OpenBrowser;

    /// <summary>The key to the player's account on every server: long, random, and known to nobody but this profile.</summary>
    public static string AccountSecret()
    {
        SettingsStore settings = World.Current.Settings;
        if (!settings.Has(SettingsKeys.AccountId))
            settings.Set(SettingsKeys.AccountId, RandomNumberGenerator.GetHexString(SecretLetters, lowercase: true));
        return settings.GetText(SettingsKeys.AccountId);
    }

    /// <summary>The address is one argument of the program that opens it; no shell reads it.</summary>
    static void OpenBrowser(string address)
    {
        using Process? opened = Process.Start(OperatingSystem.IsWindows()
            ? new ProcessStartInfo(address) { UseShellExecute = true }
            : new ProcessStartInfo(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [address]));
    }
}
