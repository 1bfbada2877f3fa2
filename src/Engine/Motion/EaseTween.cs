/*
 * Computes a value between start and end for a given progress, shaped by a named curve. Callers
 * either pick the curve through Value, which forwards to the method of that kind, or call the
 * method directly. The methods keep no state, so the caller advances t and asks again for each new
 * value. Most scale a shape that runs from 0 to 1 by end − start and add start, so end may be
 * smaller than start. The in-out forms join two half-size curves at t = 0.5, the bounces are all
 * built from EaseOutBounce, and the elastic curves share Wave.
 */
namespace Saltwing.Engine;

/// <summary>Easing functions between two values. Progress goes from 0 to 1. Linear and spring clamp it to that range; the others continue beyond it.</summary>
public static class EaseTween
{
    /// <summary>
    /// Value has no arm for linear and punch, so both take its default, Linear. A new member
    /// without an arm would also compile and move linearly.
    /// </summary>
    public enum EaseType
    {
        easeInQuad, easeOutQuad, easeInOutQuad,
        easeInCubic, easeOutCubic, easeInOutCubic,
        easeInQuart, easeOutQuart, easeInOutQuart,
        easeInQuint, easeOutQuint, easeInOutQuint,
        easeInSine, easeOutSine, easeInOutSine,
        easeInExpo, easeOutExpo, easeInOutExpo,
        easeInCirc, easeOutCirc, easeInOutCirc,
        linear, spring,
        easeInBounce, easeOutBounce, easeInOutBounce,
        easeInBack, easeOutBack, easeInOutBack,
        easeInElastic, easeOutElastic, easeInOutElastic,
        punch,
    }

    /// <summary>
    /// Makes the back curves pass their limits by about a tenth of the change: EaseInBack is lowest
    /// near t = 0.42, at about −0.1.
    /// </summary>
    const float Overshoot = 1.70158f;
    /// <summary>
    /// Each half of EaseInOutBack covers only half the change, so it needs a stronger factor for
    /// the same tenth: the half curve dips to about −0.2, and halving that gives −0.1.
    /// </summary>
    const float OvershootBoth = Overshoot * 1.525f;
    /// <summary>
    /// Length of one swing of Wave, in units of its argument. EaseInOutElastic passes a value that
    /// runs from −1 to 1, so there a swing takes only 0.15 of t.
    /// </summary>
    const float Period = 0.3f;
    /// <summary>
    /// A quarter swing back puts Wave at −1 where its argument is otherwise 0. That makes the
    /// elastic formulas meet end, start or the middle exactly where their power of two is 1.
    /// </summary>
    const float Shift = Period / 4f;

    public static float Value(float start, float end, float t, EaseType kind) => kind switch
    {
        EaseType.easeInQuad => EaseInQuad(start, end, t),
        EaseType.easeOutQuad => EaseOutQuad(start, end, t),
        EaseType.easeInOutQuad => EaseInOutQuad(start, end, t),
        EaseType.easeInCubic => EaseInCubic(start, end, t),
        EaseType.easeOutCubic => EaseOutCubic(start, end, t),
        EaseType.easeInOutCubic => EaseInOutCubic(start, end, t),
        EaseType.easeInQuart => EaseInQuart(start, end, t),
        EaseType.easeOutQuart => EaseOutQuart(start, end, t),
        EaseType.easeInOutQuart => EaseInOutQuart(start, end, t),
        EaseType.easeInQuint => EaseInQuint(start, end, t),
        EaseType.easeOutQuint => EaseOutQuint(start, end, t),
        EaseType.easeInOutQuint => EaseInOutQuint(start, end, t),
        EaseType.easeInSine => EaseInSine(start, end, t),
        EaseType.easeOutSine => EaseOutSine(start, end, t),
        EaseType.easeInOutSine => EaseInOutSine(start, end, t),
        EaseType.easeInExpo => EaseInExpo(start, end, t),
        EaseType.easeOutExpo => EaseOutExpo(start, end, t),
        EaseType.easeInOutExpo => EaseInOutExpo(start, end, t),
        EaseType.easeInCirc => EaseInCirc(start, end, t),
        EaseType.easeOutCirc => EaseOutCirc(start, end, t),
        EaseType.easeInOutCirc => EaseInOutCirc(start, end, t),
        EaseType.spring => Spring(start, end, t),
        EaseType.easeInBounce => EaseInBounce(start, end, t),
        EaseType.easeOutBounce => EaseOutBounce(start, end, t),
        EaseType.easeInOutBounce => EaseInOutBounce(start, end, t),
        EaseType.easeInBack => EaseInBack(start, end, t),
        EaseType.easeOutBack => EaseOutBack(start, end, t),
        EaseType.easeInOutBack => EaseInOutBack(start, end, t),
        EaseType.easeInElastic => EaseInElastic(start, end, t),
        EaseType.easeOutElastic => EaseOutElastic(start, end, t),
        EaseType.easeInOutElastic => EaseInOutElastic(start, end, t),
        _ => Linear(start, end, t),
    };

