using System.Diagnostics;

namespace Saltwing.Server;

/// <summary>
/// Brings teams together that search for a battle in the same mode and suit each other. It waits for players in the lobby who may still join; robots fill the
/// seats that are left.
/// </summary>
/// <param name="suit">whether two teams may meet</param>
/// <param name="ended">called for each search that is over, with whether it has led to a battle</param>
public sealed class Search(TeamBook book, PVP_TYPE kind, Func<Team, Team, bool> suit, Action<Team, bool> ended)
{
    /// <summary>Longest wait in seconds: without other players, and after players in the lobby have been called.</summary>
    const int LongestWait = 5, LongestCall = 30;

    /// <summary>One search of a team. A search that is cancelled and started again is a new one with its own time.</summary>
    sealed class Wish(Team team)
    {
        public Team Team => team;
        public Call Call { get; } = new(team, World.Now + LongestCall);
        public Stopwatch Waits { get; } = Stopwatch.StartNew();
    }

    readonly List<Wish> waiting = [];

    public void Begin(World world, Team team)
    {
        team.Searches = true;
        var wish = new Wish(team);
        waiting.Add(wish);
        if (Company(team).Sum(one => one.Members.Count) >= 2 * Team.SideOf(team.Mode))
            Fight(world, team);
        else
            WaitOn(world, wish); // the lobby is called a second later, because the search may be cancelled at once
    }

    public bool Cancel(Team team)
    {
        if (!waiting.Exists(wish => wish.Team == team))
            return false;
        team.Searches = false;
        End(team, found: false);
        return true;
    }

    void End(Team team, bool found)
    {
        Wish wish = waiting.Find(wish => wish.Team == team)!;
        waiting.Remove(wish);
        wish.Call.End();
        ended(team, found);
    }

    /// <summary>A team and the teams that it can meet. Larger teams come first, so that they can choose their side first.</summary>
    List<Team> Company(Team team) =>
    [
        team, .. waiting.Select(wish => wish.Team).Where(other => other != team && other.Mode == team.Mode
            && suit(team, other)).OrderByDescending(other => other.Members.Count),
    ];

    void Wait(World world, Wish wish)
    {
        if (!waiting.Contains(wish))
            return;
        // ranked battles need players of similar strength, so the lobby is not called
        bool someMayCome = kind != PVP_TYPE.RANK && wish.Call.Spread(world);
        if (wish.Waits.Elapsed.TotalSeconds < (someMayCome ? LongestCall : LongestWait))
        {
            WaitOn(world, wish);
            return;
        }
        if (someMayCome)
            wish.Call.GiveUp();
        Fight(world, wish.Team);
    }

    async void WaitOn(World world, Wish wish)
    {
        await Task.Delay(TimeSpan.FromSeconds(1));
        world.Line.Add(() => Wait(world, wish));
    }

    /// <summary>Starts a battle with all teams that fit into it. The others get a battle of their own when their time is up.</summary>
    void Fight(World world, Team first)
    {
        List<Team> together = [];
        int[] taken = [0, 0];
        List<Recruit> recruits = [];
        foreach (Team team in Company(first))
        {
            int side = taken[0] <= taken[1] ? 0 : 1;
            if (taken[side] + team.Members.Count > Team.SideOf(first.Mode))
                continue;
            taken[side] += team.Members.Count;
            together.Add(team);
            recruits.AddRange(team.Members.Select(member => new Recruit(member.Player, side)));
        }
        together.ForEach(team => End(team, found: true));
        book.Fight(world, together, kind, recruits);
    }
}
