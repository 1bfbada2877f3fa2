/*
 * Connects the buttons for steering, picture and language with the stored settings, and runs the
 * countdown that calibrates tilt steering. The Bind methods attach the handlers, while ShowChoices
 * goes the other way and sets the controls from what is stored. Choosing tilt starts Calibrate,
 * whose routine counts down, saves the position of the device, announces the steering and hides
 * the window. The handlers that use content need it to exist already.
 */
namespace Saltwing.Game;

/// <summary>How the plane is steered, and how the picture is drawn.</summary>
public sealed partial class SettingWindow
{
    /// <summary>
    /// Stick and Tilt are the pages of fightCtrl, and CountdownSteps is the number of waits of one
    /// second before the calibration.
    /// </summary>
    const int Stick = 0, Tilt = 1, CountdownSteps = 3;

    /// <summary>
    /// The countdown that is running, or null before the first one and after one has finished.
    /// </summary>
    Engine.Routine? calibrating;

    void BindFlight(Basics.SettingWindow c)
    {
        c.joyBtn.OnClick.Add(ChooseStick);
        c.flightBtn.OnClick.Add(ChooseTilt);
        c.flightResetBtn.OnClick.Add(Calibrate);
        // The inner assignment flips the stored value and shows it on the button, and the same
        // value is then stored, so button and setting agree.
        c.YBtn.OnClick.Add(() => FlyCtrlOutput.SetYReversal(c.YBtn.Selected = !FlyCtrlOutput.GetYReversal()));
        c.joyFixedBtn.OnClick.Add(() =>
        {
            FlyCtrlOutput.SetJoyAccFixed(c.joyFixedBtn.Selected = !FlyCtrlOutput.GetJoyAccFixed());
            Messenger.BroadcastEvent(Constant.MSG_SettingJoyAccFixed, c.joyFixedBtn.Selected);
        });
        c.silder_acc.OnChanged.Add(() =>
        {
            // Keeps the acceleration from falling below 1: a slider at 0.4 goes back to 1, and 1
            // is stored.
            c.silder_acc.Value = Math.Max(1, c.silder_acc.Value);
            FlyCtrlOutput.SetJoyAcc((float)c.silder_acc.Value);
        });
    }

    void BindScreen(Basics.SettingWindow c)
    {
        c.f30Btn.OnClick.Add(() => FlyCtrlOutput.SetGameFrame(30));
        c.f60Btn.OnClick.Add(() => FlyCtrlOutput.SetGameFrame(60));
        c.f120Btn.OnClick.Add(() => FlyCtrlOutput.SetGameFrame(120));
        c.fullScreenBtn.OnClick.Add(() => ScreenSettings.FullScreen = c.fullScreenBtn.Selected = !ScreenSettings.FullScreen);
        c.lowBtn.OnClick.Add(() => ScreenSettings.Detail = 0);
        c.normalBtn.OnClick.Add(() => ScreenSettings.Detail = 1);
        c.highBtn.OnClick.Add(() => ScreenSettings.Detail = 2);
        c.englishBtn.OnClick.Add(() => ChooseLanguage(Language.enUS));
        c.chineseBtn.OnClick.Add(() => ChooseLanguage(Language.zhCN));
    }

    /// <summary>Shows what is set, whoever set it.</summary>
    void ShowChoices()
    {
        Basics.SettingWindow c = content!;
        bool stick = FlyCtrlOutput.GetCtrlType();
        c.fightCtrl.SetQuietly(stick ? Stick : Tilt);
        c.flightResetBtn.Visible = !stick;
        c.YBtn.Selected = FlyCtrlOutput.GetYReversal();
        c.joyFixedBtn.Selected = FlyCtrlOutput.GetJoyAccFixed();
        int frames = FlyCtrlOutput.GetGameFrame();
        // Sorts any stored rate into one of three buttons: 30 or less gives 0, above that up to 60
        // gives 1, and 120 gives 2.
        c.frameSet.SetQuietly(frames <= 30 ? 0 : frames <= 60 ? 1 : 2);
        c.fullScreenBtn.Selected = ScreenSettings.FullScreen;
        c.detail.SetQuietly(ScreenSettings.Detail);
        c.language.SetQuietly(ChosenLanguage == Language.zhCN ? 1 : 0);
    }

    static Language ChosenLanguage => DesktopLanguage.Chosen(World.Current.Settings) ?? Constant.USER_LANGUAGE;

    /// <summary>Everything that is loaded speaks the old language, so the new one comes with the next start.</summary>
    static void ChooseLanguage(Language language)
    {
        // Compares with the choice for the next start, not with the language on the screen, so a
        // player can still go back before he restarts.
        if (language == ChosenLanguage)
            return;
        World.Current.Settings.Set(SettingsKeys.Language, language.ToString());
        NoticeMgr.inst.ShowTip(I18n.Translate("settings/nextStart"));
    }

    void ChooseStick()
    {
        content!.flightResetBtn.Visible = false;
        FlyCtrlOutput.SetCtrlType(true);
        Messenger.BroadcastEvent(Constant.MSG_SettingFlyCtrlType, true);
    }

    /// <summary>
    /// The type is stored at once, but the message about it is sent only by FinishCalibration,
    /// after the countdown.
    /// </summary>
    void ChooseTilt()
    {
        content!.flightResetBtn.Visible = true;
        FlyCtrlOutput.SetCtrlType(false);
        Calibrate();
    }

    void Calibrate()
    {
        // A second press begins the countdown again; without the stop, two routines would write to
        // the same text and calibrate twice.
        calibrating?.Stop();
        calibrating = Root.Timers.Run(FlightCtrlSetting());
    }

    /// <summary>Gives the player time to hold the device as he will fly.</summary>
    IEnumerator<Wait> FlightCtrlSetting()
    {
        content!.ctrlTipsGroup.Visible = true;
        // Shows 3, 2 and 1 for a second each, so the position is saved after three seconds.
        for (int left = CountdownSteps; left > 0; left--)
        {
            content.ctrlTips.Text = I18n.Translate("settings/countdown", left);
            yield return Wait.Real(1f);
        }
        FinishCalibration();
        Hide();
    }

    void FinishCalibration()
    {
        calibrating = null;
        // Saved before the message goes out, so that listeners who read the calibration find the
        // new one.
        Gyroscope.SaveTiltCalibration();
        Messenger.BroadcastEvent(Constant.MSG_SettingFlyCtrlType, false);
        content!.ctrlTipsGroup.Visible = false;
    }
}
