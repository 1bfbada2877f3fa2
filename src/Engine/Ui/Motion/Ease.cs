namespace Saltwing.Engine.Ui;

/// <summary>Names of the easing curves of the interface.</summary>
public enum Ease : byte { Linear, In, Out, InOut, OutCubic, OutBack }

public static class Easing
{
    /// <summary>Eased progress after a share of the time.</summary>
    public static float At(this Ease ease, float t) => ease switch
    {
        Ease.In => EaseTween.EaseInQuad(0, 1, t),
        Ease.Out => EaseTween.EaseOutQuad(0, 1, t),
        Ease.InOut => EaseTween.EaseInOutQuad(0, 1, t),
        Ease.OutCubic => EaseTween.EaseOutCubic(0, 1, t),
        Ease.OutBack => EaseTween.EaseOutBack(0, 1, t),
        _ => t,
    };
}
