using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using qxmsg;
using Saltwing.Protocol;

namespace Saltwing.Game.Tests.Net;

/// <summary>Login and game server in one that says what a test wants. It lets every player in at once.</summary>
public sealed class ScriptedServer : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly ConcurrentQueue<byte[]> greetings = new();
    Socket? peer;

    public ScriptedServer(params byte[][] greetings)
    {
        foreach (byte[] greeting in greetings)
            this.greetings.Enqueue(greeting);
        listener.Start();
        new Thread(Serve) { IsBackground = true }.Start();
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    /// <summary>Requests in their order, logins and heartbeats left out.</summary>
    public ConcurrentQueue<BasicMsgStruct> Heard { get; } = new();

    public void Say(BasicMsgStruct message) => peer!.Send(Frame(message));

    public void HangUp() => peer!.Dispose();

    public static byte[] Frame(BasicMsgStruct message)
    {
        byte[] buffer = new byte[ushort.MaxValue];
        ushort length = 0;
        Assert.True(message.Pack(buffer, ref length));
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
                    // each connection with a greeting ends with it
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
        if (request is MSG_QX_LOGIN_USER_OPENID)
            Say(new MSG_QX_LOGIN_USER_OPENID_R { nUserId = 7, nCheckId = 9, wPort = (ushort)Port, strURL = "127.0.0.1" });
        else if (request is MSG_QX_GAME_USER_LOGIN)
            Say(new MSG_QX_GAME_USER_LOGIN_R { nUserId = 7, nCheckId = 9 });
        else
            Heard.Enqueue(request);
    }
}
