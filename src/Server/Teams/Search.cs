namespace Saltwing.Server;

/// <summary>
/// Brings teams together that look for a battle of the same mode. Nobody waits longer than a few seconds: robots take the seats
/// that are left.
/// </summary>
public sealed class Search(TeamBook book, BattleKind kind)
{
    const int LongestWait = 5;

    readonly List<Team> waiting = [];

    public void Begin(World world, Team team)
    {
        team.Searches = true;
        waiting.Add(team);
        List<Team> same = Same(team.Mode);
        if (same.Sum(one => one.Members.Count) >= 2 * team.Places)
            Fight(world, team.Mode);
        else if (same.Count == 1)
            FightLater(world, team.Mode);
    }

    public bool Cancel(Team team)
    {
        if (!waiting.Remove(team))
            return false;
        team.Searches = false;
        return true;
    }

    List<Team> Same(int mode) => [.. waiting.Where(team => team.Mode == mode)];

    async void FightLater(World world, int mode)
    {
        await Task.Delay(TimeSpan.FromSeconds(LongestWait));
        world.Line.Add(() => Fight(world, mode));
    }

    /// <summary>The largest teams choose their side first; who finds no room waits for the next battle.</summary>
    void Fight(World world, int mode)
    {
        List<Team> together = [];
        int[] taken = [0, 0];
        List<Recruit> recruits = [];
        foreach (Team team in Same(mode).OrderByDescending(team => team.Members.Count))
        {
            int side = taken[0] <= taken[1] ? 0 : 1;
            if (taken[side] + team.Members.Count > team.Places)
                continue;
            taken[side] += team.Members.Count;
            together.Add(team);
            recruits.AddRange(team.Members.Select(member => new Recruit(member.Player, side)));
        }
        if (together.Count == 0)
            return;
        waiting.RemoveAll(together.Contains);
        book.Fight(world, together, kind, recruits);
        if (Same(mode).Count > 0)
            FightLater(world, mode);
    }
}
