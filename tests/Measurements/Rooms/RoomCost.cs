using System.Diagnostics;
using Saltwing.Rooms.Tests;

namespace Saltwing.Measurements;

/// <summary>What a full room takes of a core. All rooms share one: twenty of them must fit.</summary>
public sealed class RoomCost : Measurement
{
    const double Seconds = 40;

    public override string Name => "room with ten players";
    public override string Unit => "% core";
    public override double Limit => 5;
    public override int Runs => 3;

    public override double Run()
    {
        using var match = new Match(10, 10);
        match.Run(Seconds);
        return 100 * match.RoomTime / match.Time;
    }
}

/// <summary>Whole games of sixteen players in one process: how long a second of their battle takes.</summary>
public sealed class SessionsTogether : Measurement
{
    const double Seconds = 30;

    public override string Name => "sixteen games at once";
    public override string Unit => "ms / s";
    public override double Limit => 100;
    public override int Runs => 3;

    public override double Run()
    {
        using var match = new Match(16, 16);
        match.Run(10);
        var watch = Stopwatch.StartNew();
        match.Run(Seconds);
        return watch.Elapsed.TotalMilliseconds / Seconds;
    }
}
