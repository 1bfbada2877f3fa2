/*
 * Stir reports user activity through the native call of the current platform, at most once in 30
 * seconds however often it is called. Windows needs no state for that. macOS reuses one string and
 * one activity number, and Linux one X connection, which opens on first use and is closed by
 * Dispose.
 */
using System.Runtime.InteropServices;

namespace Saltwing.Window;

/// <summary>Screens go dark when neither mouse nor keyboard moves for minutes. Gamepads do not count for them, so whoever flies with
/// one has it told to the system.</summary>
sealed partial class Wakefulness : IDisposable
{
    const string X = "libX11.so.6", Kernel = "kernel32", Power = "/System/Library/Frameworks/IOKit.framework/IOKit",
        Foundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";

    /// <summary>Shorter than any screen waits.</summary>
    const long MillisecondsBetween = 30_000;

    /// <summary>
    /// Without the continuous flag, DisplayRequired only restarts the idle timer once, which is why
    /// Stir has to repeat it.
    /// </summary>
    const uint DisplayRequired = 2, Utf8 = 0x08000100;

    nint screen, reason;
    /// <summary>
    /// Passed by reference, so that the system stores its number here and later calls renew the
    /// same activity.
    /// </summary>
    uint activity;
    long next;

    /// <summary>Somebody is there.</summary>
    public void Stir()
    {
        if (Environment.TickCount64 < next)
            return;
        // Set before the native calls, so a failed attempt, such as one without an X server, also
        // waits 30 seconds for the next.
        next = Environment.TickCount64 + MillisecondsBetween;
        if (OperatingSystem.IsWindows())
            _ = SetThreadExecutionState(DisplayRequired);
        else if (OperatingSystem.IsMacOS())
            _ = IOPMAssertionDeclareUserActivity(reason == 0 ? reason = CFStringCreateWithCString(0, "Saltwing", Utf8) : reason, 0, ref activity);
        else if (OperatingSystem.IsLinux() && (screen != 0 || (screen = XOpenDisplay(null)) != 0))
            _ = XResetScreenSaver(screen) + XFlush(screen);
    }

    public void Dispose()
    {
        if (screen != 0)
            _ = XCloseDisplay(screen);
        // Keeps a second Dispose from closing the same connection again.
        screen = 0;
    }

    [LibraryImport(Kernel)]
    private static partial uint SetThreadExecutionState(uint state);

    [LibraryImport(Foundation, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint CFStringCreateWithCString(nint allocator, string text, uint encoding);

    [LibraryImport(Power)]
    private static partial int IOPMAssertionDeclareUserActivity(nint name, int kind, ref uint activity);

    [LibraryImport(X, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport(X)]
    private static partial int XResetScreenSaver(nint screen);

    [LibraryImport(X)]
    private static partial int XFlush(nint screen);

    [LibraryImport(X)]
    private static partial int XCloseDisplay(nint screen);
}
