using Saltwing.Rooms.Tests;

namespace Saltwing.Measurements;

/// <summary>Share of a core that twenty full rooms need together, because all rooms share one.</summary>
public sealed class RoomCost : Measurement
{
    const int Rooms = 20, Seats = 10;
    const double Seconds = 20;

    public override string Name => "twenty full rooms";
    public override string Unit => "% core";
    public override double Limit => 50;
    public override int Runs => 1;

    public override double Run()
    {
        Match[] matches = [.. Enumerable.Range(1, Rooms).Select(static seed => new Match(Seats, Seats, seed: seed))];
        for (int second = 0; second < Seconds; second++)
        {
            foreach (Match match in matches)
                match.Run(1);
        }
        double share = 100 * matches.Sum(static match => match.RoomTime / match.Time);
        Array.ForEach(matches, static match => match.Dispose());
        return share;
    }
}

/// <summary>Share of a core that the largest battle needs on the machine that flies all robots.</summary>
public sealed class RobotsFlownHere : Measurement
{
    const int TenAgainstTen = 10006, Seats = 20;
    const double Seconds = 30;

    public override string Name => "nineteen robots flown here";
    public override string Unit => "ms / s";
    public override double Limit => 20;
    public override int Runs => 3;

    public override double Run()
    {
        using var match = new Match(1, Seats, TenAgainstTen);
        match.Run(10);
        return Cpu.Time(() => match.Run(Seconds)) / Seconds;
    }
}

/// <summary>Time for one second of a battle with the complete games of sixteen players in one process.</summary>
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
        return Cpu.Time(() => match.Run(Seconds)) / Seconds;
    }
}
