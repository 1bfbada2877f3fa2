namespace Saltwing.Rehearsal;

/// <summary>The equipment with which a player begins a battle.</summary>
/// <param name="Parts">level of all parts of the plane</param>
/// <param name="Loadout">plane, missile and cannon; empty for those that the mission recommends</param>
/// <param name="Gold">gold that can be spent on new planes; the first plane is free</param>
/// <param name="FallsWhenWon">the plane is destroyed as soon as the last task is done, to test this case</param>
public sealed record Kit(int Parts = 0, string Loadout = "", int Special0 = Rows.Flares, int Special1 = 0, long Gold = Kit.Purse, bool FallsWhenWon = false)
{
    /// <summary>Gold for three planes.</summary>
    const long Purse = 399;

    /// <summary>Level of the parts that players usually have at each mission. The first value is for survival, which opens after the first mission, and the last
    /// one also for all missions that follow.</summary>
    static readonly int[] parts = [1, 0, 1, 2, 2, 3, 3, 3, 4, 4, 4, 5, 5, 5, 6, 6, 6, 7, 7, 7, 7];

    /// <summary>The usual equipment for a mission. A newcomer who is let into a late mission has half the levels.</summary>
    public static Kit Of(Skill skill, int mission)
    {
        int level = parts[Math.Min(mission, parts.Length - 1)];
        return new(skill == Skill.Newcomer ? level / 2 : level);
    }
}
