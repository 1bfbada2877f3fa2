using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>A progress bar that the player changes by finger, wheel or arrow keys.</summary>
public class UiSlider : UiProgressBar
{
    int touch = -1;
    UiListeners? changed;

    /// <summary>Raised when the player moves the slider, not when code does.</summary>
    public UiListeners OnChanged => changed ??= new(this);

    /// <summary>Distance between the possible values; 0: any value.</summary>
    public double Step { get; set; }

    public override bool Focusable => true;

    protected internal override void TouchBegan(UiEvent e)
    {
        base.TouchBegan(e);
        if (touch >= 0 || Greyed)
            return;
        touch = e.TouchId;
        e.CaptureTouch(this);
        MoveTo(e.Position);
    }

    protected internal override void TouchMoved(UiEvent e)
    {
        if (e.TouchId == touch)
            MoveTo(e.Position);
    }

    protected internal override void TouchEnded(UiEvent e)
    {
        base.TouchEnded(e);
        if (e.TouchId == touch)
            touch = -1;
    }

    protected internal override void KeyPressed(UiEvent e)
    {
        int way = e.Key switch { UiKey.Right => 1, UiKey.Left => -1, _ => 0 };
        if (way == 0)
            return;
        Choose(Value + way * (Step > 0 ? Step : (Max - Min) / 20));
        e.StopPropagation();
    }

    void MoveTo(Vector2 point)
    {
        // half the width of the knob, which needs that room at both ends
        const float Edge = 8f;
        float share = Smooth.InverseLerp(Edge, Width - Edge, RootToLocal(point).X);
        Choose(Min + (Max - Min) * share);
    }

    void Choose(double wanted)
    {
        if (Step > 0)
            wanted = Min + Math.Round((wanted - Min) / Step) * Step;
        wanted = Math.Clamp(wanted, Min, Math.Max(Min, Max));
        if (wanted == Value)
            return;
        Value = wanted;
        changed?.Fire();
    }
}
