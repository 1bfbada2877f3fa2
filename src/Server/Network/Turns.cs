using System.Collections.Concurrent;

namespace Saltwing.Server;

/// <summary>What a port offers. All of it runs on the thread of <see cref="Turns"/>.</summary>
public interface IService
{
    void Frame(Link link, ReadOnlySpan<byte> frame);
    void Left(Link link);
}

/// <summary>
/// The one thread that owns the game's state. Connections with something to say get short turns, one after the other.
/// </summary>
public sealed class Turns
{
    private const int FramesATurn = 8, TickMilliseconds = 100;

    private readonly BlockingCollection<Link> waiting = [];
    private readonly HashSet<Link> links = [];
    private List<Link> resting = [];
    private readonly Thread thread;
    private readonly Action<IReadOnlyCollection<Link>> tick;
    private volatile bool stopping;

    /// <param name="tick">runs ten times a second</param>
    public Turns(Action prepare, Action<IReadOnlyCollection<Link>> tick, Action finish)
    {
        this.tick = tick;
        thread = new Thread(() =>
        {
            prepare();
            Run();
            finish();
        }) { Name = "game" };
    }

    public void Start() => thread.Start();

    public void Stop()
    {
        stopping = true;
        thread.Join();
    }

    public void Add(Link link) => waiting.Add(link);

    private void Run()
    {
        long next = Environment.TickCount64;
        while (!stopping)
        {
            int rest = (int)Math.Clamp(next - Environment.TickCount64, 0, TickMilliseconds);
            if (waiting.TryTake(out Link? link, rest))
                Turn(link);
            if (Environment.TickCount64 < next)
                continue;
            next = Environment.TickCount64 + TickMilliseconds;
            List<Link> rested = resting;
            resting = [];
            rested.ForEach(waiting.Add);
            tick(links);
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
            link.Service.Frame(link, frame);
        }
        if (!link.IsGone && !link.Reader.IsBroken)
        {
            waiting.Add(link);
            return;
        }
        link.Close();
        links.Remove(link);
        link.Service.Left(link);
    }
}
