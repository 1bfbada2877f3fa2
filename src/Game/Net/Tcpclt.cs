using System.Net.Security;
using System.Net.Sockets;

namespace Saltwing.Game;

/// <summary>Gets a whole message, which may be read only until the call returns.</summary>
public delegate void FrameCallback(ReadOnlySpan<byte> frame);

/// <summary>One connection to one server. It never blocks: <see cref="Poll"/> calls the listeners for everything since the last poll, on the game's
/// thread. Data that cannot be sent at once is sent by a later poll.</summary>
public sealed class Tcpclt
{
    /// <summary>Limit of bytes per poll, so that a server that sends without end cannot hold up a frame.</summary>
    const int MostBytesAPoll = 0x100000;

    readonly byte[] packed = new byte[ushort.MaxValue];
    readonly Queue<byte[]> unsent = [];
    FrameReader reader = new();
    Socket? socket;
    PolledStream? line;

    /// <summary>Encrypts the <see cref="line"/>, or is the line itself.</summary>
    Stream? stream;
    Task<(PolledStream Line, Stream Stream)>? connecting;
    Task? sending;
    Task<int>? receiving;

    FrameCallback? OnReceiveMsg;
    Callback<bool>? OnConnnectState;
    Callback? OnLost;

    /// <summary>Nothing in the game asks it.</summary>
    public bool HasSocket => socket is not null;

    public bool IsConnected => stream is not null;

    /// <summary>The server's key if the connection is encrypted, see <see cref="ServerIdentity"/>. After a connection has
    /// failed because of a wrong key, that key stays here.</summary>
    public string? Identity { get; private set; }

    /// <param name="lost">called when the connection ends, unless <see cref="Close"/> has ended it</param>
    /// <param name="knows">encrypts the connection and checks the server's key, on another thread</param>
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

    void OnConnectDone(Task<(PolledStream Line, Stream Stream)> result)
    {
        connecting = null;
        if (result.IsCompletedSuccessfully)
            (line, stream) = result.Result;
        else
        {
            MyDebug.Debug.LogWarning($"no connection: {result.Exception?.InnerException?.Message}");
            Close();
        }
        OnConnnectState?.Invoke(result.IsCompletedSuccessfully);
    }

    /// <summary>Sends a message. False when it is too long.</summary>
    /// <param name="number">the request number, or 0 for a message that is never repeated</param>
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

    /// <summary>Queues a message and sends it if the connection is open. Otherwise it waits for the connection.</summary>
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
        (socket, line, stream, connecting, sending, receiving) = (null, null, null, null, null, null);
        unsent.Clear();
        // a read that is still running may write to the old one
        reader = new();
    }

    /// <summary>Connects in a task, so that a failed name lookup is reported like a server that does not answer.</summary>
    async Task<(PolledStream, Stream)> Open(Socket own, string host, int port, Func<string, bool>? knows)
    {
        await own.ConnectAsync(host, port).ConfigureAwait(false);
        var plain = new PolledStream(own);
        Stream open = plain;
        if (knows is not null)
        {
            var encrypted = new SslStream(plain, leaveInnerStreamOpen: false, (_, certificate, _, _) =>
                certificate is not null && knows(Identity = ServerIdentity.Of(certificate)));
            await encrypted.AuthenticateAsClientAsync(host).ConfigureAwait(false);
            open = encrypted;
        }
        plain.IsPolled = true;
        return (plain, open);
    }

    /// <summary>Sends queued messages. Errors are ignored here: a server that has hung up may have sent a
    /// reason before, so only reading ends the connection.</summary>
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
        line!.Poll();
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
