namespace Saltwing.Engine.Ui;

/// <summary>Draws an effect at a moment between 0 and 1 of its length.</summary>
public delegate void EffectPainter(Canvas canvas, Rect area, float moment);

/// <summary>Plays effects that are drawn by code, such as a level-up burst or a victory banner.</summary>
public sealed class UiEffect : UiObject
{
    static readonly Dictionary<string, (float Seconds, EffectPainter Paint)> known = [];

    float time;
    Action? done;

    public string Playing { get; private set; } = "";

    public bool Loops { get; private set; }

    /// <summary>Registers an effect for all screens.</summary>
    public static void Register(string name, float seconds, EffectPainter paint)
    {
        lock (known)
            known[name] = (seconds, paint);
    }

    /// <summary>Plays an effect from its start. An unknown effect ends at once, so that the callback is still called.</summary>
    public void Play(string name, bool loops = false, Action? whenDone = null)
    {
        (Playing, Loops, time, done) = (name, loops, 0f, whenDone);
        Root.Timers.EachFrame(Step);
    }

    /// <summary>Removes the effect without calling its callback.</summary>
    public void Clear()
    {
        Playing = "";
        done = null;
        Root.Timers.Remove(Step);
    }

    public override void Dispose()
    {
        Clear();
        base.Dispose();
    }

    protected internal override void Draw(Canvas canvas)
    {
        base.Draw(canvas);
        if (Find(Playing) is { } effect)
            effect.Paint(canvas, new Rect(0, 0, Width, Height), Smooth.Clamp01(time / effect.Seconds));
    }

    void Step()
    {
        if (!IsShown || !IsOnStage)
            return;
        float length = Find(Playing)?.Seconds ?? 0f;
        time += World.Current.Clock.RealDelta;
        if (time < length)
            return;
        if (Loops && length > 0f)
        {
            time %= length;
            return;
        }
        time = length;
        Root.Timers.Remove(Step);
        Action? call = done;
        done = null;
        call?.Invoke();
    }

    static (float Seconds, EffectPainter Paint)? Find(string name)
    {
        lock (known)
            return known.TryGetValue(name, out var effect) ? effect : null;
    }
}
