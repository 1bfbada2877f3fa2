using qxmsg;
using Saltwing.Protocol;

namespace Saltwing.Server;

/// <summary>Reasons why a player is no longer in a team, with the numbers that the game uses.</summary>
public enum Gone { Left, ToAnother, Removed }

/// <summary>Common part of all kinds of teams. Each kind has its own messages.</summary>
public abstract class TeamModule : Module
{
    /// <summary>Seconds for which a team keeps the place of a player who has disconnected.</summary>
    const int Patience = 20;

    protected TeamModule(PVP_TYPE kind)
    {
        Book = new TeamBook(QuitLater);
        Search = new Search(Book, kind, Suit, EndSearch);
    }

    protected TeamBook Book { get; }

    protected Search Search { get; }

    public override void Greet(Player player) => Book.Welcome(player);

    public override void LooksNew(Player player)
    {
        Book.Of(player)?.Tell();
        HasRefitted(player);
    }

    public override void HasRefitted(Player player)
    {
        if (Book.Of(player)?.Battle is { } battle)
            Battles.Refit(player, battle);
    }

    public override IEnumerable<Player> Mates(Player player) => Book.Of(player)?.Members.Select(member => member.Player) ?? [];

    /// <summary>Whether the player's team is searching for others or in a battle.</summary>
    public bool IsBusy(Player player) => Book.Of(player) is { Status: not ESTATUS.EST_IDLE };

    /// <summary>
    /// Handles a player who has disconnected. A battle keeps the seat to its end, a team keeps the place for a moment. The search of a single player is
    /// cancelled.
    /// </summary>
    public override void Leave(Player player)
    {
        if (Book.Of(player) is not { } team || player.World.Online.ContainsKey(player.Id))
            return;
        if (team.Battle is { } battle)
        {
            if (player.Link is { FellSilent: false })
            {
                battle.HungUp.Add(player.Id);
                player.World.Rooms.Excuse(battle.Room, player.Id);
            }
            Log.Line($"{Guestbook.NameOf(player)} can come back: the battle keeps the seat");
            return;
        }
        if (Search.Cancel(team) && team.Members.Count == 1)
        {
            Quit(player, Gone.Left);
            return;
        }
        team.Find(player.Id)!.Ready = false;
        team.Tell();
        QuitLater(player);
    }

    public override void Forget(Player player) => Quit(player, Gone.Left);

    async void QuitLater(Player player)
    {
        await Task.Delay(TimeSpan.FromSeconds(Patience));
        player.World.Line.Add(() =>
        {
            // after a new login the team has another Player object
            if (Book.Of(player) is { Status: not ESTATUS.EST_FIGHT } team && team.Find(player.Id)!.Player == player)
                Quit(player, Gone.Left);
        });
    }

    /// <summary>
    /// Whether the current request has already started the search or battle that the player's team is in. The game got no answer and repeats the request.
    /// </summary>
    protected bool HasSentOff(Player player) => Book.Of(player) is { Status: not ESTATUS.EST_IDLE } team && player.World.Outbox.Repeats(team.SentBy);

    /// <summary>Whether two teams that look for a battle may meet.</summary>
    protected virtual bool Suit(Team one, Team other) => true;

    protected virtual void EndSearch(Team team, bool found) { }

    /// <summary>Sends the team's state to its members.</summary>
    protected abstract void Tell(Team team);

    protected abstract BasicMsgStruct Farewell(Team team, Player player, int how);

    /// <summary>Lets a player into a team.</summary>
    /// <param name="elsewhere">the answer while the player is in a battle of another team: leaving it has a price, which the player must have seen
    /// first</param>
    /// <returns>the answer, with the same numbers for all kinds of teams</returns>
    protected int Enter(Player player, int id, int elsewhere)
    {
        if (Book.Get(id) is not { } team)
            return (int)MSG_QX_FIGHT_ORD_TEAM_ENTER_R._ERR.NO_TEAMID;
        if (team.Find(player.Id) is { } member)
        {
            if (!player.World.Outbox.Repeats(member.EnteredBy))
                return (int)MSG_QX_FIGHT_ORD_TEAM_ENTER_R._ERR.USER_IN_TEAM;
            // a full disk has lost the answer, and what the others were told
            team.Tell();
            return (int)MSG_QX_FIGHT_ORD_TEAM_ENTER_R._ERR.SUCCEED;
        }
        if (team.Status != ESTATUS.EST_IDLE)
            return (int)MSG_QX_FIGHT_ORD_TEAM_ENTER_R._ERR.TEAM_NO_IN_IDLE;
        if (team.Members.Count >= team.MostIn(team.Mode))
            return (int)MSG_QX_FIGHT_ORD_TEAM_ENTER_R._ERR.TEAM_FULL;
        if (Book.Of(player) is { Status: ESTATUS.EST_FIGHT } || !LeaveOthers(player))
            return elsewhere;
        Quit(player, Gone.ToAnother);
        team.Join(player);
        team.Tell();
        return (int)MSG_QX_FIGHT_ORD_TEAM_ENTER_R._ERR.SUCCEED;
    }

    /// <summary>Takes a player out of teams of other kinds, because the player could be called into two battles otherwise.</summary>
    /// <returns>false while the player is in a battle there</returns>
    protected bool LeaveOthers(Player player)
    {
        foreach (TeamModule other in player.World.Modules.OfType<TeamModule>().Where(other => other != this))
        {
            if (other.Book.Of(player) is { Status: ESTATUS.EST_FIGHT })
                return false;
            other.Quit(player, Gone.ToAnother);
        }
        return true;
    }

    protected bool Quit(Player player, Gone how)
    {
        if (Book.Of(player) is not { } team)
            return false;
        Search.Cancel(team);
        Book.Remove(team, team.Find(player.Id)!);
        if (team.Battle is { } battle)
        {
            Battles.Leave(player, battle);
            if (!battle.ShutOut.ContainsKey(player.Id))
                Desert(player);
        }
        player.Send(Farewell(team, player, (int)how));
        team.Tell();
        return true;
    }

    /// <summary>Called when a player leaves the team in the middle of a battle.</summary>
    protected virtual void Desert(Player player) { }

    /// <summary>
    /// Changes whether a member is ready. The owner always is. If a member is not, the team stops searching, because it cannot leave the member behind.
    /// </summary>
    protected bool SetReady(Player player, bool ready)
    {
        if (Book.Of(player) is not { } team || team.IsLedBy(player))
            return false;
        team.Find(player.Id)!.Ready = ready;
        if (!ready)
            Search.Cancel(team);
        team.Tell();
        return true;
    }

    /// <summary>The player with this id, or null if the host cannot invite that player: offline, blocking the host, or invited a moment ago.</summary>
    protected static Player? Guest(Player host, int id) =>
        host.World.Online.TryGetValue(id, out Player? guest) && guest.HasRole && !Friends.Blocks(guest, host.Id) && host.MayInvite(id) ? guest : null;
}
