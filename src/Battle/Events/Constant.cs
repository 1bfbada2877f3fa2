namespace Saltwing.Battle;

/// <summary>Names of battle and screen events, posted on <see cref="Messenger"/> unless said otherwise.</summary>
public static class Constant
{
    public const string MissionTipUpdate = nameof(MissionTipUpdate); // string title, int
    public const string MissionInfoUpdate = nameof(MissionInfoUpdate); // string, int count, int max
    public const string MissionInfoListUpdate = nameof(MissionInfoListUpdate); // list of MissionInfoData
    public const string MissionClear = nameof(MissionClear);
    public const string FightLeftTimeUpdate = nameof(FightLeftTimeUpdate); // float seconds
    public const string FightScoreUpdate = nameof(FightScoreUpdate); // int blue, int red, int kills, int deaths, int assists
    public const string FightKillInfo = nameof(FightKillInfo); // bool suicide, PlayerConfigure killer, PlayerConfigure victim, int streak, bool end kill, bool last attack, bool false
    public const string HitInfoUpdate = nameof(HitInfoUpdate); // int banner page
    public const string OccupationState = nameof(OccupationState); // float percent
    public const string OccupationStateText = nameof(OccupationStateText); // string
    public const string TaskTimeUpdate = nameof(TaskTimeUpdate); // float seconds, −1 hides
    public const string TaskTimeBegin = nameof(TaskTimeBegin);
    public const string StroyTextUpdate = nameof(StroyTextUpdate); // FightStroyData, continuation task (may be none)
    public const string OnClickChipLocationItem = nameof(OnClickChipLocationItem); // ChipListItemData
    public const string OnItemInfoUpdate = nameof(OnItemInfoUpdate);
    public const string OnTurnToRenould = nameof(OnTurnToRenould);
    public const string OnUpdateGrade = nameof(OnUpdateGrade);
    public const string StrongHoldScoreChg = nameof(StrongHoldScoreChg); // int blue, int red
    public const string StrongHoldDoubleScore = nameof(StrongHoldDoubleScore); // bool on
    public const string RainState = nameof(RainState); // bool on
    public const string SandStormState = nameof(SandStormState); // bool on
    public const string LightingBugsState = nameof(LightingBugsState); // bool inside
    public const string EnterCloudState = nameof(EnterCloudState); // bool inside
    public const string PlayerPlaneAirFlowState = nameof(PlayerPlaneAirFlowState); // bool enabled
    public const string MSG_OnLockHp = nameof(MSG_OnLockHp); // SceneObject
    public const string AIApplyDamage = nameof(AIApplyDamage); // UnitWrap
    public const string ETCDestroy = nameof(ETCDestroy);
    public const string SeaUnitDestroy = nameof(SeaUnitDestroy);
    public const string AIMissileFire = nameof(AIMissileFire);
    public const string AICannonFire = nameof(AICannonFire);
    public const string MSG_GainSupplies = nameof(MSG_GainSupplies); // bool building was Red
    public const string MSG_CrossHairIsHit = nameof(MSG_CrossHairIsHit); // Vector3 landing point
    public const string MSG_DiscoveryLocked = nameof(MSG_DiscoveryLocked); // SceneObject unit
    public const string MSG_SubmarineCreatorUAV = nameof(MSG_SubmarineCreatorUAV); // Vector3
    public const string MSG_LaunchPadCreatorChild = nameof(MSG_LaunchPadCreatorChild);
    public const string MSG_OnSuppliesLockCamera = nameof(MSG_OnSuppliesLockCamera); // bool locked
    public const string MSG_LightHouseCheck = nameof(MSG_LightHouseCheck);
    public const string MSG_ArrivalPosition = nameof(MSG_ArrivalPosition);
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
    public const string MSG_OnSuppliesBtn = "OnSuppliesBtn";
    public const string MSG_InGame_WeaponCousume = "InGame_WeaponCousume"; // WeaponType
    public const string MSG_RadarMap_Missile = "RadarMap_Missile"; // MisBehaviorWrap, PlayerType
    public const string MSG_MissileJammingBtn = "MissileJammingBtn";
    public const string MSG_MissileJamming = "MissileJamming"; // SceneObject jamming plane
    public const string MSG_MissileJammingCDPro = "MissileJammingCDPro";
    public const string MSG_InvisileMisLoseTarget = "InvisileMisLoseTarget"; // SceneObject hidden plane
    public const string MSG_GameSmallInfo = "GameSmallInfo"; // string, float seconds
    public const string MSG_FlameTracer = "FlameTracer";
    public const string MSG_FlameTracerCDPro = "FlameTracerCDPro";
    public const string MSG_SwitchMissileTarget = "SwitchMissileTarget";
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
