namespace Saltwing.Engine;

/// <summary>An iterator that runs a step per frame until it ends, is stopped, or its owner is destroyed.</summary>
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
        // a running iterator cannot be disposed of; Step does that when it returns
        if (!stepping)
            Dispose();
    }

    /// <summary>Runs until the next wait.</summary>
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
                    // waits for time always end in a later frame, even those of 0 seconds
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
        // in a repeatable world, the number of frames must not depend on the speed of the computer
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

    /// <summary>Name of the iterator method, such as "Intro" for <c>IEnumerator&lt;Wait&gt; Intro()</c>.</summary>
    static string NameOf(IEnumerator<Wait> body)
    {
        string name = body.GetType().Name;
        int end = name.IndexOf('>');
        return name.StartsWith('<') && end > 1 ? name[1..end] : name;
    }
}
