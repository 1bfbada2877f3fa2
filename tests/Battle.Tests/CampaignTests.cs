namespace Saltwing.Battle.Tests;

/// <summary>An able pilot wins every mission, a beginner after a few tries, and an idle pilot never. ./rehearse plays the missions more often.</summary>
public sealed class CampaignTests
{
    public static TheoryData<int> Missions => [MissionRun.Survival, .. Enumerable.Range(1, 20)];
    public static TheoryData<int> MissionsOfTheStory => [.. Enumerable.Range(1, 20)];

    [Theory]
    [MemberData(nameof(Missions))]
    public void APilotWhoFliesWinsAndOneWhoDoesNothingLoses(int mission)
    {
        foreach (Skill skill in Skill.All)
        {
            Outcome Play(int run) => MissionRun.Play(mission, skill, seed: 1 + run);
            Outcome[] runs = Promise.Settle(mission, skill, [Play(0)], Play);
            Assert.True(Promise.Holds(mission, skill, runs), $"{skill.Name}: {string.Join(' ', runs.AsEnumerable())}");
        }
    }

    /// <summary>A few idle pilots survive by luck. Whether they are too many must not depend on the number of battles that are asked for.</summary>
    [Theory]
    [InlineData(30, true)]
    [InlineData(5, false)]
    public void AFewBattlesAreJudgedLikeMany(int oneIn, bool kept)
    {
        Outcome Play(int run) => new(Won: false, Ended: run % oneIn > 0, Minutes: 10f, [], FirstLoss: null, Wave: 1, Waves: "", new Feel());
        foreach (int battles in (int[])[1, 5, 8, 12, 20, 60])
        {
            Outcome[] runs = Promise.Settle(MissionRun.Survival, Skill.Idle, [.. Enumerable.Range(0, battles).Select(Play)], Play);
            Assert.Equal((battles, kept), (battles, Promise.Holds(MissionRun.Survival, Skill.Idle, runs)));
        }
    }

    /// <summary>
    /// The plane is lost after the victory, because the player rams the last enemy or is hit during the final dialogue. The mission must still count as won.
    /// </summary>
    [Theory]
    [MemberData(nameof(MissionsOfTheStory))]
    public void WonIsWonWhateverHappensToThePlane(int mission)
    {
        Outcome run = MissionRun.Play(mission, Skill.Able, seed: 1, kit: Kit.Of(Skill.Able, mission) with { FallsWhenWon = true });
        Assert.True(run.Won && run.Ends.Count > 0, $"{run}");
    }

    /// <summary>Parts of the highest level make planes fast. Even planes with weak brakes must be able to fly slowly enough for a drop.</summary>
    [Theory]
    [InlineData(4, "1012")]
    [InlineData(5, "1012")]
    [InlineData(5, "1015")]
    [InlineData(5, "1021")]
    [InlineData(5, "1027")]
    [InlineData(5, "1033")]
    public void EveryPlaneIsSlowEnoughToDrop(int mission, string plane)
    {
        Outcome run = MissionRun.Play(mission, Skill.Able, seed: 1, kit: new Kit(Parts: 12, Loadout: $"{plane}|2003|3001"));
        Assert.True(run is { Won: true, Minutes: < 10f }, $"{run}");
    }

    /// <summary>
    /// Even the first enemies get behind a player who flies straight on, and shoot the plane down. Some players are lucky for longer, so only the median is
    /// limited to two minutes.
    /// </summary>
    [Fact]
    public void HandsOffTheControlsAPlaneIsShotDownWithinTwoMinutes()
    {
        float[] losses = [.. Enumerable.Range(1, 5).Select(static seed => MissionRun.Play(1, Skill.Idle, seed).FirstLoss ?? float.MaxValue).Order()];
        Assert.True(losses is [>= 10f, _, <= 120f, _, < float.MaxValue], string.Join(" ", losses));
    }
}
