using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Everything that a player can set, in the lobby and in battle. Each change holds at once and is kept.</summary>
public sealed partial class SettingWindow : PopupWindow
{
    const int Lobby = 0, Battle = 1;

    Basics.SettingWindow? content;
    Callback? defaultsAction, quitAction;

    public void SetData(Callback? defaults, Callback? quit)
    {
        (defaultsAction, quitAction) = (defaults, quit);
        if (content is null)
            return;
        content.silder_Music.Value = GameDataManager.SetMusicValue;
        content.silder_SoundEffect.Value = GameDataManager.SetSoundEffectValue;
        content.silder_acc.Value = Math.Max(1f, FlyCtrlOutput.GetJoyAcc());
        content.quitIcon.SelectedIndex = SceneMgr.isFightScene ? Battle : Lobby;
        content.input_NickInfo.Text = "";
        Dictionary<int, int> switches = GameDataManager.GameEventDic;
        content.btn_UserAgreement.Visible = switches.GetValueOrDefault(4) != 0;
        content.btn_PrivacyAgreement.Visible = switches.GetValueOrDefault(5) != 0;
        ShowChoices();
    }

    protected override UiComponent CreateContent()
    {
        content = Basics.SettingWindow.CreateInstance();
        BindSettings(content);
        this.ListenLobby(SceneMgr.EnteringLobby, Hide);
        return content;
    }

    void BindSettings(Basics.SettingWindow c)
    {
        BindSound(c);
        BindFlight(c);
        BindScreen(c);
        BindAccount(c);
    }

    void BindSound(Basics.SettingWindow c)
    {
        c.silder_Music.OnChanged.Add(OnMusicChanged);
        c.silder_SoundEffect.OnChanged.Add(OnSoundChanged);
        c.frame1.closeButton.OnClick.Add(OnCloseClicked);
        c.btn_DefaultSetting.OnClick.Add(RestoreDefaults);
        c.btn_QuitGame.OnClick.Add(() =>
        {
            quitAction?.Invoke();
            Hide();
        });
    }

    void OnMusicChanged() => SetMusic((int)content!.silder_Music.Value);

    void OnSoundChanged() => SetEffects((int)content!.silder_SoundEffect.Value);

    static void SetMusic(int value)
    {
        GameDataManager.SetMusicValue = value;
        World.Current.Settings.Set(SettingsKeys.MusicVolume, value);
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.REFRESH_SOUND_SETTING, value);
    }

    static void SetEffects(int value)
    {
        GameDataManager.SetSoundEffectValue = value;
        World.Current.Settings.Set(SettingsKeys.EffectVolume, value);
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.REFRESH_EFFECT_SETTING, value);
    }

    /// <summary>All but the language, the place of the stick and what depends on this screen.</summary>
    void RestoreDefaults()
    {
        const int FullVolume = 100, Frames = 60;
        const float Sensitivity = 20f;
        defaultsAction?.Invoke();
        Hide();
        SetMusic(FullVolume);
        SetEffects(FullVolume);
        FlyCtrlOutput.SetCtrlType(false);
        FlyCtrlOutput.SetYReversal(false);
        Swipe(false);
        FlyCtrlOutput.SetJoyAcc(Sensitivity);
        FlyCtrlOutput.SetGameFrame(Frames);
        SetData(defaultsAction, quitAction);
    }
}
