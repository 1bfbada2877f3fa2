/*
 * Answers small HTTP requests with JSON from pages that are registered by verb and path. The
 * public Answer owns a connection from start to end: it opens the stream through ServerKey, lets
 * the private Answer read the request and run its page, writes the reply and closes everything.
 * One timer covers all of these steps. Pages must be added before a request for them arrives, or
 * it gets a 404.
 */
using System.Globalization;
using System.Text;

namespace Saltwing.Server;

/// <param name="Query">the part of the address after the question mark</param>
/// <param name="Heads">the headers by name, ignoring case</param>
public sealed record WebQuestion(Place Place, string Query, IReadOnlyDictionary<string, string> Heads, byte[] Body);

/// <param name="Status">the HTTP status code</param>
public readonly record struct WebAnswer(int Status, string Body = "");

/// <summary>A small HTTP server. Requests must be short, one per connection, and are answered within seconds or not at all.</summary>
public sealed class WebPages(ServerKey key)
{
    const int LongestHead = 4096, LongestBody = 4096;
    const int Ok = 200, NotFound = 404, NoLength = 411, TooLong = 413;
    static readonly TimeSpan patience = TimeSpan.FromSeconds(5);

    readonly Dictionary<string, Func<WebQuestion, Task<WebAnswer>>> pages = [];

    /// <param name="name">such as "GET /loginServer"</param>
    public void Add(string name, Func<WebQuestion, Task<WebAnswer>> answer) => pages.Add(name, answer);

    public async void Answer(Place place)
    {
        try
        {
            using Place here = place;
            // Open takes no token, so when time is up the registration below closes the socket
            // itself, which makes a pending read fail.
            using var stop = new CancellationTokenSource(patience);
            using CancellationTokenRegistration end = stop.Token.Register(place.Dispose);
            using Stream stream = (await key.Open(place, plainFromElsewhere: true))!;
            if (await Answer(place, stream, stop.Token) is not { } answer)
                return;
            // The length counts UTF-8 bytes, not characters: "é" counts as 2.
            string head = $"HTTP/1.1 {answer.Status} {(answer.Status == Ok ? "OK" : "No")}\r\nContent-Type: application/json; charset=utf-8\r\n"
                + $"Content-Length: {Encoding.UTF8.GetByteCount(answer.Body)}\r\nConnection: close\r\n\r\n";
            await stream.WriteAsync(Encoding.UTF8.GetBytes(head + answer.Body), stop.Token);
        }
        catch (Exception error)
        {
            // The client has disconnected; it will ask again.
            if (!Link.IsLoss(error))
                Log.Line($"a web question was not answered: {error}");
        }
    }

    /// <summary>Reads a request and calls its page. Null when the bytes are no HTTP request.</summary>
    async Task<WebAnswer?> Answer(Place place, Stream stream, CancellationToken stop)
    {
        byte[] bytes = new byte[LongestHead];
        int filled = 0, end;
        // Searches from the start after each read, so a blank line that is split between two reads
        // is found too.
        while ((end = bytes.AsSpan(0, filled).IndexOf("\r\n\r\n"u8)) < 0)
        {
            // A full buffer without a blank line counts as the end of the stream, so too long a
            // head gets no answer.
            int count = filled == bytes.Length ? 0 : await stream.ReadAsync(bytes.AsMemory(filled), stop);
            if (count == 0)
                return null;
            filled += count;
        }
        string[] lines = Encoding.ASCII.GetString(bytes, 0, end).Split("\r\n");
        if (lines[0].Split(' ') is not [var verb, var address, _])
            return null;
        string[] parts = address.Split('?', 2);
        if (!pages.TryGetValue($"{verb} {parts[0]}", out Func<WebQuestion, Task<WebAnswer>>? page))
            return new(NotFound);

        var heads = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        // Lines without a colon are skipped, and of two headers with the same name the last one
        // counts.
        foreach (string line in lines.Skip(1))
        {
            if (line.Split(':', 2) is [var name, var value])
                heads[name] = value.Trim();
        }
        int length = 0;
        // Only a POST needs a length; for other verbs it stays 0 and the body is empty. A number
        // too big for an int, such as 99999999999, fails to parse and gives 413.
        if (verb == "POST" && !int.TryParse(heads.GetValueOrDefault("Content-Length"), NumberStyles.None, CultureInfo.InvariantCulture, out length))
            return new(heads.ContainsKey("Content-Length") ? TooLong : NoLength);
        if (length > LongestBody)
            return new(TooLong);
        byte[] body = new byte[length];
        // Part of the body may have come with the head. With end 100, filled 124 and length 50, 20
        // bytes are copied and 30 are still to be read.
        int here = Math.Min(length, filled - end - 4);
        bytes.AsSpan(end + 4, here).CopyTo(body);
        await stream.ReadExactlyAsync(body.AsMemory(here), stop);
        // WaitAsync gives up only the waiting; the page's own work is not cancelled.
        return await page(new(place, parts.ElementAtOrDefault(1) ?? "", heads, body)).WaitAsync(stop);
    }
}
