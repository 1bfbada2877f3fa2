using System.Diagnostics;

namespace Saltwing.Rooms.Tests;

/// <summary>People and robots fight every mode to its end.</summary>
public sealed class MatchTests(Xunit.Abstractions.ITestOutputHelper output)
{
    [Theory]
    [InlineData(10001, 10)]
    [InlineData(10002, 2)]
    [InlineData(10004, 10)]
    public void TwoPeopleAndRobotsFightAModeToItsEnd(int mode, int seats)
    {
        var watch = Stopwatch.StartNew();
        using var match = new Match(2, seats, mode);
        match.Run(900, () => match.Pilots.Any(pilot => pilot.Result is null));
        foreach (Cockpit pilot in match.Pilots)
        {
            Assert.NotNull(pilot.Result);
            output.WriteLine($"{pilot.Who.Name}: {pilot.Result.Value.Outcome}, {pilot.Result.Value.Result.blueScore}:{pilot.Result.Value.Result.redScore}, holds {pilot.Result.Value.Result.blueHoldScore}:{pilot.Result.Value.Result.redHoldScore}");
        }
        foreach (FighterScore score in match.Scores[^1].Fighters)
            output.WriteLine($"{score.Who.Name} {score.Who.Camp}: {score.Kills} {score.Deaths} {score.Assists} {score.HoldScore}");
        output.WriteLine($"{match.Time:0} s of battle in {watch.Elapsed.TotalSeconds:0.0} s");
    }
}
