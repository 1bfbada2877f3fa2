namespace Saltwing.Game.Maps;

/// <summary>The lands of the battles.</summary>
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
    };
}
