using System.Diagnostics;

namespace Saltwing.Battle;

/// <summary>A queue of work that is spread over the next frames, such as loading tables and creating pools.</summary>
public sealed class WorkQueue
{
    /// <summary>Milliseconds after which a frame starts no more work. Each frame does at least one piece.</summary>
    const double FrameSlice = 8;

    /// <summary>Share of the frame time that work may take when frames are slow. With the fixed slice it would be spread over too many of them.</summary>
    const double SlowFrameShare = 0.5;

    /// <summary>Number of pieces per frame if a run has to be repeatable, where the time taken must not matter.</summary>
    const int PiecesWhenRepeatable = 4;

    readonly Queue<Action> waiting = new();
    bool running;

    public static int Pending => Session.Get<WorkQueue>().waiting.Count;

    public static void Add(Action work)
    {
        WorkQueue queue = Session.Get<WorkQueue>();
        queue.waiting.Enqueue(work);
        if (queue.running)
            return;
        queue.running = true;
        World.Current.Run(queue.Work(World.Current.Repeatable));
    }

    IEnumerator<Wait> Work(bool repeatable)
    {
        while (waiting.Count > 0)
        {
            yield return Wait.Frame;
            long start = Stopwatch.GetTimestamp();
            double slice = Math.Max(FrameSlice, World.Current.Clock.RealDelta * 1000 * SlowFrameShare);
            int done = 0;
            do
            {
                try
                {
                    waiting.Peek()();
                }
                catch (Exception e)
                {
                    // for a broken file the message is enough; for a bug the log needs the stack trace
                    Log.Error($"queued work failed: {(e is InvalidDataException or IOException ? e.Message : e)}");
                }
                // a piece counts as pending until it is done
                waiting.Dequeue();
                done++;
            }
            while (waiting.Count > 0 && (repeatable
                ? done < PiecesWhenRepeatable
                : Stopwatch.GetElapsedTime(start).TotalMilliseconds < slice));
        }
        running = false;
    }
}
