namespace Saltwing.Battle;

/// <summary>How waves follow each other: a banner, a talk, the units, the fight, a talk, the next one.</summary>
public abstract partial class StoryMission
{
    protected const float BannerSeconds = 3.5f, AlertSeconds = 0.5f, RestSeconds = 2f;

    /// <summary>What is fought for side by side, by the id of each wave in it: one wave as a rule, a whole group where groups are numbered.</summary>
    readonly Dictionary<int, List<MapWaveData>> steps = [];

    Routine? waveRoutine;
    bool inGroups;

    /// <summary>0 before the first wave; that of the first task in a group.</summary>
    protected int currentWave { get; private set; }

    /// <summary>What is to be done now.</summary>
    protected List<MapWaveData> Tasks { get; private set; } = [];

    /// <summary>It speaks for its whole group.</summary>
    protected Configs.MapStroyData Wave => Tasks[0].data;

    /// <summary>The wave is won; what follows it has begun.</summary>
    protected bool waveDone { get; private set; }

    public override bool IsDecided => waveDone && Tasks[^1].data.nextWaveId == 0;

    protected int FirstWaveId => 10001 + 100 * MissionIndex;

    protected override void LoadMissionData()
    {
        MapStroyMgr waves = MapStroyMgr.Instance;
        Dictionary<int, Configs.MapStroyData>.ValueCollection rows = waves.GetMissionWaves(MissionIndex).Values;
        inGroups = rows.Any(static row => row.waveGroup > 1);
        IEnumerable<List<MapWaveData>> groups = inGroups ? waves.BuildWaveGroups(MissionIndex).waveData.Values
            : rows.Select(static row => new List<MapWaveData> { new() { data = row } });
        foreach (List<MapWaveData> tasks in groups)
        {
            foreach (MapWaveData task in tasks)
                steps[task.data.waveId] = tasks;
        }
    }

    public void NextWave()
    {
        if (!isRunning)
            return;
        waveRoutine?.Stop();
        int next = currentWave == 0 ? FirstWaveId : Tasks[^1].data.nextWaveId;
        int before = CountFrom(next);
        currentWave = next;
        Tasks = steps[next];
        foreach (MapWaveData task in Tasks)
            task.killNum = before;
        SetWaveTime(ref waveTimeLeft, Wave);
        waveDone = false;
        (shown, talks, quietTalks) = (default, 0, 0);
        // a silence begins with the wave: the battle before this one was long ago
        spokenUntil = Math.Max(spokenUntil, Clock.Time);
        waveRoutine = Run(WaveBegin(Routine(currentWave)));
        Messenger.Tell(new WaveBegan(inGroups ? Wave.waveGroup : currentWave));
    }

    /// <summary>Where a wave begins to count; the one before it is still the current one.</summary>
    protected virtual int CountFrom(int wave) => 0;

    /// <summary>What sets a wave up once it has been announced.</summary>
    protected virtual IEnumerator<Wait> Routine(int wave) => FirstWave();

    protected virtual IEnumerator<Wait> WaveBegin(IEnumerator<Wait> routine)
    {
        if (Wave.bannerTitle.Length > 0)
        {
            Announce();
            yield return BannerSeconds;
        }
        Run(Wave.beginStoryId == 0 ? routine : PlayStroy(routine, Wave.beginStoryId));
    }

    /// <summary>Title and task; the clock waits until the fight begins.</summary>
    protected void Announce()
    {
        wavePaused = true;
        Messenger.BroadcastEvent(Constant.WAVE_BANNER, Wave.bannerTitle, currentWave);
        ShowObjectives();
        UpdateWaveTimer(step: false);
    }

    protected IEnumerator<Wait> FirstWave()
    {
        yield return Wait.For(StartClock());
        yield return Wait.Until(() => playerObject.Exists());
        yield return Wait.For(CreateWave());
    }

    /// <summary>A limited time begins with a signal.</summary>
    protected IEnumerator<Wait> StartClock()
    {
        if (Wave.waveKind == Timed)
        {
            Messenger.BroadcastEvent(Constant.WAVE_TIMER_ALERT);
            yield return AlertSeconds;
        }
        wavePaused = false;
    }

    /// <summary>Ends the wave as won, once.</summary>
    protected void EndWave()
    {
        if (waveDone || !isRunning)
            return;
        waveDone = true;
        if (IsDecided)
        {
            CeaseFire();
            Messenger.Tell(new MissionWon());
            OnLastWaveDone();
        }
        Run(EndTalk(IsDecided ? PlayMissionComleted() : PlayEndWaveStroy()));
    }

    /// <summary>Nobody shoots at a player who hears of his victory.</summary>
    static void CeaseFire()
    {
        BattleRules.Now = new Truce();
        Fight.CallOffMissiles();
    }

    protected virtual void OnLastWaveDone() { }

    protected override void OnRelease() => BattleRules.Now = new BattleRules();

    /// <summary>What is said about a wave that is won, and then what follows it.</summary>
    protected virtual IEnumerator<Wait> EndTalk(IEnumerator<Wait> next) => Wave.endStoryId == 0 ? next : PlayStroy(next, Wave.endStoryId);

    protected virtual IEnumerator<Wait> PlayEndWaveStroy()
    {
        yield return RestSeconds;
        NextWave();
    }

    /// <summary>Where nobody speaks between two waves, a signal stands for it.</summary>
    protected IEnumerator<Wait> GoOnAtOnce()
    {
        Messenger.Tell(new Heard(SoundKey.WaveCleared));
        NextWave();
        yield break;
    }

    protected virtual IEnumerator<Wait> PlayMissionComleted()
    {
        yield return RestSeconds;
        OnMissionSuccess();
    }
}
