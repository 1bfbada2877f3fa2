namespace Saltwing.Rooms.Tests;

/// <summary>Players and robots fight every mode to its end.</summary>
public sealed class MatchTests(Xunit.Abstractions.ITestOutputHelper output)
{
    [Theory]
    [InlineData(10001, 2)]
    [InlineData(10002, 10)]
    [InlineData(10004, 10)]
    public void TwoPeopleAndRobotsFightAModeToItsEnd(int mode, int seats)
    {
        using var match = new Match(2, seats, mode);
        match.Run(900, () => match.Pilots.Any(pilot => pilot.Result is null));
        RoomBattleEnded[] ends = [.. match.Pilots.Select(pilot => pilot.Result
            ?? throw new Xunit.Sdk.XunitException($"{pilot.Who.Name} has not heard the end"))];
        BattleScore score = match.Scores[^1];
        foreach (FighterScore one in score.Fighters)
            output.WriteLine($"{one.Who.Name} {one.Who.Camp}: {one.Kills} {one.Deaths} {one.Assists} {one.HoldScore}");
        output.WriteLine($"{score.Blue}:{score.Red}, {match.Time:0} s of battle");

        // the players are on different sides, and both got the result that the room has calculated
        Assert.Equal(score.Winner < 0 ? [RoomOutcome.Draw, RoomOutcome.Draw] : score.Winner == 0 ? [RoomOutcome.Victory, RoomOutcome.Defeat]
            : [RoomOutcome.Defeat, RoomOutcome.Victory], ends.Select(end => end.Outcome));
        Assert.All(ends, end =>
            Assert.Equal((score.Blue, score.Red), match.Plan.IsForStrongholds ? (end.Result.blueHoldScore, end.Result.redHoldScore)
                : (end.Result.blueScore, end.Result.redScore)));
        Assert.True(Math.Max(score.Blue, score.Red) >= match.Plan.Victory || score.Seconds >= match.Plan.Seconds - 1);
        Assert.Contains(score.Fighters, one => !one.Who.IsRobot && one.Kills > 0);
        // the best player of a side is chosen by what the battle was about
        FighterScore best = score.Fighters.First(one => one.Who.User == ends[0].Result.mvpId);
        Assert.Equal(score.Fighters.Where(one => one.Who.Camp == best.Who.Camp).Max(Worth), Worth(best));
        int Worth(FighterScore one) => match.Plan.IsForStrongholds ? one.HoldScore : one.Points;
    }

    /// <summary>The fire of a plane that is shot down flies on for a moment. After a crash it would vanish in the hill.</summary>
    [Fact]
    public void APlaneBurnsWhereItHasCrashed()
    {
        using var match = new Match(1, 2);
        SeatedPlayer pilot = match.Pilots[0];
        pilot.Flies = false;
        match.Run(4);
        pilot.World.Enter();
        var fires = new List<Vector3>();
        pilot.Room.Listen<Burst>(burst =>
        {
            if (burst.Kind == FightConst.POOL_PLAYER_EXPLOSION)
                fires.Add(burst.Speed);
        });
        Vector3 here = pilot.Plane!.Object.Position;
        pilot.Plane.Object.SetPose(here with { Y = Ground.HeightAt(here.X, here.Z) + 100f }, Space.Euler(60f, 0f, 0f));
        match.Run(10, () => fires.Count == 0);
        Assert.Equal([Vector3.Zero], fires);
    }
}
