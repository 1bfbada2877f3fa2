using System.Net.Http.Headers;
using System.Text;

namespace Saltwing.Game;

/// <summary>New bytes at the start of a buffer, which are good until the call returns; 0 when there are no more.</summary>
public delegate void OnReceive(int count, byte[] buffer);

public delegate void HttpComplectedCallback(byte[] body);

/// <summary>One question to a web server. Its callbacks come from another thread, one at a time. Without a whole answer there is no callback, and the
/// log says why.</summary>
public sealed class HttpRequest
{
    /// <summary>No proxy and no kept connections: a question now and then, to the game's own servers.</summary>
    static readonly HttpClient client = new(new SocketsHttpHandler { UseProxy = false, PooledConnectionLifetime = TimeSpan.Zero })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    readonly Uri url;
    readonly int bufferSize;
    readonly CancellationTokenSource end = new();
    readonly Lock lockObject = new();

    public HttpRequest(string url, int bufferSize = 1024)
    {
        this.url = new Uri(url);
        this.bufferSize = bufferSize;
    }

    /// <summary>Milliseconds that the whole exchange may take.</summary>
    public static int timeoutMs { get; set; } = 6000;

    public OnReceive? onReceive { get; set; }

    public HttpComplectedCallback? onReadDataComplected { get; set; }

    /// <summary>Returns at once. With a body it is a POST.</summary>
    public void Send(string? body = null) => _ = Exchange(body);

    /// <summary>After this no callback runs any more.</summary>
    public void Close()
    {
        lock (lockObject)
        {
            end.Cancel();
            onReceive = null;
            onReadDataComplected = null;
        }
    }

    async Task Exchange(string? body)
    {
        try
        {
            end.CancelAfter(timeoutMs);
            using var request = new HttpRequestMessage(body is null ? HttpMethod.Get : HttpMethod.Post, url);
            request.Headers.ConnectionClose = true;
            if (body is not null)
                request.Content = new StringContent(body, Encoding.UTF8, new MediaTypeHeaderValue("application/x-www-form-urlencoded"));
            using HttpResponseMessage response = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, end.Token).ConfigureAwait(false);
            if (response.StatusCode == System.Net.HttpStatusCode.OK)
                await Read(response).ConfigureAwait(false);
        }
        catch (Exception e) when (e is HttpRequestException or IOException or OperationCanceledException)
        {
            Engine.Log.Warning($"{url.Host} did not answer: {e.Message}");
        }
        catch (Exception e)
        {
            Engine.Log.Error($"the answer of {url.Host} was not understood: {e}");
        }
    }

    async Task Read(HttpResponseMessage response)
    {
        using Stream stream = await response.Content.ReadAsStreamAsync(end.Token).ConfigureAwait(false);
        using var whole = new MemoryStream();
        byte[] buffer = new byte[bufferSize];
        int count;
        do
        {
            count = await stream.ReadAsync(buffer, end.Token).ConfigureAwait(false);
            lock (lockObject)
            {
                onReceive?.Invoke(count, buffer);
                whole.Write(buffer, 0, count);
                if (count == 0)
                    onReadDataComplected?.Invoke(whole.ToArray());
            }
        }
        while (count > 0);
    }
}
