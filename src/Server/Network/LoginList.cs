using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Saltwing.Server;

/// <summary>The web address that a game asks first: it names the login servers. Only "GET /loginServer" has an answer.</summary>
public static class LoginList
{
    const int LongestRequest = 4096;
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    public static async void Answer(Place place, ServerKey key, int loginPort)
    {
        try
        {
            using Place here = place;
            using var stop = new CancellationTokenSource(Patience);
            using CancellationTokenRegistration end = stop.Token.Register(place.Dispose);
            using Stream stream = (await key.Open(place, plainFromElsewhere: true))!;
            string? request = await ReadHead(stream, stop.Token);
            if (request is null)
                return;
            bool known = request.StartsWith("GET /loginServer", StringComparison.Ordinal) && request.Length > 16 && request[16] is '?' or ' ';
            string body = known ? List(((IPEndPoint)place.Socket.LocalEndPoint!).Address, loginPort) : "";
            string head = $"HTTP/1.1 {(known ? "200 OK" : "404 Not Found")}\r\nContent-Type: application/json; charset=utf-8\r\n"
                + $"Content-Length: {Encoding.UTF8.GetByteCount(body)}\r\nConnection: close\r\n\r\n";
            await stream.WriteAsync(Encoding.UTF8.GetBytes(head + body), stop.Token);
        }
        catch (Exception error)
        {
            // Whoever asked has gone; they will ask again.
            if (!Link.IsLoss(error))
                Log.Line($"somebody was not told the login servers: {error}");
        }
    }

    static string List(IPAddress address, int port) =>
        """{"code":1,"message":"","data":{"mDataMap":{"1":{"id":1,"url":"HOST","port":PORT}}}}"""
            .Replace("HOST", address.ToString()).Replace("PORT", port.ToString());

    static async Task<string?> ReadHead(Stream stream, CancellationToken stop)
    {
        byte[] bytes = new byte[LongestRequest];
        for (int filled = 0; filled < bytes.Length;)
        {
            int count = await stream.ReadAsync(bytes.AsMemory(filled), stop);
            if (count == 0)
                return null;
            filled += count;
            if (bytes.AsSpan(0, filled).IndexOf("\r\n\r\n"u8) >= 0)
                return Encoding.ASCII.GetString(bytes, 0, filled);
        }
        return null;
    }
}
