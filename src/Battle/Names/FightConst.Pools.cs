namespace Saltwing.Battle;

/// <summary>Names of the object pools of a battle. Their sizes are in <see cref="PoolPlan"/>.</summary>
public static partial class FightConst
{
    public const string POOL_MISSILE = nameof(POOL_MISSILE); // missiles
    public const string POOL_TORPEDO = nameof(POOL_TORPEDO); // trails of normal missiles, torpedo wakes
    public const string POOL_87 = nameof(POOL_87); // trails of area missiles
    public const string POOL_88 = nameof(POOL_88); // trails of chain missiles
    public const string POOL_FLAME_MISSILE = nameof(POOL_FLAME_MISSILE); // flares
    public const string POOL_FLARE = nameof(POOL_FLARE); // not used: the flares of other players come from POOL_FLAME_MISSILE, too
    public const string POOL_BULLET = nameof(POOL_BULLET); // cannon rounds
    public const string POOL_FAKE_BULLET = nameof(POOL_FAKE_BULLET); // tracers without effect
    public const string POOL_OIL_DROP = nameof(POOL_OIL_DROP); // falling drop tanks
    public const string POOL_BIG_EXPLOSION = nameof(POOL_BIG_EXPLOSION); // big explosion
    public const string POOL_PLAYER_EXPLOSION = nameof(POOL_PLAYER_EXPLOSION); // player's explosion
    public const string POOL_MIS_EXPLOSION_SHORT = nameof(POOL_MIS_EXPLOSION_SHORT); // missile burst on a unit
    public const string POOL_MIS_EXPLOSION_LONG = nameof(POOL_MIS_EXPLOSION_LONG); // missile burst at a point
    public const string POOL_MIS_EXPLOSION_RANGE = nameof(POOL_MIS_EXPLOSION_RANGE); // area burst
    public const string POOL_MIS_TERRAIN_EXPLOSION = nameof(POOL_MIS_TERRAIN_EXPLOSION); // missile on ground
    public const string POOL_MIS_WATER_EXPLOSION = nameof(POOL_MIS_WATER_EXPLOSION); // missile on water
    public const string POOL_MIS_JAMMING_EFFECT = nameof(POOL_MIS_JAMMING_EFFECT); // jamming flash
    public const string POOL_BUILDING_EXPLOSION = nameof(POOL_BUILDING_EXPLOSION); // collapsing building
    public const string POOL_CANNON_EXPLOSION = nameof(POOL_CANNON_EXPLOSION); // round on a unit or object
    public const string POOL_CANNON_TERRAIN_HIT = nameof(POOL_CANNON_TERRAIN_HIT); // round on ground
    public const string POOL_CANNON_WATER_HIT = nameof(POOL_CANNON_WATER_HIT); // round on water
    public const string POOL_PLANE_WRECK = nameof(POOL_PLANE_WRECK); // falling wrecks
    public const string POOL_SPECIAL_UAV = nameof(POOL_SPECIAL_UAV); // interceptor drones
    public const string POOL_ROCKET_SHELL = nameof(POOL_ROCKET_SHELL); // rockets
    public const string POOL_ROCKET_SHELL_BOMB = nameof(POOL_ROCKET_SHELL_BOMB); // rocket burst
    public const string POOL_ARTILLERY_SHELL = nameof(POOL_ARTILLERY_SHELL); // artillery shells
    public const string POOL_SHELL_EXPLOSION = nameof(POOL_SHELL_EXPLOSION); // shell on a unit
    public const string POOL_SHELL_TERRAIN_EXPLOSION = nameof(POOL_SHELL_TERRAIN_EXPLOSION); // shell or drop on ground
    public const string POOL_SHELL_WATER_EXPLOSION = nameof(POOL_SHELL_WATER_EXPLOSION); // shell or drop on water
    public const string POOL_SHELL_SKY_EXPLOSION = nameof(POOL_SHELL_SKY_EXPLOSION); // air burst
    public const string POOL_SHELL_MUZZLE_FLASH = nameof(POOL_SHELL_MUZZLE_FLASH); // muzzle flash
    public const string POOL_STORY_EXTRA = nameof(POOL_STORY_EXTRA); // torpedo bodies
    public const string POOL_UNUSED_69 = nameof(POOL_UNUSED_69); // not used: meant for torpedoes of AI units in multiplayer battles, which have none
    public const string POOL_SUPPLIES = nameof(POOL_SUPPLIES); // material drops
    public const string POOL_STORY5_EXTRA = nameof(POOL_STORY5_EXTRA); // flash bombs
}
