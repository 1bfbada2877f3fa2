namespace Saltwing.Rooms;

/// <summary>Texts used in events about strongholds and teams.</summary>
public static class HoldWords
{
    public const string Fort = "fort", Depot = "depot", Radar = "radar";
    public const string Launcher = "launcher", Gun = "gun";
    public const string BlueTeam = "blue", RedTeam = "red";
}
