using System.Numerics;

namespace Saltwing.Engine;

/// <summary>One movement of one object from here to there. It ends with its object, rests while the object is
/// switched off, and leaves the object free to do anything else at the same time.</summary>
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

    /// <summary>Length of one run.</summary>
    public float Seconds { get; }

    /// <summary>To stop it by: see <see cref="Tweens.Stop(SceneObject, string)"/>.</summary>
    public string Name { get; set; } = "";

    public EaseTween.EaseType Ease { get; set; } = EaseTween.EaseType.linear;

    /// <summary>Seconds before it begins.</summary>
    public float Delay { get; set; }

    /// <summary>Goes on while the game is paused.</summary>
    public bool RealTime { get; set; }

    /// <summary>Begins again whenever it has ended, from where it ended.</summary>
    public bool Endless { get; set; }

    /// <summary>Called when it has arrived, not when it was stopped.</summary>
    public Action? Done { get; set; }

    public bool Running { get; private set; } = true;

    /// <summary>Called at the start of each run, to remember where it starts.</summary>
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
        float seconds = RealTime ? clock.RealDelta : clock.Delta;
        if (Delay > 0f)
        {
            Delay -= seconds;
            if (Delay > 0f)
                return;
            seconds = -Delay;
        }
        elapsed += seconds;
        if (!begun)
            Begin?.Invoke();
        begun = true;
        if (elapsed < Seconds)
        {
            apply(this, EaseTween.Value(0f, 1f, elapsed / Seconds, Ease));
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
