using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using qxmsg;
using Saltwing.Protocol;

namespace Saltwing.Game.Tests.Net;

/// <summary>A login and game server that sends what a test wants. It lets every player in at once.</summary>
public sealed class ScriptedServer : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly ConcurrentQueue<byte[]> greetings = new();

    /// <summary>Number of the last request, by the message id of its answer.</summary>
    readonly ConcurrentDictionary<int, long> numbers = new();
    Socket? peer;

    public ScriptedServer(params byte[][] greetings)
    {
        foreach (byte[] greeting in greetings)
            this.greetings.Enqueue(greeting);
        listener.Start();
        new Thread(Serve) { IsBackground = true }.Start();
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    /// <summary>All requests in their order, without logins and heartbeats.</summary>
    public ConcurrentQueue<BasicMsgStruct> Heard { get; } = new();

    /// <summary>Sends a message. An answer gets the number of its request.</summary>
    public void Say(BasicMsgStruct message) => peer!.Send(Frame(message, numbers.GetValueOrDefault(message.MsgId)));

    public void HangUp() => peer!.Dispose();

    public static byte[] Frame(BasicMsgStruct message, long number = 0)
    {
        byte[] buffer = new byte[ushort.MaxValue];
        ushort length = 0;
        Assert.True(message.Pack(buffer, ref length) && (number == 0 || RequestNumber.Write(message, buffer, ref length, number)));
        return buffer[..length];
    }

    public void Dispose()
    {
        listener.Dispose();
        peer?.Dispose();
    }

    void Serve()
    {
        try
        {
            while (true)
            {
                peer = listener.AcceptSocket();
                if (greetings.TryDequeue(out byte[]? greeting))
                {
                    // a connection with a greeting ends after it
                    peer.Send(greeting);
                    peer.Shutdown(SocketShutdown.Send);
                }
                Listen(peer);
            }
        }
        catch (Exception e) when (e is SocketException or InvalidOperationException)
        {
            // the test is over
        }
    }

    void Listen(Socket from)
    {
        var reader = new FrameReader();
        try
        {
            while (from.Receive(reader.Free.Span) is > 0 and var count)
            {
                reader.Received(count);
                while (reader.TakeFrame(out ReadOnlySpan<byte> frame))
                    Answer(MessageCatalog.Create(FrameReader.IdOf(frame))!, frame);
            }
        }
        catch (Exception e) when (e is SocketException or InvalidOperationException)
        {
            // the next connection follows
        }
    }

    void Answer(BasicMsgStruct request, ReadOnlySpan<byte> frame)
    {
        Assert.True(request.Unpack(frame));
        numbers[request.MsgId + 1] = RequestNumber.Read(request, frame);
        if (request is MSG_QX_LOGIN_USER_OPENID)
            Say(new MSG_QX_LOGIN_USER_OPENID_R { nUserId = 7, nCheckId = 9, wPort = (ushort)Port, strURL = "127.0.0.1" });
        else if (request is MSG_QX_GAME_USER_LOGIN)
            Say(new MSG_QX_GAME_USER_LOGIN_R { nUserId = 7, nCheckId = 9 });
        else
            Heard.Enqueue(request);
    }
}
