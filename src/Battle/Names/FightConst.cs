namespace Saltwing.Battle;

/// <summary>Tags, layers and paths of battle objects.</summary>
public static partial class FightConst
{
    // Tags for the side of a unit as the local player sees it. The tag of the collider takes precedence over that of its root.
    public const string TAG_BLUE = "Blue";
    public const string TAG_RED = "Red";
    public const string TAG_YELLOW = "Yellow";
    public const string TAG_MISSILE = "Missile";
    public const string TAG_FLARE = "Flare";

    public const int LAYER_WATER = 4;
    public const int LAYER_TERRAIN = 8;
    public const int LAYER_UNIT = 10;
    public const int LAYER_16 = 16; // scenery that makes a sound when it is hit
    public const int LAYER_17 = 17; // flying objects: projectiles, flares, drops; also weather and arrival zones
    public const int LAYER_18 = 18; // not used; rounds would pass through it
    public const int LAYER_21 = 21; // scenery on which missiles burst and rounds vanish
    public const int LAYER_23 = 23; // scenery that also blocks locking
    public const int LAYER_25 = 25; // the shield of a boss

    // Followed by a model's name.
    public const string PATH_PLANE_BODY = "planes/body/";
    public const string PATH_PLANE_MODEL = "planes/model/";
    public const string PATH_MISSILE_MODEL = "missiles/";
    public const string PATH_CANNON_MODEL = "cannons/";
    public const string PATH_MENU_MODEL = "menu/"; // not used
    public const string PATH_POINT_EFFECT = "effects/point/";

    // Whole paths.
    public const string PATH_PLAYER_RIG = "planes/rig";
    public const string PATH_PLANE_EFFECT = "effects/plane";
    public const string PATH_SHIELD_EFFECT = "effects/shield";
    public const string PATH_STRONGHOLD_A = "strongholds/fort";
    public const string PATH_STRONGHOLD_B = "strongholds/depot";
    public const string PATH_STRONGHOLD_MISSILE = "strongholds/launcher";
    public const string PATH_STRONGHOLD_GUN = "strongholds/gun";

    // Name prefixes of launched objects in battles between players: for a player's objects, and for a robot's. Not used.
    public const string TORPEDO_NAME_PREFIX = "Player_";
    public const string PATH_UNUSED_114 = "Robot_";
}
