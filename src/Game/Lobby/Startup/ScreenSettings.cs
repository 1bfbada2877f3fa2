using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>How the player wants the picture: how much of it is drawn, and on how much of the screen.</summary>
public static class ScreenSettings
{
    /// <summary>Wider screens get a 3D picture of fewer pixels; the interface stays as fine as the screen.</summary>
    const int WidestFull = 3000;

    static SettingsStore Store => World.Current.Settings;

    /// <summary>Less detail, for slow machines. Until the player chooses, whoever started the game has chosen.</summary>
    public static bool Simple
    {
        get => Store.GetInt(SettingsKeys.SimplePicture, World.Current.View.Quality.Name == Quality.Low.Name ? 1 : 0) == 1;
        set
        {
            Store.Set(SettingsKeys.SimplePicture, value ? 1 : 0);
            Apply();
        }
    }

    public static bool FullScreen
    {
        get => Store.GetInt(SettingsKeys.FullScreen, World.Current.View.FullScreen ? 1 : 0) == 1;
        set
        {
            Store.Set(SettingsKeys.FullScreen, value ? 1 : 0);
            Apply();
        }
    }

    public static void Apply()
    {
        View view = World.Current.View;
        view.FullScreen = FullScreen;
        UiRoot root = UiObject.Root;
        Vector2 pixels = root.Size * root.PixelScale;
        Quality quality = Simple ? Quality.Low : Quality.Normal;
        int height = SceneHeight((int)pixels.X, (int)pixels.Y);
        if (!Simple && height != (int)pixels.Y)
            quality = quality with { SceneHeight = height };
        QualitySettingMgr.inst.Choose(quality);
    }

    /// <summary>Pixels from top to bottom of the 3D picture on a screen of this size.</summary>
    public static int SceneHeight(int width, int height) => width > WidestFull ? 2 * (height / (width / 1000)) : height;
}
