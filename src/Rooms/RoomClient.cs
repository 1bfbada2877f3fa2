namespace Saltwing.Rooms;

/// <summary>A player's connection to a room, which sends and receives events. All received events are handled inside <see cref="Poll"/>.</summary>
public sealed class RoomClient(IPlayerLine line) : ILineListener, IDisposable
{
    const int Views = 1000;

    readonly EventWriter writer = new();
    readonly List<PoseSample> poses = [];
    int lastView;

    /// <summary>True when the room has admitted the player.</summary>
    public bool IsSeated { get; private set; }

    /// <summary>True when the connection has ended or could not be opened.</summary>
    public bool IsLost { get; private set; }

    /// <summary>True while packets from the room arrive.</summary>
    public bool IsHeard => !IsLost && !line.IsSilent;

    /// <summary>True when the room has refused the player, because it is full or no longer exists.</summary>
    public bool IsRefused => IsLost && line.IsRefused;

    /// <summary>The player's number in the room.</summary>
    public int ActorNumber { get; private set; }

    public Action<RoomEvent>? Told { get; set; }

    /// <summary>Called with the positions of other players' objects and their time.</summary>
    public Action<double, IReadOnlyList<PoseSample>>? Moved { get; set; }

    public void Raise(RoomEvent news)
    {
        if (IsSeated && !IsLost)
            line.Send(news.Pack(writer), surely: true);
    }

    public void Move(double time, IReadOnlyList<PoseSample> own)
    {
        if (IsSeated && !IsLost && own.Count > 0)
            line.Send(PoseSamples.Pack(writer, time, own), surely: false);
    }

    /// <summary>Returns a number for an object that other players see too. The numbers repeat after a thousand, and those still in use are skipped.</summary>
    public int NewView(Func<int, bool> isTaken)
    {
        do
            lastView = lastView + 1 < (ActorNumber + 1) * Views ? lastView + 1 : ActorNumber * Views + 1;
        while (isTaken(lastView));
        return lastView;
    }

    public void Poll() => line.Poll(this);

    public void Dispose()
    {
        IsLost = true;
        line.Close();
        line.Dispose();
    }

    void ILineListener.Opened(ILine opened) { }

    void ILineListener.Heard(ILine from, ReadOnlySpan<byte> bytes, bool surely)
    {
        if (!surely)
        {
            if (PoseSamples.Unpack(bytes, out double time, poses))
                Moved?.Invoke(time, poses);
            return;
        }
        RoomEvent? news = RoomEvent.Unpack(bytes);
        if (news is Seated seated)
            (IsSeated, ActorNumber, lastView) = (true, seated.actorNumber, seated.lastView);
        if (news is not null)
            Told?.Invoke(news);
    }

    void ILineListener.Closed(ILine closed) => IsLost = true;
}
