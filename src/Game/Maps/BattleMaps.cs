using Saltwing.Engine;
using Saltwing.Game.Models;

namespace Saltwing.Game.Maps;

/// <summary>Map for battles: a land with its colours and light.</summary>
public sealed record BattleMap(TerrainNames Terrain, Mood Mood, LandColours Colours)
{
    public LandPlan Land { get; } = Lands.Of(Terrain);

    /// <summary>Clouds that planes can fly through.</summary>
    public Cloud[] Clouds { get; init; } = [];

    /// <summary>Closed layer of clouds, above which the sun shines; null without one.</summary>
    public Overcast? Overcast { get; init; }

    /// <summary>Towns, landmarks and ships that are only scenery.</summary>
    public Sights? Sights { get; init; }

    /// <summary>Areas with fireflies.</summary>
    public Swarm[] Swarms { get; init; } = [];

    /// <summary>Seconds from the start of the battle to a sandstorm; 0 for none.</summary>
    public float Storm { get; init; }

    /// <summary>Share of a levelled field's radius that has no trees.</summary>
    const float Camp = 0.6f;

    /// <summary>Radius in metres without trees around a mission's ground units, so that no tree hides them.</summary>
    const float Site = 60f;

    /// <summary>Builds the landscape in the background, because a land that is not in the cache takes a moment.</summary>
    public Task<Landscape> Shape()
    {
        // includes the places of all missions, so that they share one landscape
        Clearing[] sites = [.. MissionSites().Distinct()];
        return Task.Run(() =>
        {
            TerrainSurface surface = LandShaper.Shape(Land);
            Sights?.Prepare(surface);
            return new Landscape(surface, Colours,
                [.. Land.Fields.Select(f => new Clearing(f.X, f.Z, f.Radius * Camp)), .. sites, .. Sights?.Clearings(surface) ?? []]);
        });
    }

    IEnumerable<Clearing> MissionSites()
    {
        IEnumerable<int> missions =
            GamestageMgr.Instance.GetAllStages().Where(stage => stage.terrainName == Terrain.ToString()).Select(static stage => stage.missionIndex).Distinct();
        foreach (Configs.MapStroyCombatData row in missions.SelectMany(MapStroyCombatMgr.Instance.OfMission))
        {
            if (UnitFactoryMgr.Find((UnitSpecificType)row.unitSpecificType) is not { Footing: Footing.Land })
                continue;
            for (int i = 0; i < row.unitCount; i++)
                yield return new Clearing(row.posX[i], row.posZ[i], Site);
        }
    }
}

/// <summary>Area with fireflies.</summary>
public readonly record struct Swarm(float X, float Y, float Z, float Radius);

/// <summary>All maps, by the names in the tables.</summary>
public static class BattleMaps
{
    static readonly LandColours Green = new();

    static readonly LandColours Highland = new()
    {
        DarkGrass = new(0.13f, 0.15f, 0.045f), LightGrass = new(0.33f, 0.30f, 0.11f), DarkRock = new(0.24f, 0.17f, 0.12f),
        LightRock = new(0.47f, 0.37f, 0.27f), Woods = 0.55f,
    };

    static readonly LandColours Desert = new()
    {
        DarkGrass = new(0.34f, 0.20f, 0.10f), LightGrass = new(0.56f, 0.38f, 0.21f), DarkSand = new(0.48f, 0.34f, 0.20f), LightSand = new(0.64f, 0.49f, 0.31f),
        DarkRock = new(0.27f, 0.15f, 0.09f), LightRock = new(0.52f, 0.33f, 0.20f), Woods = 0f, WetShore = 1f,
    };

    static readonly Cloud[] fair =
    [
        new(-2600, 1500, -900, 260), new(3100, 1750, -2400, 320), new(700, 2100, 3300, 380), new(-5600, 1900, 2600, 300), .. Cloud.Scatter(7),
    ];

    static readonly Cloud[] wet =
    [
        new(-1900, 1350, -1500, 340, CloudCrashTrigger.CloudType.RainCloud), new(2700, 1500, 900, 420, CloudCrashTrigger.CloudType.RainCloud),
        new(-400, 1700, 4300, 420),
    ];

    static readonly Sights archipelago = new(
        [new(-420, -2350, 520, 70), new(4650, 560, 480, 44)],
        [new("lighthouse", 1760, -3950, 0), new("radar", 2420, -2890, 200), new("tanks", -560, -2700, 70), new("tower", 4300, 640, 0)],
        [
            new(() => Ships.Frigate, 4600, -2700, 850, 11), new(() => Ships.Cargo, 1300, -1500, 420, 7), new(() => Ships.PatrolBoat, 900, -3300, 260, 14),
            new(() => Ships.Cargo, 3200, -6300, 700, 8),
        ]);

    public static readonly IReadOnlyDictionary<string, BattleMap> All = new BattleMap[]
    {
        new(TerrainNames.Map_Islandday, Moods.Day, Green) { Sights = archipelago, Clouds = fair },
        new(TerrainNames.Map_Islandnight, Moods.Night, Green)
        {
            Sights = archipelago, Swarms = [new(-1400, 200, -3600, 550), new(2500, 150, 1700, 450)], Clouds = [.. Cloud.Scatter(3)],
        },
        new(TerrainNames.Map_Islanddusk, Moods.Dusk, Green) { Sights = archipelago, Clouds = fair },
        new(TerrainNames.Map_Islandcloudy, Moods.Rain, Green) { Sights = archipelago, Clouds = wet, Overcast = new(2050f, 2500f, Moods.AboveRain) },
        new(TerrainNames.Map_Stronghold, Moods.Noon, Green) { Clouds = [.. Cloud.Scatter(11)] },
        new(TerrainNames.Map_Plateau, Moods.Noon, Highland) { Clouds = fair, Sights = new([], [new("dam", 175, 2700, 0)], []) },
        new(TerrainNames.Map_Gobi, Moods.Dust, Desert) { Storm = 90f },
        new(TerrainNames.Map_Gobi_Night, Moods.DesertNight, Desert),
        new(TerrainNames.Map_Coast, Moods.Morning, Green) { Clouds = fair },
    }.ToDictionary(map => map.Terrain.ToString());
}
