/*
 * Registers with Templates the builders for the models and effects of a battle, under whole paths
 * or under folders whose last part is a name or id. Register passes each entry through One or
 * Family, which ask Templates first and register only where nothing is found, so an earlier
 * registration keeps its path. The builders come from the model and effect classes. Pooled objects
 * are listed in two tables: Bursts, which get a time limit through Lasting, and Things, which are
 * registered as they are built.
 */
using Saltwing.Engine;
using Saltwing.Game.Models;

namespace Saltwing.Game.Effects;

/// <summary>Makes everything that can be seen in a battle known by its path. Whoever registers a path for more than
/// its looks comes first.</summary>
sealed class LookContent : IContent
{
    public void Register(GameSession session)
    {
        // Plane names go through Known first, so an unknown name still gives a visible plane. The
        // other families hand their name or id on as it comes.
        Family(FightConst.PATH_PLANE_MODEL, name => PlaneModels.Get(Known(name)).Place());
        // Uses the same model as the family above, but the placed object also passes through
        // PlaneModels.Fly.
        Family(FightConst.PATH_PLANE_BODY, name => PlaneModels.Fly(PlaneModels.Get(Known(name)).Place()));
        Family(FightConst.PATH_MISSILE_MODEL, id => Missiles.Get(id).Place());
        Family(FightConst.PATH_CANNON_MODEL, id => Mounts.Cannon(id).Place());
        Family(ResPaths.WeaponMount, name => Mounts.Get(name).Place());
        Family(ResPaths.Building, name => Buildings.Get(name).Place());
        // The name after the folder is ignored, so each point effect is the same wing cloud.
        Family(FightConst.PATH_POINT_EFFECT, _ => PlaneEffects.WingCloud());
        One(FightConst.PATH_PLANE_EFFECT, PlaneEffects.AirFlow);
        One(FightConst.PATH_SHIELD_EFFECT, PlaneEffects.Shield);
        One(FightConst.PATH_STRONGHOLD_A, () => Buildings.Get("fort").Place());
        One(FightConst.PATH_STRONGHOLD_B, () => Buildings.Get("depot").Place());
        One(FightConst.PATH_STRONGHOLD_MISSILE, () => Buildings.Get("launcher").Place());
        One(FightConst.PATH_STRONGHOLD_GUN, () => Vehicles.AntiAirGun.Place());
        // The lambda calls build() anew on each run, so every burst gets a timer component of its
        // own. POOL_CANNON_EXPLOSION, for example, becomes a hit of size 1.6 with a lastTime of 1
        // second.
        foreach (var (pool, seconds, build) in Bursts)
            One(ResPaths.PoolTemplate + pool, () => Lasting(build(), seconds));
        // No time limit is added here, so whoever takes such an object must also end it.
        foreach (var (pool, build) in Things)
            One(ResPaths.PoolTemplate + pool, build);
    }

    /// <summary>Effects that play once, and the seconds until nothing is left of them.</summary>
    static readonly (string Pool, float Seconds, Func<SceneObject> Build)[] Bursts =
    [
        (FightConst.POOL_BIG_EXPLOSION, 5f, () => Explosions.Air(20f, pieces: 7)),
        (FightConst.POOL_PLAYER_EXPLOSION, 5f, () => Explosions.Air(15f)),
        (FightConst.POOL_BUILDING_EXPLOSION, 5f, () => Explosions.Ground(22f)),
        (FightConst.POOL_MIS_EXPLOSION_SHORT, 4f, () => Explosions.Air(9f, pieces: 3)),
        (FightConst.POOL_MIS_EXPLOSION_LONG, 4f, () => Explosions.Air(10f, pieces: 3)),
        (FightConst.POOL_MIS_EXPLOSION_RANGE, 5f, () => Explosions.Air(24f, pieces: 6)),
        (FightConst.POOL_MIS_TERRAIN_EXPLOSION, 4f, () => Explosions.Ground(10f)),
        (FightConst.POOL_MIS_WATER_EXPLOSION, 3f, () => Explosions.OnWater(12f)),
        (FightConst.POOL_MIS_JAMMING_EFFECT, 1f, () => Explosions.JammingFlash(12f)),
        (FightConst.POOL_CANNON_EXPLOSION, 1f, () => Explosions.Hit(1.6f)),
        (FightConst.POOL_CANNON_TERRAIN_HIT, 2.5f, () => Explosions.GroundHit(3f)),
        (FightConst.POOL_CANNON_WATER_HIT, 2f, () => Explosions.WaterHit(3.5f)),
        (FightConst.POOL_ROCKET_SHELL_BOMB, 4f, () => Explosions.Air(6f, pieces: 1)),
        (FightConst.POOL_SHELL_EXPLOSION, 4f, () => Explosions.Air(8f, pieces: 2)),
        (FightConst.POOL_SHELL_TERRAIN_EXPLOSION, 4f, () => Explosions.Ground(9f)),
        (FightConst.POOL_SHELL_WATER_EXPLOSION, 3f, () => Explosions.OnWater(10f)),
        (FightConst.POOL_SHELL_SKY_EXPLOSION, 4f, () => Explosions.Flak(7f)),
        (FightConst.POOL_SHELL_MUZZLE_FLASH, 1f, () => Explosions.MuzzleFlash(3f)),
    ];

