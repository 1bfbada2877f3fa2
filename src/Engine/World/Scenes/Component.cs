namespace Saltwing.Engine;

/// <summary>Something that a scene object is or does. Hooks that a class does not override cost nothing.</summary>
public abstract partial class Component
{
    bool enabled = true;
    bool running, sleeping;
    List<Action>? endings;
    internal Hooks Overridden;
    internal int UpdateSlot = -1, LateSlot = -1, FixedSlot = -1;

    public SceneObject Object { get; private set; } = null!;

    public World World { get; private set; } = null!;

    public Clock Clock => World.Clock;

    public bool Destroyed { get; private set; }

    public bool HasStarted { get; internal set; }

    /// <summary>A component that is switched off gets no frame hooks; its routines and listeners go on.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;
            enabled = value;
            Refresh();
        }
    }

    /// <summary>Switched on, on an object that is active with all its parents.</summary>
    public bool IsRunning => running;

    /// <summary>Inside the call that adds the component.</summary>
    protected virtual void OnAwake() { }

    protected virtual void OnEnabled() { }

    /// <summary>Once, before the first update, never inside the call that adds the component.</summary>
    protected internal virtual void OnStarted() { }

    protected internal virtual void OnFixedStep() { }

    protected internal virtual void OnUpdate() { }

    /// <summary>After all updates and contacts: cameras, and what follows them.</summary>
    protected internal virtual void OnLateUpdate() { }

    protected virtual void OnDisabled() { }

    /// <summary>The hierarchy still stands here: children can be moved out to be kept.</summary>
    protected virtual void OnRelease() { }

    /// <summary>Takes over what the component of a copied object looks like.</summary>
    protected internal virtual void CopyFrom(Component source) { }

    /// <summary>Starts a routine; its first segment runs inside this call.</summary>
    public Routine Run(IEnumerator<Wait> body) => World.Routines.Start(this, body);

    /// <summary>Gets no frame hooks until it wakes or is switched on anew: there is nothing to do.</summary>
    protected void Sleep()
    {
        sleeping = true;
        World.Loop.Remove(this);
    }

    protected void Wake()
    {
        if (!sleeping)
            return;
        sleeping = false;
        if (running)
            World.Loop.Add(this);
    }

    public void StopRoutines() => World.Routines.StopAll(this);

    /// <summary>Calls something after so many seconds of game time; ends with the component.</summary>
    public Routine After(float seconds, Action action) => Run(Later(seconds, action));

    public T? Get<T>() where T : class => Object.Get<T>();

    /// <summary>Does something when the component goes, after its own hook: the place to let go of what it holds.</summary>
    public void WhenDestroyed(Action action) => (endings ??= []).Add(action);

    public void Destroy()
    {
        if (!Destroyed)
            Object.Remove(this);
    }

    public override string ToString() => $"{GetType().Name} on {(Object is null ? "nothing" : Object.Name)}";

    static IEnumerator<Wait> Later(float seconds, Action action)
    {
        yield return seconds;
        action();
    }

    internal void Attach(SceneObject target)
    {
        (Object, World) = (target, target.World);
        Overridden = HookTable.Of(GetType());
        if ((Overridden & Hooks.Contacts) != 0)
            target.ContactListeners++;
        if ((Overridden & Hooks.Stay) != 0)
            target.StayListeners++;
        Guard(static c => c.OnAwake(), "creating");
        Refresh();
    }

    /// <summary>Brings the component in line with its own switch and that of its objects.</summary>
    internal void Refresh()
    {
        bool now = enabled && !Destroyed && Object is not null && Object.ActiveInHierarchy;
        if (now == running)
            return;
        running = now;
        sleeping = false;
        bool steps = (Overridden & Hooks.Frame) != 0;
        // without Guard: nothing happens as often, with every round that flies
        try
        {
            if (now)
            {
                if (steps)
                    World.Loop.Add(this);
                OnEnabled();
            }
            else
            {
                if (steps)
                    World.Loop.Remove(this);
                OnDisabled();
            }
        }
        catch (Exception e)
        {
            Log.Error($"switching {(now ? "on" : "off")} {this} failed: {e}");
        }
    }

    internal void Detach()
    {
        if (Destroyed)
            return;
        enabled = false;
        Refresh();
        Guard(static c => c.OnRelease(), "destroying");
        RemoveListeners();
        Destroyed = true;
        if ((Overridden & Hooks.Contacts) != 0)
            Object.ContactListeners--;
        if ((Overridden & Hooks.Stay) != 0)
            Object.StayListeners--;
        World.Routines.StopAll(this);
    }

    /// <summary>Events that would still call the component let go of it.</summary>
    void RemoveListeners()
    {
        foreach (Action ending in endings ?? [])
            Guard(_ => ending(), "ending");
    }

    /// <summary>One failing component must not stop the frame for the others.</summary>
    void Guard(Action<Component> hook, string doing)
    {
        try
        {
            hook(this);
        }
        catch (Exception e)
        {
            Log.Error($"{doing} {this} failed: {e}");
        }
    }
}

public static class Existence
{
    /// <summary>False for nothing and for what was destroyed.</summary>
    public static bool Exists([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this Component? component) =>
        component is { Destroyed: false };

    public static bool Exists([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this SceneObject? thing) =>
        thing is { Destroyed: false };

    /// <summary>Exists and is switched on. What rests in a pool is not there.</summary>
    public static bool IsThere([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this SceneObject? thing) =>
        thing is { Destroyed: false, ActiveInHierarchy: true };
}
