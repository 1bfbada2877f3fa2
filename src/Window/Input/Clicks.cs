using System.Runtime.InteropServices;

namespace Saltwing.Window;

/// <summary>Counts mouse clicks with the help of the system. Raylib only reports the buttons that are down at the start of a frame, so it misses taps
/// on a touchpad and clicks during a slow frame.</summary>
abstract class Clicks : IDisposable
{
    public const int Buttons = 5;

    /// <summary>Returns the number of presses since the last call, in any window, for the left, right and middle button and the two side buttons.</summary>
    public abstract void Take(Span<int> presses);

    public virtual void Dispose() { }

    /// <summary>Returns the implementation for this system. Null when it has none; clicks shorter than a frame are then missed.</summary>
    public static Clicks? OfSystem()
    {
        try
        {
            return OperatingSystem.IsLinux() ? X11Clicks.Open()
                : OperatingSystem.IsWindows() ? new WindowsClicks()
                : OperatingSystem.IsMacOS() ? new MacClicks()
                : null;
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
        {
            return null;
        }
    }
}

sealed partial class WindowsClicks : Clicks
{
    const int SwappedButtons = 23;

    /// <summary>Virtual key codes of the buttons.</summary>
    static readonly int[] keys = [1, 2, 4, 5, 6];

    public override void Take(Span<int> presses)
    {
        // the lowest bit is set when the button was pressed since the last call
        for (int i = 0; i < Buttons; i++)
            presses[i] = GetAsyncKeyState(keys[i]) & 1;
        if (GetSystemMetrics(SwappedButtons) != 0)
            (presses[0], presses[1]) = (presses[1], presses[0]);
    }

    [LibraryImport("user32")]
    private static partial short GetAsyncKeyState(int key);

    [LibraryImport("user32")]
    private static partial int GetSystemMetrics(int index);
}

sealed partial class MacClicks : Clicks
{
    const int CombinedSession = 0;

    /// <summary>Event types for the left and right button. The system counts all other buttons as one.</summary>
    static readonly uint[] events = [1, 3];

    readonly uint[] before = [.. events.Select(e => CGEventSourceCounterForEventType(CombinedSession, e))];

    public override void Take(Span<int> presses)
    {
        for (int i = 0; i < events.Length; i++)
        {
            uint now = CGEventSourceCounterForEventType(CombinedSession, events[i]);
            presses[i] = (int)(now - before[i]);
            before[i] = now;
        }
    }

    [LibraryImport("/System/Library/Frameworks/CoreGraphics.framework/CoreGraphics")]
    private static partial uint CGEventSourceCounterForEventType(int source, uint kind);
}
