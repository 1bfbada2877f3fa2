namespace Saltwing.Rooms;

/// <summary>An event in a battle between players. The types are defined in the folder "events".</summary>
public abstract partial class RoomEvent
{
    const byte FirstCall = 210;

    public abstract RoomServiceCustomEventCode Code { get; }

    public abstract void Write(EventWriter w);

    public abstract void Read(ref EventReader r);

    /// <summary>Converts the event to bytes: its code and its fields.</summary>
    public ReadOnlySpan<byte> Pack(EventWriter writer)
    {
        writer.Begin((byte)Code);
        Write(writer);
        return writer.Written;
    }

    /// <summary>Whether players may send events with this code: reports, and calls to the copies of their planes. Only the room sends all others.</summary>
    public static bool IsFromPlayer(byte code) => code % 2 == 1 || code >= FirstCall;

    /// <summary>Reads an event. Null when the bytes are not a complete and valid one.</summary>
    public static RoomEvent? Unpack(ReadOnlySpan<byte> bytes)
    {
        if (bytes.IsEmpty || Create(bytes[0]) is not { } made)
            return null;
        var reader = new EventReader(bytes[1..]);
        made.Read(ref reader);
        return reader.IsWhole ? made : null;
    }
}
