using System.Runtime.InteropServices;

namespace Saltwing.Window;

/// <summary>Why the game cannot go on, where whoever started it will read it: on Windows nobody sees what a game writes.</summary>
public static partial class LastWords
{
    const uint Error = 0x10;

    public static void Say(string reason)
    {
        Console.Error.WriteLine(reason);
        if (OperatingSystem.IsWindows() && GetConsoleWindow() == 0)
            MessageBoxW(0, reason, "Saltwing", Error);
    }

    [LibraryImport("kernel32")]
    private static partial nint GetConsoleWindow();

    [LibraryImport("user32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBoxW(nint owner, string text, string title, uint kind);
}
