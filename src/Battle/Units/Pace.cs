namespace Saltwing.Battle;

/// <summary>Slow-downs and gifts of speed on top of a base speed that never changes: they can come and go in any order, and the base speed is there
/// again when the last one has gone.</summary>
public sealed class Pace
{
    readonly List<float> slowdowns = [];
    float lasting = 1f, passing, bonus;
    Clock? clock;
    double passesAt;

    public float Factor => IsPassing ? lasting * passing : lasting;

    public float Of(float speed) => speed * Factor + bonus;

    /// <summary>Speed given on top; no slow-down takes a share of it.</summary>
    public void OilDropAddSpeed(float amount) => bonus += amount;

    public void SpeedDownBuff(float percent)
    {
        slowdowns.Add(percent);
        Recount();
    }

    /// <summary>Ends a slow-down of this size, or the latest one when its size has changed meanwhile.</summary>
    public void SpeedDownBuffResume(float percent)
    {
        if (!slowdowns.Remove(percent) && slowdowns.Count > 0)
            slowdowns.RemoveAt(slowdowns.Count - 1);
        Recount();
    }

    /// <summary>One slow-down that ends by itself. While it lasts, another one only makes it last longer.</summary>
    public void SlowFor(float percent, float seconds, Clock clock)
    {
        if (!IsPassing)
            passing = Left(percent);
        (this.clock, passesAt) = (clock, clock.Time + seconds);
    }

    public void EndPassing() => clock = null;

    bool IsPassing => clock?.Time < passesAt;

    static float Left(float percent) => Math.Clamp(1f - percent / 100f, 0f, 1f);

    void Recount()
    {
        lasting = 1f;
        foreach (float percent in slowdowns)
            lasting *= Left(percent);
    }
}
