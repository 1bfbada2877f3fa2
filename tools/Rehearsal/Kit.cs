namespace Saltwing.Rehearsal;

/// <summary>What a player brings into a battle.</summary>
/// <param name="Parts">level of all parts of his plane</param>
/// <param name="Loadout">plane, missile and cannon; empty for what the mission recommends</param>
/// <param name="Gold">what he would pay for new planes; the first is free</param>
/// <param name="FallsWhenWon">his plane is lost as soon as the last task is done</param>
public sealed record Kit(int Parts = 0, string Loadout = "", int Special0 = Rows.Flares, int Special1 = 0, long Gold = Kit.Purse, bool FallsWhenWon = false)
{
    /// <summary>Enough for three planes.</summary>
    const long Purse = 399;

    /// <summary>Level of the parts of a player who has bought sensibly up to each mission; survival opens after the first.</summary>
    static readonly int[] parts = [1, 0, 1, 2, 2, 3, 3, 3, 4, 4, 4, 5, 5, 5, 6, 6, 6, 7, 7, 7, 7];

    /// <summary>A newcomer who is let into a late mission has bought half of it.</summary>
    public static Kit Of(Skill skill, int mission) => new(skill == Skill.Newcomer ? parts[mission] / 2 : parts[mission]);
}
