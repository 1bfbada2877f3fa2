namespace Saltwing.Engine.Ui;

/// <summary>Calls actions after some time, repeatedly, or in every frame. Adding an action again restarts its timer. The timers run in real time,
/// also while the game is paused.</summary>
public sealed class UiTimers(World world)
{
    sealed class Entry
    {
        public Action Call = null!;
        public float Interval, Passed;
        public int Left;
        public bool Gone;
    }

    readonly List<Entry> entries = [];

    /// <param name="count">number of calls; 0 until the timer is removed</param>
    public void Add(float seconds, int count, Action call)
    {
        Remove(call);
        entries.Add(new Entry { Call = call, Interval = seconds, Left = count });
    }

    public void Once(float seconds, Action call) => Add(seconds, 1, call);

    public void EachFrame(Action call) => Add(0f, 0, call);

    public bool Has(Action call) => Find(call) is not null;

    public void Remove(Action call)
    {
        if (Find(call) is { } old)
            old.Gone = true;
    }

    public void Clear()
    {
        foreach (Entry entry in entries)
            entry.Gone = true;
    }

    /// <summary>Starts a routine that runs until it ends or is stopped.</summary>
    public Routine Run(IEnumerator<Wait> body) => world.Run(body);

    internal void Step(float seconds)
    {
        int count = entries.Count;
        for (int i = 0; i < count; i++)
        {
            Entry e = entries[i];
            // skip objects that have been disposed of
            e.Gone |= e.Call.Target is UiObject { Disposed: true };
            if (e.Gone)
                continue;
            e.Passed += seconds;
            if (e.Passed < e.Interval - 1e-5f)
                continue;
            // after a long frame one call is enough
            e.Passed = e.Interval > 0f ? Math.Min(e.Passed - e.Interval, e.Interval) : 0f;
            if (e.Left > 0 && --e.Left == 0)
                e.Gone = true;
            Call(e.Call);
        }
        entries.RemoveAll(static e => e.Gone);
    }

    static void Call(Action call)
    {
        try
        {
            call();
        }
        catch (Exception x)
        {
            Log.Error($"a timer of {call.Method.DeclaringType?.Name} failed: {x}");
        }
    }

    Entry? Find(Action call) => entries.Find(e => !e.Gone && e.Call.Equals(call));
}
