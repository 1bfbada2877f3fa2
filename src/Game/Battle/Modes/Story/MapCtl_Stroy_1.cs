namespace Saltwing.Game;

/// <summary>The first mission: a film that opens it, a patrol, a fight beside wingmen, and their leader.</summary>
public sealed partial class MapCtl_Stroy_1 : MapModeBasicCtl
{
    const int FirstWaveId = 10101, SecondWaveId = 10102, ThirdWaveId = 10103;

    /// <summary>What the settings remember of a mission that was won.</summary>
    const int Won = 2;

    Dictionary<int, Configs.MapStroyData> waves = [];
    SceneObject waveAnchor = null!, battleMiddle = null!;
    Routine? waveRoutine;
    int waveKills, allKills;

    /// <summary>Somebody of the second wave has to fall before the wingmen comment on it.</summary>
    bool secondWaveUntouched;

    bool firstLockPending = true;

    int currentWave;

    /// <summary>Where the last enemy was hit.</summary>
    Vector3 lastFallen;

    Configs.MapStroyData Wave => waves[currentWave];

    protected override void OnStarted()
    {
        BasicGameProxy.Instance.SendLogEvent(LogType.Stroy, Digits.Of(PreFightInfo.inst.GameStageID));
        StatisticsTools.SendEvent("Mission", Digits.Of(PreFightInfo.inst.MissionIndex));
        waveAnchor = new SceneObject("Wave anchor");
        battleMiddle = new SceneObject("Middle of the battle");
        this.Listen<SceneObject>(FightConst.UNIT_DEAD_OBJECT, CountWaveKill);
        this.Listen<bool>(FightConst.UNIT_DEAD_CAMP, CheckWaveDone);
        this.Listen(FightConst.PLAYER_DEAD, OnPlayerDead);
        this.Listen(Constant.MSG_MyMissileLocked, OnCue);
        this.Listen(FightConst.MISSION_FAIL_REQUEST, OnMissionFail);
        InitMode();
    }

    public override void InitMode()
    {
        PrepareFilms();
        SetFreighterOnFire();
        FightMgr.Inst!.playEnterVideo = true;
        base.InitMode();
        LoadMissionData();
        SpawnPlayer();
        Messenger.BroadcastEvent(Constant.MSG_PlayerFlySoundON, false);
        Run(PlayEnterVideo());
    }

    protected override void LoadMissionData()
    {
        waves = MapStroyMgr.GetInst().GetMissionWaves(PreFightInfo.inst.MissionIndex);
        currentWave = FirstWaveId;
    }

    protected override void SpawnPlayer()
    {
        GenPosMgr places = GenPosMgr.GetInst();
        SpawnPlayerAt(places.GetPlayerSpawnPos(gameMode, terrain), places.GetPlayerSpawnRot(gameMode, terrain));
    }

    /// <summary>As the player sees it: right, up, ahead. Enemies come toward the player, friends fly along.</summary>
    protected override void PlaceUnitFixed(Configs.MapStroyCombatData row, int index, UnitCreateInfo order)
    {
        order.position = waveAnchor.ToWorld(new Vector3(row.posX[index], row.posY[index], row.posZ[index]));
        order.rotation = (Camps)row.camp == Camps.Blue ? waveAnchor.Rotation : Space.Look(waveAnchor.Position - order.position);
    }

    protected override void OnMissionSuccess()
    {
        if (!isRunning)
            return;
        StatisticsTools.SendOnce(SettingsKeys.MissionFirstWin + PreFightInfo.inst.MissionIndex);
        World.Settings.Set(SettingsKeys.MissionProgress + PreFightInfo.inst.MissionIndex, Won);
        base.OnMissionSuccess();
        GameVoiceCtrl.inst.PlayNormalVoice(SoundKey.VoiceMissionWin);
        Messenger.BroadcastEvent(FightConst.BATTLE_OVER);
        if (playerObject.Exists())
        {
            HidePage(true);
            Object.Add(new VictoryFilm(lastFallen, playerObject));
        }
        Run(ShowClearPage());
    }

    protected override void OnMissionFail()
    {
        if (!isRunning)
            return;
        StatisticsTools.SendOnce(SettingsKeys.MissionFirstLoss + PreFightInfo.inst.MissionIndex);
        base.OnMissionFail();
        Messenger.BroadcastEvent(FightConst.BATTLE_OVER);
        HidePage(true);
        UIWindowManager.Instance.OpenWindow<FighterMissionFailWindow>().SetData();
    }

    /// <summary>After the victory a lost plane loses nothing more.</summary>
    void OnPlayerDead()
    {
        if (isRunning)
            Run(Revive());
    }

    /// <summary>The first target that is ever locked gets a signal of its own.</summary>
    void OnCue()
    {
        if (firstLockPending)
            ASHelper.PlaySound(SoundKey.MissionCue);
        firstLockPending = false;
    }

    static void HidePage(bool hide)
    {
        if (FightMainPageLogic.Exist)
            FightMainPageLogic.inst.Hide(hide);
    }

    IEnumerator<Wait> ShowClearPage()
    {
        yield return Wait.Real(4.8f);
        GameVoiceCtrl.inst.PlayNormalVoice(SoundKey.VoiceMissionClear);
        yield return Wait.Real(2f);
        HidePage(true);
        TimeEx.PauseGame();
        UIWindowManager.Instance.OpenWindow<FighterMissionClearWindow>().SetData(allKills);
    }
}
