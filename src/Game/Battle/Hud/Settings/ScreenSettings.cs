using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>How the player wants the picture: how much of it is drawn, and on how much of the screen.</summary>
public static class ScreenSettings
{
    /// <summary>Wider screens get a 3D picture of fewer pixels; the interface stays as fine as the screen.</summary>
    const int WidestFull = 3000;

    static SettingsStore Store => World.Current.Settings;

    /// <summary>From the quickest picture to the finest.</summary>
    static readonly Quality[] details = [Quality.Low, Quality.Normal, Quality.High];

    /// <summary>Which of them. Until the player chooses, whoever started the game has chosen.</summary>
    public static int Detail
    {
        get => Math.Max(0, Array.FindIndex(details, d => d.Name == Store.GetText(SettingsKeys.PictureDetail, World.Current.View.Quality.Name)));
        set
        {
            Store.Set(SettingsKeys.PictureDetail, details[value].Name);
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
        Quality quality = details[Detail];
        int height = SceneHeight((int)pixels.X, (int)pixels.Y);
        if (quality.SceneHeight == 0 && height != (int)pixels.Y)
            quality = quality with { SceneHeight = height };
        QualitySettingMgr.Instance.Choose(quality);
    }

    /// <summary>Pixels from top to bottom of the 3D picture on a screen of this size.</summary>
    public static int SceneHeight(int width, int height) => width > WidestFull ? 2 * (height / (width / 1000)) : height;
}
