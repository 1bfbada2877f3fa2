using System.Diagnostics;

namespace Saltwing.Engine;

/// <summary>Time as a world feels it. The caller steps it; only <see cref="Wall"/> runs by itself.</summary>
public sealed class Clock
{
    /// <summary>The scale of a paused game: nearly nothing, but never 0, so that nothing divides by it.</summary>
    public const float Paused = 0.00001f;

    /// <summary>A frame never counts for more than this, so that a hiccup does not throw planes through islands.</summary>
    const float LongestFrame = 0.1f;
    const float SmoothShare = 0.2f;

    readonly Stopwatch wall = Stopwatch.StartNew();
    float pending;

    /// <summary>Scaled seconds of this frame.</summary>
    public float Delta { get; private set; }

    /// <summary>Running average of recent scaled frame times.</summary>
    public float SmoothDelta { get; private set; }

    /// <summary>Seconds of this frame that no pause slows.</summary>
    public float RealDelta { get; private set; }

    /// <summary>Scaled seconds since the world began.</summary>
    public double Time { get; private set; }

    /// <summary>Seconds since the world began that no pause slows.</summary>
    public double RealTime { get; private set; }

    public float FixedDelta { get; set; } = 0.02f;

    public float Scale { get; set; } = 1f;

    public bool IsPaused => Scale == Paused;

    public int Frame { get; private set; }

    /// <summary>Seconds on the machine's own clock: for whatever waits for another program.</summary>
    public double Wall => Watch?.Invoke() ?? wall.Elapsed.TotalSeconds;

    /// <summary>Another clock on the wall, when the other programs live in a time of their own too.</summary>
    public Func<double>? Watch { get; set; }

    /// <summary>Answers that are awaited from another program. While there are any, a world without a window
    /// keeps to real time.</summary>
    public int Awaited { get; set; }

    internal void Advance(float seconds)
    {
        Frame++;
        RealDelta = Math.Clamp(seconds, 0f, LongestFrame);
        Delta = RealDelta * Scale;
        SmoothDelta = Frame == 1 ? Delta : SmoothDelta + (Delta - SmoothDelta) * SmoothShare;
        // after a pause or a change of scale the average must not drag the old pace along
        if (SmoothDelta > Delta * 4f || SmoothDelta < Delta * 0.25f)
            SmoothDelta = Delta;
        Time += Delta;
        RealTime += RealDelta;
        pending += Delta;
    }

    /// <summary>Takes one fixed step out of the time that has passed.</summary>
    internal bool TakeFixedStep()
    {
        if (pending < FixedDelta)
            return false;
        pending -= FixedDelta;
        return true;
    }
}
