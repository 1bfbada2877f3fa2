using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Saltwing.Journeys;

/// <summary>Controls the desktop around the game's window: the real mouse pointer, the scale, and other windows. Works on X11 only.</summary>
sealed partial class Desk
{
    const int LeftButton = 1, Replace = 0, Bytes = 8, RevertToParent = 2;

    /// <summary>X11's predefined atoms for the property with the settings of all programs, and for its type.</summary>
    const nint ResourceManager = 23, String = 31;

    readonly nint display = XOpenDisplay(null);
    nint game, other;

    public Desk()
    {
        if (display == 0)
            throw new JourneyFailure("there is no desktop whose pointer could move");
    }

    /// <summary>Sets the scale for windows that are opened from now on, in dots per inch. The default is 96.</summary>
    public void Enlarge(int dots)
    {
        byte[] text = Encoding.ASCII.GetBytes($"Xft.dpi:\t{dots}\n");
        _ = XChangeProperty(display, XDefaultRootWindow(display), ResourceManager, String, Bytes, Replace, text, text.Length);
        _ = XSync(display, 0);
    }

    /// <param name="place">in pixels, relative to the window that has the keyboard</param>
    public void Point(Vector2 place)
    {
        _ = XGetInputFocus(display, out nint window, out _);
        _ = XTranslateCoordinates(display, window, XDefaultRootWindow(display), (int)place.X, (int)place.Y, out int x, out int y, out _);
        _ = XTestFakeMotionEvent(display, -1, x, y, 0);
        _ = XSync(display, 0);
    }

    public void Press(bool down)
    {
        _ = XTestFakeButtonEvent(display, LeftButton, down ? 1 : 0, 0);
        _ = XSync(display, 0);
    }

    /// <summary>Opens another window in front of the game, which takes the keyboard.</summary>
    public void Cover()
    {
        const uint Wide = 640, High = 480;
        _ = XGetInputFocus(display, out game, out _);
        other = XCreateSimpleWindow(display, XDefaultRootWindow(display), 0, 0, Wide, High, 0, 0, 0);
        _ = XMapRaised(display, other);
        _ = XSync(display, 0);
        _ = XSetInputFocus(display, other, RevertToParent, 0);
        _ = XSync(display, 0);
    }

    public void Uncover()
    {
        _ = XDestroyWindow(display, other);
        _ = XSetInputFocus(display, game, RevertToParent, 0);
        _ = XSync(display, 0);
    }

    const string X11 = "libX11.so.6", Testing = "libXtst.so.6";

    [LibraryImport(X11, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport(X11)]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport(X11)]
    private static partial int XChangeProperty(nint display, nint window, nint property, nint type, int format, int mode, byte[] data, int count);

    [LibraryImport(X11)]
    private static partial int XSync(nint display, int discard);

    [LibraryImport(X11)]
    private static partial int XGetInputFocus(nint display, out nint window, out int revertTo);

    [LibraryImport(X11)]
    private static partial int XSetInputFocus(nint display, nint window, int revertTo, nint time);

    [LibraryImport(X11)]
    private static partial int XTranslateCoordinates(nint display, nint from, nint to, int x, int y, out int toX, out int toY, out nint child);

    [LibraryImport(X11)]
    private static partial nint XCreateSimpleWindow(nint display, nint parent, int x, int y, uint width, uint height, uint border, nint borderColour,
        nint ground);

    [LibraryImport(X11)]
    private static partial int XMapRaised(nint display, nint window);

    [LibraryImport(X11)]
    private static partial int XDestroyWindow(nint display, nint window);

    [LibraryImport(Testing)]
    private static partial int XTestFakeMotionEvent(nint display, int screen, int x, int y, nint delay);

    [LibraryImport(Testing)]
    private static partial int XTestFakeButtonEvent(nint display, uint button, int down, nint delay);
}
