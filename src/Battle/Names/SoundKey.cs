/*
 * Names the sounds of the battle by strings equal to the constants' own identifiers. Because
 * nameof supplies the text, no two keys here can be equal, but renaming a constant also changes
 * the text that the configuration is searched for. Code that wants a sound sends its key in a
 * message, as the cannon does by telling Heard with CannonOverheat, so it needs no reference to
 * whatever plays it. The class holds no state and asks for no order of calls.
 */
namespace Saltwing.Battle;

/// <summary>Keys of the audio configuration. A key without a clip plays nothing.</summary>
public static class SoundKey
{
    /// <summary>
    /// As a compile-time constant the value is copied into each assembly that uses it. After a
    /// rename those assemblies must be rebuilt too, or they keep sending the old text.
    /// </summary>
    public const string MusicLobby = nameof(MusicLobby);

    public const string MusicBattle = nameof(MusicBattle);

    public const string EnginePlayer = nameof(EnginePlayer);

    public const string EnginePlayerWhine = nameof(EnginePlayerWhine);
    public const string EnginePlayerBurner = nameof(EnginePlayerBurner);
    public const string EnginePlayerWind = nameof(EnginePlayerWind);

    public const string EngineUnit = nameof(EngineUnit);

    public const string CannonLoop = nameof(CannonLoop);

    public const string CannonTail = nameof(CannonTail);
    public const string CannonTailShort = nameof(CannonTailShort);

    /// <summary>
    /// Told when the heat reaches the limit, and again when the trigger is pressed anew while the
    /// cannon is still blocked. Holding the trigger does not repeat it, because only the change
    /// from released to pressed counts there.
    /// </summary>
    public const string CannonOverheat = nameof(CannonOverheat);

    public const string LowEnergy = nameof(LowEnergy);

    /// <summary>
    /// Has the same text as PlayerRig.SonicBoom, which names a node. Both are plain strings, so the
    /// compiler does not notice if one is used for the other.
    /// </summary>
    public const string SonicBoom = nameof(SonicBoom);

    public const string MissileWarning = nameof(MissileWarning);

    public const string TargetLocked = nameof(TargetLocked);

    /// <summary>
    /// The spellings of these eight keys are the key texts themselves, so tidying one up here means
    /// changing the configuration as well.
    /// </summary>
    public const string ManoeuvreLR = nameof(ManoeuvreLR);
    public const string ManoeuvreUp = nameof(ManoeuvreUp);
    public const string ManoeuvreImmel = nameof(ManoeuvreImmel);
    public const string ManoeuvreSanke = nameof(ManoeuvreSanke);
    public const string ManoeuvreBF = nameof(ManoeuvreBF);
    public const string ManoeuvreHiYoYo = nameof(ManoeuvreHiYoYo);
    public const string ManoeuvreEarlyTurn = nameof(ManoeuvreEarlyTurn);
    public const string ManoeuvreObarrel = nameof(ManoeuvreObarrel);

    public const string MissileLaunchOwn = nameof(MissileLaunchOwn);
    public const string MissileLaunch = nameof(MissileLaunch);
    public const string MissileFlyBy = nameof(MissileFlyBy);
    public const string LaunchFirework = nameof(LaunchFirework);
    public const string LaunchStone = nameof(LaunchStone);

    public const string TorpedoLaunch = nameof(TorpedoLaunch);

    public const string RocketLaunch = nameof(RocketLaunch);
    public const string Flare = nameof(Flare);
    public const string Jamming = nameof(Jamming);

    public const string Cloak = nameof(Cloak);
    public const string DroneLaunch = nameof(DroneLaunch);
    public const string DropTanks = nameof(DropTanks);

    public const string DropMaterial = nameof(DropMaterial);
    public const string DropFlashBomb = nameof(DropFlashBomb);

    public const string MissileExplosion = nameof(MissileExplosion);
    public const string GroundImpact = nameof(GroundImpact);
    public const string WaterSplash = nameof(WaterSplash);
    public const string ExplosionNear = nameof(ExplosionNear);
    public const string ExplosionFar = nameof(ExplosionFar);
    public const string PlayerExplosion = nameof(PlayerExplosion);

