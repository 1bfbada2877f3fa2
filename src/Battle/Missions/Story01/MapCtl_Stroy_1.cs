namespace Saltwing.Battle;

/// <summary>The first mission: a patrol, a fight beside wingmen, and their leader.</summary>
public sealed class MapCtl_Stroy_1 : StoryMission
{
    const int SecondWaveId = 10102, ThirdWaveId = 10103;

    bool firstLockPending = true;

    /// <summary>True once the player has answered the greeting of the wingmen.</summary>
    bool hasGreeted;

    protected override void OnStarted()
    {
        this.Listen(Constant.MSG_MyMissileLocked, OnCue);
        base.OnStarted();
    }

    protected override void SpawnPlayer() => SpawnPlayerInArea();

    protected override void PlaceUnitFixed(Configs.MapStroyCombatData row, int index, UnitCreateInfo order) => PlaceBeforePlayer(row, index, order);

    /// <summary>Plays a sound when the player locks on a target for the first time.</summary>
    void OnCue()
    {
        if (firstLockPending)
            Messenger.Tell(new Heard(SoundKey.MissionCue));
        firstLockPending = false;
    }

    /// <summary>Damage of the wingmen's rounds and missiles. It is low, so that the enemies are left to the player.</summary>
    const float WingmanRound = 0.2f, WingmanMissile = 1.5f;

    /// <summary>Seconds after which the wingmen have said that they are beside the player, also if they had to wait for another line.</summary>
    const float HeardAfter = 12f;

    protected override IEnumerator<Wait> WaveBegin(IEnumerator<Wait> routine)
    {
        if (currentWave == ThirdWaveId)
            ClearFriendlyUnits();
        yield return 2f;
        Announce();
        if (currentWave == FirstWaveId)
            PlayMissionVoice("m1-briefing");
        yield return 3f;
        yield return Wait.For(routine);
    }

    protected override IEnumerator<Wait> Routine(int wave) => wave switch
    {
        SecondWaveId => SecondWave(),
        ThirdWaveId => ThirdWave(),
        _ => OpeningWave(),
    };

    IEnumerator<Wait> OpeningWave()
    {
        yield return Wait.For(FirstWave());
        PlayMissionVoice("m1-wave1");
    }

    IEnumerator<Wait> SecondWave()
    {
        yield return Wait.For(FirstWave());
        this.Listen(FightConst.UNIT_DEAD_CAMP, OnSecondWaveEnemyDead);
        PlayMissionVoice("m1-wave2-1");
        yield return 6f;
        PlayMissionVoice("m1-wave2-2");
        yield return 4f;
        PlayMissionVoice("m1-wave2-3");
        hasGreeted = true;
    }

    IEnumerator<Wait> SecondWaveAIDestoryCor()
    {
        yield return 1f;
        PlayMissionVoice("m1-first-kill-1");
        yield return 3f;
        yield return Wait.Until(() => hasGreeted);
        PlayMissionVoice("m1-first-kill-2");
    }

    IEnumerator<Wait> ThirdWave()
    {
        yield return Wait.For(FirstWave());
        PlayMissionVoice("m1-wave3-1");
        yield return 7f;
        PlayMissionVoice("m1-wave3-2");
        yield return 6f;
        PlayMissionVoice("m1-wave3-3");
    }

    protected override void OnJoined(SceneObject unit, Configs.MapStroyCombatData row)
    {
        base.OnJoined(unit, row);
        if ((Camps)row.camp == Camps.Blue && unit.Get<AIPlaneBehaviour>() is { } wingman)
        {
            wingman.cannonProperty.baseDamage = WingmanRound;
            wingman.missilePropertyToAir.baseDamage = WingmanMissile;
            Run(FlyBeside(unit, HeardAfter));
        }
    }

    static void ClearFriendlyUnits()
    {
        List<UnitWrap> friends = FightUnitsInfo.Instance.friendUnitMangerList;
        for (int i = friends.Count - 1; i >= 0; i--)
        {
            if (friends[i].unitAction.unitType != UnitType.PlayerPlane)
                friends[i].Clear();
        }
    }

    /// <summary>Plays the wingmen's comment on the first enemy that is shot down.</summary>
    void OnSecondWaveEnemyDead(bool wasRed)
    {
        if (!wasRed)
            return;
        StopSecondWaveListening();
        Run(SecondWaveAIDestoryCor());
    }

    void StopSecondWaveListening() => Messenger.RemoveEventListener(FightConst.UNIT_DEAD_CAMP, OnSecondWaveEnemyDead);

    // there is no dialogue between these waves, and the mission ends with the last enemy

    protected override IEnumerator<Wait> PlayEndWaveStroy() => GoOnAtOnce();

    protected override IEnumerator<Wait> PlayMissionComleted()
    {
        OnMissionSuccess();
        yield break;
    }
}
