namespace Saltwing.Server;

/// <summary>Rate limit for the requests of a connection: a burst for a busy screen, then a steady rate that no person reaches.</summary>
public sealed class Allowance(int burst = Allowance.Burst, double aSecond = Allowance.ASecond)
{
    const int Burst = 300, ASecond = 100;

    double left = burst;
    long since = Environment.TickCount64;

    public bool Take()
    {
        long now = Environment.TickCount64;
        left = Math.Min(burst, left + (now - since) * aSecond / 1000);
        since = now;
        if (left < 1)
            return false;
        left--;
        return true;
    }

    /// <summary>
    /// Charges a slow request one extra request per millisecond, so no player gets more than a tenth of the server's time. The charge is limited, because the
    /// whole machine may have been stalled.
    /// </summary>
    public void Charge(TimeSpan time) => left -= Math.Min((int)time.TotalMilliseconds, burst);
}
