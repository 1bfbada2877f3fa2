/*
 * Builds the settings window and keeps its controls in step with the stored settings.
 * CreateContent makes the view once and binds it; each Bind call adds an action to looks that
 * shows the stored value and, for settings with ByDefaults, one to defaults that restores the
 * usual value. SetData takes the callers' callbacks and runs all looks, so it has to be called
 * whenever settings may have changed elsewhere. RestoreDefaults runs the defaults and then
 * refreshes the controls through SetData.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>The settings window, in the lobby and in battle. Each change is applied and saved at once.</summary>
public sealed partial class SettingWindow : PopupWindow
{
    const int Lobby = 0, Battle = 1;

    Basics.SettingWindow? content;
    Callback? defaultsAction, quitAction;

    public void SetData(Callback? defaults, Callback? quit)
    {
        (defaultsAction, quitAction) = (defaults, quit);
        // The callbacks are kept even when there are no controls to refresh yet.
        if (content is null)
            return;
        // Has to come before the checks below. For a stored Tilt the look of fightCtrl picks page
        // 2 even without a sensor, and only the later check moves it to 0. The setting itself
        // stays at 2.
        looks.ForEach(static look => look());
        content.tiltBtn.Visible = World.Current.Input.Down is not null;
        // without a tilt sensor the mouse steers instead
        if (!FlyCtrlOutput.isTilt && !FlyCtrlOutput.isJoyStick)
            content.fightCtrl.SetQuietly(0);
        content.fingerGroup.Visible = World.Current.Input.HasFingers;
        content.quitIcon.SelectedIndex = SceneMgr.isFightScene ? Battle : Lobby;
        content.input_NickInfo.Text = "";
        Dictionary<int, int> switches = GameDataManager.GameEventDic;
        // A switch that is missing from the dictionary counts as 0 and hides its button.
        content.btn_UserAgreement.Visible = switches.GetValueOrDefault(ServerSwitch.Agreement) != 0;
        content.btn_PrivacyAgreement.Visible = switches.GetValueOrDefault(ServerSwitch.PrivacyAgreement) != 0;
    }

    protected override UiComponent CreateContent()
    {
        content = Basics.SettingWindow.CreateInstance();
        BindSettings(content);
        BindAccount(content);
        content.frame1.closeButton.OnClick.Add(OnCloseClicked);
        content.btn_DefaultSetting.OnClick.Add(RestoreDefaults);
        // Reads quitAction at the click, so a later SetData replaces the function without binding
        // again.
        content.btn_QuitGame.OnClick.Add(() =>
        {
            quitAction?.Invoke();
            Hide();
        });
        this.ListenLobby(SceneMgr.EnteringLobby, Hide);
        return content;
    }

    void BindSettings(Basics.SettingWindow c)
    {
        Bind(c.silder_Music, Settings.MusicVolume, value => BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.REFRESH_SOUND_SETTING, value));
        Bind(c.silder_SoundEffect, Settings.EffectVolume, value => BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.REFRESH_EFFECT_SETTING, value));

        // The position in the array is the page of the controller, so the order of values here and
        // of pages in the view must match. The same holds for the other arrays below.
        Bind(c.fightCtrl, Settings.CtrlType, [0, 1, FlyCtrlOutput.Tilt], ChooseCtrlType);
        c.flightResetBtn.OnClick.Add(Recalibrate);
        Bind(c.silder_acc, Settings.JoyAcc);
        Bind(c.YBtn, Settings.YReversal);
        Bind(c.joyFixedBtn, Settings.JoyAccFixed, on => Messenger.BroadcastEvent(Constant.MSG_SettingJoyAccFixed, on));
        // The setting is true for swiping, but listeners expect true for buttons, hence the
        // inversion.
        Bind(c.swipeBtn, Settings.AeroType, on => Messenger.BroadcastEvent(Constant.MSG_SettingFlySAType, !on));

        Bind(c.frameSet, Settings.GameFrame, [30, 60, 120], FlyCtrlOutput.ShowGameFrame);
        Bind(c.detail, Settings.PictureDetail, [.. ScreenSettings.Details.Select(detail => detail.Name)], _ => ScreenSettings.Apply());
        Bind(c.fullScreenBtn, Settings.FullScreen, _ => ScreenSettings.Apply());
        Bind(c.language, Settings.Language, [nameof(Language.enUS), nameof(Language.zhCN)], _ => AskForRestart());
    }

    /// <summary>Asks whether to restart the game, because everything that is loaded has texts in the old language.</summary>
    static void AskForRestart()
    {
        // a restart would end the battle
        if (SceneMgr.isFightScene)
        {
            NoticeMgr.Instance.ShowTip(I18n.Translate("settings/restart"));
            return;
        }
        // The language is already stored at this point, so refusing only postpones the restart.
        NoticeMgr.Instance.ShowNotice(I18n.Translate("settings/restartTitle"), I18n.Translate("settings/restart"), PlatformTool.Restart1,
            deed: "@settings/restartNow", refusal: "@settings/restartLater");
    }

    void RestoreDefaults()
    {
        defaultsAction?.Invoke();
        Hide();
        // Each action stores the usual value and applies it as if the player had chosen it, but
        // leaves the control as it was. SetData then shows the new values and keeps both
        // callbacks.
        defaults.ForEach(static bringBack => bringBack());
        SetData(defaultsAction, quitAction);
    }
}
