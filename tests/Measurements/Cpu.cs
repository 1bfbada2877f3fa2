using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Saltwing.Measurements;

/// <summary>Processor time, so that a busy machine does not spoil a figure: of this thread, or of another program.</summary>
public static class Cpu
{
    const int ThreadClock = 3;

    /// <summary>The kernel numbers the clocks of other programs like this, from their ids.</summary>
    static int ClockOf(Process process) => (~process.Id << 3) | 2;

    [StructLayout(LayoutKind.Sequential)]
    struct TimeSpec
    {
        public long Seconds, Nanoseconds;

        public readonly double Milliseconds => Seconds * 1e3 + Nanoseconds / 1e6;
    }

    [DllImport("libc", EntryPoint = "clock_gettime")]
    static extern int ReadClock(int clock, out TimeSpec time);

    public static double Milliseconds
    {
        get
        {
            if (OperatingSystem.IsLinux() && ReadClock(ThreadClock, out TimeSpec time) == 0)
                return time.Milliseconds;
            return Stopwatch.GetTimestamp() * 1e3 / Stopwatch.Frequency;
        }
    }

    /// <summary>What the program has used since it began, to the microsecond where the system can tell.</summary>
    public static double MillisecondsOf(Process process)
    {
        if (OperatingSystem.IsLinux() && ReadClock(ClockOf(process), out TimeSpec time) == 0)
            return time.Milliseconds;
        process.Refresh();
        return process.TotalProcessorTime.TotalMilliseconds;
    }

    public static double Time(Action work)
    {
        double start = Milliseconds;
        work();
        return Milliseconds - start;
    }
}
