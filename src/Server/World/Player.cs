using Saltwing.Protocol;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>
/// An account and everything that can be done with it. What a player owns is stored in the database only, so players can be given things while they are away:
/// <see cref="World.Player"/> returns a player for every id.
/// </summary>
/// <param name="link">null for a player who is away: messages are dropped, and the next login sends everything</param>
public sealed class Player(World world, Link? link, int id)
{
    readonly Dictionary<int, long> invited = [];
    Answered? answered;

    public World World => world;
    public Link? Link => link;
    public int Id => id;
    public Database Data => world.Data;
    public bool IsOnline => link is not null;

    /// <summary>The number that the login server issued for this login.</summary>
    public int Check { get; init; }

    /// <summary>Language of the player's game.</summary>
    public Language Language { get; init; } = Language.enUS;

    /// <summary>Value of <see cref="World.LastSeen"/> at this login.</summary>
    public int AwaySince { get; } = world.LastSeen.GetValueOrDefault(id);

    /// <summary>
    /// Whether the game has reported the battles that were flown while it was offline. It sends these reports before it answers the first ping, and again after
    /// the disk was full.
    /// </summary>
    public bool HasCaughtUp { get => field && !world.IsDiskFull; set; }

    /// <summary>True while the player is in a battle, as the game reports it.</summary>
    public bool Fights { get; set; }

    /// <summary>True when the player was called into a battle and did not come. No search waits for the player again until the next battle.</summary>
    public bool LetsCallsPass { get; set; }

    /// <summary>
    /// Whether the player may invite a guest. Invitations cover the guest's screen, so there is a pause between them. The host's own game waits for half a
    /// minute.
    /// </summary>
    public bool MayInvite(int guest)
    {
        const int PauseMilliseconds = 25_000;
        long now = Environment.TickCount64;
        if (invited.TryGetValue(guest, out long last) && now < last + PauseMilliseconds)
            return false;
        invited[guest] = now;
        return true;
    }

    /// <summary>The account's requests that have been answered already.</summary>
    public Answered Answered => answered ??= new Answered(this);

    /// <summary>Whether the account has a role. A new account has no name and owns nothing yet.</summary>
    public bool HasRole => Data.One<long>($"SELECT 1 FROM player WHERE id = {id}") == 1;

    public int Level => (int)Data.One<long>($"SELECT level FROM player WHERE id = {id}");

    /// <summary>Reports a deed to all modules, within the current transaction.</summary>
    public void Did(Deed deed, int count = 1, int detail = 0)
    {
        foreach (Module module in world.Modules)
            module.Count(this, deed, count, detail);
    }

    /// <summary>Tells all modules that the player's name, level, portrait or plane has changed.</summary>
    public void LooksNew()
    {
        foreach (Module module in world.Modules)
            module.LooksNew(this);
    }

    /// <summary>Tells all modules that a plane of the player has other parts or chips.</summary>
    public void HasRefitted()
    {
        foreach (Module module in world.Modules)
            module.HasRefitted(this);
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
