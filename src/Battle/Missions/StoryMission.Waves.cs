namespace Saltwing.Battle;

/// <summary>The sequence of waves: banner, dialogue, units, fight, closing dialogue, next wave.</summary>
public abstract partial class StoryMission
{
    protected const float BannerSeconds = 3.5f, AlertSeconds = 0.5f, RestSeconds = 2f;

    /// <summary>Tasks that are fought for at the same time, by the id of each of their waves. This is usually one wave, or a whole group in missions
    /// with numbered groups.</summary>
    readonly Dictionary<int, List<MapWaveData>> steps = [];

    Routine? waveRoutine;
    bool inGroups;

    /// <summary>Id of the current wave, or of the first one in its group; 0 before the first wave.</summary>
    protected int currentWave { get; private set; }

    /// <summary>Tasks of the current wave or group.</summary>
    protected List<MapWaveData> Tasks { get; private set; } = [];

    /// <summary>Row of the first task, which sets the banner, the dialogue and the time limit of the whole group.</summary>
    protected Configs.MapStroyData Wave => Tasks[0].data;

    /// <summary>True once the wave is won and its closing dialogue has begun.</summary>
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
        MarkGoals(onlyRemove: true);
        SetWaveTime(ref waveTimeLeft, Wave);
        waveDone = false;
        (shown, talks, quietTalks) = (default, 0, 0);
        // silence is counted from the start of the wave, not from the battle before this one
        spokenUntil = Math.Max(spokenUntil, Clock.Time);
        waveRoutine = Run(WaveBegin(Routine(currentWave)));
        Messenger.Tell(new WaveBegan(inGroups ? Wave.waveGroup : currentWave));
    }

    /// <summary>Number from which a wave counts its kills. Called while the wave before it is still the current one.</summary>
    protected virtual int CountFrom(int wave) => 0;

    /// <summary>Routine that sets a wave up once it has been announced.</summary>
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

    /// <summary>Shows the title and the tasks of the wave, and stops the clock until the fight begins.</summary>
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

    /// <summary>Starts the clock. A time limit is announced by a signal.</summary>
    protected IEnumerator<Wait> StartClock()
    {
        if (Wave.waveKind == Timed)
        {
            Messenger.BroadcastEvent(Constant.WAVE_TIMER_ALERT);
            yield return AlertSeconds;
        }
        wavePaused = false;
    }

    /// <summary>Ends the wave as won. Further calls do nothing.</summary>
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

    protected virtual void OnLastWaveDone() { }

    /// <summary>Plays the closing dialogue of a wave, then the given routine.</summary>
    protected virtual IEnumerator<Wait> EndTalk(IEnumerator<Wait> next) => Wave.endStoryId == 0 ? next : PlayStroy(next, Wave.endStoryId);

    protected virtual IEnumerator<Wait> PlayEndWaveStroy()
    {
        yield return RestSeconds;
        NextWave();
    }

    /// <summary>Starts the next wave at once. A sound takes the place of the dialogue between them.</summary>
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
