using System.Net;
using System.Security.Cryptography;
using System.Text;
using LiteNetLib.Layers;

namespace Saltwing.Rooms;

/// <summary>Signs the packets that go one way over one line. Whoever listens or forges addresses lacks the ticket's secret, and so
/// he can neither speak for its owner nor end his line.</summary>
sealed class Seal(RoomTicket ticket, Greeting greeting, bool toRoom)
{
    /// <summary>Bytes behind each packet.</summary>
    public const int Length = 8;

    readonly byte[] key = HMACSHA256.HashData(Encoding.UTF8.GetBytes(ticket.Secret), (byte[])[.. greeting.Pack(), toRoom ? (byte)1 : (byte)2]);

    public void Sign(byte[] packet, int offset, ref int length)
    {
        Of(packet.AsSpan(offset, length), packet.AsSpan(offset + length, Length));
        length += Length;
    }

    /// <summary>Takes the seal off a packet, if it is ours.</summary>
    public bool Opens(byte[] packet, ref int length)
    {
        if (length <= Length)
            return false;
        Span<byte> expected = stackalloc byte[Length];
        Of(packet.AsSpan(0, length - Length), expected);
        if (!CryptographicOperations.FixedTimeEquals(expected, packet.AsSpan(length - Length, Length)))
            return false;
        length -= Length;
        return true;
    }

    void Of(ReadOnlySpan<byte> packet, Span<byte> seal)
    {
        Span<byte> whole = stackalloc byte[HMACSHA256.HashSizeInBytes];
        HMACSHA256.HashData(key, packet, whole);
        whole[..Length].CopyTo(seal);
    }
}

/// <summary>Seals a player's line at his end.</summary>
sealed class PlayerSeals(RoomTicket ticket, Greeting greeting) : PacketLayerBase(Seal.Length)
{
    readonly Seal own = new(ticket, greeting, toRoom: true), room = new(ticket, greeting, toRoom: false);

    public override void ProcessInboundPacket(ref IPEndPoint from, ref byte[] data, ref int length)
    {
        if (!room.Opens(data, ref length))
            length = 0;
    }

    public override void ProcessOutBoundPacket(ref IPEndPoint to, ref byte[] data, ref int offset, ref int length) => own.Sign(data, offset, ref length);
}
