using System.Buffers.Binary;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using LiteNetLib.Layers;

namespace Saltwing.Rooms;

/// <summary>Numbers and signs all packets in one direction of a connection. Without the secret of the ticket, an attacker cannot send packets in the
/// player's name or close the connection, and repeated packets are ignored.</summary>
sealed class Seal(RoomTicket ticket, Greeting greeting, bool toRoom)
{
    /// <summary>Bytes added to each packet: its number, and a signature of everything before.</summary>
    public const int Length = Number + Signature;

    const int Number = sizeof(uint), Signature = 8;

    /// <summary>Number of packets by which one may arrive late. Older ones are dropped.</summary>
    const int Window = 64;

    readonly byte[] key = HMACSHA256.HashData(Encoding.UTF8.GetBytes(ticket.Secret), (byte[])[.. greeting.Pack(), toRoom ? (byte)1 : (byte)2]);
    uint signed, newest;

    /// <summary>Packets received: one bit for the newest, and one for each packet before it.</summary>
    ulong come;

    public void Sign(byte[] packet, int offset, ref int length)
    {
        BinaryPrimitives.WriteUInt32BigEndian(packet.AsSpan(offset + length), Interlocked.Increment(ref signed));
        length += Number;
        Of(packet.AsSpan(offset, length), packet.AsSpan(offset + length, Signature));
        length += Signature;
    }

    /// <summary>Verifies and removes the seal. False for a forged or repeated packet.</summary>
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

/// <summary>Signs and verifies packets at the player's end of a connection.</summary>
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
