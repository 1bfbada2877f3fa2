using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>A team looks for pilots: the lobby hears of it, and the team reads for whom it waits.</summary>
/// <param name="until">by then the battle has begun, in seconds since 1970</param>
/// <param name="told">players who have heard of it already</param>
public sealed class Call(Team team, int until, HashSet<int> told)
{
    /// <summary>Among so many people others look for a battle anyway.</summary>
    const int Crowd = 50;

    Player[] awaited = [];
    Player[]? called;

    /// <summary>Tells the players who have come into the lobby since the last time.</summary>
    /// <returns>whether a player may still join</returns>
    public bool Spread(World world)
    {
        if (world.Online.Count > Crowd)
            return false;
        Player[] lobby = [.. world.Online.Values.Where(IsInLobby)];
        foreach (Player other in lobby.Where(other => told.Add(other.Id)))
            other.Send(new MSG_QX_FIGHT_SEARCH_R { strNick = Guestbook.NameOf(team.Owner.Player), wModelId = (ushort)team.Mode, nETimer = until });
        // players with company in a room stay there; one alone in a team may have made it to search in this moment
        Player[] free = [.. lobby.Where(other => !other.LetsCallsPass && world.Modules.All(module => module.Mates(other).Count() < 2))];
        called ??= free;
        if (!free.SequenceEqual(awaited))
        {
            awaited = free;
            string name = free.Length == 1 ? Guestbook.NameOf(free[0]) : "";
            team.Members.ForEach(member => member.Player.Send(new MSG_QX_FIGHT_ORD_TEAM_DATA_ADD_PIPEI_R { nCalled = free.Length, strNick = name }));
        }
        return free.Length > 0;
    }

    /// <summary>The time is up. Those who had all of it and have not come are doing something else.</summary>
    public void GiveUp()
    {
        foreach (Player other in awaited.Intersect(called ?? []))
            other.LetsCallsPass = true;
    }

    bool IsInLobby(Player other) => other.HasRole && !other.Fights && other.IsOpen((int)FunctionOpenType.PVPMODE)
        && !other.World.Modules.OfType<TeamModule>().Any(module => module.IsBusy(other)) && !Friends.Blocks(other, team.Owner.Player.Id);
}
