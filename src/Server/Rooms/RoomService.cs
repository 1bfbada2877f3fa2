using System.Collections.Concurrent;
using System.Diagnostics;
using Saltwing.Rooms;

namespace Saltwing.Server;

/// <summary>
/// Runs all multiplayer battles on a thread of its own, so that they and the database never wait for each other. Tests can call <see cref="Step"/> with any
/// time instead.
/// </summary>
public sealed class RoomService : ILineListener, IDisposable
{
    /// <summary>Milliseconds between two steps, with and without battles. Without battles, only players who ask for one that is over have to wait.</summary>
    const int BusyPause = 3, IdlePause = 500;

    /// <summary>Seconds for which a battle is remembered after its end, to tell players who ask for it that it is over.</summary>
    const double Memory = 600;

    readonly IRoomDoor door;
    readonly Action<BattleScore> report;
    readonly ConcurrentQueue<Action> orders = new();
    readonly AutoResetEvent ordered = new(false);
    readonly Dictionary<int, Room> rooms = [];
    readonly Queue<(int Room, double Until)> past = new();
    readonly Dictionary<ILine, (Room Room, int User, Seat? Seat)> lines = [];
    readonly RollCall rollCall = new();
    readonly Thread thread;
    readonly int seed;
    double now;
    volatile bool stopping;

    /// <param name="report">called for every change of a score, on the thread of the rooms</param>
    /// <param name="seed">seed for random numbers; 0 for an unpredictable one</param>
    public RoomService(IRoomDoor door, Action<BattleScore> report, int seed = 0)
    {
        (this.door, this.report, this.seed) = (door, report, seed);
        thread = new Thread(Run) { Name = "rooms", IsBackground = true };
    }

    public int Port => door.Port;

    /// <summary>The running battles, by room number. Only for the thread of the rooms.</summary>
    public IReadOnlyDictionary<int, Room> Rooms => rooms;

    public void Start() => thread.Start();

    /// <summary>Opens a room and lets its players in. Any thread may call this.</summary>
    public void Open(MatchPlan plan)
    {
        foreach (Fighter who in plan.Fighters.Where(who => !who.IsRobot))
            door.Expect(new RoomTicket(plan.Room, who.User, who.Secret));
        Order(() =>
        {
            rooms[plan.Room] = new Room(plan, now, report, seed == 0 ? Random.Shared.Next() : seed + plan.Room);
            rollCall.Call(plan, now);
        });
    }

    /// <summary>Takes a player out of a battle for good.</summary>
    public void Quit(int room, int user)
    {
        Excuse(room, user);
        Order(() => rooms.GetValueOrDefault(room)?.Quit(user));
    }

    /// <summary>Called when a player of a battle has chosen another plane or other weapons in the lobby.</summary>
    public void Refit(int room, Fighter who) => Order(() => rooms.GetValueOrDefault(room)?.Refit(who));

    /// <summary>Called when a player has closed the game, so that a missing connection is not blamed on the network.</summary>
    public void Excuse(int room, int user) => Order(() => rollCall.Strike(room, user));

    /// <summary>Called when the game server has paid, so that the players get the result.</summary>
    public void End(int room, IReadOnlyDictionary<int, (int Exp, int Gold)> earned) => Order(() => rooms.GetValueOrDefault(room)?.End(earned));

    /// <param name="time">seconds on a clock that only goes forward</param>
    public void Step(double time)
    {
        now = time;
        while (orders.TryDequeue(out Action? order))
            order();
        door.Poll(this, Admits);
        rollCall.Check(now, Port);
        foreach ((int number, Room room) in rooms)
        {
            Guard(room, () => room.Step(now));
            if (!room.IsOver)
                continue;
            rooms.Remove(number);
            past.Enqueue((number, now + Memory));
        }
        while (past.TryPeek(out var old) && now > old.Until)
            door.Forget(past.Dequeue().Room);
    }

    public void Opened(ILine line)
    {
        if (!lines.TryGetValue(line, out var known))
            return;
        rollCall.Strike(known.Room.Plan.Room, known.User);
        known.Room.Plan.ShutOut.TryRemove(known.User, out _);
        Guard(known.Room, () => lines[line] = known with { Seat = known.Room.Enter(line, known.User) });
    }

    public void Heard(ILine line, ReadOnlySpan<byte> bytes, bool surely)
    {
        // ignore messages from a connection that the player has replaced
        if (!lines.TryGetValue(line, out var known) || known.Seat is not { } seat || seat.Line != line)
            return;
        try
        {
            if (surely)
                known.Room.Hear(seat, bytes);
            else
                known.Room.Move(seat, bytes);
        }
        catch (Exception error)
        {
            Log.Line($"room {known.Room.Plan.Room}: what player {known.User} sent went wrong: {error}");
        }
    }

    public void Closed(ILine line)
    {
        if (lines.Remove(line, out var known) && known.Seat is { } seat)
            Guard(known.Room, () => known.Room.Leave(seat, line));
    }

    public void Dispose()
    {
        stopping = true;
        ordered.Set();
        if (thread.IsAlive)
            thread.Join();
        door.Dispose();
    }

    /// <summary>Queues work for the thread of the rooms and wakes it, so that a battle begins at once.</summary>
    void Order(Action order)
    {
        orders.Enqueue(order);
        ordered.Set();
    }

    bool Admits(ILine line, RoomTicket ticket)
    {
        if (!rooms.TryGetValue(ticket.Room, out Room? room) || !room.Admits(ticket.User))
            return false;
        lines[line] = (room, ticket.User, null);
        return true;
    }

    void Run()
    {
        while (!stopping)
        {
            try
            {
                Step(Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency);
            }
            catch (Exception error)
            {
                Log.Line($"rooms: {error}");
            }
            ordered.WaitOne(rooms.Count > 0 ? BusyPause : IdlePause);
        }
    }

    /// <summary>Runs a step of one battle. An exception is logged and does not end the other battles.</summary>
    static void Guard(Room room, Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            Log.Line($"room {room.Plan.Room}: {error}");
        }
    }
}
