/*
 * Registers one template for each explosion, splash, spark and flash pool. Register only pairs a
 * pool name with a duration and a builder; no effect is created yet. Burst wraps each builder so
 * that the finished object also carries its duration, and passes it to WeaponTemplates.Pool, which
 * puts it under the common path of pool templates.
 */
using Saltwing.Game.Effects;

namespace Saltwing.Game;

/// <summary>Templates of the explosions, splashes and sparks of <see cref="BurstMgr"/>, each with its radius and duration.</summary>
sealed class BurstTemplates : IContent
{
    /// <summary>Durations in seconds: of an explosion with its smoke, of a splash, and of sparks.</summary>
    const float Smoke = 4.8f, Water = 2.2f, Spark = 1f;

    public void Register(Session session)
    {
        Burst(FightConst.POOL_BIG_EXPLOSION, Smoke, () => Explosions.Air(22f, 6, wreck: true));
        Burst(FightConst.POOL_PLAYER_EXPLOSION, Smoke, () => Explosions.Air(20f, 6, wreck: true));
        Burst(FightConst.POOL_MIS_EXPLOSION_SHORT, 1.2f, () => Explosions.OnPlane(6f));
        // Radius and duration are independent: this explosion and the next have radii of 13 and
        // 32, but both last 4.8 s.
        Burst(FightConst.POOL_MIS_EXPLOSION_LONG, Smoke, () => Explosions.Air(13f, 3));
        Burst(FightConst.POOL_MIS_EXPLOSION_RANGE, Smoke, () => Explosions.Air(32f, 6));
        Burst(FightConst.POOL_BUILDING_EXPLOSION, Smoke, () => Explosions.Ground(30f));
        Burst(BurstShow.ShipPool, 6f, () => Explosions.Ship(16f));
        Burst(FightConst.POOL_MIS_TERRAIN_EXPLOSION, Smoke, () => Explosions.Ground(14f));
        Burst(FightConst.POOL_MIS_WATER_EXPLOSION, Water, () => Explosions.OnWater(16f));
        Burst(FightConst.POOL_CANNON_EXPLOSION, Spark, () => Explosions.Hit(2.2f));
        Burst(FightConst.POOL_CANNON_TERRAIN_HIT, 2f, () => Explosions.GroundHit(4.5f));
        Burst(FightConst.POOL_CANNON_WATER_HIT, Water, () => Explosions.WaterHit(3.6f));
        // Shells have a separate pool for each way they end: a hit, the ground, water or the open
        // sky. Each has its own look and duration, so a change to one leaves the others as they
        // are.
        Burst(FightConst.POOL_SHELL_EXPLOSION, 2f, () => Explosions.Hit(5f));
        Burst(FightConst.POOL_SHELL_TERRAIN_EXPLOSION, Smoke, () => Explosions.Ground(8f));
        Burst(FightConst.POOL_SHELL_WATER_EXPLOSION, Water, () => Explosions.OnWater(8f));
        Burst(FightConst.POOL_SHELL_SKY_EXPLOSION, 4f, () => Explosions.Flak(6f));
        Burst(FightConst.POOL_SHELL_MUZZLE_FLASH, Spark, () => Explosions.MuzzleFlash(2.5f));
        Burst(FightConst.POOL_ROCKET_SHELL_BOMB, 3f, () => Explosions.Air(6f, 0));
        Burst(FightConst.POOL_MIS_JAMMING_EFFECT, Spark, () => Explosions.JammingFlash(16f));
    }

    /// <summary>
    /// The builder runs inside the registered function, so each call makes a new object with its
    /// own BurstParticlesCtrl. For POOL_CANNON_EXPLOSION that is a Hit of radius 2.2 with a
    /// lastTime of 1 s.
    /// </summary>
    static void Burst(string pool, float seconds, Func<SceneObject> build) => WeaponTemplates.Pool(pool, () =>
    {
        SceneObject burst = build();
        burst.Add(new BurstParticlesCtrl { lastTime = seconds });
        return burst;
    });
}
