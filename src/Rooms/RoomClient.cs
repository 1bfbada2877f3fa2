namespace Saltwing.Rooms;

/// <summary>A player's place in a room: what he raises, and what he hears. Everything is heard inside <see cref="Poll"/>.</summary>
public sealed class RoomClient(IPlayerLine line) : ILineListener, IDisposable
{
    const int Views = 1000;

    readonly EventWriter writer = new();
    readonly List<PoseSample> poses = [];
    int lastView;

    /// <summary>The room has let us in.</summary>
    public bool IsSeated { get; private set; }

    /// <summary>The line is gone, or could not be made.</summary>
    public bool IsLost { get; private set; }

    /// <summary>The room can be heard.</summary>
    public bool IsHeard => !IsLost && !line.IsSilent;

    /// <summary>The room has no place for us, or no longer exists.</summary>
    public bool IsRefused => IsLost && line.IsRefused;

    /// <summary>Our number in the room.</summary>
    public int ActorNumber { get; private set; }

    public Action<RoomEvent>? Told { get; set; }

    /// <summary>Where the planes of others were at a moment of the room's time.</summary>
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

    /// <summary>A number for something that others see too. They begin anew after a thousand; by then the old ones are gone.</summary>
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
