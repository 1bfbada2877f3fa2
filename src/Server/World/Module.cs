using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>
/// A group of requests, with the data that it stores for players. Modules are found by their type: a new one only needs a file of its own, and an SQL file in a
/// folder Steps if it has tables.
/// </summary>
public abstract class Module
{
    /// <summary>Registers the handlers of the module's requests.</summary>
    public virtual void Register(Registry registry) { }

    /// <summary>Sends a player who logs in the module's data, before the game shows its first screen.</summary>
    public virtual void Greet(Player player) { }

    /// <summary>Called when a player did something that tasks, activities or records count.</summary>
    /// <param name="detail">parameter of the deed, such as the mission of <see cref="Deed.MissionWon"/></param>
    public virtual void Count(Player player, Deed deed, int count, int detail) { }

    /// <summary>Called when others see the player differently: with a new name, level, portrait or plane.</summary>
    public virtual void LooksNew(Player player) { }

    /// <summary>Called when a plane of the player has other parts or chips, which others do not see.</summary>
    public virtual void HasRefitted(Player player) { }

    /// <summary>Called after <see cref="LooksNew"/> when the player has taken another name.</summary>
    public virtual void HasNewName(Player player) { }

    /// <summary>
    /// Called at midnight for players who are logged in. Players who are away are greeted on a later day instead, so a module should use the last day that it
    /// has stored to find out what is new.
    /// </summary>
    public virtual void NewDay(Player player) { }

    /// <summary>Called when a player has disconnected, so that other players can be told.</summary>
    public virtual void Leave(Player player) { }

    /// <summary>Called before a player's account is deleted, so that no other player waits for an answer from it.</summary>
    public virtual void Forget(Player player) { }

    /// <summary>Players in the same team or room as this player.</summary>
    public virtual IEnumerable<Player> Mates(Player player) => [];
}
