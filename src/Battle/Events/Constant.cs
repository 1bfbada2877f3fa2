/*
 * Declares typed names for the battle bus, so that the compiler checks the arguments of posts and
 * listeners. Messenger uses only the text of a field as key into the listener table of the current
 * session; the fields themselves hold no listeners. All listeners of one text must have the same
 * delegate type, otherwise adding one throws ListenerException and posting throws
 * BroadcastException. Some texts are literals that differ from the field name, others come from
 * nameof and change when the field is renamed. The language property is no event and passes
 * through to the current TableSet.
 */
namespace Saltwing.Battle;

/// <summary>Battle and screen events, posted on <see cref="Messenger"/> unless stated otherwise. The bus identifies an event by its text, not by its
/// field.</summary>
public static partial class Constant
{
    public static readonly Event<string, int> WAVE_BANNER = new("MissionTipUpdate"); // title, wave
    /// <summary>
    /// Done and total are both int, so swapping them still compiles. Three of five goals are posted
    /// as (objective, 3, 5).
    /// </summary>
    public static readonly Event<string, int, int> OBJECTIVE_UPDATE = new("MissionInfoUpdate"); // objective, done, total
    public static readonly Event OBJECTIVE_HIDE = new("MissionClear"); // not sent by the game
    public static readonly Event<float> FightLeftTimeUpdate = new(nameof(FightLeftTimeUpdate)); // seconds
    /// <summary>
    /// Five values of the same type are told apart by position alone, so a poster and its listeners
    /// must keep this order.
    /// </summary>
    public static readonly Event<int, int, int, int, int> FightScoreUpdate = new(nameof(FightScoreUpdate)); // blue, red, kills, deaths, assists
    public static readonly Event<int> BATTLE_INFO = new("HitInfoUpdate"); // banner page
    /// <summary>
    /// Half occupied is 50 here, not 0.5 as in the events that carry a share.
    /// </summary>
    public static readonly Event<float> OCCUPY_PROGRESS = new("OccupationState"); // percent
    public static readonly Event<string> OCCUPY_INFO = new("OccupationStateText");
    /// <summary>
    /// A listener must test for −1 before it formats the value as a time.
    /// </summary>
    public static readonly Event<float> WAVE_TIMER = new("TaskTimeUpdate"); // seconds, −1 hides
    public static readonly Event WAVE_TIMER_ALERT = new("TaskTimeBegin");
    /// <summary>
    /// The routine may be null. An enumerator keeps its own position, so two listeners that both
    /// step it would each miss part of it.
    /// </summary>
    public static readonly Event<Configs.FightStroyData, IEnumerator<Wait>?> DIALOGUE_LINE = new("StroyTextUpdate"); // line, and the routine after it
    /// <summary>
    /// Blue comes before red, as in FightScoreUpdate; both are int, so the compiler does not notice
    /// a swap.
    /// </summary>
    public static readonly Event<int, int> StrongHoldScoreChg = new(nameof(StrongHoldScoreChg)); // blue, red
    public static readonly Event<bool> StrongHoldDoubleScore = new(nameof(StrongHoldDoubleScore));
    public static readonly Event<bool> RAIN_DAY = new("RainState");
    public static readonly Event<bool> SandStormState = new(nameof(SandStormState));
    public static readonly Event<bool> LIGHTING_BUGS = new("LightingBugsState");
    public static readonly Event<bool> EnterCloudState = new(nameof(EnterCloudState));
    public static readonly Event<bool> AIRFLOW_ENABLE = new("PlayerPlaneAirFlowState");
    public static readonly Event<SceneObject> UNIT_HP_LOCKED = new("MSG_OnLockHp");
    public static readonly Event SEA_UNIT_DEAD = new("SeaUnitDestroy");
    public static readonly Event AIMissileFire = new(nameof(AIMissileFire));
    public static readonly Event AICannonFire = new(nameof(AICannonFire));
    /// <summary>
    /// The flag tells the camp, not success: false means that the building was not Red.
    /// </summary>
    public static readonly Event<bool> MSG_GainSupplies = new(nameof(MSG_GainSupplies)); // building was Red
    public static readonly Event<Vector3> SUPPLY_AIM_ON_TARGET = new("MSG_CrossHairIsHit"); // landing point
    public static readonly Event<SceneObject> MSG_DiscoveryLocked = new(nameof(MSG_DiscoveryLocked));
    public static readonly Event<Vector3> MSG_SubmarineCreatorUAV = new(nameof(MSG_SubmarineCreatorUAV));
    public static readonly Event<bool> LOCK_CAMERA = new("MSG_OnSuppliesLockCamera");
    public static readonly Event LIGHTHOUSE_SPOTTED = new("MSG_LightHouseCheck");
    public static readonly Event ARRIVAL_REACHED = new("MSG_ArrivalPosition");
    public static readonly Event MSG_LoginSuc = new(nameof(MSG_LoginSuc));
    public static readonly Event MSG_ReLoginSuc = new(nameof(MSG_ReLoginSuc));

