using qxmsg;

namespace Saltwing.Server;

/// <summary>All teams of one kind, and who is in which.</summary>
public sealed class TeamBook
{
    const int FirstId = 1000;

    readonly Dictionary<int, Team> teams = [];
    int lastId = FirstId;

    public int NewId() => ++lastId;

    public Team? Get(int id) => teams.GetValueOrDefault(id);

    public Team? Of(Player player) => teams.Values.FirstOrDefault(team => team.Find(player.Id) is not null);

    public void Open(Team team) => teams[team.Id] = team;

    /// <summary>An empty team is gone.</summary>
    public void Remove(Team team, Member member)
    {
        team.Remove(member);
        if (team.Members.Count == 0)
            teams.Remove(team.Id);
    }

    /// <summary>A player whose link had broken takes his place again, also in a battle that still runs.</summary>
    public void Welcome(Player player)
    {
        if (Of(player) is not { } team)
            return;
        team.Find(player.Id)!.Player = player;
        team.Tell();
        if (team.Battle is not { } battle)
            return;
        Battles.Call(player, battle);
        // it has begun without him, so his game asks him first
        player.Send(new MSG_QX_RANK_ROOM_DATA_RELOGIN_R());
    }

    /// <summary>Sends people into a battle.</summary>
    public void Fight(World world, List<Team> teams, PVP_TYPE kind, List<Recruit> recruits)
    {
        MatchPlan battle = Battles.Begin(world, teams[0].Mode, teams[0].Map, kind, recruits, score =>
        {
            Log.Line($"the battle with {People(score.Plan)} has ended {score.Blue}:{score.Red}");
            teams.ForEach(End);
        });
        Log.Line($"a battle begins with {People(battle)}");
        foreach (Team team in teams)
        {
            (team.Searches, team.Battle) = (false, battle);
            team.Tell();
        }
    }

    static string People(MatchPlan battle) => string.Join(", ", battle.Fighters.Where(who => !who.IsRobot).Select(who => who.Name));

    /// <summary>They are together again, but for those who have gone home.</summary>
    void End(Team team)
    {
        team.Battle = null;
        team.Members.ForEach(member => member.Ready = false);
        foreach (Member gone in team.Members.Where(member => !member.IsHere).ToList())
            Remove(team, gone);
        team.Tell();
    }
}
