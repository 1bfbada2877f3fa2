using qxmsg;

namespace Saltwing.Server;

/// <summary>All teams of one kind, with their members.</summary>
/// <param name="waitFor">keeps the place of a player who has disconnected for a moment</param>
public sealed class TeamBook(Action<Player> waitFor)
{
    const int FirstId = 1000;

    readonly Dictionary<int, Team> teams = [];
    int lastId = FirstId;

    public int NewId() => ++lastId;

    public Team? Get(int id) => teams.GetValueOrDefault(id);

    public Team? Of(Player player) => teams.Values.FirstOrDefault(team => team.Find(player.Id) is not null);

    public void Open(Team team) => teams[team.Id] = team;

    /// <summary>Removes a member, and the team when it is empty.</summary>
    public void Remove(Team team, Member member)
    {
        team.Remove(member);
        if (team.Members.Count == 0)
            teams.Remove(team.Id);
    }

    /// <summary>Gives a player who has reconnected the old place in the team, also in a battle that is still running.</summary>
    public void Welcome(Player player)
    {
        if (Of(player) is not { } team)
            return;
        team.Find(player.Id)!.Player = player;
        team.Tell();
        if (team.Battle is not { } battle)
            return;
        Battles.Call(player, battle);
        // the battle has begun without the player, so the game asks before it joins
        player.Send(new MSG_QX_RANK_ROOM_DATA_RELOGIN_R());
    }

    /// <summary>Starts a battle between these players.</summary>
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

    /// <summary>
    /// Brings a team back from its battle. Members who are offline leave the team, except those who have flown to the end without a connection to this server:
    /// they get a moment to log in again.
    /// </summary>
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