    /// <summary>
    /// Rounds have four kinds of target. The rocket keys below have a fifth, terrain, so the two
    /// sets cannot be swapped by exchanging the prefix alone.
    /// </summary>
    public const string RoundHitUnit = nameof(RoundHitUnit);
    public const string RoundHitPlayer = nameof(RoundHitPlayer);
    public const string RoundHitStronghold = nameof(RoundHitStronghold);
    public const string RoundHitScenery = nameof(RoundHitScenery);

    public const string RocketHitUnit = nameof(RocketHitUnit);
    public const string RocketHitPlayer = nameof(RocketHitPlayer);
    public const string RocketHitStronghold = nameof(RocketHitStronghold);
    public const string RocketHitTerrain = nameof(RocketHitTerrain);
    public const string RocketHitScenery = nameof(RocketHitScenery);

    public const string TorpedoSplash = nameof(TorpedoSplash);

    public const string DeathTank = nameof(DeathTank);
    public const string DeathLockedTank = nameof(DeathLockedTank);
    public const string DeathAAGun = nameof(DeathAAGun);
    public const string DeathAAMissile = nameof(DeathAAMissile);
    public const string DeathLighthouse = nameof(DeathLighthouse);
    public const string DeathWeakness = nameof(DeathWeakness);
    public const string DeathSubmarine = nameof(DeathSubmarine);

    /// <summary>
    /// Ends in Death where the keys above begin with it, so a search for that prefix does not find
    /// this one.
    /// </summary>
    public const string StrongholdWeaponDeath = nameof(StrongholdWeaponDeath);

    public const string WaveCleared = nameof(WaveCleared);

    public const string IntroCutscene = nameof(IntroCutscene);
    public const string MissionCue = nameof(MissionCue);

    /// <summary>
    /// The numbers go from 0 to 2 without a 1, so appending an arbitrary count to the word does not
    /// always give a defined key.
    /// </summary>
    public const string Streak0 = nameof(Streak0);
    public const string Streak2 = nameof(Streak2);
    public const string Streak3 = nameof(Streak3);
    public const string Streak4 = nameof(Streak4);
    public const string Streak5 = nameof(Streak5);
    public const string EndKillA = nameof(EndKillA);
    public const string EndKillB = nameof(EndKillB);

    public const string VoiceFirstHit = nameof(VoiceFirstHit);
    public const string VoiceHpLow = nameof(VoiceHpLow);
    public const string VoiceHpLoss = nameof(VoiceHpLoss);
    public const string VoiceLocked = nameof(VoiceLocked);
    public const string VoiceLockLost = nameof(VoiceLockLost);

    public const string VoiceTeam1Blue = nameof(VoiceTeam1Blue);
    public const string VoiceTeam1Red = nameof(VoiceTeam1Red);
    public const string VoiceTeam2Blue = nameof(VoiceTeam2Blue);
    public const string VoiceTeam2Red = nameof(VoiceTeam2Red);
    /// <summary>
    /// This key has no colour, while 2 and 3 each come as Blue and Red. A caller that appends the
    /// colour must leave it off for 1.
    /// </summary>
    public const string VoiceKill1 = nameof(VoiceKill1);
    public const string VoiceKill2Blue = nameof(VoiceKill2Blue);
    public const string VoiceKill2Red = nameof(VoiceKill2Red);
    public const string VoiceKill3Blue = nameof(VoiceKill3Blue);
    public const string VoiceKill3Red = nameof(VoiceKill3Red);
    public const string VoiceOwnKill = nameof(VoiceOwnKill);

    public const string VoiceMissileHit = nameof(VoiceMissileHit);

    /// <summary>
    /// Wins and losses have two numbered keys each and none without a number, so the sender has to
    /// pick one.
    /// </summary>
    public const string VoiceWin1 = nameof(VoiceWin1);
    public const string VoiceWin2 = nameof(VoiceWin2);
    public const string VoiceLose1 = nameof(VoiceLose1);
    public const string VoiceLose2 = nameof(VoiceLose2);

    public const string VoiceRoomFormed = nameof(VoiceRoomFormed);
    public const string VoiceReward = nameof(VoiceReward);
    public const string VoiceRankUp = nameof(VoiceRankUp);

    public const string VoiceMissionWin = nameof(VoiceMissionWin);
    public const string VoiceMissionClear = nameof(VoiceMissionClear);

    public const string UiSurvivalWin = nameof(UiSurvivalWin);
    public const string UiPurchase = nameof(UiPurchase);
}
