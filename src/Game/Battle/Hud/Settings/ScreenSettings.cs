using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Settings of the picture: level of detail, and full screen.</summary>
public static class ScreenSettings
{
    /// <summary>Width in pixels from which on the 3D scene is drawn with a lower resolution. The interface keeps the resolution of the screen.</summary>
    const int WidestFull = 3000;

    /// <summary>Levels of detail, from the fastest to the finest.</summary>
    public static readonly Quality[] Details = [Quality.Low, Quality.Normal, Quality.High];

    public static void Apply()
    {
        View view = World.Current.View;
        view.FullScreen = Settings.FullScreen.Value;
        UiRoot root = UiObject.Root;
        Vector2 pixels = root.Size * root.PixelScale;
        Quality quality = Array.Find(Details, one => one.Name == Settings.PictureDetail.Value) ?? Quality.Low;
        int height = SceneHeight((int)pixels.X, (int)pixels.Y);
        if (quality.SceneHeight == 0 && height != (int)pixels.Y)
            quality = quality with { SceneHeight = height };
        QualitySettingMgr.Instance.Choose(quality);
    }

    /// <summary>Height in pixels of the 3D scene on a screen of this size.</summary>
    public static int SceneHeight(int width, int height) => width > WidestFull ? 2 * (height / (width / 1000)) : height;
}
