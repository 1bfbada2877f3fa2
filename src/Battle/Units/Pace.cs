namespace Saltwing.Battle;

/// <summary>Temporary slow-downs and speed bonuses on top of a base speed that never changes. They can begin and end in any order.</summary>
public sealed class Pace
{
    readonly List<float> slowdowns = [];
    float lasting = 1f, passing, bonus;
    Clock? clock;
    double passesAt;

    public float Factor => IsPassing ? lasting * passing : lasting;

    public float Of(float speed) => speed * Factor + bonus;

    /// <summary>Adds a speed bonus, which is not reduced by slow-downs.</summary>
    public void OilDropAddSpeed(float amount) => bonus += amount;

    public void SpeedDownBuff(float percent)
    {
        slowdowns.Add(percent);
        Recount();
    }

    /// <summary>Ends a slow-down of this size, or the latest one if none has this size.</summary>
    public void SpeedDownBuffResume(float percent)
    {
        if (!slowdowns.Remove(percent) && slowdowns.Count > 0)
            slowdowns.RemoveAt(slowdowns.Count - 1);
        Recount();
    }

    /// <summary>Slows down for some seconds. Another call during that time only extends it.</summary>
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
