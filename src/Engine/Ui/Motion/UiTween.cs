/*
 * Animates values over time. An extension method notes the start value and registers a UiTween
 * with UiTweens.Run; UiTweens.Step then advances each running tween and drops the finished ones.
 * Nothing moves before that step, so InRealTime, With and Then can still be chained onto the tween
 * that was returned.
 */
using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Moves one value to another: <c>box.TweenY(100, 0.7f).InRealTime().Then(box.Hide)</c>.</summary>
public sealed class UiTween
{
    readonly float seconds;
    readonly Action<float> set;
    Action? end;
    float passed;
    Ease ease = Ease.Out;

    internal UiTween(UiObject? target, float seconds, Action<float> set) => (Target, this.seconds, this.set) = (target, seconds, set);

    public UiObject? Target { get; }

    public bool Running { get; private set; } = true;

    internal bool Real { get; private set; }

    /// <summary>Continues while the game is paused.</summary>
    public UiTween InRealTime()
    {
        Real = true;
        return this;
    }

    public UiTween With(Ease shape)
    {
        ease = shape;
        return this;
    }

    /// <summary>Sets an action for the end of the movement. It is not called when the movement is killed.</summary>
    public UiTween Then(Action action)
    {
        // Actions add up and run in the order they were added. One added after the tween has ended
        // is not called.
        end += action;
        return this;
    }

    public void Kill(bool arrive = false)
    {
        if (!Running)
            return;
        // Cleared before the callbacks, so a Kill from inside one of them returns at once and the
        // end action cannot run twice.
        Running = false;
        if (arrive)
        {
            set(1f);
            end?.Invoke();
        }
    }

    internal void Step(float time)
    {
        passed += time;
        // Arriving sets exactly 1, whatever the curve or the frame length. A duration of 0 arrives
        // on the first step, before the division below could be reached.
        if (passed >= seconds - 1e-5f)
            Kill(arrive: true);
        else
            set(ease.At(passed / seconds));
    }
}

public sealed class UiTweens
{
    readonly List<UiTween> running = [];

    /// <summary>Calls an action with the eased progress from 0 to 1. Ends early with the target.</summary>
    public UiTween Run(UiObject? target, float seconds, Action<float> set)
    {
        var tween = new UiTween(target, seconds, set);
        running.Add(tween);
        return tween;
    }

    /// <summary>Stops all movements of an object, which stays where it is.</summary>
    public void Kill(UiObject target)
    {
        foreach (UiTween tween in running.ToArray())
        {
            // Only marks the tween as stopped; the next Step takes it out of the list.
            if (tween.Target == target)
                tween.Kill();
        }
    }

    internal void Step(Clock clock)
    {
        // Tweens started by a callback are appended behind this count and first move in the next
        // step. Removal waits until after the loop, so the indexes stay valid.
        int count = running.Count;
        for (int i = 0; i < count; i++)
        {
            UiTween tween = running[i];
            if (!tween.Running)
                continue;
            try
            {
                tween.Step(tween.Real ? clock.RealDelta : clock.Delta);
            }
            catch (Exception e)
            {
                // Drops the failing tween without its end action, and the loop carries on with the
                // others.
                tween.Kill();
                Log.Error($"a motion of {tween.Target?.ToString() ?? "the interface"} failed: {e}");
            }
        }
        running.RemoveAll(static t => !t.Running);
    }
}

public static class TweenExtensions
{
    public static UiTween TweenPosition(this UiObject o, Vector2 to, float seconds)
    {
        // Read once when the tween is created, not at its first step.
        Vector2 from = o.Position;
        return UiObject.Root.Tweens.Run(o, seconds, t => o.Position = from + (to - from) * t);
    }

    public static UiTween TweenY(this UiObject o, float to, float seconds) => Run(o, o.Y, to, seconds, v => o.Y = v);

    public static UiTween TweenAlpha(this UiObject o, float to, float seconds) => Run(o, o.Alpha, to, seconds, v => o.Alpha = v);

    public static UiTween TweenScale(this UiObject o, Vector2 to, float seconds)
    {
        Vector2 from = o.Scale;
        return UiObject.Root.Tweens.Run(o, seconds, t => o.Scale = from + (to - from) * t);
    }

    /// <summary>
    /// The progress is not clamped, so a curve such as OutBack can carry the value past its target:
    /// from 0 to 100, a progress of 1.05 gives 105.
    /// </summary>
    static UiTween Run(UiObject o, float from, float to, float seconds, Action<float> set) =>
        UiObject.Root.Tweens.Run(o, seconds, t => set(from + (to - from) * t));
}
