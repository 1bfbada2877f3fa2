/*
 * Writes a log line when a player is greeted and another when he leaves, both ending with the
 * number of online players that have a role at that moment.
 */
namespace Saltwing.Server;

/// <summary>Logs the arrival and departure of players, for the owner of the server.</summary>
public sealed class Guestbook : Module
{
    public override void Greet(Player player) => Log.Line($"{NameOf(player)} has come from {player.Link!.Place.Address}; {Here(player)}");

    public override void Leave(Player player)
    {
        // Nothing is logged for a player without a role, or while his id is still in Online.
        if (player.HasRole && !player.World.Online.ContainsKey(player.Id))
            Log.Line($"{NameOf(player)} {(player.Link is { FellSilent: true } ? "has lost the connection" : "has gone")}; {Here(player)}");
    }

    public static string NameOf(Player player) => player.Data.One<string>($"SELECT name FROM player WHERE id = {player.Id}") ?? "";

    static string Here(Player player) => $"{player.World.Online.Values.Count(other => other.HasRole)} here";
}
