namespace Saltwing.Engine;

/// <summary>A part of a scene object with some data or behaviour. Hooks that a class does not override cost no time.</summary>
public abstract partial class Component
{
    bool enabled = true;
    bool running, sleeping;
    List<Action>? endings;
    internal Hooks Overridden;
    internal int UpdateSlot = -1, AimSlot = -1, LateSlot = -1, FixedSlot = -1;

    public SceneObject Object { get; private set; } = null!;

    public World World { get; private set; } = null!;

    public Clock Clock => World.Clock;

    public bool Destroyed { get; private set; }

    public bool HasStarted { get; internal set; }

    /// <summary>False switches off the frame hooks. Routines and listeners continue.</summary>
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

    /// <summary>True when the component is enabled and its object and all parents are active.</summary>
    public bool IsRunning => running;

    /// <summary>Called while the component is being added.</summary>
    protected virtual void OnAwake() { }

    protected virtual void OnEnabled() { }

    /// <summary>Called once before the first update, never while the component is being added.</summary>
    protected internal virtual void OnStarted() { }

    protected internal virtual void OnFixedStep() { }

    protected internal virtual void OnUpdate() { }

    /// <summary>Called after all updates, for pilots, guns and missiles. All their targets have moved by then, so the frame rate does not decide how well
    /// they aim.</summary>
    protected internal virtual void OnAim() { }

    /// <summary>Called after all updates and contacts, for cameras and for objects that follow others.</summary>
    protected internal virtual void OnLateUpdate() { }

    protected virtual void OnDisabled() { }

    /// <summary>Called when the component is destroyed. The object still has its children, so they can be moved out and kept.</summary>
    protected virtual void OnRelease() { }

    /// <summary>Starts a routine. It runs up to its first wait before this call returns.</summary>
    public Routine Run(IEnumerator<Wait> body) => World.Routines.Start(this, body);

    /// <summary>Stops the frame hooks until the component wakes or is enabled again.</summary>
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

    /// <summary>Calls an action after some seconds of game time, unless the component is destroyed before.</summary>
    public Routine After(float seconds, Action action) => Run(Later(seconds, action));

    public T? Get<T>() where T : class => Object.Get<T>();

    /// <summary>Adds an action for the end of the component, called after its own hook, such as one that removes a listener.</summary>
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

    /// <summary>Switches the component on or off according to its own state and that of its objects.</summary>
    internal void Refresh()
    {
        bool now = enabled && !Destroyed && Object is not null && Object.ActiveInHierarchy;
        if (now == running)
            return;
        running = now;
        sleeping = false;
        bool steps = (Overridden & Hooks.Frame) != 0;
        // not with Guard, because this runs for every round that is fired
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

    /// <summary>Runs the actions registered with <see cref="WhenDestroyed"/>, which remove listeners.</summary>
    void RemoveListeners()
    {
        foreach (Action ending in endings ?? [])
            Guard(_ => ending(), "ending");
    }

    /// <summary>Calls a hook and logs its exception, so that one component cannot stop the frame for the others.</summary>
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
    /// <summary>False for null and for a destroyed component.</summary>
    public static bool Exists([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this Component? component) =>
        component is { Destroyed: false };

    public static bool Exists([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this SceneObject? thing) =>
        thing is { Destroyed: false };

    /// <summary>True for an object that exists and is active. Objects in a pool are not.</summary>
    public static bool IsThere([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this SceneObject? thing) =>
        thing is { Destroyed: false, ActiveInHierarchy: true };
}
