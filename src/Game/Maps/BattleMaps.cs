using Saltwing.Engine;

namespace Saltwing.Game.Maps;

/// <summary>A place to fight: land and its colours in some light. Without a sea the ground goes on into the haze.</summary>
public sealed record BattleMap(LandPlan Land, Mood Mood, LandColours Colours, bool Sea = true);

/// <summary>The maps by the names that the tables use.</summary>
public static class BattleMaps
{
    static readonly LandColours Green = new();

    static readonly LandColours Highland = new()
    {
        DarkGrass = new(0.13f, 0.15f, 0.045f), LightGrass = new(0.33f, 0.30f, 0.11f), DarkRock = new(0.24f, 0.17f, 0.12f), LightRock = new(0.47f, 0.37f, 0.27f), Woods = 0.55f,
    };

    static readonly LandColours Desert = new()
    {
        DarkGrass = new(0.34f, 0.20f, 0.10f), LightGrass = new(0.56f, 0.38f, 0.21f), DarkSand = new(0.48f, 0.34f, 0.20f), LightSand = new(0.64f, 0.49f, 0.31f),
        DarkRock = new(0.27f, 0.15f, 0.09f), LightRock = new(0.52f, 0.33f, 0.20f), Woods = 0f, WetShore = 1f,
    };

    public static readonly IReadOnlyDictionary<string, BattleMap> All = new Dictionary<string, BattleMap>
    {
        ["Map_Islandday"] = new(Lands.Islands, Moods.Day, Green),
        ["Map_Islandnight"] = new(Lands.Islands, Moods.Night, Green),
        ["Map_Islanddusk"] = new(Lands.Islands, Moods.Dusk, Green),
        ["Map_Islandcloudy"] = new(Lands.Islands, Moods.Rain, Green),
        ["Map_Stronghold"] = new(Lands.Stronghold, Moods.Noon, Green),
        ["Map_Plateau"] = new(Lands.Plateau, Moods.Noon, Highland),
        ["Map_Gobi"] = new(Lands.Gobi, Moods.Dust, Desert, Sea: false),
        ["Map_Gobi_Night"] = new(Lands.Gobi, Moods.DesertNight, Desert, Sea: false),
        ["Map_Coast"] = new(Lands.Coast, Moods.Morning, Green),
    };
}