    public static float Linear(float start, float end, float t) => start + (end - start) * Smooth.Clamp01(t);

    public static float EaseInQuad(float start, float end, float t) => (end - start) * t * t + start;

    /// <summary>
    /// The shape is t(2 − t): from 0 to 10, t = 0.5 gives 7.5.
    /// </summary>
    public static float EaseOutQuad(float start, float end, float t) => -(end - start) * t * (t - 2f) + start;

    public static float EaseInOutQuad(float start, float end, float t)
    {
        float half = (end - start) / 2f, u = t * 2f;
        if (u < 1f)
            return half * u * u + start;
        // Counted from the middle here, 0 to 1, while the higher powers count from the end, −1 to
        // 0. Both branches give start + half at u = 1, so the halves join without a jump.
        float v = u - 1f;
        return -half * (v * (v - 2f) - 1f) + start;
    }

    public static float EaseInCubic(float start, float end, float t) => (end - start) * t * t * t + start;

    public static float EaseOutCubic(float start, float end, float t)
    {
        float v = t - 1f;
        return (end - start) * (v * v * v + 1f) + start;
    }

    public static float EaseInOutCubic(float start, float end, float t)
    {
        float half = (end - start) / 2f, u = t * 2f;
        if (u < 1f)
            return half * u * u * u + start;
        float v = u - 2f;
        return half * (v * v * v + 2f) + start;
    }

    public static float EaseInQuart(float start, float end, float t) => (end - start) * t * t * t * t + start;

    public static float EaseOutQuart(float start, float end, float t)
    {
        // v runs from −1 to 0. An even power loses its sign, so the shape is 1 − v⁴, where the odd
        // powers use v³ + 1 and v⁵ + 1.
        float v = t - 1f;
        return -(end - start) * (v * v * v * v - 1f) + start;
    }

    public static float EaseInOutQuart(float start, float end, float t)
    {
        float half = (end - start) / 2f, u = t * 2f;
        if (u < 1f)
            return half * u * u * u * u + start;
        float v = u - 2f;
        return -half * (v * v * v * v - 2f) + start;
    }

    public static float EaseInQuint(float start, float end, float t) => (end - start) * t * t * t * t * t + start;

    public static float EaseOutQuint(float start, float end, float t)
    {
        float v = t - 1f;
        return (end - start) * (v * v * v * v * v + 1f) + start;
    }

    public static float EaseInOutQuint(float start, float end, float t)
    {
        float half = (end - start) / 2f, u = t * 2f;
        if (u < 1f)
            return half * u * u * u * u * u + start;
        float v = u - 2f;
        return half * (v * v * v * v * v + 2f) + start;
    }

    public static float EaseInSine(float start, float end, float t)
    {
        float change = end - start;
        return -change * MathF.Cos(t * (MathF.PI / 2f)) + change + start;
    }

    public static float EaseOutSine(float start, float end, float t) =>
        (end - start) * MathF.Sin(t * (MathF.PI / 2f)) + start;

    public static float EaseInOutSine(float start, float end, float t) =>
        -(end - start) / 2f * (MathF.Cos(MathF.PI * t) - 1f) + start;

    /// <summary>
    /// The power never reaches 0: at t = 0 the result is already 1/1024 of the change away from
    /// start, while t = 1 gives end.
    /// </summary>
    public static float EaseInExpo(float start, float end, float t) =>
        (end - start) * MathF.Pow(2f, 10f * (t - 1f)) + start;

    public static float EaseOutExpo(float start, float end, float t) =>
        (end - start) * (1f - MathF.Pow(2f, -10f * t)) + start;

    public static float EaseInOutExpo(float start, float end, float t)
    {
        float half = (end - start) / 2f, v = t * 2f - 1f;
        return v < 0f
            ? half * MathF.Pow(2f, 10f * v) + start
            : half * (2f - MathF.Pow(2f, -10f * v)) + start;
    }

    /// <summary>
    /// Needs t from −1 to 1. Beyond that the root is taken of a negative number and the result is
    /// NaN.
    /// </summary>
    public static float EaseInCirc(float start, float end, float t) =>
        -(end - start) * (MathF.Sqrt(1f - t * t) - 1f) + start;

    public static float EaseOutCirc(float start, float end, float t)
    {
        float v = t - 1f;
        return (end - start) * MathF.Sqrt(1f - v * v) + start;
    }

    /// <summary>
    /// Both roots are real only for t from −0.5 to 1.5.
    /// </summary>
    public static float EaseInOutCirc(float start, float end, float t)
    {
        float half = (end - start) / 2f, u = t * 2f;
        if (u < 1f)
            return -half * (MathF.Sqrt(1f - u * u) - 1f) + start;
        float v = u - 2f;
        return half * (MathF.Sqrt(1f - v * v) + 1f) + start;
    }

