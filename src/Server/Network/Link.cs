using System.Buffers;
using System.Net;
using System.Net.Sockets;
using System.Security.Authentication;
using Saltwing.Protocol;

namespace Saltwing.Server;

/// <summary>What a port offers. All of it runs on the game thread.</summary>
public interface IService
{
    void Frame(Link link, ReadOnlySpan<byte> frame);

    /// <summary>The connection has ended.</summary>
    void Left(Link link);
}

/// <summary>
/// One connection. It is always in exactly one place: waiting for bytes, waiting for its turn, or having it. So its
/// frames need no lock, and a peer that sends faster than it is served only fills its own socket.
/// </summary>
public sealed class Link(Place place, ServerKey key, Line line, IService service)
{
    /// <summary>A game that leaves so many bytes unread is not listening any more.</summary>
    const int LargestBacklog = 512 << 10;

    /// <summary>Seconds between two words of a game, and until it has hung up, too.</summary>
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

    /// <summary>Nothing that it says counts any more; it only waits for its last messages.</summary>
    public bool IsDeaf { get; set; }

    /// <summary>Seconds for which its oldest messages have waited to be read.</summary>
    public long SecondsUnread
    {
        get
        {
            lock (gate)
                return sending ? (Environment.TickCount64 - sendingSince) / 1000 : 0;
        }
    }

    /// <summary>Second of the last frame, or of the connect.</summary>
    public long Heard { get; set; } = Environment.TickCount64 / 1000;

    /// <summary>It broke: a game that is closed says so at once, and one that runs answers every few seconds.</summary>
    public bool FellSilent => Environment.TickCount64 / 1000 - Heard > LongestPause;

    /// <summary>The address that the peer itself used to get here, so it is one that the peer can reach.</summary>
    public IPAddress Address { get; } = Place.Plain((IPEndPoint)place.Socket.LocalEndPoint!);

    /// <summary>Waits for more bytes and then for a turn.</summary>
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

    /// <summary>Puts frames behind the others; <see cref="Flush"/> lets them go.</summary>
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
        if (filled > LargestBacklog)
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

    /// <summary>Closing a socket with unread input resets it, and our last answer is lost. So the client closes first.</summary>
    async Task HangUp()
    {
        try
        {
            place.Socket.Shutdown(SocketShutdown.Send);
            await Task.Delay(TimeSpan.FromSeconds(LongestGoodbye));
        }
        catch (Exception error) when (IsLoss(error))
        {
            // it is gone already
        }
        Close();
    }

    /// <summary>Closes after the last message has left.</summary>
    public void CloseAfterwards()
    {
        closing = true;
        Flush();
    }

    public void Close()
    {
        gone = true;
        place.Dispose();
        // encryption keeps memory until its stream is disposed of
        stream?.Dispose();
    }

    /// <summary>However it ended: broken off, closed by us, or never understood.</summary>
    public static bool IsLoss(Exception error) =>
        error is OperationCanceledException or IOException or SocketException or ObjectDisposedException or AuthenticationException or InvalidOperationException;

    static void GiveBack(byte[] buffer)
    {
        if (buffer.Length > 0)
            ArrayPool<byte>.Shared.Return(buffer);
    }
}
