using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Saltwing.Window;

/// <summary>Shows the reason why the game cannot continue, in a message box when the game was not started from a terminal.</summary>
public static partial class LastWords
{
    const uint Error = 0x10;

    /// <summary>True while a script plays, when there is no player to close a message.</summary>
    public static bool Unseen { get; set; }

    static bool HasConsole =>
        OperatingSystem.IsWindows() ? GetConsoleWindow() != 0 : !Console.IsErrorRedirected || Environment.GetEnvironmentVariable("TERM") is not null;

    public static void Say(string reason)
    {
        Console.Error.WriteLine(reason);
        if (Unseen || HasConsole)
            return;
        if (OperatingSystem.IsWindows())
            MessageBoxW(0, reason, "Saltwing", Error);
        else if (OperatingSystem.IsMacOS())
            Show("osascript", "-e", "on run words", "-e", "display alert \"Saltwing\" message (item 1 of words)", "-e", "end run", reason);
        else
            _ = Show("zenity", "--error", "--no-markup", "--title=Saltwing", "--text=" + reason)
                || Show("kdialog", "--title", "Saltwing", "--error", reason) || Show("xmessage", reason);
    }

    /// <returns>false when this desktop does not have the program</returns>
    static bool Show(string program, params string[] words)
    {
        try
        {
            Process.Start(program, words).Dispose();
            return true;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }

    [LibraryImport("kernel32")]
    private static partial nint GetConsoleWindow();

    [LibraryImport("user32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBoxW(nint owner, string text, string title, uint kind);
}
