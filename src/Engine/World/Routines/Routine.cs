namespace Saltwing.Engine;

/// <summary>An iterator that is stepped once a frame until it ends, is stopped, or its owner goes.</summary>
public sealed class Routine
{
    readonly World world;
    readonly Stack<IEnumerator<Wait>> steps = new();
    Wait wait;
    double due;
    bool stepping;

    internal Routine(World world, Component? owner, IEnumerator<Wait> body)
    {
        this.world = world;
        Owner = owner;
        Name = NameOf(body);
        steps.Push(body);
    }

    public bool Running { get; private set; } = true;

    public string Name { get; }

    internal Component? Owner { get; }

    public void Stop()
    {
        if (!Running)
            return;
        Running = false;
        // an iterator cannot be disposed from inside itself; Step does it on the way out
        if (!stepping)
            Dispose();
    }

    /// <summary>Goes on for as long as nothing has to be waited for.</summary>
    internal void Step()
    {
        if (stepping)
            return;
        stepping = true;
        try
        {
            while (Running && IsOver())
            {
                IEnumerator<Wait> top = steps.Peek();
                if (top.MoveNext())
                {
                    Begin(top.Current);
                    // any wait for time ends in a later frame at the earliest, also one of 0 seconds
                    if (wait.What is Wait.Kind.Frame or Wait.Kind.Scaled or Wait.Kind.Real or Wait.Kind.Wall)
                        break;
                }
                else
                {
                    top.Dispose();
                    steps.Pop();
                    wait = Wait.Until(Always);
                    if (steps.Count == 0)
                        Running = false;
                }
            }
        }
        catch (Exception e)
        {
            Running = false;
            Log.Error($"routine {Name} of {Owner?.ToString() ?? "the world"} failed: {e}");
        }
        finally
        {
            stepping = false;
            if (!Running)
                Dispose();
        }
    }

    static readonly Func<bool> Always = static () => true;

    void Begin(Wait next)
    {
        wait = next;
        switch (next.What)
        {
            case Wait.Kind.Scaled: due = world.Clock.Time + next.Seconds; break;
            case Wait.Kind.Real: due = world.Clock.RealTime + next.Seconds; break;
            case Wait.Kind.Wall: due = world.Clock.Wall + next.Seconds; break;
            case Wait.Kind.Nested:
                steps.Push((IEnumerator<Wait>)next.Thing!);
                wait = Wait.Until(Always);
                break;
        }
    }

    bool IsOver() => wait.What switch
    {
        Wait.Kind.Scaled => world.Clock.Time >= due - 1e-6,
        Wait.Kind.Real => world.Clock.RealTime >= due - 1e-6,
        Wait.Kind.Wall => world.Clock.Wall >= due,
        Wait.Kind.Condition => ((Func<bool>)wait.Thing!)() == wait.Wanted,
        Wait.Kind.Load => ((Loading)wait.Thing!).Done,
        Wait.Kind.Task => TaskIsOver((Task)wait.Thing!),
        _ => true,
    };

    bool TaskIsOver(Task task)
    {
        // a world that must run the same every time cannot leave it to the machine how many frames a load takes
        if (!task.IsCompleted && !world.Repeatable)
            return false;
        wait = Wait.Until(Always);
        task.GetAwaiter().GetResult();
        return true;
    }

    void Dispose()
    {
        while (steps.TryPop(out IEnumerator<Wait>? step))
            step.Dispose();
    }

    /// <summary>"Intro" for an iterator method <c>IEnumerator&lt;Wait&gt; Intro()</c>.</summary>
    static string NameOf(IEnumerator<Wait> body)
    {
        string name = body.GetType().Name;
        int end = name.IndexOf('>');
        return name.StartsWith('<') && end > 1 ? name[1..end] : name;
    }
}
