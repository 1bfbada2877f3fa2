namespace Saltwing.Battle;

/// <summary>Body of the boss, a flying boat: its hull and the parts that carry weak points, in metres from its middle. All of these parts can be
/// reached by a pilot behind or beside it.</summary>
public static class BossPlaneBody
{
    public static readonly IReadOnlyDictionary<string, Vector3> Parts = new Dictionary<string, Vector3>
    {
        ["LeftMissile_1"] = new(-30, 15, 4), ["RightMissile_1"] = new(30, 15, 4), ["LeftMissile_2"] = new(-60, 16, 2), ["RightMissile_2"] = new(60, 16, 2),
        ["LaunchPort_1"] = new(0, 11.5f, -34), ["LaunchPort_2"] = new(0, 11.5f, -56),
        ["WingPropeller_1"] = new(-76, 19, -18), ["WingPropeller_2"] = new(-45, 19, -18), ["WingPropeller_3"] = new(45, 19, -18),
        ["WingPropeller_4"] = new(76, 19, -18),
        ["MainPropeller_1"] = new(-17, 30, -16), ["MainPropeller_2"] = new(17, 30, -16),
        ["WeakSpot_1"] = new(0, 14, 34), ["WeakSpot_2"] = new(0, 12, -90),
    };

    static readonly (Vector3 Size, Vector3 Centre)[] boxes =
    [
        (new(20, 24, 130), new(0, -2, 12)), (new(10, 14, 32), new(0, 3, -68)), (new(208, 3, 28), new(0, 18, 6)), (new(60, 2, 12), new(0, 18, -78)),
        (new(40, 8, 16), new(0, 28, -2)),
    ];

    public static SceneObject Build()
    {
        SceneObject boat = SiteBody.Build("BossPlane", []);
        SiteBody.AddHull(boat, boxes);
        foreach (var (name, place) in Parts)
        {
            var part = new SceneObject(name, boat) { LocalPosition = place };
            if (!name.Contains("Propeller"))
                part.Add<Hatch>();
        }
        return boat;
    }
}
