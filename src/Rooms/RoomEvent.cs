namespace Saltwing.Rooms;

/// <summary>Something that happens in a battle between people. The kinds stand in the folder events.</summary>
public abstract partial class RoomEvent
{
    const byte FirstCall = 210;

    public abstract RoomServiceCustomEventCode Code { get; }

    public abstract void Write(EventWriter w);

    public abstract void Read(ref EventReader r);

    /// <summary>The bytes of an event are its code and its fields.</summary>
    public ReadOnlySpan<byte> Pack(EventWriter writer)
    {
        writer.Begin((byte)Code);
        Write(writer);
        return writer.Written;
    }

    /// <summary>Players send reports and calls to the copies of their planes; all else is the room's own word.</summary>
    public static bool IsFromPlayer(byte code) => code % 2 == 1 || code >= FirstCall;

    /// <summary>None for bytes that are no event, or not a whole and sound one.</summary>
    public static RoomEvent? Unpack(ReadOnlySpan<byte> bytes)
    {
        if (bytes.IsEmpty || Create(bytes[0]) is not { } made)
            return null;
        var reader = new EventReader(bytes[1..]);
        made.Read(ref reader);
        return reader.IsWhole ? made : null;
    }
}
