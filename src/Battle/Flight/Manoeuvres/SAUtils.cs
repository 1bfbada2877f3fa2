namespace Saltwing.Battle;

/// <summary>Motion profiles of manoeuvres: the distance covered after a given time, with a soft start and a soft stop. They depend only on time, so
/// that a manoeuvre ends in the same place at any frame rate.</summary>
public static class SAUtils
{
    /// <param name="rise">seconds of acceleration at the start</param>
    /// <param name="fall">seconds of deceleration at the end</param>
    public static float CruiseProfileStep(float total, float time, float duration, float rise, float fall)
    {
        float pace = total / (duration - (rise + fall) / 2f);
        if (time <= 0f)
            return 0f;
        if (time >= duration)
            return total;
        if (time < rise)
            return pace * time * time / (2f * rise);
        float left = duration - time;
        return left >= fall ? pace * (time - rise / 2f) : total - pace * left * left / (2f * fall);
    }

    /// <summary>Accelerates for the first half of the time and decelerates for the second.</summary>
    public static float AccelDecelStep(float total, float time, float duration) => CruiseProfileStep(total, time, duration, duration / 2f, duration / 2f);

    /// <summary>Starts at full speed and decelerates at the end.</summary>
    public static float DecelProfileStep(float total, float time, float duration) => CruiseProfileStep(total, time, duration, 0f, 0.4f * duration);

    /// <summary>Yaw of a camera that lags behind the plane, then swings after it and settles.</summary>
    /// <param name="swing">seconds of the first part, which covers the first angle</param>
    /// <param name="settle">seconds of the second part, which covers the second angle</param>
    public static float CameraYawProfile(float first, float second, float time, float swing, float settle)
    {
        if (time <= 0f)
            return 0f;
        if (time < swing)
            return first * time * time / (swing * swing);
        float change = 0.4f * settle, rest = 0.6f * settle;
        float fast = 2f * first / swing, slow = 2f * second / settle - 0.4f * fast;
        float t = MathF.Min(time - swing, settle);
        if (t < change)
            return first + fast * t + (slow - fast) * t * t / (2f * change);
        float u = t - change;
        return first + (fast + slow) / 2f * change + slow * u - slow * u * u / (2f * rest);
    }
}
