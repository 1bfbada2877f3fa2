namespace Saltwing.Rooms;

/// <summary>A connection between a player and the room service, independent of the transport.</summary>
public interface ILine
{
    /// <param name="surely">true for reliable delivery in order; otherwise a packet may be lost</param>
    void Send(ReadOnlySpan<byte> bytes, bool surely);

    void Close();
}

/// <summary>The player's end of a connection.</summary>
public interface IPlayerLine : ILine, IDisposable
{
    /// <summary>True when the room service has refused the connection. It stays false when there was no answer.</summary>
    bool IsRefused { get; }

    /// <summary>True when nothing has arrived for longer than usual. The connection will soon count as lost.</summary>
    bool IsSilent { get; }

    /// <summary>Passes everything received since the last call to the listener.</summary>
    void Poll(ILineListener listener);
}

public interface ILineListener
{
    void Opened(ILine line);

    void Heard(ILine line, ReadOnlySpan<byte> bytes, bool surely);

    /// <summary>Called when a connection has ended or could not be opened.</summary>
    void Closed(ILine line);
}

/// <summary>The room service's end of all connections.</summary>
public interface IRoomDoor : IDisposable
{
    int Port { get; }

    /// <summary>Admits a player from now on. May be called from any thread.</summary>
    void Expect(RoomTicket ticket);

    /// <summary>Ends the admission for a room whose battle is over. Its players are not notified.</summary>
    void Forget(int room);

    /// <param name="admits">makes the final decision about players with a valid ticket</param>
    void Poll(ILineListener listener, Func<ILine, RoomTicket, bool> admits);
}
