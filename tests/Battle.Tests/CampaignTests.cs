namespace Saltwing.Battle.Tests;

/// <summary>Every mission can be won by whoever can fly, and by nobody who does nothing. ./rehearse plays them more often.</summary>
public sealed class CampaignTests
{
    const int LeastWins = 19;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(7)]
    [InlineData(8)]
    [InlineData(9)]
    [InlineData(10)]
    public void AnAblePilotWins(int mission)
    {
        bool thoroughly = Environment.GetEnvironmentVariable("SALTWING_LONG") == "1";
        Outcome[] runs = [.. Enumerable.Range(1, thoroughly ? 20 : 1).Select(seed => MissionRun.Play(mission, Skill.Able, seed))];
        string told = string.Join("; ", runs.Where(static run => !run.Won).Select(static run => run.ToString()));
        Assert.True(runs.Count(static run => run.Won) >= Math.Min(runs.Length, LeastWins), told);
        if (thoroughly)
            Assert.True(Enumerable.Range(1, 20).Count(seed => MissionRun.Play(mission, Skill.Beginner, seed).Won) >= 10, "beginners lose too often");
    }

    /// <summary>Even the first enemies are dangerous: they get behind whoever flies straight on, and stay there.</summary>
    [Fact]
    public void HandsOffTheControlsAPlaneIsShotDownWithinTwoMinutes()
    {
        for (int seed = 1; seed <= 4; seed++)
            Assert.InRange(MissionRun.Play(1, Skill.Idle, seed).FirstLoss ?? float.MaxValue, 10f, 120f);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(5)]
    [InlineData(8)]
    public void WhoDoesNothingLoses(int mission) => Assert.False(MissionRun.Play(mission, Skill.Idle, 1).Won);
}
