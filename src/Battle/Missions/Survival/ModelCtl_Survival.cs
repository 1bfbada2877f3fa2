namespace Saltwing.Battle;

/// <summary>Sent when a survival wave begins.</summary>
/// <param name="Gold">gold earned in the waves before it</param>
/// <param name="Record">true if the player has never come this far, or never this fast</param>
public readonly record struct SurvivalWaveBegan(int Wave, int Gold, bool Record);

/// <param name="Waves">number of waves won</param>
/// <param name="Gold">gold earned, without the bonus for a record</param>
/// <param name="Called">true if the battle was called off</param>
public readonly record struct SurvivalEnded(int Stage, int Waves, int Seconds, int Gold, bool Won, bool Record, bool Called);

/// <summary>Survival mode: one wave after the other, until all waves are won or the player is defeated.</summary>
public sealed class ModelCtl_Survival : MapModeBasicCtl
{
    public static readonly MissionKind Kind = new(GameModes.Map_Survival, MissionKind.Any);

    const float FirstWaveSeconds = 2f, RestSeconds = 3f, BannerSeconds = 3f, ChoiceSeconds = 3f, AiMargin = 2000f;

    Map_SurvivalData survivalData = new();
    Configs.SurvivalstageData stageRow = new();
    int[] waveEnemyIds = [];
    string objectiveText = "";
    int waveKills;
    double startTime;

    public int currentWave { get; private set; }

    int Waves => survivalData.wave1List.Count;

    int GoldSoFar => currentWave > 1 ? survivalData.goldList[currentWave - 2] : 0;

    /// <summary>Seconds since the start of this run.</summary>
    public float GetGameTime() => (float)(Clock.Time - startTime);

    public override List<Configs.BuffDataData> BuffFresh() => BuildBuffOffer(withFeatured: true);

    List<Configs.BuffDataData> BuildBuffOffer(bool withFeatured) =>
        BuffOffer.Draw(survivalData.buffList[currentWave - 1], survivalData.buffProList[currentWave - 1], withFeatured);

    protected override void OnStarted()
    {
        startTime = Clock.Time;
        this.Listen(FightConst.UNIT_DEAD_CAMP, CheckWaveDone);
        this.Listen(FightConst.PLAYER_DEAD, OnPlayerDead);
        this.Listen(FightConst.MISSION_FAIL_REQUEST, EndByFailRequest);
        InitMode();
    }

    public override void InitMode()
    {
        base.InitMode();
        LoadMissionData();
        var centre = new Vector3(stageRow.areaCenter);
        var half = new Vector2(stageRow.areaHalfSize);
        TerrainFlyRange.SetPlayerFlyRange(centre, half, stageRow.areaAngle, stageRow.areaMaxHeight);
        TerrainFlyRange.SetAIFlyRange(centre, half - new Vector2(AiMargin), stageRow.areaMaxHeight);
        currentWave = 1;
        After(FirstWaveSeconds, NextWave);
        SpawnPlayer();
    }

    protected override void LoadMissionData()
    {
        stageRow = SurvivalStageMgr.Instance.GetById(StageId)!;
        survivalData = Map_SurvivalDataMgr.Instance.GetById(MissionIndex)!;
    }

    protected override void SpawnPlayer() =>
        SpawnPlayerAt(new Vector3(stageRow.spawnPos), Space.Euler(new Vector3(stageRow.spawnEuler)));

    void NextWave()
    {
        if (!isRunning)
            return;
        int wave = currentWave - 1;
        int[][] drawn = [survivalData.wave1List[wave], survivalData.wave2List[wave], survivalData.wave3List[wave]];
        int[][] lists = [.. drawn.Where(static list => list.Length > 0)];
        waveEnemyIds = lists[World.Chance.Range(0, lists.Length)];
        objectiveText = I18n.Translate("survival/planes", string.Join(I18n.Translate("common/and"),
            waveEnemyIds.GroupBy(static grade => AiPlaneAttrMgr.Instance.GetById(grade)!.planeCodes[0])
                .Select(static kind => I18n.Translate("survival/enemies", kind.Count(), PlaneConfigureMgr.Instance.GetPlaneName(kind.Key)))));
        Run(survivalData.buffList[wave].Length > 0 ? DelayCreateBuffAndAI() : DelayCreateAI());
    }

    IEnumerator<Wait> DelayCreateAI()
    {
        yield return Wait.For(AnnounceWave());
        SpawnWaveEnemies();
    }

    IEnumerator<Wait> DelayCreateBuffAndAI()
    {
        int wave = currentWave - 1;
        yield return Wait.For(AnnounceWave());
        Messenger.Tell(new BuffsOffered(BuildBuffOffer(withFeatured: false), survivalData.buffAllList[wave], survivalData.buffX2List[wave]));
        yield return ChoiceSeconds;
        yield return Wait.Until(PlayerFlies);
        SpawnWaveEnemies();
    }

