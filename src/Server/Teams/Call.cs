using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Announces in the lobby that a team is searching for players.</summary>
/// <param name="until">time at which the battle begins at the latest, in seconds since 1970</param>
public sealed class Call(Team team, int until)
{
    /// <summary>With more players online than this, there is no announcement: enough others are searching anyway.</summary>
    const int Crowd = 50;

    /// <summary>The text that each player was sent, in the player's own language.</summary>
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
        // messages to the team are in its leader's language again
        world.SpeakTo(team.Owner.Player);
        // players who are in a team with others are not awaited; a player alone in a team may be about to start a search
        awaited = [.. lobby.Where(other => !other.LetsCallsPass && world.Modules.All(module => module.Mates(other).Count() < 2))];
        called ??= awaited;
        return awaited.Length > 0;
    }

    /// <summary>Called when the time is up. Players who saw the whole announcement and did not join are not awaited again until they have flown.</summary>
    public void GiveUp()
    {
        foreach (Player other in awaited.Intersect(called ?? []))
            other.LetsCallsPass = true;
    }

    /// <summary>Removes the announcement, by sending it again with a time that is over.</summary>
    public void End()
    {
        foreach ((Player other, string text) in told)
            Announce(other, new() { strNick = text, nBTimer = 1, nETimer = 1 });
    }

    /// <summary>Sends a player the announcement, which is repeated until the battle begins.</summary>
    void Tell(World world, Player other)
    {
        world.SpeakTo(other);
        told[other] = I18n.Translate("notice/search", Guestbook.NameOf(team.Owner.Player), Button(team.Mode));
        Announce(other, new() { strNick = told[other], nNum = int.MaxValue, nETimer = until });
    }

    static void Announce(Player other, MSG_QX_GAME_DB_NOTICE_R._NOTICE notice) =>
        other.Send(new MSG_QX_GAME_DB_NOTICE_R { nSvrTimer = World.Now, ltData = [notice] });

    /// <summary>Name of the menu's button for a mode. Modes of team rooms have no button, so the name of the mode is used.</summary>
    static string Button(int mode) => mode switch
    {
        Rows.FreeFight => I18n.Translate("notice/quickMatch"),
        Rows.SixAgainstSix or Rows.TenAgainstTen => I18n.Translate($"menu/match{mode}/title"),
        _ => ModeDataMgr.Instance.tableData.Find(mode)?.name ?? "",
    };

    bool IsInLobby(Player other) => other.HasRole && !other.Fights && other.IsOpen((int)FunctionOpenType.PVPMODE)
        && !other.World.Modules.OfType<TeamModule>().Any(module => module.IsBusy(other)) && !Friends.Blocks(other, team.Owner.Player.Id);
}
