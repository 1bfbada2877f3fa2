/*
 * Chooses a way to keep the display on for each operating system. OfSystem creates the object,
 * Keep takes the wish each frame and passes on its changes, and Ask carries them out with native
 * calls. X11Awake replaces Keep, because it has to repeat its request.
 */
using System.Runtime.InteropServices;

namespace Saltwing.Window;

/// <summary>Prevents the system from switching off the screen while the player uses a gamepad, which does not count as activity.</summary>
abstract class StayAwake
{
    bool on;

    /// <summary>Returns the implementation for this system, or null when there is none.</summary>
    public static StayAwake? OfSystem()
    {
        try
        {
            if (OperatingSystem.IsWindows())
                return new WindowsAwake();
            if (OperatingSystem.IsMacOS())
                return new MacAwake();
            // Under Linux the desktop's service comes first; X11Awake serves when Find returns
            // null.
            return OperatingSystem.IsLinux() ? (StayAwake?)DesktopAwake.Find() ?? new X11Awake() : null;
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
        {
            return null;
        }
    }

    /// <summary>Switches the request on or off. Called once per frame.</summary>
    public virtual void Keep(bool awake)
    {
        if (on == awake)
            return;
        // Set before Ask, so a request that fails is not repeated each frame.
        on = awake;
        Ask(awake);
    }

    protected abstract void Ask(bool awake);
}

sealed partial class WindowsAwake : StayAwake
{
    const uint Continuous = 0x80000000, Display = 2;

    /// <summary>
    /// Continuous makes the state last until the next call, so sending it alone drops the Display
    /// request. Windows keeps the state per thread, so both calls must come from the same one.
    /// </summary>
    protected override void Ask(bool awake) => SetThreadExecutionState(awake ? Continuous | Display : Continuous);

    [LibraryImport("kernel32")]
    private static partial uint SetThreadExecutionState(uint flags);
}

sealed partial class MacAwake : StayAwake
{
    const string Foundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation", Kit = "/System/Library/Frameworks/IOKit.framework/IOKit";
    const uint Utf8 = 0x08000100, LevelOn = 255;

    /// <summary>
    /// Identifies the request to IOKit, so that it can be released later.
    /// </summary>
    uint assertion;

    protected override void Ask(bool awake)
    {
        if (!awake)
        {
            IOPMAssertionRelease(assertion);
            return;
        }
        nint kind = CFStringCreateWithCString(0, "PreventUserIdleDisplaySleep", Utf8), name = CFStringCreateWithCString(0, "Saltwing", Utf8);
        IOPMAssertionCreateWithName(kind, LevelOn, name, out assertion);
        // Strings from a Create function belong to the caller, so they must be released here.
        CFRelease(kind);
        CFRelease(name);
    }

    [LibraryImport(Foundation, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint CFStringCreateWithCString(nint allocator, string text, uint encoding);

    [LibraryImport(Foundation)]
    private static partial void CFRelease(nint thing);

    [LibraryImport(Kit)]
    private static partial int IOPMAssertionCreateWithName(nint kind, uint level, nint name, out uint assertion);

    [LibraryImport(Kit)]
    private static partial int IOPMAssertionRelease(uint assertion);
}
