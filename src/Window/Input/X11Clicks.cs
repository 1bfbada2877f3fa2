/*
 * Open connects to the X server, asks the XInput 2 extension for raw button presses and returns
 * null where either is unavailable. Take then empties the event queue of that connection,
 * translates each press through the user's button order and counts it in the caller's span. The
 * instance owns the connection until Dispose closes it.
 */
using System.Runtime.InteropServices;

namespace Saltwing.Window;

/// <summary>Counts clicks under X11 through a second connection, because Raylib does not share its own.</summary>
sealed unsafe partial class X11Clicks : Clicks
{
    const string X = "libX11.so.6", Xi = "libXi.so.6";
    const int GenericEvent = 35, RawButtonPress = 15, AllMasterDevices = 1;

    /// <summary>The XEvent structure, with the size of its longest variant.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    struct Event
    {
        /// <summary>
        /// The offsets here and in RawEvent are those for 64-bit longs and pointers. Data can only
        /// be read between XGetEventData and XFreeEventData.
        /// </summary>
        [FieldOffset(0)] public int Type;
        [FieldOffset(32)] public int Extension;
        [FieldOffset(36)] public int Kind;
        [FieldOffset(48)] public RawEvent* Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    struct RawEvent
    {
        [FieldOffset(56)] public int Detail;
    }

    [StructLayout(LayoutKind.Sequential)]
    struct EventMask
    {
        public int Device, Length;
        public byte* Bits;
    }

    readonly nint screen;
    readonly int extension;

    /// <summary>Button order set by the user, such as for left-handed people.</summary>
    readonly byte[] order = [1, 2, 3, 4, 5, 6, 7, 8, 9];

    /// <summary>X11 numbers of the buttons. Those in between are the wheel.</summary>
    static readonly byte[] numbers = [1, 3, 2, 8, 9];

    X11Clicks(nint screen, int extension)
    {
        this.screen = screen;
        this.extension = extension;
        // Overwrites the default order with the user's. Raw events carry the physical button, so
        // Take has to apply this order itself.
        XGetPointerMapping(screen, order, order.Length);
    }

    public static X11Clicks? Open()
    {
        nint screen = XOpenDisplay(null);
        if (screen == 0)
            return null;
        int major = 2, minor = 2;
        // The server must be told the wanted version, here 2.2, before other XInput 2 requests. A
        // result of 0 means success.
        if (!XQueryExtension(screen, "XInputExtension", out int extension, out _, out _) || XIQueryVersion(screen, ref major, ref minor) != 0)
        {
            XCloseDisplay(screen);
            return null;
        }
        byte* bits = stackalloc byte[4];
        // One bit per event type: 15 / 8 = 1 and 15 % 8 = 7, so byte 1 becomes 128.
        bits[RawButtonPress / 8] = 1 << (RawButtonPress % 8);
        var mask = new EventMask { Device = AllMasterDevices, Length = 4, Bits = bits };
        XISelectEvents(screen, XDefaultRootWindow(screen), ref mask, 1);
        // Sends the selection now; otherwise it could wait in Xlib's buffer until Take first calls
        // XPending.
        XFlush(screen);
        return new X11Clicks(screen, extension);
    }

    public override void Take(Span<int> presses)
    {
        // The counts cover only presses since the previous call. The span needs a place for each
        // of the five entries of numbers.
        presses.Clear();
        while (XPending(screen) > 0)
        {
            // Would block on an empty queue, hence the check with XPending.
            XNextEvent(screen, out Event e);
            // XGetEventData comes last, so that skipped events hold no data that needs freeing.
            if (e.Type != GenericEvent || e.Extension != extension || !XGetEventData(screen, ref e))
                continue;
            int button = e.Data->Detail - 1;
            // With the order 3, 2, 1 of a left-handed user, Detail 1 gives button 0, order[0] = 3
            // and so place 1. Wheel numbers 4 to 7 and buttons beyond the ninth give −1.
            int meant = e.Kind == RawButtonPress && button >= 0 && button < order.Length ? Array.IndexOf(numbers, order[button]) : -1;
            if (meant >= 0)
                presses[meant]++;
            // Also reached by presses that are not counted, since their data was fetched too.
            XFreeEventData(screen, ref e);
        }
    }

    public override void Dispose() => XCloseDisplay(screen);

    [LibraryImport(X, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport(X)]
    private static partial int XCloseDisplay(nint screen);

    [LibraryImport(X, StringMarshalling = StringMarshalling.Utf8)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool XQueryExtension(nint screen, string name, out int extension, out int firstEvent, out int firstError);

    [LibraryImport(X)]
    private static partial nint XDefaultRootWindow(nint screen);

    [LibraryImport(X)]
    private static partial int XGetPointerMapping(nint screen, [Out] byte[] order, int count);

    [LibraryImport(X)]
    private static partial int XFlush(nint screen);

    [LibraryImport(X)]
    private static partial int XPending(nint screen);

    [LibraryImport(X)]
    private static partial int XNextEvent(nint screen, out Event e);

    [LibraryImport(X)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool XGetEventData(nint screen, ref Event e);

    [LibraryImport(X)]
    private static partial void XFreeEventData(nint screen, ref Event e);

    [LibraryImport(Xi)]
    private static partial int XIQueryVersion(nint screen, ref int major, ref int minor);

    [LibraryImport(Xi)]
    private static partial int XISelectEvents(nint screen, nint window, ref EventMask mask, int count);
}
