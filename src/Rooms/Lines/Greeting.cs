using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Saltwing.Rooms;

/// <summary>Request of a player for a connection to a room, with the player's id. It contains no secret.</summary>
/// <param name="Line">random number that is never reused, so that a recorded greeting cannot be sent again</param>
readonly record struct Greeting(byte Version, int Room, int User, long Line)
{
    public const int Length = 17;

    public static Greeting From(RoomTicket ticket) =>
        new(RoomVersion.Number, ticket.Room, ticket.User, BinaryPrimitives.ReadInt64BigEndian(RandomNumberGenerator.GetBytes(8)));

    public byte[] Pack()
    {
        byte[] bytes = new byte[Length];
        bytes[0] = Version;
        BinaryPrimitives.WriteInt32BigEndian(bytes.AsSpan(1), Room);
        BinaryPrimitives.WriteInt32BigEndian(bytes.AsSpan(5), User);
        BinaryPrimitives.WriteInt64BigEndian(bytes.AsSpan(9), Line);
        return bytes;
    }

    public static Greeting Unpack(ReadOnlySpan<byte> bytes) => new(
        bytes[0], BinaryPrimitives.ReadInt32BigEndian(bytes[1..]), BinaryPrimitives.ReadInt32BigEndian(bytes[5..]),
        BinaryPrimitives.ReadInt64BigEndian(bytes[9..]));
}
