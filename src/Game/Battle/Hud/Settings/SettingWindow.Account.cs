namespace Saltwing.Game;

/// <summary>Gift codes, agreements, and the end of an account.</summary>
public sealed partial class SettingWindow
{
    static void BindAccount(Basics.SettingWindow c)
    {
        const string userPage = "1", privacyPage = "2";
        c.getBtn.OnClick.Add(Redeem);
        c.input_NickInfo.OnSubmit.Add(Redeem);
        c.btn_UserAgreement.OnClick.Add(() => PlatformTool.PlatformOpenAgreement(userPage));
        c.btn_PrivacyAgreement.OnClick.Add(() => PlatformTool.PlatformOpenAgreement(privacyPage));
        c.AccountCancellationBtn.OnClick.Add(() => NoticeMgr.Instance.ShowNotice(I18n.Translate("settings/deleteTitle"),
            I18n.Translate("settings/delete"), PlatformTool.PlatFormAccountDelFun, deed: "Delete account"));

        // the text stays: a refused code may lack only a letter
        void Redeem() => c.getBtn.Ask(() => BasicGameProxy.Instance.SendGameLibaomaGet(new() { strSeries = c.input_NickInfo.Text.Trim() }));
    }
}

public sealed partial class NoticeMgr
{
    SettingWindow? settingWindow;

    /// <summary>The settings; in battle the caller says what quitting means there.</summary>
    public SettingWindow ShowSetting()
    {
        Made(ref settingWindow).Show();
        settingWindow!.SetData(null, PlatformTool.PlatformChangeAccount);
        return settingWindow;
    }

    public void HideSetting() => settingWindow?.Hide();
}
