using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>
/// A family of requests, and what it keeps for players. Modules are found by their type: a new family is a new file, and a
/// file of SQL in a folder Steps when it needs tables.
/// </summary>
public abstract class Module
{
    /// <summary>Names the requests that it handles.</summary>
    public virtual void Register(Registry registry) { }

    /// <summary>Tells a player who comes in what he has, before the game shows its first screen.</summary>
    public virtual void Greet(Player player) { }

    /// <summary>A player did something that tasks, activities and records count.</summary>
    /// <param name="detail">which one, where a deed has a parameter: the mission of <see cref="Deed.MissionWon"/></param>
    public virtual void Count(Player player, Deed deed, int count, int detail) { }

    /// <summary>Others see the player differently now: his name, his level, his portrait or what he flies.</summary>
    public virtual void LooksNew(Player player) { }

    /// <summary>It became midnight while the player is logged in. A player who was away is greeted on another day instead, so what
    /// a new day brings is best worked out from the last day that the module has noted.</summary>
    public virtual void NewDay(Player player) { }

    /// <summary>The player is no longer there: a chance to tell those who should know.</summary>
    public virtual void Leave(Player player) { }

    /// <summary>His account is about to be deleted, and nobody may wait for him.</summary>
    public virtual void Forget(Player player) { }

    /// <summary>Who sits in the same team or room as a player.</summary>
    public virtual IEnumerable<Player> Mates(Player player) => [];
}
