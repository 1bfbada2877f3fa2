using System.Text.Json;

namespace Saltwing.Game;

/// <summary>Receives the platform's answers. An answer is stored before its event is posted.</summary>
public sealed class PhonePlatform : MonoSingleton<PhonePlatform>
{
    public const string Success = "success", AccountKey = "account", AgeKey = "age", ChannelKey = "channel", ResultKey = "result", ProductKey = "product";

    public void PlatformLoginSuccessCallback(string val)
    {
        if (!TakeAccount(val))
        {
            NoticeMgr.Instance.ShowNotice(I18n.Translate("platform/loginFailedTitle"), I18n.Translate("platform/loginFailed"),
                PlatformTool.PlatformLogin, deed: "Try again");
            return;
        }
        BroadcastMsg.Instance.BroadcastEvent(Constant.MSG_LoginSuc.Name);
        Messenger.BroadcastEvent(Constant.MSG_LoginSuc);
    }

    /// <summary>Without a readable answer no event is posted, and the scene logs in after its timeout.</summary>
    public void PlatformReLoginSuccessCallback(string val)
    {
        if (TakeAccount(val))
            Messenger.BroadcastEvent(Constant.MSG_ReLoginSuc);
    }

    /// <summary>Pauses the game when the platform reports that a child has played long enough. The player can only quit.</summary>
    public void AvoidGameUnderAge()
    {
        TimeEx.PauseGame();
        BgmMgr.Instance.Pasue(true);
        NoticeMgr.Instance.ShowNotice(I18n.Translate("platform/underAgeTitle"), I18n.Translate("platform/underAge"),
            World.Quit, World.Quit, deed: "@profile/quit", refusal: "");
    }

    /// <summary>The server has delivered a purchase. Its double offer counts once, so it is marked as used.</summary>
    public void PlatformPaySuccessCallback(string val)
    {
        Dictionary<string, string> receipt = JsonSerializer.Deserialize(val, StartJson.Default.DictionaryStringString)!;
        (_, string product) = (receipt[ResultKey], receipt[ProductKey]);
        if (PayTool.doublePayInfo.ContainsKey(product))
            PayTool.doublePayInfo[product] = PayTool.Used;
        NoticeMgr.Instance.ShowTip(I18n.Translate("platform/paid"));
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.REFRESH_RECHARGE_DOUBLE_ICON);
    }

    public void PlatformSDKAccountDelCallback(string value)
    {
        if (value == Success)
            Requests.NetSendAccountCancellation();
        else
            NoticeMgr.Instance.ShowTip(value);
    }

    public void PlatformSDKChangeAccountCallback(string value) => Tell(value, ReceiveMsg.OPEN_LOGIN_VIEW);

    public void LoadRewardVideoCallback(string value) => Tell(value, ReceiveMsg.SHOW_ADS_END);

    public override void Release() { }

    protected override void Created() => Object.Keep();

    static void Tell(string value, ReceiveMsg success)
    {
        if (value == Success)
            BroadcastMsg.Instance.BroadcastEvent(success);
        else
            NoticeMgr.Instance.ShowTip(value);
    }

    /// <summary>Stores the account from the platform's answer if all of it is readable. It holds the key to the account and is never logged.</summary>
    static bool TakeAccount(string answer)
    {
        try
        {
            Dictionary<string, string> values = JsonSerializer.Deserialize(answer, StartJson.Default.DictionaryStringString)!;
            int age = int.Parse(values[AgeKey], CultureInfo.InvariantCulture);
            int channel = int.Parse(values[ChannelKey], CultureInfo.InvariantCulture);
            BasicPlayerInfo player = GameDataManager.basicPlayerInfo;
            (player.guid, player.nAge, player.nSId) = (values[AccountKey], age, channel);
            Settings.AccountId.Value = player.guid;
            return true;
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or FormatException or NullReferenceException)
        {
            Log.Error($"the platform's answer could not be read: {e.GetType().Name}");
            return false;
        }
    }
}
