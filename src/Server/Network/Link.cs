using System.Buffers;
using System.Net;
using System.Net.Sockets;
using System.Security.Authentication;
using Saltwing.Protocol;

namespace Saltwing.Server;

/// <summary>Handles the connections of a port. All methods run on the game thread.</summary>
public interface IService
{
    void Frame(Link link, ReadOnlySpan<byte> frame);

    /// <summary>Called when a connection has ended.</summary>
    void Left(Link link);
}

/// <summary>
/// A connection to a game. It is always in one of three states: waiting for bytes, waiting in the queue, or being served. So its frames need no lock, and a
/// peer that sends too fast only fills its own socket buffer.
/// </summary>
public sealed class Link(Place place, ServerKey key, Line line, IService service)
{
    /// <summary>Largest number of bytes that may wait to be sent. A game that leaves more unread has stopped listening and is disconnected.</summary>
    const int LargestBacklog = 512 << 10;

    /// <summary>Longest time in seconds between two messages of a working game, and longest wait for a game to close the connection.</summary>
    const int LongestPause = 10, LongestGoodbye = 5;

    readonly Lock gate = new();
    Stream? stream;
    byte[] outgoing = [];
    int filled;
    bool sending, closing;
    long sendingSince;
    volatile bool gone;

    public Place Place => place;
    public IService Service => service;
    public FrameReader Reader { get; } = new(256);
    public Allowance Allowance { get; } = new();
    public bool IsGone => gone || place.HasLeft;

    /// <summary>True when input is ignored, because the connection only waits for its last messages to be sent.</summary>
    public bool IsDeaf { get; set; }

    /// <summary>
    /// True when messages to this game were dropped because their request failed. A module that sends only changes has to send everything again.
    /// </summary>
    public bool HasMissed { get; set; }

    /// <summary>Number of the first request that a full disk has lost, until the game repeats it; otherwise 0. Later requests may depend on it.</summary>
    public long Lost { get; set; }

    /// <summary>Seconds for which the oldest unsent messages have waited for the game to read them.</summary>
    public long SecondsUnread
    {
        get
        {
            lock (gate)
                return sending ? (Environment.TickCount64 - sendingSince) / 1000 : 0;
        }
    }

    /// <summary>Time of the last frame, or of the connect, in seconds.</summary>
    public long Heard { get; set; } = Environment.TickCount64 / 1000;

    /// <summary>Seconds since the last frame.</summary>
    public long Silence => Environment.TickCount64 / 1000 - Heard;

    /// <summary>Whether the connection broke. A game that is closed ends the connection at once, and a running game answers every few seconds.</summary>
    public bool FellSilent => Silence > LongestPause;

    /// <summary>The server's address as the peer used it to connect, so one that the peer can reach.</summary>
    public IPAddress Address { get; } = Place.Plain((IPEndPoint)place.Socket.LocalEndPoint!);

    /// <summary>Waits for more bytes, then queues the connection for the game thread.</summary>
    public async void Receive()
    {
        try
        {
            stream ??= await key.Open(place);
            int count = stream is null ? 0 : await stream.ReadAsync(Reader.Free);
            Reader.Received(count);
            gone |= count == 0;
        }
        catch (Exception error)
        {
            gone = true;
            if (!IsLoss(error))
                Log.Line($"a connection broke: {error}");
        }
        line.Add(this);
    }

    /// <summary>Appends frames to the output buffer. <see cref="Flush"/> sends them.</summary>
    public void Write(ReadOnlySpan<byte> frames)
    {
        lock (gate)
        {
            if (gone || closing)
                return;
            if (outgoing.Length - filled < frames.Length)
            {
                byte[] larger = ArrayPool<byte>.Shared.Rent(Math.Max(1024, (filled + frames.Length) * 2));
                outgoing.AsSpan(0, filled).CopyTo(larger);
                GiveBack(outgoing);
                outgoing = larger;
            }
            frames.CopyTo(outgoing.AsSpan(filled));
            filled += frames.Length;
        }
        // the messages of one login may be more than that, and are only being collected here
        if (filled > LargestBacklog && SecondsUnread > 0)
            Close();
    }

    public async void Flush()
    {
        lock (gate)
        {
            if (sending)
                return;
            sending = true;
        }
        bool last;
        while (true)
        {
            byte[] bytes;
            int count;
            lock (gate)
            {
                sendingSince = Environment.TickCount64;
                (bytes, count) = (outgoing, filled);
                (outgoing, filled) = ([], 0);
                if (count == 0 || gone)
                {
                    GiveBack(bytes);
                    sending = last = closing;
                    break;
                }
            }
            try
            {
                await stream!.WriteAsync(bytes.AsMemory(0, count));
            }
            catch (Exception error) when (IsLoss(error))
            {
                Close();
            }
            GiveBack(bytes);
        }
        if (last)
            await HangUp();
    }

    /// <summary>Lets the client close the connection first. Closing a socket with unread input resets it, and the last answer would be lost.</summary>
    async Task HangUp()
    {
        try
        {
            place.Socket.Shutdown(SocketShutdown.Send);
            await Task.Delay(TimeSpan.FromSeconds(LongestGoodbye));
        }
        catch (Exception error) when (IsLoss(error))
        {
            // the client has disconnected already
        }
        Close();
    }

    /// <summary>Closes the connection when its last message has been sent.</summary>
    public void CloseAfterwards()
    {
        closing = true;
        Flush();
    }

    public void Close()
    {
        gone = true;
        place.Dispose();
        // the encrypted stream holds memory until it is disposed of
        stream?.Dispose();
    }

    /// <summary>Whether an error only means that the connection has ended: broken off, closed by the server, or failed at the handshake.</summary>
    public static bool IsLoss(Exception error) =>
        error is OperationCanceledException or IOException or SocketException or ObjectDisposedException or AuthenticationException or InvalidOperationException;

    static void GiveBack(byte[] buffer)
    {
        if (buffer.Length > 0)
            ArrayPool<byte>.Shared.Return(buffer);
    }
}
