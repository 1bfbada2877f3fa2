/*
 * Registers a template for each turret body under its own path, with SiteBody.Build left to run
 * inside the template's delegate.
 */
namespace Saltwing.Battle;

/// <summary>Guns on ships: their colliders, the pivots of their barrels, and their muzzles.</summary>
public sealed class TurretBodies : IContent
{
    public const string Launcher = "launcher";

    /// <summary>
    /// Middle is half the height, so each box stands on its origin. Build subtracts Turn from
    /// Muzzle: the heavy muzzle lies 16 ahead of its pivot.
    /// </summary>
    static readonly Dictionary<string, (Vector3 Size, float Middle, Vector3 Turn, Vector3 Muzzle)> all = new()
    {
        ["heavy"] = (new(11, 7, 14), 3.5f, new(0, 2.5f, 3), new(0, 2.5f, 19)),
        ["gun"] = (new(7, 6, 8), 3, new(0, 1.8f, 2.1f), new(0, 1.8f, 13)),
        ["light"] = (new(5, 5, 5), 2.5f, new(0, 1.2f, 1.2f), new(0, 1.2f, 6)),
        [Launcher] = (new(6, 6, 7), 3, new(0, 3, 0), new(0, 3.6f, 3)),
    };

    public void Register(Session session)
    {
        foreach (var (name, gun) in all)
            Templates.Register(BodyPaths.Turret + name, () => SiteBody.Build(name, [(gun.Size, new Vector3(0, gun.Middle, 0))], (gun.Turn, gun.Muzzle)));
    }
}
