using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>A team looks for pilots: the lobby hears of it.</summary>
/// <param name="until">by then the battle has begun, in seconds since 1970</param>
public sealed class Call(Team team, int until)
{
    /// <summary>Among so many people others look for a battle anyway.</summary>
    const int Crowd = 50;

    /// <summary>What each of them has heard, in his language.</summary>
    readonly Dictionary<Player, string> told = [];

    Player[] awaited = [];
    Player[]? called;

    /// <summary>Tells the players who have come into the lobby since the last time.</summary>
    /// <returns>whether a player may still join</returns>
    public bool Spread(World world)
    {
        if (world.Online.Count > Crowd)
            return false;
        Player[] lobby = [.. world.Online.Values.Where(IsInLobby)];
        foreach (Player other in lobby.Where(other => !told.ContainsKey(other)))
            Tell(world, other);
        // what is said to the team is in its leader's language again
        world.SpeakTo(team.Owner.Player);
        // players with company in a room stay there; one alone in a team may have made it to search in this moment
        awaited = [.. lobby.Where(other => !other.LetsCallsPass && world.Modules.All(module => module.Mates(other).Count() < 2))];
        called ??= awaited;
        return awaited.Length > 0;
    }

    /// <summary>The time is up. Those who had all of it and have not come are doing something else.</summary>
    public void GiveUp()
    {
        foreach (Player other in awaited.Intersect(called ?? []))
            other.LetsCallsPass = true;
    }

    /// <summary>The team looks no longer: those who were told hear the same announcement as one that is over.</summary>
    public void End()
    {
        foreach ((Player other, string text) in told)
            Announce(other, new() { strNick = text, nBTimer = 1, nETimer = 1 });
    }

    /// <summary>An announcement that runs again and again, until the battle has begun.</summary>
    void Tell(World world, Player other)
    {
        world.SpeakTo(other);
        told[other] = I18n.Translate("notice/search", Guestbook.NameOf(team.Owner.Player), Button(team.Mode));
        Announce(other, new() { strNick = told[other], nNum = int.MaxValue, nETimer = until });
    }

    static void Announce(Player other, MSG_QX_GAME_DB_NOTICE_R._NOTICE notice) =>
        other.Send(new MSG_QX_GAME_DB_NOTICE_R { nSvrTimer = World.Now, ltData = [notice] });

    /// <summary>What the player presses in the menu for this mode. Those of team rooms have only their name.</summary>
    static string Button(int mode) => mode switch
    {
        Rows.FreeFight => I18n.Translate("notice/quickMatch"),
        Rows.SixAgainstSix or Rows.TenAgainstTen => I18n.Translate($"menu/match{mode}/title"),
        _ => ModeDataMgr.Instance.tableData.Find(mode)?.name ?? "",
    };

    bool IsInLobby(Player other) => other.HasRole && !other.Fights && other.IsOpen((int)FunctionOpenType.PVPMODE)
        && !other.World.Modules.OfType<TeamModule>().Any(module => module.IsBusy(other)) && !Friends.Blocks(other, team.Owner.Player.Id);
}
