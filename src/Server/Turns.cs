using System.Diagnostics;
using Microsoft.Data.Sqlite;
using Saltwing.Protocol;

namespace Saltwing.Server;

/// <summary>
/// The thread that owns the game's state. Connections with requests get short turns, one after the other. Changes are written to the disk in groups, so many
/// requests cost little more than one; the answers are sent afterwards.
/// </summary>
public sealed class Turns
{
    const int FramesATurn = 8, TickMilliseconds = 100;

    /// <summary>Milliseconds between two ticks while there is no connection, no retry and no backup. Only the calendar has to be checked then.</summary>
    const int IdleTickMilliseconds = 1000;

    /// <summary>Longest time for which an answer waits for others to join its group, and largest size of the answers in a group.</summary>
    const int LongestGroupMilliseconds = 8, LargestGroupBytes = 256 << 10;

    /// <summary>Milliseconds after a failed write during which each request is written separately, so that it fails only by its own fault.</summary>
    const int CarefulMilliseconds = 5000;

    readonly World world;
    readonly GameService game;
    readonly Copies copies;
    readonly Thread thread;
    readonly Line line;
    readonly HashSet<Link> links = [];
    readonly List<Action> done = [];
    List<Line.Waiting> resting = [];
    long lastTick, groupSince, carefulUntil;
    bool grouping, playerWaits, copying;
    volatile bool stopping;

    public Turns(World world, GameService game, Copies copies)
    {
        (this.world, this.game, this.copies, line) = (world, game, copies, world.Line);
        thread = new Thread(() =>
        {
            world.SpeakTo(null);
            Run();
            world.Data.Dispose();
        }) { Name = "game" };
    }

    /// <summary>Time of the next tick. It is calculated each time it is needed, because the pause gets shorter as soon as there is a connection.</summary>
    long NextTick => lastTick + (copying || links.Count > 0 || resting.Count > 0 ? TickMilliseconds : IdleTickMilliseconds);

    public void Start() => thread.Start();

    public void Stop()
    {
        stopping = true;
        line.Add(static () => { });
        thread.Join();
    }

    void Run()
    {
        while (!stopping)
        {
            try
            {
                Round();
            }
            catch (Exception error)
            {
                // the error must not stop the server for the other players
                Log.Line($"the game thread stumbled: {error}");
            }
        }
        EndGroup();
        foreach (Link link in links)
            link.Close();
    }

    void Round()
    {
        // end the group as soon as no player is waiting: strangers may keep sending, and players' answers must not wait for them
        if (playerWaits && !line.HasPlayers)
            EndGroup();
        int rest = grouping ? 0 : (int)Math.Max(0, NextTick - Environment.TickCount64);
        if (line.TryTake(rest, out Line.Waiting next))
        {
            if (next.Link is not null)
                Turn(next.Link);
            else
                Work(next.Work!);
        }
        else
            EndGroup();
        long now = Environment.TickCount64;
        if (grouping && (now - groupSince >= LongestGroupMilliseconds || now < carefulUntil || world.Outbox.Size > LargestGroupBytes))
            EndGroup();
        if (now < NextTick)
            return;
        lastTick = now;
        List<Line.Waiting> rested = resting;
        resting = [];
        rested.ForEach(line.Add);
        // the tick has a group of its own, so that heartbeats are not lost with a group that fails
        EndGroup();
        Do(() => game.Tick(links));
        EndGroup();
        copying = copies.Step(world.Data);
    }

    void Turn(Link link)
    {
        links.Add(link);
        for (int i = 0; i < FramesATurn && !link.IsGone; i++)
        {
            if (!link.Allowance.Take())
            {
                resting.Add(new(link, null));
                return;
            }
            if (!link.Reader.TakeFrame(out ReadOnlySpan<byte> frame))
            {
                if (link.Reader.IsBroken)
                    break;
                link.Receive();
                return;
            }
            if (link.IsDeaf)
                continue;
            link.Heard = Environment.TickCount64 / 1000;
            long begun = Stopwatch.GetTimestamp();
            Serve(link, frame);
            link.Allowance.Charge(Stopwatch.GetElapsedTime(begun));
        }
        if (!link.IsGone && !link.Reader.IsBroken)
        {
            line.Add(link);
            return;
        }
        link.Close();
        links.Remove(link);
        link.Service.Left(link);
    }

    void BeginRequest()
    {
        if (!grouping)
            groupSince = Environment.TickCount64;
        grouping = true;
        world.Begin();
    }

    /// <summary>Handles one frame. An exception closes this connection but does not stop the server.</summary>
    void Serve(Link link, ReadOnlySpan<byte> frame)
    {
        try
        {
            BeginRequest();
            playerWaits |= link.Place.IsKept;
            link.Service.Frame(link, frame);
        }
        catch (Exception error)
        {
            Log.Line($"message {FrameReader.IdOf(frame)} failed and changed nothing: {error}");
            world.Undo();
            link.Close();
        }
        if (world.HasLost)
            Lose("there is no room for them");
    }

    void Work(Action work)
    {
        if (Do(work))
            done.Add(work);
        else
            resting.Add(new(null, work));
    }

    /// <summary>Runs work as one request. False when only the disk failed, so that the work can be repeated.</summary>
    bool Do(Action work)
    {
        bool full = false;
        try
        {
            BeginRequest();
            work();
        }
        catch (Exception error)
        {
            Log.Line($"work on the game thread failed and changed nothing: {error}");
            full = Database.IsFull(error);
            world.Undo();
        }
        if (world.HasLost)
            Lose("there is no room for them");
        return !full;
    }

    void EndGroup()
    {
        if (!grouping)
            return;
        try
        {
            world.Commit();
            grouping = playerWaits = false;
            done.Clear();
        }
        catch (SqliteException error)
        {
            Lose(error.Message);
        }
    }

    /// <summary>Handles a failed write. Work of other threads is repeated; games repeat their requests by themselves.</summary>
    void Lose(string reason)
    {
        // there are ten tries a second, so the failure is logged only once while it lasts
        if (Environment.TickCount64 >= carefulUntil)
            Log.Line($"requests could not be written and changed nothing: {reason}");
        grouping = playerWaits = false;
        carefulUntil = Environment.TickCount64 + CarefulMilliseconds;
        resting.AddRange(done.Select(work => new Line.Waiting(null, work)));
        done.Clear();
        world.Lose();
    }
}
