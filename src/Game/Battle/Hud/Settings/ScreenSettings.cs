namespace Saltwing.Game;

/// <summary>Settings of the picture: level of detail, and full screen.</summary>
public static class ScreenSettings
{
    /// <summary>Levels of detail, from the fastest to the finest.</summary>
    public static readonly Quality[] Details = [Quality.Low, Quality.Normal, Quality.High];

    public static void Apply()
    {
        World.Current.View.FullScreen = Settings.FullScreen.Value;
        QualitySettingMgr.Instance.Choose(Array.Find(Details, one => one.Name == Settings.PictureDetail.Value) ?? Quality.Low);
    }
}
