namespace Saltwing.Server;

/// <summary>
/// Who waits for the game thread, in the order of their coming. Players go first, and each of many strangers only now and
/// then; all strangers together never faster than a crowd comes through a door. So those who knock hardly slow down those
/// who play.
/// </summary>
public sealed class Line
{
    const int PlayersForEachStranger = 7;

    /// <summary>Turns of strangers: each login takes three or four.</summary>
    const int StrangersAtOnce = 500, StrangersASecond = 1000, MillisecondsBetweenLooks = 2;

    /// <summary>A connection with something to say, or work of another thread.</summary>
    public readonly record struct Waiting(Link? Link, Action? Work);

    readonly object gate = new();
    readonly Queue<Waiting> players = [], strangers = [];
    readonly Allowance door = new(StrangersAtOnce, StrangersASecond);
    int sinceStranger;

    public bool HasPlayers
    {
        get
        {
            lock (gate)
                return players.Count > 0;
        }
    }

    public void Add(Link link) => Add(new Waiting(link, null));

    /// <summary>Does this on the game thread, soon, as one request: all of it or nothing, and again when the disk did not take
    /// it. Any thread may ask, and none waits.</summary>
    public void Add(Action work) => Add(new Waiting(null, work));

    public void Add(Waiting next)
    {
        lock (gate)
        {
            (next.Link is { Place.IsKept: false } ? strangers : players).Enqueue(next);
            Monitor.Pulse(gate);
        }
    }

    public bool TryTake(int milliseconds, out Waiting next)
    {
        long until = Environment.TickCount64 + milliseconds;
        lock (gate)
        {
            while (true)
            {
                // whoever has gone while he waited keeps nobody at the door
                bool stranger = strangers.TryPeek(out Waiting first) && (players.Count == 0 || sinceStranger >= PlayersForEachStranger)
                    && (first.Link is { IsGone: true } || door.Take());
                if (stranger || players.Count > 0)
                {
                    sinceStranger = stranger ? 0 : sinceStranger + 1;
                    next = (stranger ? strangers : players).Dequeue();
                    return true;
                }
                int left = (int)(until - Environment.TickCount64);
                if (left <= 0)
                {
                    next = default;
                    return false;
                }
                Monitor.Wait(gate, strangers.Count > 0 ? Math.Min(left, MillisecondsBetweenLooks) : left);
            }
        }
    }
}
