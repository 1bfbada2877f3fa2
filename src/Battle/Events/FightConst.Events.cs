/*
 * Declares typed names for general battle events, from the player's state and controls to
 * manoeuvres, camera and the end of the battle. Each text here is the field's own name through
 * nameof, so a rename changes the key for posters and listeners together as long as they use the
 * field. The texts share one table with those of Constant and with events identified by their
 * type, whose text is the type name. A new name must therefore not repeat a text from there with
 * other arguments, or the listener types clash.
 */
namespace Saltwing.Battle;

/// <summary>Shared constants of a battle. This file has the general events, posted on <see cref="Messenger"/>. Events about units, weapons and
/// mission goals are declared in the folders of those.</summary>
public static partial class FightConst
{
    public static readonly Event<SceneObject> PLAYER_CREATED = new(nameof(PLAYER_CREATED));
    public static readonly Event PLAYER_DEAD = new(nameof(PLAYER_DEAD));
    public static readonly Event<PlaneType> PLAYER_PLANE_TYPE = new(nameof(PLAYER_PLANE_TYPE));
    /// <summary>
    /// The share comes first: 300 of 1200 HP is posted as (0.25, 300, 1200).
    /// </summary>
    public static readonly Event<float, float, float> PLAYER_HP = new(nameof(PLAYER_HP)); // share 0..1, HP, max
    public static readonly Event<float> PLAYER_SHIELD = new(nameof(PLAYER_SHIELD)); // share
    /// <summary>
    /// Here the share comes last, unlike PLAYER_HP: 30 of 120 is posted as (30, 120, 0.25). All
    /// three are float, so mixing up the two orders compiles.
    /// </summary>
    public static readonly Event<float, float, float> PLAYER_ENERGY = new(nameof(PLAYER_ENERGY)); // energy, max, share
    public static readonly Event PLAYER_CANNON_HIT = new(nameof(PLAYER_CANNON_HIT));
    public static readonly Event PLAYER_WEAPON_FIRED = new(nameof(PLAYER_WEAPON_FIRED));
    public static readonly Event<SceneObject> UNIT_DEAD_OBJECT = new(nameof(UNIT_DEAD_OBJECT));
    /// <summary>
    /// Carries only the camp of the dead unit. A listener that needs the unit itself has to use
    /// UNIT_DEAD_OBJECT, which is a separate event with its own listeners.
    /// </summary>
    public static readonly Event<bool> UNIT_DEAD_CAMP = new(nameof(UNIT_DEAD_CAMP)); // unit was Red
    public static readonly Event<SceneObject, bool> UNIT_INVISIBLE_CHANGED = new(nameof(UNIT_INVISIBLE_CHANGED)); // plane, invisible
    public static readonly Event<bool> SPEED_UP = new(nameof(SPEED_UP));
    public static readonly Event<bool> SPEED_DOWN = new(nameof(SPEED_DOWN));
    public static readonly Event<bool> HOVER = new(nameof(HOVER));
    public static readonly Event SPEED_UP_STEP = new(nameof(SPEED_UP_STEP));
    public static readonly Event SPEED_DOWN_STEP = new(nameof(SPEED_DOWN_STEP));
    public static readonly Event SPEED_NORMAL_STEP = new(nameof(SPEED_NORMAL_STEP));
    public static readonly Event<bool> CANNON_FIRE = new(nameof(CANNON_FIRE));
    /// <summary>
    /// A share and not a percentage, so a bar can use it directly as its fill.
    /// </summary>
    public static readonly Event<float> CANNON_HEAT = new(nameof(CANNON_HEAT)); // 0..1
    public static readonly Event MISSILE_FIRE = new(nameof(MISSILE_FIRE));
    public static readonly Event MISSILE_SWITCH_NORMAL = new(nameof(MISSILE_SWITCH_NORMAL));
    public static readonly Event<int> SPECIAL_WEAPON_SWITCH = new(nameof(SPECIAL_WEAPON_SWITCH)); // special id
    /// <summary>
    /// The int comes before the duration. Passing a whole number of seconds first would compile,
    /// because int converts to float.
    /// </summary>
    public static readonly Event<int, float> MISSILE_RELOAD_START = new(nameof(MISSILE_RELOAD_START)); // ready, seconds
    public static readonly Event<int> MISSILE_RELOADED = new(nameof(MISSILE_RELOADED)); // ready
    public static readonly Event<int> MISSILE_CAPACITY = new(nameof(MISSILE_CAPACITY)); // count
    public static readonly Event MISSILES_MOUNTED = new(nameof(MISSILES_MOUNTED));
    /// <summary>
    /// Counts down: with 3 of 12 seconds still to wait the value is 0.25, and 0 means that no
    /// waiting time is left.
    /// </summary>
    public static readonly Event<float> FLASH_BOMB_CD = new(nameof(FLASH_BOMB_CD)); // share left
    public static readonly Event<float, float> ROCKET_AIM_PARAMS = new(nameof(ROCKET_AIM_PARAMS)); // range, shell size
    public static readonly Event<bool> ROCKET_AIM_MODE = new(nameof(ROCKET_AIM_MODE));
    public static readonly Event<string, string, bool> HANGAR_PLANE_SELECTED = new(nameof(HANGAR_PLANE_SELECTED)); // plane id, special weapon id, shown
    public static readonly Event<SAType> MANOEUVRE_REQUEST = new(nameof(MANOEUVRE_REQUEST));
    public static readonly Event<bool> SA_FORCE_SLOW = new(nameof(SA_FORCE_SLOW));
    public static readonly Event<bool, SceneObject> SA_AIRFLOW_DETACH = new(nameof(SA_AIRFLOW_DETACH)); // detach, plane root
    /// <summary>
    /// BaseSA.NotifyLastStep posts this with the type of the running manoeuvre. The seconds are a
    /// delay from now, not a time on the clock.
    /// </summary>
    public static readonly Event<SAType, float> SA_LAST_STEP = new(nameof(SA_LAST_STEP)); // in how many seconds
    /// <summary>
    /// Does not say which manoeuvre ended; a listener that needs the type must remember it from
    /// SA_LAST_STEP.
    /// </summary>
    public static readonly Event SA_FINISHED = new(nameof(SA_FINISHED));
    public static readonly Event<CamShakeEffect> CAM_SHAKE = new(nameof(CAM_SHAKE));
    /// <summary>
    /// Has the same argument type as CAM_SHAKE, so one listener method fits both, but it must be
    /// subscribed to each name separately.
    /// </summary>
    public static readonly Event<CamShakeEffect> CAM_SHAKE_END = new(nameof(CAM_SHAKE_END));
    public static readonly Event<bool> PAUSE_CHANGED = new(nameof(PAUSE_CHANGED));
    public static readonly Event MISSION_FAIL_REQUEST = new(nameof(MISSION_FAIL_REQUEST)); // not sent by the game
    public static readonly Event BATTLE_OVER = new(nameof(BATTLE_OVER));
    /// <summary>
    /// False also carries news: the local client is not the master.
    /// </summary>
    public static readonly Event<bool> ROOM_MASTER_CHANGED = new(nameof(ROOM_MASTER_CHANGED)); // local client is master
}