    public static float Spring(float start, float end, float t)
    {
        // The clamp also protects the power below: a negative base with the exponent 2.2 would
        // give NaN.
        t = Smooth.Clamp01(t);
        float swing = MathF.Sin(t * MathF.PI * (0.2f + 2.5f * t * t * t)) * MathF.Pow(1f - t, 2.2f);
        // The swing fades to 0 at t = 1, leaving exactly the full change. Before that the value
        // can pass end: from 0 to 10, t = 0.5 gives about 10.5.
        return start + (end - start) * ((swing + t) * (1f + 1.2f * (1f - t)));
    }

    /// <summary>
    /// Plays EaseOutBounce backwards and upside down, so a change to its arcs shows here too.
    /// </summary>
    public static float EaseInBounce(float start, float end, float t)
    {
        float change = end - start;
        return change - EaseOutBounce(0f, change, 1f - t) + start;
    }

    public static float EaseOutBounce(float start, float end, float t)
    {
        // K is 2.75 squared, so the first parabola reaches exactly 1 at t = 1 / 2.75. The later
        // arcs reuse it, moved to their own middle and raised so that they touch 1 at both edges.
        // The second is half a unit of 1 / 2.75 wide to each side: 0.25 + 0.75 = 1. Change K, the
        // limits and the offsets only together.
        const float K = 7.5625f;
        float change = end - start;
        if (t < 1f / 2.75f)
            return change * (K * t * t) + start;
        if (t < 2f / 2.75f)
        {
            float v = t - 1.5f / 2.75f;
            return change * (K * v * v + 0.75f) + start;
        }
        // in double, because the float nearest to this limit belongs to the last bounce
        if (t < 2.5 / 2.75)
        {
            float v = t - 2.25f / 2.75f;
            return change * (K * v * v + 0.9375f) + start;
        }
        float w = t - 2.625f / 2.75f;
        return change * (K * w * w + 0.984375f) + start;
    }

    public static float EaseInOutBounce(float start, float end, float t)
    {
        float change = end - start;
        // Each half runs a whole bounce at double speed and half height. At t = 0.5 both give half
        // the change.
        return t < 0.5f
            ? (change - EaseOutBounce(0f, change, 1f - t * 2f)) * 0.5f + start
            : EaseOutBounce(0f, change, t * 2f - 1f) * 0.5f + change * 0.5f + start;
    }

    public static float EaseInBack(float start, float end, float t) =>
        (end - start) * t * t * ((Overshoot + 1f) * t - Overshoot) + start;

    public static float EaseOutBack(float start, float end, float t)
    {
        float v = t - 1f;
        return (end - start) * (v * v * ((Overshoot + 1f) * v + Overshoot) + 1f) + start;
    }

    public static float EaseInOutBack(float start, float end, float t)
    {
        float half = (end - start) / 2f, u = t * 2f;
        if (u < 1f)
            return half * (u * u * ((OvershootBoth + 1f) * u - OvershootBoth)) + start;
        float v = u - 2f;
        return half * (v * v * ((OvershootBoth + 1f) * v + OvershootBoth) + 2f) + start;
    }

    public static float EaseInElastic(float start, float end, float t)
    {
        // Without this test the remaining 2^−10 would leave the first value slightly off start.
        if (t == 0f)
            return start;
        if (t == 1f)
            return end;
        float v = t - 1f;
        return -(end - start) * MathF.Pow(2f, 10f * v) * Wave(v - Shift) + start;
    }

    public static float EaseOutElastic(float start, float end, float t)
    {
        if (t == 0f)
            return start;
        if (t == 1f)
            return end;
        float change = end - start;
        return change * MathF.Pow(2f, -10f * t) * Wave(t - Shift) + change + start;
    }

    public static float EaseInOutElastic(float start, float end, float t)
    {
        float u = t * 2f, v = u - 1f, change = end - start;
        if (t == 0f)
            return start;
        // The same as t = 1, where the fading wave would still leave a small remainder.
        if (u == 2f)
            return end;
        return u < 1f
            ? -0.5f * change * MathF.Pow(2f, 10f * v) * Wave(v - Shift) + start
            : 0.5f * change * MathF.Pow(2f, -10f * v) * Wave(v - Shift) + change + start;
    }

    /// <summary>An oscillation around zero that fades out. Nothing in the game calls it.</summary>
    public static float Punch(float amplitude, float t) =>
        t is 0f or 1f ? 0f : amplitude * MathF.Pow(2f, -10f * t) * Wave(t);

    /// <summary>
    /// Plain sine, 0 at t = 0. Punch uses it unshifted and therefore starts from rest at zero,
    /// while the elastic curves subtract Shift first.
    /// </summary>
    static float Wave(float t) => MathF.Sin(t * (2f * MathF.PI) / Period);
}
