/*
 * Resets the timer about every 30 seconds while the screen must stay on. Keep replaces the base
 * version, which would ask only once; when awake is false nothing is sent, and the timer simply
 * runs out.
 */
using System.Runtime.InteropServices;

namespace Saltwing.Window;

/// <summary>Keeps the screen on under X11 without a desktop, by resetting the screen saver's timer.</summary>
sealed partial class X11Awake : StayAwake
{
    const string X = "libX11.so.6";
    const int Milliseconds = 30_000;

    /// <summary>
    /// 0 when no display can be opened; Ask then only notes the time.
    /// </summary>
    readonly nint screen = XOpenDisplay(0);
    long told;

    public override void Keep(bool awake)
    {
        if (awake && Environment.TickCount64 - told > Milliseconds)
            Ask(true);
    }

    protected override void Ask(bool awake)
    {
        told = Environment.TickCount64;
        if (screen == 0)
            return;
        XResetScreenSaver(screen);
        // Xlib buffers requests, so without the flush the reset might wait unsent.
        XFlush(screen);
    }

    [LibraryImport(X)]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport(X)]
    private static partial int XResetScreenSaver(nint screen);

    [LibraryImport(X)]
    private static partial int XFlush(nint screen);
}
