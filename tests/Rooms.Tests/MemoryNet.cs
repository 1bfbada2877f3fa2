/*
 * Carries packets between a room and its players in memory, at times measured by Now, which the
 * user of the net must advance. Connect makes two linked ends and posts a knock; the room's Poll
 * answers with Open or Close, and after that both ends talk through Send and Close. Post decides
 * loss and arrival time and fills the receiver's queue: the room's ends share one, each player's
 * end has its own. A packet is delivered when the receiving side polls and its time has come.
 * Chance comes from one seeded generator, so the same calls in the same order give the same
 * result.
 */
using System.Collections.Concurrent;

namespace Saltwing.Rooms.Tests;

/// <summary>Quality of a simulated network. Times are in seconds, and the loss is a share.</summary>
public readonly record struct LineQuality(double Delay = 0, double Jitter = 0, double Loss = 0);

/// <summary>
/// Simulated connections with a clock of their own. Whole battles run in one process, with any delay and loss, and with the same result each time.
/// </summary>
public sealed class MemoryNet(LineQuality quality = default, int seed = 1) : IRoomDoor
{
    /// <summary>Bytes that a real network adds to each packet.</summary>
    const int Envelope = 32 + Seal.Length;

    /// <summary>
    /// The ticket is set in a knock; the other steps carry the default.
    /// </summary>
    sealed record Packet(End To, byte[] Bytes, bool Surely, Step Step, RoomTicket Ticket);

    enum Step { Knock, Open, Data, Close }

    /// <summary>
    /// PriorityQueue promises no order among equal priorities, so the running number keeps packets
    /// of the same time in the order of sending.
    /// </summary>
    readonly PriorityQueue<Packet, (double At, long Order)> toRoom = new();
    readonly ConcurrentDictionary<RoomTicket, bool> expected = new();
    readonly Random luck = new(seed);
    long order;

    public double Now { get; set; }

    /// <summary>
    /// A change applies to packets that are sent afterwards. Those under way keep their time.
    /// </summary>
    public LineQuality Quality { get; set; } = quality;

    public int Port => 0;

    public IPlayerLine Connect(RoomTicket ticket)
    {
        var own = new PlayerEnd(this);
        var other = new End(this, toRoom) { Other = own };
        own.Other = other;
        Post(other, [], true, Step.Knock, ticket);
        return own;
    }

    public void Expect(RoomTicket ticket) => expected[ticket] = true;

    public void Forget(int room)
    {
        // Keys is a snapshot, so tickets can be removed during the loop.
        foreach (RoomTicket ticket in expected.Keys.Where(ticket => ticket.Room == room))
            expected.TryRemove(ticket, out _);
    }

    public void Poll(ILineListener listener, Func<ILine, RoomTicket, bool> admits)
    {
        while (Take(toRoom) is { } packet)
        {
            End line = packet.To;
            switch (packet.Step)
            {
                case Step.Knock when expected.ContainsKey(packet.Ticket) && admits(line, packet.Ticket):
                    // The line must be open before the listener hears of it, because Send drops
                    // everything on a closed line. Open is posted first, so that sure packets
                    // which the listener sends at once arrive after it.
                    line.IsOpen = true;
                    Post(line.Other, [], true, Step.Open);
                    listener.Opened(line);
                    break;
                case Step.Knock:
                    Post(line.Other, [], true, Step.Close);
                    break;
                case Step.Data when line.IsOpen:
                    listener.Heard(line, packet.Bytes, packet.Surely);
                    break;
                case Step.Close when line.IsOpen:
                    line.IsOpen = false;
                    listener.Closed(line);
                    break;
            }
        }
    }

    public void Dispose() { }

    Packet? Take(PriorityQueue<Packet, (double At, long Order)> queue) =>
        queue.TryPeek(out _, out (double At, long Order) when) && when.At <= Now ? queue.Dequeue() : null;

    /// <summary>Sends a packet. If it must arrive, a lost packet is sent again, and those after it wait.</summary>
    void Post(End to, byte[] bytes, bool surely, Step step, RoomTicket ticket = default)
    {
        double way = Quality.Delay + (luck.NextDouble() * 2 - 1) * Quality.Jitter;
        // Each lost try of a sure packet costs a round trip and the jitter: with a delay of 0.1
        // and a jitter of 0.02, one loss adds 0.22 s. Loss must stay below 1, or a sure packet
        // never leaves this loop.
        while (luck.NextDouble() < Quality.Loss)
        {
            if (!surely)
                return;
            way += 2 * Quality.Delay + Quality.Jitter;
        }
        double at = Math.Max(Now + Math.Max(way, 0), Math.Max(to.StandsUntil, to.Other.StandsUntil));
        // A sure packet does not overtake an earlier sure one to the same end. Other packets can
        // overtake, and be overtaken, when there is jitter.
        if (surely)
            at = to.LastSure = Math.Max(at, to.LastSure);
        to.Queue.Enqueue(new Packet(to, bytes, surely, step, ticket), (at, order++));
    }

    class End(MemoryNet net, PriorityQueue<Packet, (double At, long Order)> queue) : ILine
    {
        protected MemoryNet Net => net;
        public PriorityQueue<Packet, (double At, long Order)> Queue => queue;
        public End Other { get; set; } = null!;
        public bool IsOpen { get; set; }
        public double LastSure { get; set; }
        /// <summary>
        /// Post takes the later time of the two ends, so setting one of them holds both directions.
        /// Packets already queued are not held.
        /// </summary>
        public double StandsUntil { get; set; }

        /// <summary>Bytes that were sent from this end, with those that a network adds.</summary>
        public long Sent { get; private set; }

        public void Send(ReadOnlySpan<byte> bytes, bool surely)
        {
            if (!IsOpen)
                return;
            // Counted before the loss is decided, so lost data is included. Knocks, openings and
            // closings go straight to Post and are not counted.
            Sent += bytes.Length + Envelope;
            // The span is valid only during this call, but the packet waits in a queue, so it
            // needs its own copy.
            net.Post(Other, bytes.ToArray(), surely, Step.Data);
        }

        public void Close()
        {
            if (!IsOpen)
                return;
            IsOpen = false;
            net.Post(Other, [], true, Step.Close);
        }
    }

    sealed class PlayerEnd(MemoryNet net) : End(net, new()), IPlayerLine, IMeasuredLine
    {
        public long Received => Other.Sent;

        public bool IsRefused { get; private set; }

        public bool IsSilent => false;

        public void Poll(ILineListener listener)
        {
            while (Net.Take(Queue) is { } packet)
            {
                switch (packet.Step)
                {
                    case Step.Open:
                        IsOpen = true;
                        listener.Opened(this);
                        break;
                    case Step.Data when IsOpen:
                        listener.Heard(this, packet.Bytes, packet.Surely);
                        break;
                    case Step.Close:
                        // The room answers a refused knock with Close in place of Open, so a Close
                        // at an end that is not open means a refusal. This must be read before
                        // IsOpen is cleared.
                        IsRefused = !IsOpen;
                        IsOpen = false;
                        listener.Closed(this);
                        break;
                }
            }
        }

        public void Dispose() => Close();
    }
}

/// <summary>A connection that counts its bytes.</summary>
public interface IMeasuredLine
{
    long Sent { get; }

    long Received { get; }

    /// <summary>Time before which nothing arrives, in either direction.</summary>
    double StandsUntil { get; set; }
}
