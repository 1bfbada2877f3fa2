using Saltwing.Protocol;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Saltwing.Game.Tests.Net;

public sealed class WebTests
{
    /// <summary>Timeout in seconds for the busiest machine. For players it is shorter.</summary>
    const int Longest = 60;

    [Theory]
    [InlineData(2500, 2500, 2500)]
    [InlineData(2500, 2000, -1)] // the connection broke: no answer at all
    public async Task OnlyAWholeAnswerCounts(int announced, int sent, int heard)
    {
        HttpRequest.timeoutMs = Longest * 1000;
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var answer = new TaskCompletionSource<int>();
        var request = new HttpRequest($"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/")
        {
            onReadDataComplected = body => answer.TrySetResult(body.Length),
        };
        request.Send("question");
        using (Socket peer = await listener.AcceptSocketAsync())
        {
            byte[] question = new byte[4096];
            string text = "";
            while (!text.EndsWith("question"))
                text += Encoding.UTF8.GetString(question, 0, await peer.ReceiveAsync(question));
            Assert.StartsWith("POST / ", text);
            await peer.SendAsync(Encoding.UTF8.GetBytes($"HTTP/1.1 200 OK\r\nContent-Length: {announced}\r\n\r\n{new string('x', sent)}"));
            peer.Shutdown(SocketShutdown.Send);
            // wait until the game has read everything: closing the socket too early can discard the last data
            Assert.Equal(0, await peer.ReceiveAsync(question));
        }
        if (heard < 0)
            await Task.Delay(300);
        else
            Assert.Equal(heard, await answer.Task.WaitAsync(TimeSpan.FromSeconds(Longest)));
        Assert.Equal(heard >= 0, answer.Task.IsCompleted);
    }

    /// <summary>
    /// The timeout applies to each piece of an answer, and not to all of it. A busy machine can delay a single piece too much; then the test repeats with twice
    /// the time.
    /// </summary>
    [Fact]
    public async Task ASlowAnswerIsWaitedForAsLongAsItComes()
    {
        int pause = 100;
        while (!await IsHeardInPieces(pause))
        {
            pause *= 2;
            Assert.InRange(pause, 0, 2000);
        }
    }

    /// <summary>Sends an answer in pieces. All of it takes twice as long as the game waits for the next piece.</summary>
    static async Task<bool> IsHeardInPieces(int pause)
    {
        const int Pieces = 10;
        HttpRequest.timeoutMs = Pieces * pause / 2;
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var answer = new TaskCompletionSource<int>();
        new HttpRequest($"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/")
        {
            onReadDataComplected = body => answer.TrySetResult(body.Length),
        }.Send();
        using Socket peer = await listener.AcceptSocketAsync();
        try
        {
            await peer.SendAsync(Encoding.UTF8.GetBytes($"HTTP/1.1 200 OK\r\nContent-Length: {Pieces}\r\n\r\n"));
            for (int i = 0; i < Pieces; i++)
            {
                await Task.Delay(pause);
                await peer.SendAsync(new byte[1]);
            }
            return await answer.Task.WaitAsync(TimeSpan.FromMilliseconds(HttpRequest.timeoutMs)) == Pieces;
        }
        catch (Exception error) when (error is SocketException or TimeoutException)
        {
            return false;
        }
    }

    [Fact]
    public void TheCipherIsTheOneThatServersKnow()
    {
        Assert.Equal("bbf316e8d940af0ad3", RC4Engine_.EncryptToHex("Key", "Plaintext"));
        byte[] key = [7, 9], data = [1, 2, 3];
        Assert.Equal(data, RC4Engine_.Encrypt(key, RC4Engine_.Encrypt(key, data)));
        Assert.Throws<ArgumentException>(() => RC4Engine_.Encrypt([], data));
    }
}
