using System.Diagnostics;

namespace Saltwing.Engine;

/// <summary>Time of a world. It only advances when the caller steps it, except for <see cref="Wall"/>.</summary>
public sealed class Clock
{
    /// <summary>Time scale of a paused game. It is not 0, because code divides by the frame time.</summary>
    public const float Paused = 0.00001f;

    /// <summary>Longest time that one frame counts for. After a long stall, planes would otherwise jump through islands.</summary>
    const float LongestFrame = 0.1f;
    const float SmoothShare = 0.2f;

    readonly Stopwatch wall = Stopwatch.StartNew();
    float pending;

    /// <summary>Seconds of this frame, at the speed of the game.</summary>
    public float Delta { get; private set; }

    /// <summary>Running average of recent scaled frame times.</summary>
    public float SmoothDelta { get; private set; }

    /// <summary>Seconds of this frame, also while the game is paused.</summary>
    public float RealDelta { get; private set; }

    /// <summary>Seconds since the world began, at the speed of the game.</summary>
    public double Time { get; private set; }

    /// <summary>Seconds since the world began, including pauses.</summary>
    public double RealTime { get; private set; }

    public float FixedDelta { get; set; } = 0.02f;

    public float Scale { get; set; } = 1f;

    public bool IsPaused => Scale == Paused;

    public int Frame { get; private set; }

    /// <summary>Seconds on the system clock, for code that waits for another program.</summary>
    public double Wall => Watch?.Invoke() ?? wall.Elapsed.TotalSeconds;

    /// <summary>Replaces the system clock, for tests in which the other programs run in simulated time too.</summary>
    public Func<double>? Watch { get; set; }

    /// <summary>Number of answers expected from other programs. While there are any, a world without a window runs in real time.</summary>
    public int Awaited { get; set; }

    internal void Advance(float seconds)
    {
        Frame++;
        RealDelta = Math.Clamp(seconds, 0f, LongestFrame);
        Delta = RealDelta * Scale;
        SmoothDelta = Frame == 1 ? Delta : SmoothDelta + (Delta - SmoothDelta) * SmoothShare;
        // after a pause or a change of speed, the average starts again
        if (SmoothDelta > Delta * 4f || SmoothDelta < Delta * 0.25f)
            SmoothDelta = Delta;
        Time += Delta;
        RealTime += RealDelta;
        pending += Delta;
    }

    /// <summary>Takes one fixed step from the elapsed time, if there is enough.</summary>
    internal bool TakeFixedStep()
    {
        if (pending < FixedDelta)
            return false;
        pending -= FixedDelta;
        return true;
    }
}