    /// <summary>Things that fly. Their behaviour is added by whoever lets them fly.</summary>
    static readonly (string Pool, Func<SceneObject> Build)[] Things =
    [
        (FightConst.POOL_TORPEDO, () => Trails.Rocket(0.6f)),
        (FightConst.POOL_87, () => Trails.Rocket(0.9f, new(1.5f, 0.35f, 0.12f))),
        (FightConst.POOL_88, () => Trails.Rocket(0.6f, new(0.35f, 1.1f, 1.5f))),
        (FightConst.POOL_MISSILE, () => Missiles.Get("2001").Place()),
        (FightConst.POOL_FLAME_MISSILE, Trails.Flare),
        (FightConst.POOL_FLARE, Trails.Flare),
        (FightConst.POOL_BULLET, () => Trails.Round(1f)),
        (FightConst.POOL_FAKE_BULLET, () => Trails.Round(1.6f)),
        (FightConst.POOL_OIL_DROP, () => Missiles.DropTank.Place()),
        (FightConst.POOL_PLANE_WRECK, PlaneEffects.Wreck),
        (FightConst.POOL_SPECIAL_UAV, () => Vehicles.Drone.Place()),
        (FightConst.POOL_ROCKET_SHELL, () => Missiles.Rocket.Place()),
        (FightConst.POOL_ARTILLERY_SHELL, () => Missiles.ArtilleryShell.Place()),
        (FightConst.POOL_STORY_EXTRA, () => Missiles.Torpedo.Place()),
        (FightConst.POOL_UNUSED_69, () => Missiles.Torpedo.Place()),
        (FightConst.POOL_SUPPLIES, () => Missiles.Supplies.Place()),
        (FightConst.POOL_STORY5_EXTRA, () => Missiles.FlashBomb.Place()),
    ];

    /// <summary>
    /// Adds the timer to the object that it was given and returns that same object, so that it can
    /// stand inside a builder. The seconds must cover the longest particle of the effect, or the
    /// end is cut off.
    /// </summary>
    static SceneObject Lasting(SceneObject burst, float seconds)
    {
        burst.Add(new BurstParticlesCtrl { lastTime = seconds });
        return burst;
    }

    /// <summary>
    /// Returns the name unchanged if PlaneModels knows it, otherwise the name of a substitute.
    /// </summary>
    static string Known(string plane)
    {
        if (PlaneModels.Knows(plane))
            return plane;
        // The wrong name goes to the log, since the substitute plane alone would not show which
        // name was missing.
        Log.ErrorOnce($"there is no plane model {plane}");
        return "kestrel";
    }

    /// <summary>
    /// Registers a single path. The builder is handed over and not run here.
    /// </summary>
    static void One(string path, Func<SceneObject> build)
    {
        if (Templates.Find(path) is null)
            Templates.Register(path, build);
    }

    /// <summary>
    /// Registers a folder. The builder receives a name from Templates and must cope with each name
    /// that is asked for there.
    /// </summary>
    static void Family(string folder, Func<string, SceneObject> build)
    {
        // A family has no path of its own to look up, so a made-up name, "?", is used to ask
        // whether the folder is already served.
        if (Templates.Find(folder + "?") is null)
            Templates.RegisterFamily(folder, build);
    }
}
