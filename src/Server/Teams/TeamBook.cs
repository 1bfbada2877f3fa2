using qxmsg;

namespace Saltwing.Server;

/// <summary>All teams of one kind, and who is in which.</summary>
/// <param name="waitFor">keeps the place of a player without a link for a moment</param>
public sealed class TeamBook(Action<Player> waitFor)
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
            teams.ForEach(team => End(team, score));
        });
        Log.Line($"a battle begins with {People(battle)}");
        foreach (Team team in teams)
        {
            (team.Searches, team.Battle) = (false, battle);
            team.Tell();
        }
    }

    static string People(MatchPlan battle) => string.Join(", ", battle.Fighters.Where(who => !who.IsRobot).Select(who => who.Name));

    /// <summary>They are together again, but for those who have gone home. A player who lost the link in the air and flew on logs in only now.</summary>
    void End(Team team, BattleScore score)
    {
        team.Battle = null;
        team.Members.ForEach(member => member.Ready = false);
        foreach (Member missing in team.Members.Where(member => !member.IsHere).ToList())
        {
            if (score.Fighters.Any(one => one.Who.User == missing.Player.Id && one.Away == 0))
                waitFor(missing.Player);
            else
                Remove(team, missing);
        }
        team.Tell();
    }
}
