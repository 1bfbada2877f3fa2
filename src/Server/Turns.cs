using System.Diagnostics;
using Microsoft.Data.Sqlite;
using Saltwing.Protocol;

namespace Saltwing.Server;

/// <summary>
/// The one thread that owns the game's state. Connections with something to say get short turns, one after the other.
/// Whatever was asked while the disk was busy is written by its next visit, so many requests cost little more than one;
/// answers leave afterwards.
/// </summary>
public sealed class Turns
{
    const int FramesATurn = 8, TickMilliseconds = 100;

    /// <summary>With nobody here, nothing to try again and no copy to write, the calendar is all that the thread looks at.</summary>
    const int IdleTickMilliseconds = 1000;

    /// <summary>An answer waits at most this long for others to join in, and behind at most so many bytes.</summary>
    const int LongestGroupMilliseconds = 8, LargestGroupBytes = 256 << 10;

    /// <summary>After a visit to the disk that failed, each request goes alone, so that only those fail that must.</summary>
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

    /// <summary>Whoever comes first must not wait for the slow one that was next.</summary>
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
                // whatever it was, the others play on
                Log.Line($"the game thread stumbled: {error}");
            }
        }
        EndGroup();
        foreach (Link link in links)
            link.Close();
    }

    void Round()
    {
        // links without a player never stop asking; no player's answer waits for them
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
        // on its own: a group that is lost must not take the heartbeats with it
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

    /// <summary>A mistake of ours ends this connection, not the server.</summary>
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

    /// <summary>False when only the disk failed: the work may be tried again.</summary>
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

    /// <summary>What other threads wanted done is tried again; games ask again by themselves.</summary>
    void Lose(string reason)
    {
        // it is tried ten times a second, and said once for as long as it lasts
        if (Environment.TickCount64 >= carefulUntil)
            Log.Line($"requests could not be written and changed nothing: {reason}");
        grouping = playerWaits = false;
        carefulUntil = Environment.TickCount64 + CarefulMilliseconds;
        resting.AddRange(done.Select(work => new Line.Waiting(null, work)));
        done.Clear();
        world.Lose();
    }
}
