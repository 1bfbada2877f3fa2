using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Shows a value between a minimum and a maximum. A child named "bar" grows with the value; without one, the look draws the bar.</summary>
public class UiProgressBar : UiTitled
{
    double value, min, max = 100;
    float fullBar;

    public double Min
    {
        get => min;
        set
        {
            min = value;
            ShowValue();
        }
    }

    public double Max
    {
        get => max;
        set
        {
            max = value;
            ShowValue();
        }
    }

    public virtual double Value
    {
        get => value;
        set
        {
            this.value = value;
            ShowValue();
        }
    }

    /// <summary>Earlier value, or the value without a change. The look "compare" shows the difference.</summary>
    public double? Before { get; set; }

    internal float ShareBefore => Before is { } before && max > min ? Smooth.Clamp01((float)((before - min) / (max - min))) : Share;

    /// <summary>Value as a share of the range, 0 to 1.</summary>
    public float Share => max <= min ? 0f : Smooth.Clamp01((float)((value - min) / (max - min)));

    protected internal override void ConstructFromXml()
    {
        base.ConstructFromXml();
        fullBar = GetChild("bar")?.Width ?? 0f;
        ShowValue();
    }

    protected override void SizeChanged(Vector2 change)
    {
        base.SizeChanged(change);
        if (fullBar > 0f)
            fullBar += change.X;
        ShowValue();
    }

    protected virtual void ShowValue()
    {
        if (fullBar > 0f && GetChild("bar") is { } bar)
            bar.Width = fullBar * Share;
    }
}
