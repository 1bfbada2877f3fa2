namespace Saltwing.Server;

/// <summary>
/// Who waits for the game thread, in the order of their coming. Players go first, and each of many strangers only now and
/// then, so that those who knock hardly slow down those who play.
/// </summary>
public sealed class Line
{
    private const int PlayersForEachStranger = 7;

    /// <summary>A connection with something to say, or work of another thread.</summary>
    public readonly record struct Waiting(Link? Link, Action? Work);

    private readonly Lock gate = new();
    private readonly SemaphoreSlim count = new(0);
    private readonly Queue<Waiting> players = [], strangers = [];
    private int sinceStranger;

    public void Add(Waiting next)
    {
        lock (gate)
            (next.Link is { Place.IsKept: false } ? strangers : players).Enqueue(next);
        count.Release();
    }

    public bool TryTake(int milliseconds, out Waiting next)
    {
        next = default;
        if (!count.Wait(milliseconds))
            return false;
        lock (gate)
        {
            bool stranger = players.Count == 0 || (strangers.Count > 0 && sinceStranger >= PlayersForEachStranger);
            sinceStranger = stranger ? 0 : sinceStranger + 1;
            next = (stranger ? strangers : players).Dequeue();
        }
        return true;
    }
}
