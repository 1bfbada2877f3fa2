namespace Saltwing.Battle;

/// <summary>The first mission: a patrol, a fight beside wingmen, and their leader.</summary>
public sealed class MapCtl_Stroy_1 : MapModeBasicCtl
{
    public static readonly MissionKind Kind = new(GameModes.Map_Ship, 1);

    const int FirstWaveId = 10101, SecondWaveId = 10102, ThirdWaveId = 10103;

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
        Fight.playEnterVideo = true;
        base.InitMode();
        Messenger.Tell(new MissionBegan(this));
        LoadMissionData();
        SpawnPlayer();
        Messenger.BroadcastEvent(Constant.MSG_PlayerFlySoundON, false);
        Run(Open());
    }

    protected override void LoadMissionData()
    {
        waves = MapStroyMgr.GetInst().GetMissionWaves(MissionIndex);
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
        base.OnMissionSuccess();
        End(won: true);
    }

    protected override void OnMissionFail()
    {
        if (!isRunning)
            return;
        base.OnMissionFail();
        End(won: false);
    }

    void End(bool won)
    {
        Messenger.BroadcastEvent(FightConst.BATTLE_OVER);
        Messenger.Tell(new MissionEnded(won, allKills, lastFallen));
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
            Messenger.Tell(new Heard(SoundKey.MissionCue));
        firstLockPending = false;
    }

    /// <summary>The film that opens the mission, if somebody wants to see one.</summary>
    IEnumerator<Wait> Open()
    {
        yield return Wait.Until(static () => Fight.isReady);
        if (Fight.Show is { } show)
            yield return Wait.For(show.Opening(this));
        Messenger.BroadcastEvent(Constant.MSG_PlayerFlySoundON, true);
        Fight.playEnterVideo = false;
        Run(FirstWave());
    }

    /// <summary>More than anybody can take: the wingmen leave the battle this way.</summary>
    const float Everything = 1e8f;

    /// <summary>The wingmen make the battle lively but leave the enemies to the player.</summary>
    const float WingmanRound = 0.2f, WingmanMissile = 1.5f;

    IEnumerator<Wait> FirstWave()
    {
        yield return 2f;
        Announce();
        Say("m1-briefing");
        yield return 3f;
        yield return Wait.Until(() => playerObject.Exists());
        SpawnWave();
        Say("m1-wave1");
    }

    IEnumerator<Wait> SecondWave()
    {
        yield return 2f;
        Announce();
        yield return 3f;
        yield return Wait.Until(() => playerObject.Exists());
        SpawnWave();
        secondWaveUntouched = true;
        Say("m1-wave2-1");
        yield return 6f;
        Say("m1-wave2-2");
        yield return 4f;
        Say("m1-wave2-3");
    }

    IEnumerator<Wait> SecondWaveAIDestoryCor()
    {
        yield return 1f;
        Say("m1-first-kill-1");
        yield return 3f;
        Say("m1-first-kill-2");
    }

    IEnumerator<Wait> ThirdWave()
    {
        ClearFriendlyUnits();
        yield return 2f;
        Announce();
        yield return 3f;
        yield return Wait.Until(() => playerObject.Exists());
        SpawnWave();
        Say("m1-wave3-1");
        yield return 7f;
        Say("m1-wave3-2");
        yield return 6f;
        Say("m1-wave3-3");
    }

    void Announce()
    {
        Messenger.BroadcastEvent(Constant.MissionTipUpdate, Wave.bannerTitle, currentWave);
        Messenger.BroadcastEvent(Constant.MissionInfoUpdate, Wave.objectiveText, waveKills, Wave.shownMax);
    }

    void SpawnWave()
    {
        waveAnchor.SetPose(playerObject!.Position, Space.Euler(0f, playerObject.LocalEulerAngles.Y, 0f));
        foreach (int id in Wave.spawnCombatIds)
        {
            Configs.MapStroyCombatData row = MapStroyCombatMgr.GetInst().GetById(id);
            for (int i = 0; i < row.unitCount; i++)
            {
                SceneObject? unit = SpawnCombatUnit(row, i);
                if ((Camps)row.camp == Camps.Red)
                    KeepNear(unit);
                if (row.mainTarget == 1 && unit is not null)
                    Introduce(unit);
                if ((Camps)row.camp == Camps.Blue && unit?.Get<AIPlaneBehaviour>() is { } wingman)
                {
                    wingman.cannonProperty.baseDamage = WingmanRound;
                    wingman.missilePropertyToAir.baseDamage = WingmanMissile;
                }
            }
        }
        Messenger.Tell(new WaveBegan(currentWave));
    }

    /// <summary>The leader has a name, a star and a red line behind him: the player knows whom he is after.</summary>
    static void Introduce(SceneObject leader)
    {
        if (leader.Get<AIPlaneBehaviour>() is not { } plane)
            return;
        (plane.unitAlias, plane.isGoal) = (I18n.Translate("mission1/leader"), true);
        plane.Tell();
    }

    void ClearFriendlyUnits()
    {
        List<UnitWrap> friends = FightUnitsInfo.inst.friendUnitMangerList;
        for (int i = friends.Count - 1; i >= 0; i--)
        {
            if (friends[i].unitAction.unitType != UnitType.PlayerPlane)
                friends[i].Damage("", Everything, DamageSource.Clear, false);
        }
    }

    void CountWaveKill(SceneObject dead)
    {
        UnitBehaviour unit = dead.Get<UnitWrap>()!.unitAction;
        if (unit.camp == Camps.Blue || unit.specificType != UnitSpecificType.Planes)
            return;
        waveKills++;
        allKills++;
        lastFallen = dead.Position;
        Messenger.BroadcastEvent(Constant.MissionInfoUpdate, Wave.objectiveText, waveKills, Wave.shownMax);
    }

    void CheckWaveDone(bool wasRed)
    {
        if (!wasRed || !isRunning)
            return;
        if (currentWave == SecondWaveId && secondWaveUntouched)
        {
            secondWaveUntouched = false;
            Run(SecondWaveAIDestoryCor());
        }
        if (waveKills < Wave.killTarget)
            return;
        if (Wave.nextWaveId == 0)
        {
            OnMissionSuccess();
            return;
        }
        Messenger.Tell(new Heard(SoundKey.WaveCleared));
        waveRoutine?.Stop();
        waveKills = 0;
        currentWave = Wave.nextWaveId;
        waveRoutine = Run(currentWave == ThirdWaveId ? ThirdWave() : SecondWave());
    }

    static void Say(string line) => Messenger.Tell(new Said(line));

    // ---- the battle goes where the player flies: enemies who drift away come back, and nobody lures him out of the area ----

    /// <summary>How far from the middle enemies fight: to all sides, and in height above the sea.</summary>
    static readonly Vector3 fence = new(2500f, 2500f, 0f);

    /// <summary>The middle stays so far inside the area that a chase has room to end.</summary>
    const float Margin = 4000f;

    protected override void OnUpdate()
    {
        if (!playerObject.Exists())
            return;
        Vector3 centre = TerrainFlyRange.centerPoint, place = playerObject.Position;
        Vector2 half = TerrainFlyRange.horizLimit - new Vector2(Margin);
        battleMiddle.Position = new Vector3(
            Math.Clamp(place.X, centre.X - half.X, centre.X + half.X), place.Y, Math.Clamp(place.Z, centre.Z - half.Y, centre.Z + half.Y));
    }

    void KeepNear(SceneObject? enemy) => enemy?.Get<PlaneAICtrl>()?.SetRangeToTarget(battleMiddle, fence, 0f);
}
