using System.Numerics;
using Raylib_cs;

namespace Saltwing.Window;

/// <summary>Full screen as a borderless window. It adapts when its screen is disconnected or changes its resolution, because the player could not
/// move a window without a frame.</summary>
sealed class FullScreen
{
    const int MillisecondsBetweenLooks = 500;

    (Vector2 Place, int Width, int Height) covered;
    bool hasMoved;
    long nextLook;

    /// <summary>Size of the window before it filled the screen.</summary>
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
            // Raylib puts the window in front of all others, which would hide a program that the player has switched to
            Raylib.ClearWindowState(ConfigFlags.TopmostWindow);
            if (!value && hasMoved)
                ComeBack();
            hasMoved = false;
        }
    }

    public static bool IsTooSmallFor(int width, int height) => Screen() is var screen && (width > screen.Width || height > screen.Height);

    /// <summary>Adapts to changes of the screens. Called once per frame, but only asks the system every half a second.</summary>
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

    /// <summary>Centres the window on the current screen, because its old position may be on one that is no longer connected.</summary>
    void ComeBack()
    {
        int width = Math.Min(Before.Width, covered.Width), height = Math.Min(Before.Height, covered.Height);
        Raylib.SetWindowSize(width, height);
        Raylib.SetWindowPosition((int)covered.Place.X + (covered.Width - width) / 2, (int)covered.Place.Y + (covered.Height - height) / 2);
    }

    /// <summary>Position and size of the screen that holds the centre of the window, or of the nearest one.</summary>
    static (Vector2 Place, int Width, int Height) Screen()
    {
        int screen = Raylib.GetCurrentMonitor();
        return (Raylib.GetMonitorPosition(screen), Raylib.GetMonitorWidth(screen), Raylib.GetMonitorHeight(screen));
    }
}
