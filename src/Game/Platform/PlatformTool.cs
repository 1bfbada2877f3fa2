using System.ComponentModel;
using System.Text.Json;

namespace Saltwing.Game;

/// <summary>Requests to the platform. Answers reach <see cref="PhonePlatform"/> in a later frame.</summary>
public static class PlatformTool
{
    public static DesktopPlatform Desktop => Session.Get<DesktopPlatform>();

    public static void PlatformLogin() => Answer(phone => phone.PlatformLoginSuccessCallback(Account()));

    public static void PlatformReLogin() => Answer(phone => phone.PlatformReLoginSuccessCallback(Account()));

    /// <summary>Not possible on a desktop: each profile has one account.</summary>
    public static void PlatformChangeAccount() =>
        Answer(phone => phone.PlatformSDKChangeAccountCallback(I18n.Translate("platform/oneAccount")));

    /// <summary>The account is stored on the game's own server, so the platform only confirms and the server deletes it.</summary>
    public static void PlatFormAccountDelFun() => Answer(phone => phone.PlatformSDKAccountDelCallback(PhonePlatform.Success));

    /// <summary>Opens the store of the server's host. The store has its own prices and the server decides about the diamonds, so the
    /// address only names the player and the product.</summary>
    public static void PlatformPayHC(int productId, int price, int coinNum)
    {
        if (!PayTool.HasStore)
        {
            NoticeMgr.Instance.ShowTip(I18n.Translate("platform/noPayment"));
            return;
        }
        Log.Info($"off to the store: product {productId} for {price} cents, {coinNum} diamonds");
        string store = Session.Get<ServerSettings>().StoreAddress;
        PlatOpenUrl($"{store}{(store.Contains('?') ? '&' : '?')}user={GameDataManager.basicPlayerInfo.UserIdText}&product={productId}");
    }

    /// <summary>The text that <see cref="PhonePlatform.PlatformPaySuccessCallback"/> reads.</summary>
    public static string Receipt(int productId) => JsonSerializer.Serialize(new Dictionary<string, string>
    {
        [PhonePlatform.ResultKey] = PhonePlatform.Success,
        [PhonePlatform.ProductKey] = Digits.Of(productId),
    }, StartJson.Default.DictionaryStringString);

    public static void PlatformOpenAds(string value) =>
        Answer(phone => phone.LoadRewardVideoCallback(I18n.Translate("platform/noVideos")));

    public static void PlatformOpenAgreement(string value) => NoticeMgr.Instance.ShowTip(I18n.Translate("platform/noAgreement"));

    public static void PlatformCreateRole() => MyDebug.Debug.Log("a role is being created");

    public static void PlatformRoleInfo() => MyDebug.Debug.Log("a role has entered the lobby");

    /// <summary>Opens a web page. Addresses come from servers, so anything but http and https is refused.</summary>
    public static void PlatOpenUrl(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out Uri? address) || (address.Scheme != Uri.UriSchemeHttp && address.Scheme != Uri.UriSchemeHttps))
        {
            Log.Error("an address that is no web page was not opened");
            return;
        }
        try
        {
            Desktop.Browse(address.AbsoluteUri);
        }
        catch (Exception e) when (e is Win32Exception or IOException)
        {
            NoticeMgr.Instance.ShowTip(I18n.Translate("platform/noBrowser"));
        }
    }

    /// <summary>Begins the game anew with the same profile.</summary>
    public static void Restart1()
    {
        Desktop.Restart();
        World.Current.Quit();
    }

    static string Account() => JsonSerializer.Serialize(new Dictionary<string, string>
    {
        [PhonePlatform.AccountKey] = DesktopPlatform.AccountSecret(),
        [PhonePlatform.AgeKey] = "18",
        [PhonePlatform.ChannelKey] = "1",
    }, StartJson.Default.DictionaryStringString);

    static void Answer(Action<PhonePlatform> answer) => PhonePlatform.Instance.Run(NextFrame(answer));

    static IEnumerator<Wait> NextFrame(Action<PhonePlatform> answer)
    {
        yield return Wait.Frame;
        answer(PhonePlatform.Instance);
    }
}
