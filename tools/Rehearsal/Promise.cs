namespace Saltwing.Rehearsal;

/// <summary>What every mission owes to its players: an able pilot wins in one sitting, a beginner mostly, and an idle one never: the enemies
/// come for him. Survival ends, for most between two waves.</summary>
public static class Promise
{
    const float AbleWins = 0.95f, LearnerWins = 0.5f, ShortestMinutes = 2.5f, LongestMinutes = 12f;

    /// <summary>It begins without an enemy, and none comes for a pilot who waits.</summary>
    const int Peaceful = 4;

    const int FirstEnd = 8, LastEnd = 13;

    /// <summary>The first enemies shoot badly, so a few idle pilots outlive the longest run.</summary>
    const float IdleEnds = 0.9f;

    public static bool Holds(int mission, Skill skill, Outcome[] runs)
    {
        int won = runs.Count(static run => run.Won);
        if (skill == Skill.Idle)
            return won == 0 && (mission == Peaceful || runs.Count(static run => run.Ended) >= IdleEnds * runs.Length);
        if (mission == MissionRun.Survival)
            return runs.Count(run => run.Wave >= FirstEnd && (run.Wave <= LastEnd || skill == Skill.Able)) * 2 > runs.Length;
        float minutes = runs.Select(static run => run.Minutes).Order().ElementAt(runs.Length / 2);
        return minutes is >= ShortestMinutes and <= LongestMinutes && won >= (skill == Skill.Learner ? LearnerWins : AbleWins) * runs.Length;
    }
}
