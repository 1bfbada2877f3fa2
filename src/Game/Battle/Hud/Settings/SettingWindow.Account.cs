namespace Saltwing.Game;

/// <summary>Gift codes, agreements, and deletion of the account.</summary>
public sealed partial class SettingWindow
{
    const string UserPage = "1", PrivacyPage = "2";

    void BindAccount(Basics.SettingWindow c)
    {
        c.getBtn.OnClick.Add(RedeemCode);
        c.input_NickInfo.OnSubmit.Add(RedeemCode);
        c.btn_UserAgreement.OnClick.Add(OpenUserAgreement);
        c.btn_PrivacyAgreement.OnClick.Add(OpenPrivacyAgreement);
        c.AccountCancellationBtn.OnClick.Add(ConfirmAccountDeletion);
    }

    void RedeemCode()
    {
        string code = content!.input_NickInfo.Text;
        content.input_NickInfo.Text = "";
        content.getBtn.Ask(() => BasicGameProxy.Instance.SendGameLibaomaGet(new() { strSeries = code }));
    }

    static void OpenUserAgreement() => PlatformTool.PlatformOpenAgreement(UserPage);

    static void OpenPrivacyAgreement() => PlatformTool.PlatformOpenAgreement(PrivacyPage);

    static void ConfirmAccountDeletion() => NoticeMgr.Instance.ShowNotice(I18n.Translate("settings/deleteTitle"), I18n.Translate("settings/delete"),
        PlatformTool.PlatFormAccountDelFun, deed: "Delete account", forGood: true);
}

public sealed partial class NoticeMgr
{
    SettingWindow? settingWindow;

    /// <summary>Opens the settings. Their quit button changes the account; in a battle the caller sets another function with
    /// <see cref="SettingWindow.SetData"/>.</summary>
    public SettingWindow ShowSetting()
    {
        Made(ref settingWindow).Show();
        settingWindow!.SetData(null, PlatformTool.PlatformChangeAccount);
        return settingWindow;
    }

    /// <summary>The settings; null before they were first shown. Nothing in the game calls it.</summary>
    public SettingWindow? GetSetting() => settingWindow;

    public void HideSetting() => settingWindow?.Hide();
}
