using System.Runtime.InteropServices;

namespace Saltwing.Game;

/// <summary>The language in which the player's desktop speaks. Asked of the system itself: the program runs without
/// the culture data of the platform.</summary>
public static partial class DesktopLanguage
{
    const int PrimaryLanguage = 0x3FF, Chinese = 0x04;

    /// <summary>What the player has set, which goes before what the desktop speaks.</summary>
    public static Language? Chosen(SettingsStore settings) =>
        Enum.TryParse(settings.GetText(SettingsKeys.Language), out Language chosen) ? chosen : null;

    public static Language Read() => IsChinese() ? Language.zhCN : Language.enUS;

    static bool IsChinese()
    {
        if (OperatingSystem.IsWindows())
            return (GetUserDefaultUILanguage() & PrimaryLanguage) == Chinese;
        foreach (string name in (string[])["LC_ALL", "LC_MESSAGES", "LANG"])
        {
            if (Environment.GetEnvironmentVariable(name) is { Length: > 0 } value)
                return value.StartsWith("zh", StringComparison.OrdinalIgnoreCase);
        }
        return false;
    }

    [LibraryImport("kernel32")]
    private static partial ushort GetUserDefaultUILanguage();
}
