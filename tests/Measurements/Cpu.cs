using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;

namespace Saltwing.Measurements;

/// <summary>Processor time of this thread or of another program. It hardly depends on how busy the machine is.</summary>
public static class Cpu
{
    const int ThreadClock = 3;

    /// <summary>Number of the clock for another program, as the Linux kernel derives it from the process id.</summary>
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

    /// <summary>Processor time of a program since its start, in microseconds where the system has them.</summary>
    public static double MillisecondsOf(Process process)
    {
        if (OperatingSystem.IsLinux() && ReadClock(ClockOf(process), out TimeSpec time) == 0)
            return time.Milliseconds;
        process.Refresh();
        return process.TotalProcessorTime.TotalMilliseconds;
    }

    /// <summary>Processor time of a program's main thread since its start. Work in the background is not included.</summary>
    public static double MillisecondsOfMainThread(Process process)
    {
        // the system's own figures for threads have steps of 10 ms
        string exact = $"/proc/{process.Id}/schedstat";
        if (File.Exists(exact))
            return long.Parse(File.ReadAllText(exact).Split(' ')[0], CultureInfo.InvariantCulture) / 1e6;
        process.Refresh();
        return process.Threads.Cast<ProcessThread>().First(thread => thread.Id == process.Id).TotalProcessorTime.TotalMilliseconds;
    }

    public static double Time(Action work)
    {
        double start = Milliseconds;
        work();
        return Milliseconds - start;
    }
}
