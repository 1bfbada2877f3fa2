namespace Saltwing.Rooms;

/// <summary>Words that events about strongholds and teams carry.</summary>
public static class HoldWords
{
    public const string Fort = "fort", Depot = "depot", Radar = "radar";
    public const string Launcher = "launcher", Gun = "gun";
    public const string BlueTeam = "blue", RedTeam = "red";
}
