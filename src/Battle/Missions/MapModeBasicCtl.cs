namespace Saltwing.Battle;

/// <summary>Base of all missions: sets up the stage's area and the player's plane, and ends the battle.</summary>
public abstract partial class MapModeBasicCtl : FightModelBase
{
    /// <summary>Seconds between the loss of the player's plane and the question about a revive.</summary>
    const float ShockSeconds = 3f;

    /// <summary>Kinds of waves: without a time limit, with their own time limit, and with the time left from the wave before.</summary>
    protected const int Untimed = 0, Timed = 1, GoesOn = 2;

    protected const float NoLimit = -1f;

    public bool isRunning { get; private set; }

    /// <summary>True once the battle is won, whatever happens until the result is shown.</summary>
    public virtual bool IsDecided => false;

    /// <summary>True while a wave is being announced and its clock is stopped.</summary>
    protected bool wavePaused { get; set; }

    /// <summary>The events that happen without the player's doing, such as reinforcements and radio lines.</summary>
    public PasStroyFactoryMgr passiveEvents { get; private set; } = null!;

    /// <summary>True if the player has not yet won this stage.</summary>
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

    /// <summary>Called when the player leaves the battle. By default the mission is lost then.</summary>
    protected virtual void OnFailEvent() => OnMissionFail();

    protected virtual void SpawnPlayer() => SpawnPlayerAt(playerSpawnPos, playerSpawnRot);

    /// <summary>Creates the player's plane in the area where battles of this mode and terrain begin.</summary>
    protected void SpawnPlayerInArea()
    {
        GenPosMgr places = GenPosMgr.Instance;
        SpawnPlayerAt(places.GetPlayerSpawnPos(gameMode, terrain), places.GetPlayerSpawnRot(gameMode, terrain));
    }

    /// <summary>Plane and equipment with which the player appears next.</summary>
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

    /// <summary>Stops all attacks, so that the player is not shot down between the victory and the result.</summary>
    protected static void CeaseFire()
    {
        BattleRules.Now = new Truce();
        Fight.CallOffMissiles();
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
        // the last enemy may have been destroyed together with the player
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
