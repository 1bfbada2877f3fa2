namespace Saltwing.Game;

/// <summary>Downloads a file from a web server. An existing file is replaced only after the download is complete. Not used by the game.</summary>
public sealed class HttpDownload(Callback? done = null, OnReceive? chunk = null, HttpComplectedCallback? completed = null)
{
    readonly CSStream received = new();
    HttpRequest? request;

    public void StartDownload(string url, string path)
    {
        try
        {
            request = new HttpRequest(url)
            {
                onReceive = (count, buffer) =>
                {
                    chunk?.Invoke(count, buffer);
                    received.Write(buffer, 0, count);
                    if (count == 0)
                        Finish(path);
                },
            };
            request.Send();
        }
        catch (UriFormatException e)
        {
            Log.Error($"nothing was downloaded: {e.Message}");
            Close();
        }
    }

    public void Close()
    {
        request?.Close();
        received.Close();
    }

    void Finish(string path)
    {
        byte[] body = received.ToArray();
        WholeFile.Replace(path, body);
        completed?.Invoke(body);
        done?.Invoke();
    }
}
