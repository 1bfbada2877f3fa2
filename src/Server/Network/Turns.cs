using System.Collections.Concurrent;
using System.Diagnostics;
using Saltwing.Protocol;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>What a port offers. All of it runs on the thread of <see cref="Turns"/>.</summary>
public interface IService
{
    void Frame(Link link, ReadOnlySpan<byte> frame);

    /// <summary>The connection has ended.</summary>
    void Left(Link link);
}

/// <summary>
/// The one thread that owns the game's state. Connections with something to say get short turns, one after the other.
/// </summary>
public sealed class Turns
{
    private const int FramesATurn = 8, TickMilliseconds = 100;

    /// <summary>A connection with something to say, or work of another thread.</summary>
    private readonly record struct Waiting(Link? Link, Action? Work);

    private readonly World world;
    private readonly GameService game;
    private readonly Thread thread;
    private readonly BlockingCollection<Waiting> waiting = [];
    private readonly HashSet<Link> links = [];
    private List<Link> resting = [];
    private volatile bool stopping;

    public Turns(World world, GameService game, TableSet tables)
    {
        (this.world, this.game) = (world, game);
        world.Turns = this;
        thread = new Thread(() =>
        {
            TableSet.Use(tables);
            Run();
            world.Data.Dispose();
        }) { Name = "game" };
    }

    public void Start() => thread.Start();

    public void Stop()
    {
        stopping = true;
        thread.Join();
    }

    public void Add(Link link) => waiting.Add(new(link, null));

    /// <summary>Does this on the game thread, soon, as one request: all of it or nothing. Any thread may ask, and none waits.</summary>
    public void Add(Action work) => waiting.Add(new(null, work));

    private void Run()
    {
        long tick = Environment.TickCount64;
        while (!stopping)
        {
            int rest = (int)Math.Clamp(tick - Environment.TickCount64, 0, TickMilliseconds);
            if (waiting.TryTake(out Waiting next, rest))
            {
                if (next.Link != null)
                    Turn(next.Link);
                else
                    Work(next.Work!);
            }
            if (Environment.TickCount64 < tick)
                continue;
            tick = Environment.TickCount64 + TickMilliseconds;
            List<Link> rested = resting;
            resting = [];
            rested.ForEach(Add);
            game.Tick(links);
        }
        foreach (Link link in links)
            link.Close();
    }

    private void Turn(Link link)
    {
        links.Add(link);
        for (int i = 0; i < FramesATurn && !link.IsGone; i++)
        {
            if (!link.Allowance.Take())
            {
                resting.Add(link);
                return;
            }
            if (!link.Reader.TryTake(out ReadOnlySpan<byte> frame))
            {
                if (link.Reader.IsBroken)
                    break;
                link.Receive();
                return;
            }
            link.Heard = Environment.TickCount64 / 1000;
            long begun = Stopwatch.GetTimestamp();
            Serve(link, frame);
            link.Allowance.Charge(Stopwatch.GetElapsedTime(begun));
        }
        if (!link.IsGone && !link.Reader.IsBroken)
        {
            Add(link);
            return;
        }
        link.Close();
        links.Remove(link);
        link.Service.Left(link);
    }

    private void Work(Action work)
    {
        try
        {
            work();
            world.Commit();
        }
        catch (Exception error)
        {
            Log.Line($"work of another thread failed and changed nothing: {error}");
            world.Undo();
        }
    }

    /// <summary>A full disk or a mistake of ours ends this connection, not the server.</summary>
    private void Serve(Link link, ReadOnlySpan<byte> frame)
    {
        try
        {
            link.Service.Frame(link, frame);
        }
        catch (Exception error)
        {
            Log.Line($"message {FrameReader.IdOf(frame)} failed and changed nothing: {error}");
            world.Undo();
            link.Close();
        }
    }
}
