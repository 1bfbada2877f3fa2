namespace Saltwing.Server;

/// <summary>How many requests a connection may make: a burst for a busy screen, then a steady rate that no person reaches.</summary>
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

    /// <summary>A request that took long counts once more for each millisecond, so no player gets more than a tenth of the
    /// server's time. When the whole machine stood still, it was not the player's fault.</summary>
    public void Charge(TimeSpan time) => left -= Math.Min((int)time.TotalMilliseconds, burst);
}
