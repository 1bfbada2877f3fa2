namespace Saltwing.Battle;

/// <summary>Names of battle and screen events, posted on <see cref="Messenger"/> unless said otherwise. On the bus the text counts, not the
/// field.</summary>
public static class Constant
{
    public const string WAVE_BANNER = "MissionTipUpdate"; // string title, int
    public const string OBJECTIVE_UPDATE = "MissionInfoUpdate"; // string, int count, int max
    public const string OBJECTIVE_LIST_UPDATE = "MissionInfoListUpdate"; // list of MissionInfoData
    public const string OBJECTIVE_HIDE = "MissionClear";
    public const string FightLeftTimeUpdate = nameof(FightLeftTimeUpdate); // float seconds
    public const string FightScoreUpdate = nameof(FightScoreUpdate); // int blue, int red, int kills, int deaths, int assists
    // bool suicide, PlayerConfigure killer, PlayerConfigure victim, int streak, bool end kill, bool last attack, bool false
    public const string FightKillInfo = nameof(FightKillInfo);
    public const string BATTLE_INFO = "HitInfoUpdate"; // int banner page
    public const string OCCUPY_PROGRESS = "OccupationState"; // float percent
    public const string OCCUPY_INFO = "OccupationStateText"; // string
    public const string WAVE_TIMER = "TaskTimeUpdate"; // float seconds, −1 hides
    public const string WAVE_TIMER_ALERT = "TaskTimeBegin";
    public const string DIALOGUE_LINE = "StroyTextUpdate"; // FightStroyData, continuation task (may be none)
    public const string OnClickChipLocationItem = nameof(OnClickChipLocationItem); // ChipListItemData
    public const string OnItemInfoUpdate = nameof(OnItemInfoUpdate);
    public const string OnTurnToRenould = nameof(OnTurnToRenould);
    public const string OnUpdateGrade = nameof(OnUpdateGrade);
    public const string StrongHoldScoreChg = nameof(StrongHoldScoreChg); // int blue, int red
    public const string StrongHoldDoubleScore = nameof(StrongHoldDoubleScore); // bool on
    public const string RAIN_DAY = "RainState"; // bool on
    public const string SandStormState = nameof(SandStormState); // bool on
    public const string LIGHTING_BUGS = "LightingBugsState"; // bool inside
    public const string EnterCloudState = nameof(EnterCloudState); // bool inside
    public const string AIRFLOW_ENABLE = "PlayerPlaneAirFlowState"; // bool enabled
    public const string UNIT_HP_LOCKED = "MSG_OnLockHp"; // SceneObject
    public const string UNIT_HP_DAMAGED = "AIApplyDamage"; // UnitWrap
    public const string ETCDestroy = nameof(ETCDestroy);
    public const string SEA_UNIT_DEAD = "SeaUnitDestroy";
    public const string AIMissileFire = nameof(AIMissileFire);
    public const string AICannonFire = nameof(AICannonFire);
    public const string MSG_GainSupplies = nameof(MSG_GainSupplies); // bool building was Red
    public const string SUPPLY_AIM_ON_TARGET = "MSG_CrossHairIsHit"; // Vector3 landing point
    public const string MSG_DiscoveryLocked = nameof(MSG_DiscoveryLocked); // SceneObject unit
    public const string MSG_SubmarineCreatorUAV = nameof(MSG_SubmarineCreatorUAV); // Vector3
    public const string MSG_LaunchPadCreatorChild = nameof(MSG_LaunchPadCreatorChild);
    public const string LOCK_CAMERA = "MSG_OnSuppliesLockCamera"; // bool locked
    public const string LIGHTHOUSE_SPOTTED = "MSG_LightHouseCheck";
    public const string ARRIVAL_REACHED = "MSG_ArrivalPosition";
    public const string MSG_LoginSuc = nameof(MSG_LoginSuc);
    public const string MSG_ReLoginSuc = nameof(MSG_ReLoginSuc);
    public const string MSG_ChangeAccountSuc = nameof(MSG_ChangeAccountSuc);

    public const string MSG_UpSpeedOutOfEnergy = "UpSpeedOutOfEnergy";
    public const string MSG_HoverOutOfEnergy = "HoverOutOfEnergy";
    public const string MSG_HoverEnterInvisible = "HoverEnterInvisible";
    public const string MSG_MyMissileLocked = "MyMissileLocked";
    public const string MSG_MyMissileUnLocked = "MyMissileUnLocked";
    public const string MSG_SettingFlySAType = "SettingFlySAType"; // bool manoeuvre button
    public const string MSG_SettingJoyAccFixed = "SettingJoyAccFixed"; // bool fixed
    public const string MSG_AeroWingCloudEffect = "AeroWingCloudEffect"; // bool on
    public const string LAUNCH_SUPPLIES = "OnSuppliesBtn";
    public const string MSG_InGame_WeaponCousume = "InGame_WeaponCousume"; // WeaponType
    public const string MSG_RadarMap_Missile = "RadarMap_Missile"; // MisBehaviorWrap, PlayerType
    public const string MSG_MissileJammingBtn = "MissileJammingBtn";
    public const string MSG_MissileJamming = "MissileJamming"; // SceneObject jamming plane
    public const string MSG_MissileJammingCDPro = "MissileJammingCDPro";
    public const string MSG_InvisileMisLoseTarget = "InvisileMisLoseTarget"; // SceneObject hidden plane
    public const string BATTLE_TIP = "GameSmallInfo"; // string, float seconds
    public const string MSG_FlameTracer = "FlameTracer";
    public const string MSG_FlameTracerCDPro = "FlameTracerCDPro";
    public const string SWITCH_MISSILE_TARGET = "SwitchMissileTarget";
    public const string MSG_FightSceneLoaded = "FightSceneLoaded";
    public const string MSG_PlayerFlySoundON = "PlayerFlySoundON"; // bool on

    public const string Msg_ToMainMenu = nameof(Msg_ToMainMenu); // bool true, string
    public const string Msg_RefreshPlayerInfo = nameof(Msg_RefreshPlayerInfo);

    // These two are posted on BroadcastMsg.
    public const string Msg_RefreshMoney = nameof(Msg_RefreshMoney);
    public const string Msg_ShopChuangeType = nameof(Msg_ShopChuangeType); // ShopPart

    /// <summary>The language of all texts; a session begins in that of the desktop.</summary>
    public static Language USER_LANGUAGE
    {
        get => TableSet.Current.Language;
        set => TableSet.Current.Language = value;
    }
}
