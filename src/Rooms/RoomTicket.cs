namespace Saltwing.Rooms;

/// <summary>Whoever comes with the secret that the game server has given him for this battle is let in, and nobody else.</summary>
public readonly record struct RoomTicket(int Room, int User, string Secret)
{
    public byte[] Pack()
    {
        var writer = new EventWriter();
        writer.Begin(RoomVersion.Number);
        writer.Int(Room);
        writer.Int(User);
        writer.Text(Secret);
        return writer.Written.ToArray();
    }

    /// <summary>None for somebody who speaks another version, or nonsense.</summary>
    public static RoomTicket? Unpack(ReadOnlySpan<byte> bytes)
    {
        if (bytes.IsEmpty || bytes[0] != RoomVersion.Number)
            return null;
        var reader = new EventReader(bytes[1..]);
        var ticket = new RoomTicket(reader.Int(), reader.Int(), reader.Text());
        return reader.IsWhole ? ticket : null;
    }
}
