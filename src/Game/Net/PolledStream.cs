using System.Net.Sockets;

namespace Saltwing.Game;

/// <summary>A connection that is read only in <see cref="Poll"/>, on the game's thread. Other reads end on shared threads, and all of these may be
/// painting pictures for seconds. An encrypted stream above it decrypts what it gets in the same call.</summary>
public sealed class PolledStream(Socket socket) : NetworkStream(socket)
{
    Memory<byte> free;
    TaskCompletionSource<int>? waiting;

    /// <summary>Whether reads wait for <see cref="Poll"/>. Those of the handshake do not.</summary>
    public bool IsPolled { get; set; }

    public override ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default)
    {
        if (!IsPolled)
            return base.ReadAsync(buffer, cancellationToken);
        (free, waiting) = (buffer, new());
        Task<int> read = waiting.Task;
        Poll();
        return new(read);
    }

    /// <summary>Ends the read that is waiting, if something has arrived.</summary>
    public void Poll()
    {
        if (waiting is not { } read || !Socket.Poll(0, SelectMode.SelectRead))
            return;
        waiting = null;
        try
        {
            read.SetResult(Socket.Receive(free.Span));
        }
        catch (SocketException error)
        {
            read.SetException(error);
        }
    }
}
