namespace Saltwing.Rehearsal;

/// <summary>
/// Checks the difficulty of missions. An able pilot nearly always wins, a learner mostly, and an idle pilot never, because the enemies attack. Most survival
/// runs must end between two given waves.
/// </summary>
public static class Promise
{
    const float AbleWins = 0.95f, LearnerWins = 0.5f, ShortestMinutes = 2.5f, LongestMinutes = 12f;

    /// <summary>The mission that begins without enemies, and in which none attack a pilot who waits.</summary>
    const int Peaceful = 4;

    const int FirstEnd = 8, LastEnd = 13;

    /// <summary>Share of battles that an idle pilot must lose. The first enemies shoot badly, so a few idle pilots survive until the time is up.</summary>
    const float IdleEnds = 0.9f;

    /// <summary>Number of battles in which luck evens out. Fewer can break a promise although it is kept.</summary>
    const int Enough = 40;

    /// <summary>Plays more battles if those so far break the promise and are too few to be sure. <see cref="Holds"/> can then judge the result.</summary>
    /// <param name="play">plays the battle with this index; those so far have the first ones</param>
    public static Outcome[] Settle(int mission, Skill skill, Outcome[] runs, Func<int, Outcome> play) => Holds(mission, skill, runs) ? runs
        : [.. runs, .. Enumerable.Range(runs.Length, Math.Max(Enough - runs.Length, 0)).AsParallel().AsOrdered().WithDegreeOfParallelism(2).Select(play)];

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
