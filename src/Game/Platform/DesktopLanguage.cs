/*
 * Chooses between Chinese and English for the game's texts. Chosen gives the player's own setting
 * or null, and Read asks the system, so a caller can fall back from one to the other. Windows is
 * asked through its API; elsewhere environment variables come first, then, on macOS, the list of
 * preferred languages. Whatever is not recognised as Chinese becomes English.
 */
using System.Runtime.InteropServices;

namespace Saltwing.Game;

/// <summary>Reads the desktop's language from the system, because the program runs without the platform's culture data.</summary>
public static partial class DesktopLanguage
{
    /// <summary>
    /// The low ten bits of a Windows language id hold the language, the rest the region: 0x0804 and
    /// 0x0404 both give 0x04, so every Chinese region matches.
    /// </summary>
    const int PrimaryLanguage = 0x3FF, Chinese = 0x04;
    const string Foundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";
    const uint Utf8 = 0x08000100;

    /// <summary>The language in the player's settings, which overrides the desktop's.</summary>
    public static Language? Chosen(SettingsStore settings) =>
        Enum.TryParse(settings.GetText(Settings.Language.Key), out Language chosen) ? chosen : null;

    public static Language Read() => IsChinese() ? Language.zhCN : Language.enUS;

    static bool IsChinese()
    {
        if (OperatingSystem.IsWindows())
            return (GetUserDefaultUILanguage() & PrimaryLanguage) == Chinese;
        // The order is the usual precedence of locale variables. The first non-empty one decides,
        // even against Chinese: LC_ALL=en_US with LANG=zh_CN gives English.
        foreach (string name in (string[])["LC_ALL", "LC_MESSAGES", "LANG"])
        {
            if (Environment.GetEnvironmentVariable(name) is { Length: > 0 } value)
                return value.StartsWith("zh", StringComparison.OrdinalIgnoreCase);
        }
        return OperatingSystem.IsMacOS() && IsChineseMac();
    }

    /// <summary>On macOS, a game that was started from the Finder has no language in its environment.</summary>
    static bool IsChineseMac()
    {
        // A Copy function hands over ownership, so the array must be released exactly once. Its
        // strings are only borrowed and must be read before that.
        nint languages = CFLocaleCopyPreferredLanguages();
        try
        {
            Span<byte> name = stackalloc byte[32];
            // The count is checked first because index 0 is invalid in an empty array. A name that
            // does not fit in 32 bytes with its terminator makes the conversion return false,
            // which means English.
            return CFArrayGetCount(languages) > 0
                && CFStringGetCString(CFArrayGetValueAtIndex(languages, 0), ref MemoryMarshal.GetReference(name), name.Length, Utf8)
                && name.StartsWith("zh"u8);
        }
        finally
        {
            CFRelease(languages);
        }
    }

    [LibraryImport("kernel32")]
    private static partial ushort GetUserDefaultUILanguage();

    [LibraryImport(Foundation)]
    private static partial nint CFLocaleCopyPreferredLanguages();

    [LibraryImport(Foundation)]
    private static partial nint CFArrayGetCount(nint array);

    [LibraryImport(Foundation)]
    private static partial nint CFArrayGetValueAtIndex(nint array, nint index);

    /// <summary>
    /// The native Boolean is one byte wide, so the result must be marshalled as U1.
    /// </summary>
    [LibraryImport(Foundation)]
    [return: MarshalAs(UnmanagedType.U1)]
    private static partial bool CFStringGetCString(nint text, ref byte buffer, nint size, uint encoding);

    [LibraryImport(Foundation)]
    private static partial void CFRelease(nint thing);
}
