namespace Saltwing.Battle;

/// <summary>The lands of the battles. Planes start near x 0, z −5000 and face along z.</summary>
public static class Lands
{
    /// <summary>Open sea lies north-west of the middle, x −9200 to 1400 and z 1100 to 5700: ships cross there.</summary>
    public static readonly LandPlan Islands = new("Islands",
    [
        new(-2900, -3400, 3100, 2000, 820, 0.5f),
        new(-900, -4700, 1100, 700, 190),
        new(-1050, -6350, 620, 300, 26, 0.4f),
        new(1500, -3800, 520, 330, 150),
        new(2500, -2900, 420, 420, 210),
        new(5300, 2300, 3300, 1700, 1050, 0.2f),
        new(-5200, 7700, 2200, 1200, 900),
        new(5834, -8067, 1300, 950, 320, 0.3f),
    ])
    {
        Pattern = new(0, 9000),
        Fields = [new(5834, -8067, 260, 40), new(-1050, -4750, 200, 36), new(4000, 1900, 260, 60)],
    };

    /// <summary>A large island with levelled ground for the strongholds.</summary>
    public static readonly LandPlan Stronghold = new("Stronghold",
    [
        new(0, 600, 5200, 3600, 420, 0.2f),
        new(-3400, 2600, 2400, 1500, 980, 0.7f),
        new(3600, -900, 1900, 1300, 760, -0.4f),
        new(-1200, -5200, 900, 500, 60),
        new(6800, 5200, 1500, 900, 540),
    ])
    {
        Seed = 131,
        Fields = [new(0, 0, 620, 70), new(2000, 2200, 480, 90), new(-2100, -900, 480, 60), new(400, 2900, 420, 100)],
    };

    /// <summary>High grassland cut by valleys, with walls of rock around it.</summary>
    public static readonly LandPlan Plateau = new("Plateau",
    [
        new(-6200, 3600, 3400, 2200, 900, 1.1f),
        new(6400, 4200, 3000, 2400, 1050, -0.5f),
        new(2200, 7600, 4200, 1500, 820),
        new(-7400, -4200, 2000, 2600, 700),
        new(7400, -4400, 1800, 2800, 760),
        new(600, 1200, 1500, 900, 420, 0.5f),
    ])
    {
        Ground = 190f, Roughness = 170f, Canyons = 260f, Seed = 251,
        Fields = [new(-1800, -1500, 420, 210), new(1900, -600, 420, 220), new(-600, 3600, 420, 230), new(3200, 2600, 380, 240), new(-3600, 900, 380, 220)],
    };

    /// <summary>Desert: dunes and lone rocks, the ground is at height 0.</summary>
    public static readonly LandPlan Gobi = new("Gobi",
    [
        new(-6800, 4600, 2800, 1600, 620, 0.8f),
        new(5200, 5400, 3200, 1400, 700, -0.3f),
        new(6600, -2600, 1500, 1100, 520),
        new(1600, 2600, 700, 500, 360, 0.4f),
        new(-7200, -5200, 1800, 1500, 480),
        new(2600, -6800, 900, 600, 300, 1f),
    ])
    {
        Sea = false, Ground = 10f, Lowest = 0f, Roughness = 190f, Seed = 373, Drops = 140_000,
        Fields = [new(-3277, -3135, 420, 0), new(-5091, -1105, 420, 0), new(-4052, 775, 420, 0), new(0, 0, 900, 0), new(0, -3000, 500, 2),
            new(2600, 0, 400, 4)],
    };

    /// <summary>Land to the left, sea to the right, a bay between them.</summary>
    public static readonly LandPlan Coast = new("Coast",
    [
        new(-7600, -1200, 5200, 9800, 620, 0.1f),
        new(-5200, 5200, 3600, 2600, 980, 0.5f),
        new(-3000, -6600, 2300, 1300, 240, -0.3f),
        new(-900, 6900, 2700, 1100, 420, 0.2f),
        new(3800, 3400, 900, 500, 180, 0.7f),
        new(5600, -2400, 620, 380, 90),
    ])
    {
        Seed = 491,
        Fields = [new(-4400, -800, 420, 40), new(-4800, 1500, 380, 55), new(-4200, -3200, 380, 45), new(-3300, -6500, 300, 40)],
    };

    /// <summary>The land of a battle map. The day and night versions of a map share one land.</summary>
    public static LandPlan Of(TerrainNames terrain) => terrain switch
    {
        TerrainNames.Map_Stronghold => Stronghold,
        TerrainNames.Map_Plateau => Plateau,
        TerrainNames.Map_Gobi or TerrainNames.Map_Gobi_Night => Gobi,
        TerrainNames.Map_Coast => Coast,
        _ => Islands,
    };
}
