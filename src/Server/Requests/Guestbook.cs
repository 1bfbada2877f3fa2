namespace Saltwing.Server;

/// <summary>Tells the owner of a server who comes and goes.</summary>
public sealed class Guestbook : Module
{
    public override void Greet(Player player) => Log.Line($"{NameOf(player)} has come from {player.Link!.Place.Address}; {Here(player)}");

    public override void Leave(Player player)
    {
        if (player.HasRole && !player.World.Online.ContainsKey(player.Id))
            Log.Line($"{NameOf(player)} {(player.Link is { FellSilent: true } ? "has lost the connection" : "has gone")}; {Here(player)}");
    }

    public static string NameOf(Player player) => player.Data.One<string>($"SELECT name FROM player WHERE id = {player.Id}") ?? "";

    static string Here(Player player) => $"{player.World.Online.Values.Count(other => other.HasRole)} here";
}
