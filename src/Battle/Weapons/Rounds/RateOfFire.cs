namespace Saltwing.Battle;

/// <summary>The time at which a gun fires its next round. It is counted from when the last round was due, not from the frame in which that was fired,
/// so that the rate of fire does not depend on the frame rate.</summary>
struct RateOfFire
{
    double next;

    /// <param name="pause">seconds between two rounds</param>
    public bool Fires(Clock clock, float pause)
    {
        if (clock.Time < next)
            return false;
        next = Math.Max(next, clock.Time - clock.Delta) + pause;
        return true;
    }
}
