using System.Diagnostics;

namespace Saltwing.Server;

/// <summary>
/// Brings teams together that look for a battle of the same mode and suit each other. They wait for those in the lobby who may still
/// come; robots take the seats that are left.
/// </summary>
/// <param name="suit">whether two teams may meet</param>
/// <param name="ended">hears of each search that is over, and whether it has led to a battle</param>
public sealed class Search(TeamBook book, PVP_TYPE kind, Func<Team, Team, bool> suit, Action<Team, bool> ended)
{
    /// <summary>Seconds: when no other player is there, and when players in the lobby have been called.</summary>
    const int LongestWait = 5, LongestCall = 30;

    /// <summary>One search. Called off and begun again, it is another one, with its own time.</summary>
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
            WaitOn(world, wish); // a search that is called off at once is no news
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

    /// <summary>A team and those that it can meet, the largest before the others: they choose their side first.</summary>
    List<Team> Company(Team team) =>
    [
        team, .. waiting.Select(wish => wish.Team).Where(other => other != team && other.Mode == team.Mode
            && suit(team, other)).OrderByDescending(other => other.Members.Count),
    ];

    void Wait(World world, Wish wish)
    {
        if (!waiting.Contains(wish))
            return;
        // a ranked battle wants equals, not everyone who is there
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

    /// <summary>A team that finds no room in this battle gets one of its own when its time is up.</summary>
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
