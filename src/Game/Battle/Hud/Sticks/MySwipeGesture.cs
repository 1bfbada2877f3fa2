using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Swipes of one finger across an area of the screen, while other fingers may hold buttons.</summary>
public sealed class MySwipeGesture
{
    /// <summary>Movements below this length in logical pixels count as the trembling of a resting finger.</summary>
    const float Tremble = 5f;
    const int Nobody = -1;

    int finger = Nobody;
    Vector2 last;
    bool started;

    public MySwipeGesture(UiObject host)
    {
        host.OnTouchBegin.Add(Begin);
        host.OnTouchMove.Add(Move);
        host.OnTouchEnd.Add(End);
    }

    /// <summary>Movement since the last event, y down.</summary>
    public event Action<Vector2>? onMove;

    public event Action? onEnd;

    void Begin(UiEvent e)
    {
        if (finger != Nobody)
            return;
        (finger, last, started) = (e.TouchId, e.Position, false);
        e.CaptureTouch();
    }

    void Move(UiEvent e)
    {
        if (e.TouchId != finger)
            return;
        Vector2 delta = e.Position - last;
        started |= MathF.Max(MathF.Abs(delta.X), MathF.Abs(delta.Y)) >= Tremble;
        if (!started)
            return;
        last = e.Position;
        onMove?.Invoke(delta);
    }

    void End(UiEvent e)
    {
        if (e.TouchId != finger)
            return;
        Move(e);
        finger = Nobody;
        if (started)
            onEnd?.Invoke();
    }
}
