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

    readonly FrameReader reader = new();
    readonly Queue<byte[]> unsent = [];
    readonly byte[] packed = new byte[ushort.MaxValue];
    int sentOfNext;
    Socket? socket;
    Task? connecting;

    FrameCallback? OnReceiveMsg;
    Callback<bool>? OnConnnectState;
    Callback? OnLost;

    public bool HasSocket => socket is not null;

    public bool IsConnected => socket is not null && connecting is null;

    /// <param name="lost">the connection ended, and not by <see cref="Close"/></param>
    public void Connect(string host, int port, FrameCallback frame, Callback<bool> connected, Callback lost)
    {
        Close();
        (OnReceiveMsg, OnConnnectState, OnLost) = (frame, connected, lost);
        socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        connecting = Open(socket, host, port);
    }

    public void Poll()
    {
        if (connecting is { IsCompleted: true } result)
        {
            connecting = null;
            if (!result.IsCompletedSuccessfully)
            {
                MyDebug.Debug.LogWarning($"no connection: {result.Exception?.InnerException?.Message}");
                Close();
            }
            OnConnnectState?.Invoke(result.IsCompletedSuccessfully);
        }
        if (IsConnected && Flush())
            Receive();
    }

    /// <summary>False when the message is too long to be sent.</summary>
    /// <param name="number">0 for a message that is never repeated</param>
    public bool Send(BasicMsgStruct message, long number = 0)
    {
        ushort length = 0;
        if (!message.Pack(packed, ref length) || (number != 0 && !RequestNumber.Write(message, packed, ref length, number)))
        {
            MyDebug.Debug.LogError($"{message.GetType().Name} is too long and was not sent");
            return false;
        }
        if (socket is null)
            return true;
        unsent.Enqueue(packed.AsSpan(0, length).ToArray());
        if (IsConnected)
            Flush();
        return true;
    }

    /// <summary>Ends the connection without a word to anybody.</summary>
    public void Close()
    {
        socket?.Dispose();
        socket = null;
        connecting = null;
        unsent.Clear();
        sentOfNext = 0;
        reader.Clear();
    }

    /// <summary>On its own, so that a host that cannot even be looked up fails like one that does not answer.</summary>
    static async Task Open(Socket socket, string host, int port)
    {
        await socket.ConnectAsync(host, port).ConfigureAwait(false);
        socket.Blocking = false;
    }

    bool Flush()
    {
        while (unsent.TryPeek(out byte[]? next))
        {
            int count = socket!.Send(next.AsSpan(sentOfNext), SocketFlags.None, out SocketError error);
            if (error == SocketError.WouldBlock)
                return true;
            if (error != SocketError.Success)
            {
                Lose($"sending failed: {error}");
                return false;
            }
            sentOfNext += count;
            if (sentOfNext < next.Length)
                continue;
            unsent.Dequeue();
            sentOfNext = 0;
        }
        return true;
    }

    void Receive()
    {
        for (int taken = 0; taken < MostBytesAPoll;)
        {
            int count = socket!.Receive(reader.Free.Span, SocketFlags.None, out SocketError error);
            if (error == SocketError.WouldBlock)
                return;
            if (count == 0 || error != SocketError.Success)
            {
                Lose(error == SocketError.Success ? "the server closed the connection" : $"receiving failed: {error}");
                return;
            }
            taken += count;
            reader.Received(count);
            Socket current = socket;
            // whoever hears a message may close this connection or open the next one
            while (socket == current && reader.TryTake(out ReadOnlySpan<byte> frame))
                OnReceiveMsg?.Invoke(frame);
            if (socket != current)
                return;
            if (reader.IsBroken)
            {
                Lose("the server sent something that is no message");
                return;
            }
        }
    }

    void Lose(string reason)
    {
        MyDebug.Debug.LogWarning(reason);
        Close();
        OnLost?.Invoke();
    }
}
