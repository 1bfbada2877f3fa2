namespace Saltwing.Battle.Tests;

/// <summary>An able pilot wins every mission, a beginner after a few tries, and an idle pilot never. ./rehearse plays the missions more often.</summary>
public sealed class CampaignTests
{
    public static TheoryData<int> Missions => [MissionRun.Survival, .. Enumerable.Range(1, 20)];

    [Theory]
    [MemberData(nameof(Missions))]
    public void APilotWhoFliesWinsAndOneWhoDoesNothingLoses(int mission)
    {
        foreach (Skill skill in Skill.All)
        {
            Outcome[] runs = [MissionRun.Play(mission, skill, seed: 1)];
            // a single run may be decided by luck
            if (!Promise.Holds(mission, skill, runs))
                runs = [.. runs, MissionRun.Play(mission, skill, seed: 2), MissionRun.Play(mission, skill, seed: 3)];
            Assert.True(Promise.Holds(mission, skill, runs), $"{skill.Name}: {string.Join(' ', runs.AsEnumerable())}");
        }
    }

    /// <summary>
    /// The plane is lost after the victory, because the player rams the last enemy or is hit during the final dialogue. The mission must still count as won.
    /// </summary>
    [Theory]
    [MemberData(nameof(Missions))]
    public void WonIsWonWhateverHappensToThePlane(int mission)
    {
        if (mission == MissionRun.Survival)
            return;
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
