using qxmsg;
using Saltwing.Protocol;

namespace Saltwing.Server;

/// <summary>Why a player is no longer in a team; the game knows the numbers.</summary>
public enum Gone { Left, ToAnother, Removed }

/// <summary>What teams of all kinds have in common; each kind has messages of its own.</summary>
public abstract class TeamModule : Module
{
    /// <summary>Seconds for which a place in a room waits for a player who lost the link.</summary>
    const int Patience = 20;

    protected TeamModule(PVP_TYPE kind)
    {
        Book = new TeamBook(QuitLater);
        Search = new Search(Book, kind, Suit, EndSearch);
    }

    protected TeamBook Book { get; }

    protected Search Search { get; }

    public override void Greet(Player player) => Book.Welcome(player);

    public override void LooksNew(Player player) => Book.Of(player)?.Tell();

    public override IEnumerable<Player> Mates(Player player) => Book.Of(player)?.Members.Select(member => member.Player) ?? [];

    /// <summary>He looks for others, or is in a battle.</summary>
    public bool IsBusy(Player player) => Book.Of(player) is { Status: not ESTATUS.EST_IDLE };

    /// <summary>A player has lost the link. A battle keeps his place to its end, a room for a moment. A search that he ran alone is
    /// over.</summary>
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
            // a player who has come back is another Player
            if (Book.Of(player) is { Status: not ESTATUS.EST_FIGHT } team && team.Find(player.Id)!.Player == player)
                Quit(player, Gone.Left);
        });
    }

    /// <summary>The present request has sent the player's team into the search or battle in which it is: his game had no answer and asks
    /// again.</summary>
    protected bool HasSentOff(Player player) => Book.Of(player) is { Status: not ESTATUS.EST_IDLE } team && player.World.Outbox.Repeats(team.SentBy);

    /// <summary>Whether two teams that look for a battle may meet.</summary>
    protected virtual bool Suit(Team one, Team other) => true;

    protected virtual void EndSearch(Team team, bool found) { }

    /// <summary>Says to its members how it stands.</summary>
    protected abstract void Tell(Team team);

    protected abstract BasicMsgStruct Farewell(Team team, Player player, int how);

    /// <summary>Lets a player into a team.</summary>
    /// <param name="elsewhere">the answer while he fights in another one: to leave a battle has a price that he must have read</param>
    /// <returns>the answer; teams of all kinds have the same numbers for it</returns>
    protected int Enter(Player player, int id, int elsewhere)
    {
        if (Book.Get(id) is not { } team)
            return (int)MSG_QX_FIGHT_ORD_TEAM_ENTER_R._ERR.NO_TEAMID;
        if (team.Find(player.Id) is not null)
            return (int)MSG_QX_FIGHT_ORD_TEAM_ENTER_R._ERR.USER_IN_TEAM;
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

    /// <summary>A player who enters a team leaves that of another kind, or he could be called into two battles.</summary>
    /// <returns>false while he fights there</returns>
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
        if (team.Battle is { } battle)
        {
            Battles.Leave(player, battle);
            if (!battle.ShutOut.ContainsKey(player.Id))
                Desert(player);
        }
        Book.Remove(team, team.Find(player.Id)!);
        player.Send(Farewell(team, player, (int)how));
        team.Tell();
        return true;
    }

    /// <summary>A player leaves his team in the middle of a battle.</summary>
    protected virtual void Desert(Player player) { }

    /// <summary>An owner is always ready. A member who is not ready cannot be taken along: the team stops searching.</summary>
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

    /// <summary>A player who can be invited: he is here, has not blocked the host, and was not asked by him a moment ago.</summary>
    protected static Player? Guest(Player host, int id) =>
        host.World.Online.TryGetValue(id, out Player? guest) && guest.HasRole && !Friends.Blocks(guest, host.Id) && host.MayInvite(id) ? guest : null;
}
