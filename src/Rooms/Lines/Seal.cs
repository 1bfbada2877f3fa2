using System.Buffers.Binary;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using LiteNetLib.Layers;

namespace Saltwing.Rooms;

/// <summary>Numbers and signs the packets that go one way over one line. An attacker who listens or forges addresses lacks the ticket's secret:
/// he can neither speak for its owner nor end his line, and what he repeats is heard once.</summary>
sealed class Seal(RoomTicket ticket, Greeting greeting, bool toRoom)
{
    /// <summary>Bytes behind each packet: its number, and the signature of all before.</summary>
    public const int Length = Number + Signature;

    const int Number = sizeof(uint), Signature = 8;

    /// <summary>Packets overtake each other; one that is this far behind the newest is lost.</summary>
    const int Window = 64;

    readonly byte[] key = HMACSHA256.HashData(Encoding.UTF8.GetBytes(ticket.Secret), (byte[])[.. greeting.Pack(), toRoom ? (byte)1 : (byte)2]);
    uint signed, newest;

    /// <summary>Which have come: a bit for the newest, and one for each before it.</summary>
    ulong come;

    public void Sign(byte[] packet, int offset, ref int length)
    {
        BinaryPrimitives.WriteUInt32BigEndian(packet.AsSpan(offset + length), Interlocked.Increment(ref signed));
        length += Number;
        Of(packet.AsSpan(offset, length), packet.AsSpan(offset + length, Signature));
        length += Signature;
    }

    /// <summary>Takes the seal off a packet, if it is ours and comes for the first time.</summary>
    public bool Opens(byte[] packet, ref int length)
    {
        if (length <= Length)
            return false;
        Span<byte> expected = stackalloc byte[Signature];
        Of(packet.AsSpan(0, length - Signature), expected);
        if (!CryptographicOperations.FixedTimeEquals(expected, packet.AsSpan(length - Signature, Signature))
            || !IsNew(BinaryPrimitives.ReadUInt32BigEndian(packet.AsSpan(length - Length))))
            return false;
        length -= Length;
        return true;
    }

    bool IsNew(uint number)
    {
        if (number > newest)
        {
            come = number - newest < Window ? come << (int)(number - newest) : 0;
            newest = number;
        }
        if (newest - number >= Window)
            return false;
        ulong own = 1UL << (int)(newest - number);
        bool isNew = (come & own) == 0;
        come |= own;
        return isNew;
    }

    void Of(ReadOnlySpan<byte> packet, Span<byte> signature)
    {
        Span<byte> whole = stackalloc byte[HMACSHA256.HashSizeInBytes];
        HMACSHA256.HashData(key, packet, whole);
        whole[..Signature].CopyTo(signature);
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
