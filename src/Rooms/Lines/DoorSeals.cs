using System.Collections.Concurrent;
using System.Net;
using LiteNetLib.Layers;

namespace Saltwing.Rooms;

/// <summary>
/// Drops all packets that do not come from the owner of a ticket. This happens on the transport's threads, before the room stores or answers
/// anything.
/// </summary>
sealed class DoorSeals() : PacketLayerBase(Seal.Length)
{
    /// <summary>Greatest number of connections per player and battle. A player with a bad connection needs a new one every few seconds.</summary>
    const int MostLines = 500;

    /// <summary>A connection from its first packet on, with the seals of both directions.</summary>
    public sealed class Known(RoomTicket ticket, Greeting greeting)
    {
        public Seal Player { get; } = new(ticket, greeting, toRoom: true);
        public Seal Room { get; } = new(ticket, greeting, toRoom: false);
        public RoomTicket Ticket => ticket;
        public Greeting Greeting => greeting;
        public bool IsLetIn { get; set; }
    }

    sealed class Guest(RoomTicket ticket)
    {
        public RoomTicket Ticket => ticket;
        public HashSet<long> Lines { get; } = [];
    }

    readonly ConcurrentDictionary<(int Room, int User), Guest> guests = new();
    readonly ConcurrentDictionary<(IPAddress, int), Known> lines = new();

    public void Expect(RoomTicket ticket) => guests[(ticket.Room, ticket.User)] = new Guest(ticket);

    public void Forget(int room)
    {
        foreach (var guest in guests.Keys.Where(guest => guest.Room == room))
            guests.TryRemove(guest, out _);
        foreach (KeyValuePair<(IPAddress, int), Known> line in lines.Where(line => line.Value.Ticket.Room == room))
            lines.TryRemove(line);
    }

    public Known? At(IPEndPoint place) => lines.GetValueOrDefault((place.Address, place.Port));

    public override void ProcessInboundPacket(ref IPEndPoint from, ref byte[] data, ref int length)
    {
        if (At(from) is { } known && known.Player.Opens(data, ref length))
            return;
        if (!Begins(from, data, ref length))
            length = 0;
    }

    public override void ProcessOutBoundPacket(ref IPEndPoint to, ref byte[] data, ref int offset, ref int length) =>
        At(to)?.Room.Sign(data, offset, ref length);

    /// <summary>Checks the first packet of a connection, which ends with a greeting.</summary>
    bool Begins(IPEndPoint from, byte[] data, ref int length)
    {
        if (length <= Greeting.Length + Seal.Length)
            return false;
        Greeting greeting = Greeting.Unpack(data.AsSpan(length - Seal.Length - Greeting.Length, Greeting.Length));
        if (!guests.TryGetValue((greeting.Room, greeting.User), out Guest? guest))
            return false;
        var known = new Known(guest.Ticket, greeting);
        if (!known.Player.Opens(data, ref length))
            return false;
        lock (guest)
        {
            if (guest.Lines.Count >= MostLines || !guest.Lines.Add(greeting.Line))
                return false;
        }
        lines[(from.Address, from.Port)] = known;
        return true;
    }
}
