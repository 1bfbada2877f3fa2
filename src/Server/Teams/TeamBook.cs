namespace Saltwing.Server;

/// <summary>All teams of one kind, and who is in which.</summary>
public sealed class TeamBook
{
    private const int FirstId = 1000;

    private readonly Dictionary<int, Team> teams = [];
    private int lastId = FirstId;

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

    /// <summary>Somebody whom the link had lost takes his place again.</summary>
    public Team? Return(Player player)
    {
        Team? team = Of(player);
        if (team?.Find(player.Id) is { } member)
            member.Player = player;
        return team;
    }
}
