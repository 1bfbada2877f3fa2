using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Window;

namespace Saltwing;

/// <summary>Stores the window's size, so that it opens as the player has left it.</summary>
static class LastWindow
{
    public static WindowOptions Read()
    {
        var usual = new WindowOptions { Maximised = Settings.WindowMaximised.Value };
        return Options.SizeOf(Settings.WindowSize.Value) is var (width, height) ? usual with { Width = width, Height = height } : usual;
    }

    /// <summary>Stores size and state of the window. The size of a maximised window is not stored, so that it can be restored to its former size.</summary>
    public static void Keep(GameWindow window)
    {
        // some systems report a size of zero for a minimised window
        if (World.Current.Away)
            return;
        if (!window.IsMaximised)
            Keep(window.Size);
        Settings.WindowMaximised.Value = window.IsMaximised;
    }

    public static void Keep((int Width, int Height) size) =>
        (Settings.WindowSize.Value, Settings.WindowMaximised.Value) = ($"{size.Width}x{size.Height}", false);
}
