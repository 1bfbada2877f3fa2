/*
 * Holds the table of pool sizes that ObjectPoolMgr and PoolTable work from. While a battle loads,
 * ObjectPoolMgr queues one piece of work per entry of the start list and passes on only the name.
 * The sizes are looked up again by that name when PoolTable creates the pool, so both lists feed
 * one lookup.
 */
namespace Saltwing.Battle;

/// <summary>Initial sizes of the pools. They grow on demand; the sizes only avoid hitches when objects are first used.</summary>
public static class PoolPlan
{
    /// <summary>
    /// PoolTable.Make raises Ready to at least 1, so an entry of 15 and 0 gives a pool made with 15
    /// and 1.
    /// </summary>
    public readonly record struct Size(string Name, int Capacity, int Ready);

    /// <summary>Pools created before every battle, in this order.</summary>
    public static readonly Size[] Start =
    [
        new(FightConst.POOL_MISSILE, 16, 5),
        new(FightConst.POOL_TORPEDO, 20, 5),
        new(FightConst.POOL_87, 20, 4),
        new(FightConst.POOL_88, 20, 4),
        new(FightConst.POOL_FLAME_MISSILE, 4, 4),
        new(FightConst.POOL_FLARE, 16, 4),
        new(FightConst.POOL_BULLET, 100, 13),
        new(FightConst.POOL_BIG_EXPLOSION, 2, 2),
        new(FightConst.POOL_PLAYER_EXPLOSION, 2, 2),
        new(FightConst.POOL_MIS_EXPLOSION_SHORT, 5, 2),
        new(FightConst.POOL_MIS_EXPLOSION_LONG, 5, 2),
        new(FightConst.POOL_MIS_EXPLOSION_RANGE, 5, 1),
        new(FightConst.POOL_BUILDING_EXPLOSION, 1, 1),
        new(FightConst.POOL_MIS_TERRAIN_EXPLOSION, 6, 2),
        new(FightConst.POOL_CANNON_EXPLOSION, 20, 5),
        new(FightConst.POOL_CANNON_TERRAIN_HIT, 20, 5),
        new(FightConst.POOL_CANNON_WATER_HIT, 20, 5),
        new(FightConst.POOL_MIS_WATER_EXPLOSION, 10, 2),
        new(FightConst.POOL_PLANE_WRECK, 5, 2),
        new(FightConst.POOL_FAKE_BULLET, 50, 13),
        new(FightConst.POOL_SPECIAL_UAV, 15, 0),
        new(FightConst.POOL_ROCKET_SHELL, 50, 0),
        new(FightConst.POOL_ROCKET_SHELL_BOMB, 50, 0),
        new(FightConst.POOL_MIS_JAMMING_EFFECT, 5, 0),
        new(FightConst.POOL_OIL_DROP, 6, 0),
    ];

    /// <summary>Pools created by the missions that need them, or when they are first used.</summary>
    public static readonly Size[] OnDemand =
    [
        new(FightConst.POOL_ARTILLERY_SHELL, 15, 13),
        new(FightConst.POOL_SHELL_EXPLOSION, 10, 3),
        new(FightConst.POOL_SHELL_TERRAIN_EXPLOSION, 10, 5),
        new(FightConst.POOL_SHELL_WATER_EXPLOSION, 15, 5),
        new(FightConst.POOL_SHELL_SKY_EXPLOSION, 15, 5),
        new(FightConst.POOL_SHELL_MUZZLE_FLASH, 10, 5),
        new(FightConst.POOL_STORY_EXTRA, 15, 13),
        new(FightConst.POOL_UNUSED_69, 15, 0),
        new(FightConst.POOL_SUPPLIES, 5, 3),
        new(FightConst.POOL_STORY5_EXTRA, 5, 3),
    ];

    /// <summary>
    /// Must stay below both lists, because static fields are initialised in textual order and these
    /// would still be null. A name that occurs twice, even across the lists, makes ToDictionary
    /// throw, and the class then fails on first use.
    /// </summary>
    static readonly Dictionary<string, Size> all = Start.Concat(OnDemand).ToDictionary(s => s.Name);

    /// <summary>
    /// A name in neither list is no error here: it gets capacity 4 and ready 0, which Make turns
    /// into 1.
    /// </summary>
    public static Size Of(string pool) => all.GetValueOrDefault(pool, new Size(pool, 4, 0));
}
