using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Saltwing.Measurements;

/// <summary>Processor time of this thread, so that a busy machine does not spoil a figure.</summary>
public static class Cpu
{
    const int ThreadClock = 3;

    [StructLayout(LayoutKind.Sequential)]
    struct TimeSpec
    {
        public long Seconds, Nanoseconds;
    }

    [DllImport("libc", EntryPoint = "clock_gettime")]
    static extern int ReadClock(int clock, out TimeSpec time);

    public static double Milliseconds
    {
        get
        {
            if (OperatingSystem.IsLinux() && ReadClock(ThreadClock, out TimeSpec time) == 0)
                return time.Seconds * 1e3 + time.Nanoseconds / 1e6;
            return Stopwatch.GetTimestamp() * 1e3 / Stopwatch.Frequency;
        }
    }

    public static double Time(Action work)
    {
        double start = Milliseconds;
        work();
        return Milliseconds - start;
    }
}
