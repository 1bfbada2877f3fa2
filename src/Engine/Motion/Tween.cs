using System.Numerics;

namespace Saltwing.Engine;

/// <summary>One movement of an object. It ends with the object and pauses while the object is switched off. Other code may move the object at the
/// same time.</summary>
public sealed class Tween
{
    readonly Action<Tween, float> apply;
    float elapsed;
    bool begun;

    internal Tween(SceneObject thing, float seconds, Action<Tween, float> apply)
    {
        Object = thing;
        Seconds = seconds;
        this.apply = apply;
    }

    public SceneObject Object { get; }

    /// <summary>Duration of one run.</summary>
    public float Seconds { get; }

    /// <summary>True for a movement that repeats, each time from where it ended.</summary>
    public bool Endless { get; set; }

    /// <summary>Called at the end of the movement, but not when it was stopped.</summary>
    public Action? Done { get; set; }

    public bool Running { get; private set; } = true;

    /// <summary>Called at the start of each run, to store the starting value.</summary>
    internal Action? Begin { get; init; }

    internal Action? Ended { get; init; }

    public void Stop()
    {
        if (!Running)
            return;
        Running = false;
        Ended?.Invoke();
    }

    internal void Step(Clock clock)
    {
        if (Object.Destroyed)
        {
            Running = false;
            return;
        }
        if (!Object.ActiveInHierarchy)
            return;
        elapsed += clock.Delta;
        if (!begun)
            Begin?.Invoke();
        begun = true;
        if (elapsed < Seconds)
        {
            apply(this, elapsed / Seconds);
            return;
        }
        apply(this, 1f);
        if (Endless)
        {
            elapsed = Seconds > 0f ? elapsed % Seconds : 0f;
            Begin?.Invoke();
            return;
        }
        Stop();
        Done?.Invoke();
    }
}
