using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>How the player wants the picture: how much of it is drawn, and on how much of the screen.</summary>
public static class ScreenSettings
{
    /// <summary>Wider screens get a 3D picture of fewer pixels; the interface stays as fine as the screen.</summary>
    const int WidestFull = 3000;

    /// <summary>From the quickest picture to the finest.</summary>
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

    /// <summary>Pixels from top to bottom of the 3D picture on a screen of this size.</summary>
    public static int SceneHeight(int width, int height) => width > WidestFull ? 2 * (height / (width / 1000)) : height;
}