    /// <summary>Shows the banner and the task of the wave, then waits until the player has a plane.</summary>
    IEnumerator<Wait> AnnounceWave()
    {
        int wave = currentWave - 1;
        Messenger.Tell(new SurvivalWaveBegan(currentWave, GoldSoFar, IsRecord(wave)));
        Messenger.BroadcastEvent(Constant.WAVE_BANNER, survivalData.missionTipList[wave], currentWave);
        yield return BannerSeconds;
        waveKills = 0;
        ShowObjective();
        yield return Wait.Until(PlayerFlies);
    }

    /// <summary>True while the player has a plane. Buffs and enemies wait until a lost plane has been replaced.</summary>
    bool PlayerFlies() => playerObject.Exists();

    void ShowObjective() => Messenger.BroadcastEvent(Constant.OBJECTIVE_UPDATE, objectiveText, waveKills, waveEnemyIds.Length);

    void SpawnWaveEnemies() => Spawn(waveEnemyIds, Camps.Red, SpawnPositions(waveEnemyIds.Length));

    static void Spawn(IReadOnlyList<int> grades, Camps camp, List<Vector3> places)
    {
        for (int i = 0; i < grades.Count; i++)
            UnitsCreator.SendPlane(grades[i], camp, places[i], FightUnitsInfo.Instance.PlayerPosition);
    }

    /// <summary>Creates friends near the player. A doubled call creates each of them twice.</summary>
    public override bool CreateFriend(IReadOnlyList<int> grades, bool doubled)
    {
        const float Reach = 1000f;
        int[] all = doubled ? [.. grades, .. grades] : [.. grades];
        Spawn(all, Camps.Blue, [.. all.Select(_ => new Vector3(Middle.X - World.Chance.Range(-Reach, Reach), RandomHeight(), Middle.Z))]);
        return true;
    }

    Vector3 Middle => playerObject.Exists() ? playerObject!.Position : default;

    float RandomHeight()
    {
        const float Spread = 300f;
        return MathF.Max(Middle.Y + World.Chance.Range(-Spread, Spread), stageRow.minSpawnHeight);
    }

    /// <summary>Places in a fan ahead of the player: the first straight ahead, the others to the right and left of it in turn.</summary>
    List<Vector3> SpawnPositions(int count)
    {
        const float Nearest = 2000f, Farthest = 4000f, UsualStep = 22.5f, HalfFan = 90f;
        const int Many = 10;
        float step = count < Many ? UsualStep : HalfFan / MathF.Ceiling((count - 1) * 0.5f);
        float heading = playerObject.Exists() ? Space.ToEuler(playerObject!.Rotation).Y : 0f;
        var places = new List<Vector3>(count);
        for (int i = 0; i < count; i++)
        {
            float height = RandomHeight(), away = World.Chance.Range(Nearest, Farthest);
            float angle = heading + step * ((i + 1) / 2) * (i % 2 == 1 ? 1f : -1f);
            Vector3 direction = Space.Rotate(Space.Euler(0f, angle, 0f), Vector3.UnitZ);
            places.Add(TerrainFlyRange.Inward(Middle, direction * away) with { Y = height });
        }
        return places;
    }

    /// <summary>Counts a kill. The wave is over when no enemy is left, including those from earlier waves.</summary>
    void CheckWaveDone(bool wasRed)
    {
        if (!wasRed || !isRunning)
            return;
        waveKills++;
        ShowObjective();
        if (Fight.IsMissionTargetExist(FightUnitsInfo.Instance.GetUnitByCamp(Camps.Red)!))
            return;
        if (currentWave >= Waves)
        {
            OnMissionSuccess();
            return;
        }
        Messenger.Tell(new Heard(SoundKey.WaveCleared));
        currentWave++;
        After(RestSeconds, NextWave);
    }

    void OnPlayerDead()
    {
        playerObject = null;
        if (isRunning)
            Run(Revive());
    }

    protected override void OnMissionSuccess()
    {
        if (!isRunning)
            return;
        CeaseFire();
        FinishBattle(Waves, won: true);
    }

    protected override void OnMissionFail()
    {
        if (isRunning)
            FinishBattle(currentWave - 1);
    }

    void EndByFailRequest()
    {
        if (isRunning)
            FinishBattle(currentWave - 1, called: true);
    }

    void FinishBattle(int waves, bool won = false, bool called = false)
    {
        StopMode();
        Messenger.BroadcastEvent(FightConst.BATTLE_OVER);
        int gold = waves > 0 ? survivalData.goldList[waves - 1] : 0;
        Messenger.Tell(new SurvivalEnded(StageId, waves, (int)GetGameTime(), gold, won, !called && IsRecord(waves), called));
    }

    /// <summary>True for more waves than the player's record, or for as many in less time. Without a record there is nothing to beat.</summary>
    bool IsRecord(int waves) => TableSet.Current.Player.SurvivalRecord(StageId) is { } best
        && (best.Waves < waves || (best.Waves == waves && (int)GetGameTime() < best.Seconds));
}