    /// <summary>
    /// The text lacks the MSG_ prefix of the field. Replacing the literal with nameof would change
    /// the key, which matters to anything that uses the text directly.
    /// </summary>
    public static readonly Event MSG_UpSpeedOutOfEnergy = new("UpSpeedOutOfEnergy");
    public static readonly Event MSG_HoverOutOfEnergy = new("HoverOutOfEnergy");
    public static readonly Event MSG_HoverEnterInvisible = new("HoverEnterInvisible");
    public static readonly Event MSG_MyMissileLocked = new("MyMissileLocked");
    public static readonly Event MSG_MyMissileUnLocked = new("MyMissileUnLocked");
    public static readonly Event<bool> MSG_SettingFlySAType = new("SettingFlySAType"); // manoeuvre button
    public static readonly Event<bool> MSG_SettingJoyAccFixed = new("SettingJoyAccFixed");
    /// <summary>
    /// BaseSA.Vapour posts this with true or false, so a manoeuvre that switches the vapour on must
    /// also post the false that ends it.
    /// </summary>
    public static readonly Event<bool> MSG_AeroWingCloudEffect = new("AeroWingCloudEffect");
    public static readonly Event LAUNCH_SUPPLIES = new("OnSuppliesBtn");
    public static readonly Event<WeaponType> MSG_InGame_WeaponCousume = new("InGame_WeaponCousume");
    public static readonly Event<SceneObject> MSG_MissileJamming = new("MissileJamming"); // jamming plane
    public static readonly Event<SceneObject> MSG_InvisileMisLoseTarget = new("InvisileMisLoseTarget"); // hidden plane
    /// <summary>
    /// Tip.Show posts this with the text already translated and its values inserted, so a listener
    /// should not translate it again. Without a given time the second argument is 2 seconds.
    /// </summary>
    public static readonly Event<string, float> BATTLE_TIP = new("GameSmallInfo"); // text, seconds
    public static readonly Event SWITCH_MISSILE_TARGET = new("SwitchMissileTarget");
    public static readonly Event MSG_FightSceneLoaded = new("FightSceneLoaded");
    public static readonly Event<bool> MSG_PlayerFlySoundON = new("PlayerFlySoundON");

    public static readonly Event Msg_RefreshPlayerInfo = new(nameof(Msg_RefreshPlayerInfo));

    // The game neither sends these events nor listens to them.
    public static readonly Event OnClickChipLocationItem = new(nameof(OnClickChipLocationItem));
    public static readonly Event OnItemInfoUpdate = new(nameof(OnItemInfoUpdate));
    public static readonly Event OnTurnToRenould = new(nameof(OnTurnToRenould));
    public static readonly Event OnUpdateGrade = new(nameof(OnUpdateGrade));
    public static readonly Event ETCDestroy = new(nameof(ETCDestroy));
    public static readonly Event MSG_LaunchPadCreatorChild = new(nameof(MSG_LaunchPadCreatorChild));
    public static readonly Event MSG_ChangeAccountSuc = new(nameof(MSG_ChangeAccountSuc));
    public static readonly Event MSG_MissileJammingBtn = new("MissileJammingBtn");
    public static readonly Event MSG_MissileJammingCDPro = new("MissileJammingCDPro");
    public static readonly Event MSG_FlameTracer = new("FlameTracer");
    public static readonly Event MSG_FlameTracerCDPro = new("FlameTracerCDPro");
    /// <summary>
    /// The listener must take both a bool and a string; one that takes only the bool does not fit
    /// this event.
    /// </summary>
    public static readonly Event<bool, string> Msg_ToMainMenu = new(nameof(Msg_ToMainMenu));

    // These two are posted on BroadcastMsg.
    public const string Msg_RefreshMoney = nameof(Msg_RefreshMoney);
    /// <summary>
    /// A plain string carries no listener type, so the compiler cannot check the argument against
    /// this declaration as it does for an Event.
    /// </summary>
    public const string Msg_ShopChuangeType = nameof(Msg_ShopChuangeType); // ShopPart

    /// <summary>Language of all texts. A session starts with the language of the desktop.</summary>
    public static Language USER_LANGUAGE
    {
        // Nothing is cached here, so the result follows whatever TableSet is current at the time
        // of the call.
        get => TableSet.Current.Language;
        // Changes the current TableSet only. No event is posted from here, so code that already
        // shows a text is not told by this setter.
        set => TableSet.Current.Language = value;
    }
}
