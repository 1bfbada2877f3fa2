namespace Saltwing.Window;

/// <summary>
/// Notices when the machine has been asleep, for instance with its lid closed. It compares dates, because other clocks stand still in the meantime on some
/// systems.
/// </summary>
sealed class Sleep
{
    /// <summary>No frame takes that long. A shorter sleep counts as a stall.</summary>
    static readonly TimeSpan shortest = TimeSpan.FromSeconds(5);

    DateTime last = DateTime.MaxValue;

    /// <summary>Whether the machine was asleep since the last frame. Called once per frame.</summary>
    public bool HasEnded(DateTime now)
    {
        bool slept = now - last > shortest;
        last = now;
        return slept;
    }
}
