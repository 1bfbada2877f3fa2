using System.Net.Http.Headers;
using System.Net.Sockets;
using System.Text;

namespace Saltwing.Game;

/// <summary>Gets the new bytes at the start of a buffer, which are valid until the call returns. A count of 0 marks the end.</summary>
public delegate void OnReceive(int count, byte[] buffer);

public delegate void HttpComplectedCallback(byte[] body);

/// <summary>Random numbers of nine digits that identify requests in the log.</summary>
public static class UUID
{
    const int First = 100_000_000;

    public static int NewId() => Random.Shared.Next(First, 10 * First);
}

/// <summary>A response that is still being received.</summary>
public sealed class HttpState(HttpResponseMessage response, Stream body, int bufferSize)
{
    public readonly byte[] buffer = new byte[bufferSize];

    /// <summary>The bytes received so far.</summary>
    public readonly MemoryStream ms = new();

    public Stream stream => body;

    public void Close()
    {
        body.Dispose();
        response.Dispose();
    }
}

/// <summary>One request to a web server. Its callbacks run on another thread, one at a time. After a failure
/// no callback runs, and the log has the reason.</summary>
public sealed class HttpRequest
{
    /// <summary>Without proxy and kept connections, because requests are rare and go to the game's own servers.</summary>
    static readonly HttpClient client = new(new SocketsHttpHandler { UseProxy = false, PooledConnectionLifetime = TimeSpan.Zero })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    readonly Uri url;
    readonly int bufferSize, requestId = UUID.NewId();
    readonly CancellationTokenSource end = new();
    readonly Lock lockObject = new();

    public HttpRequest(string url, int bufferSize = 1024)
    {
        this.url = new Uri(url);
        this.bufferSize = bufferSize;
    }

    /// <summary>Timeout in milliseconds for the response, and for each part of it.</summary>
    public static int timeoutMs { get; set; } = 6000;

    public OnReceive? onReceive { get; set; }

    public HttpComplectedCallback? onReadDataComplected { get; set; }

    /// <summary>Nothing in the game calls it.</summary>
    public int GetId() => requestId;

    /// <summary>Returns at once. With a body it is a POST.</summary>
    public void Send(string? body = null) => _ = Exchange(body);

    /// <summary>Cancels the request. No callback runs after this.</summary>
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
            if (response.StatusCode != System.Net.HttpStatusCode.OK)
                return;
            var state = new HttpState(response, await response.Content.ReadAsStreamAsync(end.Token).ConfigureAwait(false), bufferSize);
            try
            {
                await Read(state).ConfigureAwait(false);
            }
            finally
            {
                state.Close();
            }
        }
        // a server that shuts down at this moment causes a bare SocketException
        catch (Exception e) when (e is HttpRequestException or SocketException or IOException or OperationCanceledException)
        {
            Engine.Log.Warning($"{url.Host} did not answer request {requestId}: {e.Message}");
        }
        catch (Exception e)
        {
            Engine.Log.Error($"the answer of {url.Host} to request {requestId} was not understood: {e}");
        }
    }

    async Task Read(HttpState state)
    {
        int count;
        do
        {
            end.CancelAfter(timeoutMs);
            count = await state.stream.ReadAsync(state.buffer, end.Token).ConfigureAwait(false);
            lock (lockObject)
            {
                onReceive?.Invoke(count, state.buffer);
                // without a listener for the whole body, a large download would fill the memory for nothing
                if (onReadDataComplected is not null)
                    state.ms.Write(state.buffer, 0, count);
                if (count == 0)
                    onReadDataComplected?.Invoke(state.ms.ToArray());
            }
        }
        while (count > 0);
    }
}
