namespace Saltwing.Rooms;

/// <summary>The way between a player and the room service, whatever carries it.</summary>
public interface ILine
{
    /// <param name="surely">it arrives, and in order; else it may be lost, and the next one is newer</param>
    void Send(ReadOnlySpan<byte> bytes, bool surely);

    void Close();
}

/// <summary>A player's end.</summary>
public interface IPlayerLine : ILine, IDisposable
{
    /// <summary>The door has answered, and the answer was no. A door that says nothing is another matter.</summary>
    bool IsRefused { get; }

    /// <summary>Nothing has come for longer than usual. Soon it will count as lost.</summary>
    bool IsSilent { get; }

    /// <summary>Hands over what has come since the last time.</summary>
    void Poll(ILineListener listener);
}

public interface ILineListener
{
    void Opened(ILine line);

    void Heard(ILine line, ReadOnlySpan<byte> bytes, bool surely);

    /// <summary>Also when it could not be opened.</summary>
    void Closed(ILine line);
}

/// <summary>The room service's end of all lines.</summary>
public interface IRoomDoor : IDisposable
{
    int Port { get; }

    /// <summary>From now on he may come. Any thread may say so.</summary>
    void Expect(RoomTicket ticket);

    /// <summary>The battle is over, and its players need not be told any more.</summary>
    void Forget(int room);

    /// <param name="admits">has the last word on players with a ticket; others never get so far</param>
    void Poll(ILineListener listener, Func<ILine, RoomTicket, bool> admits);
}
