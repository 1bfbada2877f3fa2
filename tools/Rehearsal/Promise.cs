namespace Saltwing.Rehearsal;

/// <summary>What every mission owes to its players: whoever can fly wins in one sitting, a beginner mostly, and nobody by doing nothing.</summary>
public static class Promise
{
    const float AbleWins = 0.95f, BeginnerWins = 0.5f, ShortestMinutes = 2.5f, LongestMinutes = 10f;

    public static bool Holds(Skill skill, int won, int runs, float medianMinutes) =>
        skill == Skill.Idle ? won == 0
        : medianMinutes is >= ShortestMinutes and <= LongestMinutes && won >= (skill == Skill.Beginner ? BeginnerWins : AbleWins) * runs;
}
