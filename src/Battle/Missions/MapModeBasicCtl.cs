namespace Saltwing.Battle;

/// <summary>What missions have in common: the stage's area, the player's plane, and how a battle ends.</summary>
public abstract partial class MapModeBasicCtl : FightModelBase
{
    /// <summary>Long enough to see what happened.</summary>
    const float ShockSeconds = 3f;

    /// <summary>Kinds of waves: without a time limit, with one of their own, and with what is left of the one before.</summary>
    protected const int Untimed = 0, Timed = 1, GoesOn = 2;

    protected const float NoLimit = -1f;

    public bool isRunning { get; private set; }

    /// <summary>The battle is won, whatever happens until its result is told.</summary>
    public virtual bool IsDecided => false;

    /// <summary>A wave is being announced: its clock stands.</summary>
    protected bool wavePaused { get; set; }

    /// <summary>What happens by itself.</summary>
    public PasStroyFactoryMgr passiveEvents { get; private set; } = null!;

    /// <summary>The player has not yet won this stage.</summary>
    protected bool isFirstClear { get; private set; } = true;

    protected SceneObject? playerObject { get; set; }
    protected Vector3 playerSpawnPos { get; private set; }
    protected Quaternion playerSpawnRot { get; private set; } = Quaternion.Identity;

    protected abstract void LoadMissionData();

    public override void InitMode()
    {
        base.InitMode();
        isRunning = true;
        passiveEvents = Object.Add<PasStroyFactoryMgr>();
        if (GamestageMgr.Instance.FindStage(StageId.ToString(CultureInfo.InvariantCulture)) is not { } stage)
            return;
        Vector3 centre = Triple(stage.areaCenter), half = Triple(stage.areaHalfSize);
        var area = new Vector2(half.X, half.Y);
        TerrainFlyRange.SetPlayerFlyRange(centre, area, stage.areaAngle, stage.areaMaxHeight);
        TerrainFlyRange.SetAIFlyRange(centre, area, stage.areaMaxHeight);
        playerSpawnPos = Triple(stage.spawnPos);
        playerSpawnRot = Space.Euler(Triple(stage.spawnEuler));
        isFirstClear = !TableSet.Current.Player.HasCleared(StageId);
    }

    protected override void OnUpdate() => passiveEvents.Tick();

    public void QuitMission() => OnFailEvent();

    /// <summary>A player who leaves has lost, as a rule.</summary>
    protected virtual void OnFailEvent() => OnMissionFail();

    protected virtual void SpawnPlayer() => SpawnPlayerAt(playerSpawnPos, playerSpawnRot);

    /// <summary>Somewhere in the area where this land's battles begin.</summary>
    protected void SpawnPlayerInArea()
    {
        GenPosMgr places = GenPosMgr.Instance;
        SpawnPlayerAt(places.GetPlayerSpawnPos(gameMode, terrain), places.GetPlayerSpawnRot(gameMode, terrain));
    }

    /// <summary>Who flies next, and with what.</summary>
    protected virtual PlayerConfigure ChoosePilot() => Fight.Show?.Pilot() ?? FightUnitsInfo.Instance.Pilot;

    protected void SpawnPlayerAt(Vector3 position, Quaternion rotation)
    {
        PlayerConfigure who = ChoosePilot();
        (who.Position, who.Rotation) = (position, rotation);
        playerObject = UnitsCreator.CreateRoomPlane(who, isLocal: true);
        if (playerObject is null)
            Messenger.Tell(new BattleImpossible($"plane {who.PlaneId} cannot fly"));
        playerPlane = FightUnitsInfo.Instance.Player?.Get<MyPlaneBehaviour>();
    }

    protected virtual void OnMissionSuccess()
    {
        if (isRunning)
            StopMode();
    }

    protected virtual void OnMissionFail()
    {
        if (isRunning)
            StopMode();
    }

    protected void StopMode()
    {
        isRunning = false;
        StopRoutines();
        Enabled = false;
    }

    static Vector3 Triple(string text)
    {
        (float x, float y, float z) = GamestageMgr.ParseTriple(text);
        return new Vector3(x, y, z);
    }

    protected virtual IEnumerator<Wait> Revive()
    {
        bool battleGoesOn = gameMode is GameModes.Map_Ship or GameModes.Map_Survival;
        if (battleGoesOn)
            yield return ShockSeconds;
        // the last enemy may have gone down with him
        if (IsDecided)
            yield break;
        TimeEx.PauseGame();
        if (!battleGoesOn)
            yield return Wait.Real(ShockSeconds);
        if (Fight.Show is not { } show || !GoldComsumeMgr.Instance.CanAfford(reviveCount))
        {
            GiveUpRevive();
            yield break;
        }
        show.AskRevive(reviveCount, DoRevive, GiveUpRevive);
    }

    void DoRevive()
    {
        TimeEx.ResumeGame();
        SpawnPlayer();
        reviveCount++;
    }

    void GiveUpRevive()
    {
        TimeEx.ResumeGame();
        OnMissionFail();
    }

    protected static void SetWaveTime(ref float timeLeft, Configs.MapStroyData row) => timeLeft = row.waveKind switch
    {
        Untimed => NoLimit,
        Timed => row.timeLimit,
        _ => timeLeft,
    };
}
