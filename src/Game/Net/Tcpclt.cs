using System.Net.Security;
using System.Net.Sockets;

namespace Saltwing.Game;

/// <summary>A whole message as it came; it may be read only until the call returns.</summary>
public delegate void FrameCallback(ReadOnlySpan<byte> frame);

/// <summary>One connection to one server. It never waits: <see cref="Poll"/> says what has happened since the last
/// time, on the thread of the game. What cannot leave at once leaves with a later poll.</summary>
public sealed class Tcpclt
{
    /// <summary>A server that talks without end must not hold up a frame.</summary>
    const int MostBytesAPoll = 0x100000;

    readonly byte[] packed = new byte[ushort.MaxValue];
    readonly Queue<byte[]> unsent = [];
    FrameReader reader = new();
    Socket? socket;
    Stream? stream;
    Task<Stream>? connecting;
    Task? sending;
    Task<int>? receiving;

    FrameCallback? OnReceiveMsg;
    Callback<bool>? OnConnnectState;
    Callback? OnLost;

    public bool HasSocket => socket is not null;

    public bool IsConnected => stream is not null;

    /// <summary>Who answered, when the connection is encrypted; see <see cref="ServerIdentity"/>. A server that showed another
    /// key than it should stays here after the connection has failed.</summary>
    public string? Identity { get; private set; }

    /// <param name="lost">the connection ended, and not by <see cref="Close"/></param>
    /// <param name="knows">encrypts the connection and says whether this is the right server, on another thread</param>
    public void Connect(string host, int port, FrameCallback frame, Callback<bool> connected, Callback lost, Func<string, bool>? knows = null)
    {
        Close();
        (OnReceiveMsg, OnConnnectState, OnLost) = (frame, connected, lost);
        socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        Identity = null;
        connecting = Open(socket, host, port, knows);
    }

    public void Poll()
    {
        if (connecting is { IsCompleted: true } result)
            OnConnectDone(result);
        if (!IsConnected)
            return;
        Flush();
        Receive();
    }

    void OnConnectDone(Task<Stream> result)
    {
        connecting = null;
        if (result.IsCompletedSuccessfully)
            stream = result.Result;
        else
        {
            MyDebug.Debug.LogWarning($"no connection: {result.Exception?.InnerException?.Message}");
            Close();
        }
        OnConnnectState?.Invoke(result.IsCompletedSuccessfully);
    }

    /// <summary>False when the message is too long to be sent.</summary>
    /// <param name="number">0 for a message that is never repeated</param>
    public bool Send(BasicMsgStruct message, long number = 0)
    {
        ushort length = 0;
        if (!message.Pack(packed, ref length) || (number != 0 && !RequestNumber.Write(message, packed, ref length, number)))
        {
            Log.Error($"{message.GetType().Name} is too long and was not sent");
            return false;
        }
        if (socket is not null)
            SendBytes(packed.AsSpan(0, length));
        return true;
    }

    /// <summary>What comes before the connection stands waits for it.</summary>
    void SendBytes(ReadOnlySpan<byte> frame)
    {
        unsent.Enqueue(frame.ToArray());
        if (IsConnected)
            Flush();
    }

    /// <summary>Ends the connection without telling any listener.</summary>
    public void Close()
    {
        stream?.Dispose();
        socket?.Dispose();
        (socket, stream, connecting, sending, receiving) = (null, null, null, null, null);
        unsent.Clear();
        // the old one may still be written to
        reader = new();
    }

    /// <summary>On its own, so that a host that cannot even be looked up fails like one that does not answer.</summary>
    async Task<Stream> Open(Socket own, string host, int port, Func<string, bool>? knows)
    {
        await own.ConnectAsync(host, port).ConfigureAwait(false);
        var plain = new NetworkStream(own);
        if (knows is null)
            return plain;
        var encrypted = new SslStream(plain, leaveInnerStreamOpen: false, (_, certificate, _, _) =>
            certificate is not null && knows(Identity = ServerIdentity.Of(certificate)));
        await encrypted.AuthenticateAsClientAsync(host).ConfigureAwait(false);
        return encrypted;
    }

    /// <summary>A server that has hung up may have said why, so only reading finds the end of a connection.</summary>
    void Flush()
    {
        while (sending is null or { IsCompletedSuccessfully: true })
        {
            sending = null;
            if (!unsent.TryDequeue(out byte[]? next))
                return;
            sending = stream!.WriteAsync(next).AsTask();
        }
    }

    void Receive()
    {
        for (int taken = 0; taken < MostBytesAPoll;)
        {
            receiving ??= stream!.ReadAsync(reader.Free).AsTask();
            if (!receiving.IsCompleted)
                return;
            Task<int> received = receiving;
            receiving = null;
            if (!received.IsCompletedSuccessfully || received.Result == 0)
            {
                Lose(received.IsCompletedSuccessfully ? "the server closed the connection"
                    : $"receiving failed: {received.Exception?.InnerException?.Message}");
                return;
            }
            taken += received.Result;
            reader.Received(received.Result);
            if (!CutFrames())
                return;
            if (reader.IsBroken)
            {
                Lose("the server sent something that is no message");
                return;
            }
        }
    }

    /// <summary>Hands on every message that is whole.</summary>
    /// <returns>false when a listener has closed this connection or opened the next one</returns>
    bool CutFrames()
    {
        Stream current = stream!;
        while (stream == current && reader.TakeFrame(out ReadOnlySpan<byte> frame))
            OnReceiveMsg?.Invoke(frame);
        return stream == current;
    }

    void Lose(string reason)
    {
        MyDebug.Debug.LogWarning(reason);
        Close();
        OnLost?.Invoke();
    }
}
