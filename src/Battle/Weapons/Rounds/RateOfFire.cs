namespace Saltwing.Battle;

/// <summary>When a gun fires its next round. It counts from when the last one was due, not from the picture that fired it:
/// so a gun is as fast at any frame rate.</summary>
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
