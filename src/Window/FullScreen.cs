using System.Numerics;
using Raylib_cs;

namespace Saltwing.Window;

/// <summary>A window without a frame over all of a screen. The player could not pull it back by its frame when the screen is unplugged or gets
/// another resolution, so it follows.</summary>
sealed class FullScreen
{
    const int MillisecondsBetweenLooks = 500;

    (Vector2 Place, int Width, int Height) covered;
    bool hasMoved;
    long nextLook;

    /// <summary>The size of the window when it was last none of the whole screen.</summary>
    public (int Width, int Height) Before { get; private set; }

    public bool On
    {
        get => Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);
        set
        {
            if (value == On)
                return;
            covered = Screen();
            if (value)
                Before = (Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
            Raylib.ToggleBorderlessWindowed();
            // the library puts it before all others, also before the one that the player has just turned to
            Raylib.ClearWindowState(ConfigFlags.TopmostWindow);
            if (!value && hasMoved)
                ComeBack();
            hasMoved = false;
        }
    }

    public static bool IsTooSmallFor(int width, int height) => Screen() is var screen && (width > screen.Width || height > screen.Height);

    /// <summary>Once a frame; the system is asked less often.</summary>
    public void Follow()
    {
        if (!On || Environment.TickCount64 < nextLook)
            return;
        nextLook = Environment.TickCount64 + MillisecondsBetweenLooks;
        var now = Screen();
        if (now == covered)
            return;
        (covered, hasMoved) = (now, true);
        Raylib.SetWindowPosition((int)now.Place.X, (int)now.Place.Y);
        Raylib.SetWindowSize(now.Width, now.Height);
    }

    /// <summary>The place that the window had before may lie on a screen that is gone.</summary>
    void ComeBack()
    {
        int width = Math.Min(Before.Width, covered.Width), height = Math.Min(Before.Height, covered.Height);
        Raylib.SetWindowSize(width, height);
        Raylib.SetWindowPosition((int)covered.Place.X + (covered.Width - width) / 2, (int)covered.Place.Y + (covered.Height - height) / 2);
    }

    /// <summary>The one that holds the middle of the window, or lies nearest.</summary>
    static (Vector2 Place, int Width, int Height) Screen()
    {
        int screen = Raylib.GetCurrentMonitor();
        return (Raylib.GetMonitorPosition(screen), Raylib.GetMonitorWidth(screen), Raylib.GetMonitorHeight(screen));
    }
}
