namespace Saltwing.Game;

/// <summary>Calibration of tilt steering: the player has three seconds to hold the tablet in the position for flying straight on.</summary>
public sealed partial class SettingWindow
{
    const int TiltSeconds = 3;

    int tiltCount;

    void ChooseCtrlType(int type)
    {
        EndCount();
        if (type == FlyCtrlOutput.Tilt)
            Recalibrate();
    }

    void Recalibrate()
    {
        tiltCount = TiltSeconds;
        ShowCount();
        content!.ctrlTipsGroup.Visible = true;
        Root.Timers.Add(1f, TiltSeconds, FlightCtrlSetting);
    }

    void FlightCtrlSetting()
    {
        tiltCount--;
        if (tiltCount > 0)
            ShowCount();
        else
            Hide();
    }

    void ShowCount() => content!.ctrlTips.Text = I18n.Translate("settings/tilt", tiltCount);

    void EndCount()
    {
        Root.Timers.Remove(FlightCtrlSetting);
        content!.ctrlTipsGroup.Visible = false;
    }

    /// <summary>Stops the countdown when the window closes.</summary>
    protected override void OnHide()
    {
        if (!content!.ctrlTipsGroup.Visible)
            return;
        EndCount();
        Gyroscope.SaveTiltCalibration();
    }
}
