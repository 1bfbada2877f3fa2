namespace Saltwing.Battle;

/// <summary>The names that a battle shares. Here: what happens in it, posted on <see cref="Messenger"/> with the
/// arguments that stand behind each name.</summary>
public static partial class FightConst
{
    public const string PLAYER_CREATED = nameof(PLAYER_CREATED); // SceneObject plane
    public const string PLAYER_DEAD = nameof(PLAYER_DEAD);
    public const string PLAYER_PLANE_TYPE = nameof(PLAYER_PLANE_TYPE); // PlaneType
    public const string PLAYER_HP = nameof(PLAYER_HP); // float share 0..1, float HP, float max
    public const string PLAYER_SHIELD = nameof(PLAYER_SHIELD); // float share
    public const string PLAYER_ENERGY = nameof(PLAYER_ENERGY); // float energy, float max, float share
    public const string PLAYER_CANNON_HIT = nameof(PLAYER_CANNON_HIT);
    public const string PLAYER_WEAPON_FIRED = nameof(PLAYER_WEAPON_FIRED);
    public const string UNIT_ADDED = nameof(UNIT_ADDED); // UnitWrap, PlayerType
    public const string UNIT_DEAD_OBJECT = nameof(UNIT_DEAD_OBJECT); // SceneObject
    public const string UNIT_DEAD = nameof(UNIT_DEAD); // UnitWrap
    public const string UNIT_DEAD_CAMP = nameof(UNIT_DEAD_CAMP); // bool unit was Red
    public const string UNIT_INVISIBLE_CHANGED = nameof(UNIT_INVISIBLE_CHANGED); // SceneObject plane, bool invisible
    public const string SPEED_UP = nameof(SPEED_UP); // bool pressed
    public const string SPEED_DOWN = nameof(SPEED_DOWN); // bool pressed
    public const string HOVER = nameof(HOVER); // bool on
    public const string SPEED_UP_STEP = nameof(SPEED_UP_STEP);
    public const string SPEED_DOWN_STEP = nameof(SPEED_DOWN_STEP);
    public const string SPEED_NORMAL_STEP = nameof(SPEED_NORMAL_STEP);
    public const string CANNON_FIRE = nameof(CANNON_FIRE); // bool held
    public const string CANNON_HEAT = nameof(CANNON_HEAT); // float 0..1
    public const string MISSILE_FIRE = nameof(MISSILE_FIRE);
    public const string MISSILE_SWITCH_NORMAL = nameof(MISSILE_SWITCH_NORMAL);
    public const string SPECIAL_WEAPON_SWITCH = nameof(SPECIAL_WEAPON_SWITCH); // int special id
    public const string MISSILE_RELOAD_START = nameof(MISSILE_RELOAD_START); // int ready, float seconds
    public const string MISSILE_RELOADED = nameof(MISSILE_RELOADED); // int ready
    public const string MISSILE_CAPACITY = nameof(MISSILE_CAPACITY); // int count
    public const string MISSILES_MOUNTED = nameof(MISSILES_MOUNTED);
    public const string FLASH_BOMB_CD = nameof(FLASH_BOMB_CD); // float share left
    public const string ROCKET_AIM_PARAMS = nameof(ROCKET_AIM_PARAMS); // float range, float shell size
    public const string ROCKET_AIM_MODE = nameof(ROCKET_AIM_MODE); // bool on
    public const string LOCK_TARGET_REMOVED = nameof(LOCK_TARGET_REMOVED); // MisLockTgtBehaviour
    public const string MISSILE_INCOMING = nameof(MISSILE_INCOMING); // MisIncomingWarning (squared distance)
    public const string HANGAR_PLANE_SELECTED = nameof(HANGAR_PLANE_SELECTED); // string plane id, string special weapon id, bool shown
    public const string MANOEUVRE_REQUEST = nameof(MANOEUVRE_REQUEST); // SAType
    public const string SA_FORCE_SLOW = nameof(SA_FORCE_SLOW); // bool hold
    public const string SA_AIRFLOW_DETACH = nameof(SA_AIRFLOW_DETACH); // bool detach, SceneObject plane root
    public const string SA_LAST_STEP = nameof(SA_LAST_STEP); // SAType, float seconds
    public const string SA_FINISHED = nameof(SA_FINISHED);
    public const string CAM_SHAKE = nameof(CAM_SHAKE); // CamShakeEffect
    public const string CAM_SHAKE_END = nameof(CAM_SHAKE_END); // CamShakeEffect
    public const string PAUSE_CHANGED = nameof(PAUSE_CHANGED); // bool paused
    public const string MISSION_FAIL_REQUEST = nameof(MISSION_FAIL_REQUEST);
    public const string BATTLE_OVER = nameof(BATTLE_OVER);
    public const string ROOM_MASTER_CHANGED = nameof(ROOM_MASTER_CHANGED); // bool local client is master
}
