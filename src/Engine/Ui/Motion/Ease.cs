namespace Saltwing.Engine.Ui;

/// <summary>Short names for the curves that the interface moves along.</summary>
public enum Ease : byte { Linear, In, Out, InOut, InCubic, OutCubic, InOutCubic, OutBack, OutBounce, InSine, OutSine, InOutSine }

public static class Easing
{
    /// <summary>How far a motion is after a share of its time.</summary>
    public static float At(this Ease ease, float t) => ease switch
    {
        Ease.In => EaseTween.EaseInQuad(0, 1, t),
        Ease.Out => EaseTween.EaseOutQuad(0, 1, t),
        Ease.InOut => EaseTween.EaseInOutQuad(0, 1, t),
        Ease.InCubic => EaseTween.EaseInCubic(0, 1, t),
        Ease.OutCubic => EaseTween.EaseOutCubic(0, 1, t),
        Ease.InOutCubic => EaseTween.EaseInOutCubic(0, 1, t),
        Ease.OutBack => EaseTween.EaseOutBack(0, 1, t),
        Ease.OutBounce => EaseTween.EaseOutBounce(0, 1, t),
        Ease.InSine => EaseTween.EaseInSine(0, 1, t),
        Ease.OutSine => EaseTween.EaseOutSine(0, 1, t),
        Ease.InOutSine => EaseTween.EaseInOutSine(0, 1, t),
        _ => t,
    };
}
