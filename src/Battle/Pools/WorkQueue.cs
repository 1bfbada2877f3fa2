using System.Diagnostics;

namespace Saltwing.Battle;

/// <summary>Work that is spread over the next frames, in order: loads of tables, the making of pools.</summary>
public sealed class WorkQueue
{
    /// <summary>A frame takes no new work after so many milliseconds, but always one piece.</summary>
    const double FrameSlice = 8;

    /// <summary>Where frames are slow anyway, work may take this share of them: else it would need ever more of them.</summary>
    const double SlowFrameShare = 0.5;

    /// <summary>Instead of the slice where each run must take the same frames.</summary>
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
                    // what is wrong with a file stands in the message; a fault of the code needs its place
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
