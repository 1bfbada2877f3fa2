namespace Saltwing.Server;

/// <summary>
/// Queue of connections and work for the game thread. Players are served first. Strangers, which are connections without a player, get only every eighth turn
/// and have a common rate limit, so a flood of logins hardly slows down the players.
/// </summary>
public sealed class Line
{
    const int PlayersForEachStranger = 7;

    /// <summary>Rate limit for the turns of all strangers. Each login takes three or four turns.</summary>
    const int StrangersAtOnce = 500, StrangersASecond = 1000, MillisecondsBetweenLooks = 2;

    /// <summary>A connection that has received bytes, or work from another thread.</summary>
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

    /// <summary>
    /// Queues work for the game thread and returns at once. The work runs as one request: completely or not at all, and again if the disk was full. Any thread
    /// may call this.
    /// </summary>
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
                // a stranger who has disconnected does not count for the rate limit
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
