using Saltwing.Protocol;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>
/// An account and what can be done with it. What it owns is in the database and nowhere else, so it may be given things
/// while he is away: <see cref="World.Player"/> has a player for every id.
/// </summary>
/// <param name="link">null for a player who is away; he hears nothing, and is told everything when he comes in</param>
public sealed class Player(World world, Link? link, int id)
{
    readonly Dictionary<int, long> invited = [];
    Answered? answered;

    public World World => world;
    public Link? Link => link;
    public int Id => id;
    public Database Data => world.Data;
    public bool IsOnline => link is not null;

    /// <summary>The number of this login.</summary>
    public int Check { get; init; }

    /// <summary>Of his game.</summary>
    public Language Language { get; init; } = Language.enUS;

    /// <summary>When he came in, and how long he had been away by then.</summary>
    public int Entered { get; } = World.Now;
    public int AwaySince { get; } = world.LastSeen.GetValueOrDefault(id);

    /// <summary>In a battle, as his game says.</summary>
    public bool Fights { get; set; }

    /// <summary>He was called into a battle and did not come: until he flies again, no search waits for him.</summary>
    public bool LetsCallsPass { get; set; }

    /// <summary>An invitation lies over everything that the guest does. His host's game waits for half a minute before the next one.</summary>
    public bool MayInvite(int guest)
    {
        const int PauseMilliseconds = 25_000;
        long now = Environment.TickCount64;
        if (invited.TryGetValue(guest, out long last) && now < last + PauseMilliseconds)
            return false;
        invited[guest] = now;
        return true;
    }

    /// <summary>Numbered requests of this account that have been done.</summary>
    public Answered Answered => answered ??= new Answered(this);

    /// <summary>A new account has no name and owns nothing yet.</summary>
    public bool HasRole => Data.One<long>($"SELECT 1 FROM player WHERE id = {id}") == 1;

    public int Level => (int)Data.One<long>($"SELECT level FROM player WHERE id = {id}");

    /// <summary>Modules that count deeds hear of it, within the same transaction.</summary>
    public void Did(Deed deed, int count = 1, int detail = 0)
    {
        foreach (Module module in world.Modules)
            module.Count(this, deed, count, detail);
    }

    /// <summary>His name, level, portrait or plane has changed.</summary>
    public void LooksNew()
    {
        foreach (Module module in world.Modules)
            module.LooksNew(this);
    }

    public void Send(BasicMsgStruct message)
    {
        if (link is null)
            return;
        if (message is IUserMessage { UserId: 0 } addressed)
            addressed.UserId = id;
        world.Outbox.Post(link, message);
    }
}
