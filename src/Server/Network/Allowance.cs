namespace Saltwing.Server;

/// <summary>How many requests a connection may make: a burst for a busy screen, then a steady rate that no person reaches.</summary>
public sealed class Allowance
{
    private const int Burst = 300, ASecond = 100;

    /// <summary>A request of this many bytes counts as one; a long list costs as much as it makes to do.</summary>
    private const int BytesOfOne = 256;

    private double left = Burst;
    private long since = Environment.TickCount64;

    public bool Take()
    {
        long now = Environment.TickCount64;
        left = Math.Min(Burst, left + (now - since) * ASecond / 1000.0);
        since = now;
        if (left < 1)
            return false;
        left--;
        return true;
    }

    /// <summary>Counts what a request had in it. It is served all the same; the next ones wait the longer.</summary>
    public void Charge(int bytes) => left -= bytes / BytesOfOne;
}
