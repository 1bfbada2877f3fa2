using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Window;

namespace Saltwing;

/// <summary>The window opens as the player has left it.</summary>
static class LastWindow
{
    public static WindowOptions Read()
    {
        var usual = new WindowOptions { Maximised = Settings.WindowMaximised.Value };
        return Options.SizeOf(Settings.WindowSize.Value) is var (width, height) ? usual with { Width = width, Height = height } : usual;
    }

    /// <summary>One that is as large as the screen can still be made as small as it was before.</summary>
    public static void Keep(GameWindow window)
    {
        // some systems shrink a minimised window to nothing
        if (World.Current.Away)
            return;
        if (!window.IsMaximised)
            Keep(window.Size);
        Settings.WindowMaximised.Value = window.IsMaximised;
    }

    public static void Keep((int Width, int Height) size) =>
        (Settings.WindowSize.Value, Settings.WindowMaximised.Value) = ($"{size.Width}x{size.Height}", false);
}
