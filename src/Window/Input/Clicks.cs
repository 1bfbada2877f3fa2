using System.Runtime.InteropServices;

namespace Saltwing.Window;

/// <summary>The library tells which mouse buttons are down when a picture begins. A tap on a touchpad, or any click
/// while a picture takes long, is over by then; the system has counted it all the same.</summary>
abstract class Clicks : IDisposable
{
    public const int Buttons = 5;

    /// <summary>Presses of the left, right and middle button and the two below the thumb since the last call, in any
    /// window.</summary>
    public abstract void Take(Span<int> presses);

    public virtual void Dispose() { }

    /// <summary>Null where the system does not count them: then only clicks are missed that are shorter than a picture.</summary>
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

    /// <summary>The system's numbers for the buttons.</summary>
    static readonly int[] keys = [1, 2, 4, 5, 6];

    public override void Take(Span<int> presses)
    {
        // the lowest bit: pressed since the last question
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

    /// <summary>The system's numbers for the left and the right button that go down; it counts all others as one.</summary>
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
