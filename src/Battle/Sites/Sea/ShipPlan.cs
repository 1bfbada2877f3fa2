namespace Saltwing.Battle;

/// <summary>A place for a gun on the deck, and the gun that stands there by default.</summary>
public readonly record struct Mount(float X, float Y, float Z, float Heading, string Gun);

/// <summary>Colliders and gun places of a ship, in metres from the water line amidships. The colliders end below the guns; otherwise the deck would
/// stop shots at the guns.</summary>
public sealed record ShipPlan(params (Vector3 Size, Vector3 Centre)[] Boxes)
{
    public Mount[] Mounts { get; init; } = [];

    public Mount Nearest(float x, float z) => Mounts.MinBy(m => (m.X - x) * (m.X - x) + (m.Z - z) * (m.Z - z));
}

/// <summary>All ships by their names in the tables.</summary>
public sealed class ShipPlans : IContent
{
    /// <summary>Scale of all ships. They are enlarged, like distant planes, because a gun on the deck has to be seen from a cockpit.</summary>
    public const float Size = 1.5f;

    public static readonly ShipPlan Frigate = new(
        (new(17, 12, 110), new(0, 0.4f, -8)), (new(8, 12, 22), new(0, 1, 56)), (new(13, 14, 30), new(0, 13, 18)), (new(12, 12, 26), new(0, 12, -16)),
        (new(2, 20, 2), new(0, 30, 15)))
    {
        Mounts =
        [
            new(0, 7.4f, 44, 0, "gun"), new(0, 6.4f, -50, 180, "gun"), new(6, 9, 0, 90, "light"), new(-6, 9, 0, -90, "light"), new(0, 11.2f, -38, 180, "light"),
        ],
    };

    public static readonly ShipPlan Warship = new(
        (new(31, 16, 172), new(0, 2, -22)), (new(14, 16, 44), new(0, 2, 86)), (new(19, 12, 46), new(0, 16, 10)), (new(15, 20, 20), new(0, 30, 14)),
        (new(17, 11, 25), new(0, 15.5f, -34)),
        (new(8, 20, 10), new(0, 26, -6)), (new(2, 20, 2), new(0, 48, 12)))
    {
        Mounts =
        [
            new(0, 10.5f, 78, 0, "heavy"), new(0, 13.5f, 52, 0, "heavy"), new(0, 12.5f, -58, 180, "heavy"), new(12, 11, 28, 90, "gun"),
            new(-12, 11, 28, -90, "gun"), new(0, 21, -20, 180, "gun"),
        ],
    };

    public static readonly IReadOnlyDictionary<string, ShipPlan> All = new Dictionary<string, ShipPlan>
    {
        ["frigate"] = Frigate,
        ["warship"] = Warship,
        ["cargo"] = new((new(22, 16, 152), new(0, 1, 1.8f)), (new(20, 10, 100), new(0, 13, 0)), (new(20, 16, 12), new(0, 16, -60))),
        ["patience"] = new((new(26, 22, 176), new(0, 5, 0)), (new(34, 2, 180), new(0, 17, 0)), (new(8, 16, 30), new(18, 25, -10))),
    };

    public void Register(Session session)
    {
        foreach (var (name, plan) in All)
        {
            Templates.Register(BodyPaths.Ship + name, () =>
            {
                SceneObject ship = SiteBody.Build(name, []);
                ship.LocalScale = new Vector3(Size);
                SiteBody.AddHull(ship, plan.Boxes);
                return ship;
            });
        }
    }
}
