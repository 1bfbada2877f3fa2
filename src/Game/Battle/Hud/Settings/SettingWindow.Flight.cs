/*
 * Connects the controls for steering, frame rate and language with the stored settings, mostly
 * through the static methods of FlyCtrlOutput. BindFlight and BindScreen attach the handlers that
 * write a choice, and ShowChoices goes the other way and sets the controls from what is stored.
 * The toggles read the stored value, invert it and write it to both button and setting, so the two
 * stay equal. ShowChoices and the instance handlers use content, which must have been created
 * before.
 */
namespace Saltwing.Game;

/// <summary>How the plane is steered, and how the picture is drawn.</summary>
public sealed partial class SettingWindow
{
    /// <summary>
    /// Pages of fightCtrl. They equal the numbers that SetCtrlType stores, so a page and a stored
    /// type can be compared directly.
    /// </summary>
    const int Point = 0, Stick = 1, Tilt = 2;

    void BindFlight(Basics.SettingWindow c)
    {
        c.joyBtn.OnClick.Add(ChooseJoystick);
        c.flightBtn.OnClick.Add(() => FlyCtrlOutput.SetCtrlType(false));
        c.tiltBtn.OnClick.Add(ChooseTilt);
        c.YBtn.OnClick.Add(ToggleYReversal);
        c.joyFixedBtn.OnClick.Add(ToggleFixedStick);
        // GetAeroType is the inverse of the stored AeroType. If false is stored it returns true,
        // the button becomes selected, and Swipe(true) stores true.
        c.swipeBtn.OnClick.Add(() => Swipe(c.swipeBtn.Selected = FlyCtrlOutput.GetAeroType()));
        c.silder_acc.OnChanged.Add(OnSensitivityChanged);
    }

    static void ChooseJoystick() => FlyCtrlOutput.SetCtrlType(true);

    /// <summary>
    /// The tilt argument wins over the first one, so this stores 2.
    /// </summary>
    static void ChooseTilt() => FlyCtrlOutput.SetCtrlType(false, tilt: true);

    void ToggleYReversal() => FlyCtrlOutput.SetYReversal(content!.YBtn.Selected = !FlyCtrlOutput.GetYReversal());

    void OnSensitivityChanged()
    {
        // Keeps the sensitivity at 1 or more: a slider pulled to 0 goes back to 1, and 1 is what
        // gets saved.
        content!.silder_acc.Value = Math.Max(1, content.silder_acc.Value);
        FlyCtrlOutput.SetJoyAcc((float)content.silder_acc.Value);
    }

    void BindScreen(Basics.SettingWindow c)
    {
        // SetGameFrame saves the number as chosen but applies it in full only in battle. In the
        // lobby 30 and 60 both run at 30, and 120 runs at 60.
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
        // Tilt counts only with a sensor. A stored 2 without one fails both tests and shows Point.
        c.fightCtrl.SetQuietly(FlyCtrlOutput.isTilt ? Tilt : FlyCtrlOutput.GetCtrlType() ? Stick : Point);
        c.tiltBtn.Visible = World.Current.Input.Down is not null;
        c.fingerGroup.Visible = World.Current.Input.HasFingers;
        c.swipeBtn.Selected = !FlyCtrlOutput.GetAeroType();
        c.YBtn.Selected = FlyCtrlOutput.GetYReversal();
        c.joyFixedBtn.Selected = FlyCtrlOutput.GetJoyAccFixed();
        int frames = FlyCtrlOutput.GetGameFrame();
        c.frameSet.SetQuietly(frames <= 30 ? 0 : frames <= 60 ? 1 : 2);
        c.fullScreenBtn.Selected = ScreenSettings.FullScreen;
        c.detail.SetQuietly(ScreenSettings.Detail);
        c.language.SetQuietly(ChosenLanguage == Language.zhCN ? 1 : 0);
    }

    static Language ChosenLanguage => DesktopLanguage.Chosen(World.Current.Settings) ?? Constant.USER_LANGUAGE;

    /// <summary>Everything that is loaded speaks the old language, so the new one comes with the next start.</summary>
    static void ChooseLanguage(Language language)
    {
        if (language == ChosenLanguage)
            return;
        // Stored before the player is asked, so the choice is kept even if the restart is refused.
        World.Current.Settings.Set(SettingsKeys.Language, language.ToString());
        // a start would end the battle
        if (SceneMgr.isFightScene)
        {
            NoticeMgr.Instance.ShowTip(I18n.Translate("settings/restart"));
            return;
        }
        NoticeMgr.Instance.ShowNotice(I18n.Translate("settings/restartTitle"), I18n.Translate("settings/restart"), PlatformTool.Restart1,
            deed: "@settings/restartNow", refusal: "@settings/restartLater");
    }

    void ToggleFixedStick()
    {
        bool on = content!.joyFixedBtn.Selected = !FlyCtrlOutput.GetJoyAccFixed();
        FlyCtrlOutput.SetJoyAccFixed(on);
        Messenger.BroadcastEvent(Constant.MSG_SettingJoyAccFixed, on);
    }

    static void Swipe(bool on)
    {
        FlyCtrlOutput.SetAeroType(!on);
        // Listeners get true for buttons and false for swiping, the opposite of the stored value.
        Messenger.BroadcastEvent(Constant.MSG_SettingFlySAType, !on);
    }
}
