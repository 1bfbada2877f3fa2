/*
 * Carries room connections over UDP with LiteNetLib, for the room service (UdpDoor) and for a
 * player (UdpPlayerLine). The library queues what happens on the network, and PollEvents raises it
 * as events inside Poll, so handlers run on the polling thread and use the listener stored just
 * before. Both ends share UdpLine, which wraps the library's peer once Join has been called. At
 * the door, Join also puts the line into the peer's Tag, where later events find it.
 */
using System.Net;
using LiteNetLib;

namespace Saltwing.Rooms;

/// <summary>Accepts connections from players on a UDP port.</summary>
public sealed class UdpDoor : IRoomDoor
{
    /// <summary>Answer that tells a player not to try again.</summary>
    static readonly byte[] no = [0];

    /// <summary>Milliseconds between two checks while there are no connections.</summary>
    const int Rest = 500;

    readonly EventBasedNetListener events = new();
    readonly DoorSeals seals = new();
    readonly NetManager net;
    ILineListener listener = null!;
    Func<ILine, RoomTicket, bool> admits = static (_, _) => false;

    /// <param name="port">0 for any free port</param>
    public UdpDoor(IPAddress address, int port)
    {
        net = Transport.Over(events, seals);
        events.ConnectionRequestEvent += Greet;
        // The cast holds because Greet calls Join in the same handler that accepts the request,
        // before the next queued event is raised.
        events.PeerConnectedEvent += peer => listener.Opened((UdpLine)peer.Tag);
        events.PeerDisconnectedEvent += (peer, _) =>
        {
            if (peer.Tag is UdpLine line)
                listener.Closed(line);
        };
        events.NetworkReceiveEvent += (peer, reader, _, way) =>
        {
            if (peer.Tag is not UdpLine line)
                return;
            // A message of exactly 4000 bytes still passes; a longer one ends the connection. The
            // reader is recycled after this handler, so the listener may use the span only during
            // Heard.
            if (reader.AvailableBytes > Transport.LongestReport)
                line.Close();
            else
                listener.Heard(line, reader.GetRemainingBytesSpan(), way == DeliveryMethod.ReliableOrdered);
        };
        if (!net.Start(address, IPAddress.IPv6Any, port))
            throw new IOException($"port {port} is taken; --ports names others");
    }

    public int Port => net.LocalPort;

    public void Poll(ILineListener listener, Func<ILine, RoomTicket, bool> admits)
    {
        (this.listener, this.admits) = (listener, admits);
        net.PollEvents();
        // Without players the library's thread wakes every 500 ms, with players every 5 ms.
        int pause = net.FirstPeer is null ? Rest : Transport.Gather;
        if (net.UpdateTime == pause)
            return;
        net.UpdateTime = pause;
        // Wakes the thread at once. Otherwise the first player could wait for the rest of a 500 ms
        // pause before the shorter one takes effect.
        net.TriggerUpdate();
    }

    public void Expect(RoomTicket ticket) => seals.Expect(ticket);

    public void Forget(int room) => seals.Forget(room);

    public void Dispose() => net.Stop();

    void Greet(ConnectionRequest request)
    {
        // Made before the decision so that admits can already link the line to a player. Until
        // Join, sending on it does nothing.
        var line = new UdpLine();
        // Matches both an address without a valid greeting and one already let in. Only the other
        // branches can use known.
        if (seals.At(request.RemoteEndPoint) is not { IsLetIn: false } known)
        {
            // A player who has not received the acceptance asks again. That must not be answered with a refusal, which would end the accepted connection.
            request.RejectForce();
        }
        else if (known.Greeting.Version == RoomVersion.Number && admits(line, known.Ticket))
        {
            // Set together with the acceptance, so that a repeated request takes the first branch
            // and does not reach admits twice.
            known.IsLetIn = true;
            line.Join(request.Accept());
        }
        else
        {
            // The byte makes the library send an answer. RejectForce without data, as above, stays
            // silent.
            request.RejectForce(no);
        }
    }
}

/// <summary>A connection over UDP, used at both ends.</summary>
public class UdpLine : ILine
{
    NetPeer? peer;

    /// <summary>
    /// Without a peer the comparison with null gives false, so a line that never joined does not
    /// count as silent.
    /// </summary>
    public bool IsSilent => peer?.TimeSinceLastPacket > Transport.UsualSilence;

    internal void Join(NetPeer joined)
    {
        peer = joined;
        peer.Tag = this;
    }

    public void Send(ReadOnlySpan<byte> bytes, bool surely) =>
        peer?.Send(bytes, surely ? DeliveryMethod.ReliableOrdered : DeliveryMethod.Unreliable);

    public virtual void Close() => peer?.Disconnect();
}

/// <summary>A player's connection over UDP to a room service.</summary>
public sealed class UdpPlayerLine : UdpLine, IPlayerLine
{
    readonly EventBasedNetListener events = new();
    readonly NetManager net;
    ILineListener listener = null!;
    /// <summary>
    /// Keeps a failure from the constructor, where there is no listener yet, until the first Poll
    /// reports it as Closed.
    /// </summary>
    bool failed;

    public UdpPlayerLine(string host, int port, RoomTicket ticket)
    {
        // The same greeting must go to the seals and into the request. Each call of From draws a
        // new random Line, from which the keys are derived, so a second greeting would give keys
        // that do not match.
        Greeting greeting = Greeting.From(ticket);
        net = Transport.Over(events, new PlayerSeals(ticket, greeting));
        events.PeerConnectedEvent += _ => listener.Opened(this);
        events.PeerDisconnectedEvent += (_, why) =>
        {
            // Set before Closed, so that the listener can already read it there. A timeout has
            // another reason and leaves it false.
            IsRefused = why.Reason == DisconnectReason.ConnectionRejected;
            listener.Closed(this);
        };
        events.NetworkReceiveEvent += (_, reader, _, way) =>
            listener.Heard(this, reader.GetRemainingBytesSpan(), way == DeliveryMethod.ReliableOrdered);
        try
        {
            net.Start();
            // null when the host name is unknown
            if (net.Connect(host, port, LiteNetLib.Utils.NetDataWriter.FromBytes(greeting.Pack(), copy: false)) is { } service)
                Join(service);
            else
                failed = true;
        }
        catch (Exception error) when (error is System.Net.Sockets.SocketException or ArgumentException or InvalidOperationException)
        {
            failed = true;
        }
    }

    public bool IsRefused { get; private set; }

    public void Poll(ILineListener listener)
    {
        this.listener = listener;
        if (failed)
        {
            // Cleared first, so that the failure is reported only once.
            failed = false;
            listener.Closed(this);
        }
        net.PollEvents();
    }

    public void Dispose() => net.Stop();
}
