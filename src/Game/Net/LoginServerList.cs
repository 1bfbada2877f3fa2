/*
 * Fetches the list of login servers as a coroutine with three outcomes. It first waits until the
 * server settings are ready and passes a failure there to StartTrouble. Then Ask requests the text
 * and LoginServerInfo.Read parses it. Without a usable answer, the owner is told to fetch again
 * after a pause; a welcome goes to LoginServerMgr and TcpManager, which starts the login; a
 * refusal is shown to the player, who can only quit.
 */
using System.Net.Sockets;
using System.Text.Json;

namespace Saltwing.Game;

/// <summary>The endpoint's answer before a login.</summary>
public sealed class LoginServerInfo
{
    const int Success = 1;

    public int code;
    public string message = "";

    /// <summary>Time of the last change to the server's program, in seconds since 1970.</summary>
    public long date;

    public Configs.LoginServer? data;

    public bool Welcome => code == Success && data is { mDataMap: not null };

    /// <summary>Parses the answer. Null if the text is none.</summary>
    public static LoginServerInfo? Read(string text)
    {
        try
        {
            LoginServerInfo? answer = JsonSerializer.Deserialize(text, StartJson.Default.LoginServerInfo);
            // A success without a server map counts as no answer, so it leads to another attempt
            // and not to a refusal notice. Code 1 without data gives null; any other code is
            // returned with its message, and Welcome is then false.
            return answer is { code: Success } and not { data.mDataMap: not null } ? null : answer;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}

/// <summary>A screen that can log in.</summary>
public interface ILoginStarter
{
    /// <summary>Whether a login is being started.</summary>
    bool loginStarting { get; set; }

    void StartLoginServerFetch();

    void QuitGame();
}

/// <summary>Requests the list of login servers until it arrives, then starts the login.</summary>
public static class LoginServerList
{
    const float Pause = 2f;
    static readonly TimeSpan patience = TimeSpan.FromSeconds(3);

    public static IEnumerator<Wait> GetLatestLoginServer(ILoginStarter owner)
    {
        World world = World.Current;
        using var client = new HttpClient(new SocketsHttpHandler { UseProxy = false }) { Timeout = patience };
        Task ready = Session.Get<ServerSettings>().Ready;
        Task<(string? Body, string Error, bool IsNameUnknown)> asking;
        // Each increase of Awaited is paired with a decrease in a finally block, so the count
        // stays balanced even if the coroutine is disposed while it waits.
        world.Clock.Awaited++;
        try
        {
            // The empty continuation succeeds even if Ready failed, so the failure is examined in
            // the next step. InnerException takes it out of the AggregateException, because Tell
            // chooses its text by the exception's type.
            yield return Wait.For(ready.ContinueWith(static _ => { }, TaskScheduler.Default));
            if (ready.Exception?.InnerException is { } trouble)
            {
                StartTrouble.Tell(trouble, owner);
                yield break;
            }
            yield return Wait.For(asking = Ask(client, Constants.GetLoginServerUrl()));
        }
        finally
        {
            world.Clock.Awaited--;
        }
        (string? body, string error, Session.Get<ServerSettings>().IsNameUnknown) = asking.Result;
        LoginServerInfo? answer = body is null ? null : LoginServerInfo.Read(body);
        if (answer is null)
        {
            owner.loginStarting = false;
            Log.Error($"no list of login servers: {error} {body}");
            world.Clock.Awaited++;
            try
            {
                yield return Wait.Wall(Pause);
            }
            finally
            {
                world.Clock.Awaited--;
            }
            // There is no loop here: this coroutine ends, and the owner begins the next attempt.
            owner.StartLoginServerFetch();
        }
        else if (answer.Welcome)
        {
            Session.Get<ServerSettings>().Date = answer.date;
            LoginServerMgr.Instance.SetLoginServers(answer.data!);
            TcpManager.Instance.SetLoginServerInfo(answer.data!.mDataMap);
            // Has to come last, when the date and the server map are already set.
            TcpManager.Instance.OnLogin();
        }
        else
        {
            NoticeMgr.Instance.ShowNotice(I18n.Translate("start/refusedTitle"), answer.message, owner.QuitGame, owner.QuitGame, deed: "@profile/quit",
                refusal: "Close");
        }
    }

    /// <summary>Requests the address. Never throws: an error is part of the result.</summary>
    static async Task<(string? Body, string Error, bool IsNameUnknown)> Ask(HttpClient client, string address)
    {
        try
        {
            using HttpResponseMessage answer = await client.GetAsync(address).ConfigureAwait(false);
            string body = await answer.Content.ReadAsStringAsync().ConfigureAwait(false);
            // An error status moves the body into the error text, for the log: a 503 with "busy"
            // becomes (null, "503 busy", false).
            return answer.IsSuccessStatusCode ? (body, "", false) : (null, $"{(int)answer.StatusCode} {body}", false);
        }
        // a server that shuts down at this moment causes a bare SocketException
        catch (Exception e) when (e is HttpRequestException or SocketException or TaskCanceledException or InvalidOperationException or UriFormatException)
        {
            // A timeout arrives here as TaskCanceledException. Only a failed name lookup sets the
            // flag, which the caller stores in the settings.
            return (null, e.Message, e is HttpRequestException { HttpRequestError: HttpRequestError.NameResolutionError });
        }
    }
}
