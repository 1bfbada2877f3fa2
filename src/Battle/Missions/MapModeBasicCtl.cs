namespace Saltwing.Battle;

/// <summary>What missions have in common: the stage's area, the player's plane, and how a battle ends.</summary>
public abstract class MapModeBasicCtl : FightModelBase
{
    /// <summary>Long enough to see what happened.</summary>
    const float ShockSeconds = 3f;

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

    public void QuitMission() => OnMissionFail();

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
            TimeEx.ResumeGame();
            OnMissionFail();
            yield break;
        }
        show.AskRevive(reviveCount, DoRevive, OnMissionFail);
    }

    void DoRevive()
    {
        TimeEx.ResumeGame();
        SpawnPlayer();
        reviveCount++;
    }

    /// <summary>Ways to place the units of a row.</summary>
    const int AtFixedPlace = 0, AsMissionSays = 1, AtRandom = 2;

    /// <summary>The last unit whose row calls it the main target.</summary>
    protected SceneObject? mainTargetUnit { get; private set; }

    /// <summary>Creates one unit of a row; those who wait for their wave sleep.</summary>
    public SceneObject? SpawnCombatUnit(Configs.MapStroyCombatData row, int index)
    {
        var order = new UnitCreateInfo();
        switch (row.placementMode)
        {
            case AtFixedPlace: PlaceUnitByTable(row, index, order); break;
            case AsMissionSays: PlaceUnitFixed(row, index, order); break;
            case AtRandom: PlaceUnitRandom(row, index, order); break;
        }
        if ((Camps)row.camp == Camps.Red && UnitKinds.Find((UnitSpecificType)row.unitSpecificType) is { IsPlane: true })
            KeepAway(order);
        SceneObject? unit = FightUnitsInfo.Instance.CreateOnDate(order, row);
        if (row.mainTarget == 1)
            mainTargetUnit = unit;
        if (unit is not null && order.isLock)
            OnWaiting(unit, row);
        else if (unit is not null)
            OnJoined(unit, row);
        return unit;
    }

    /// <summary>Planes come from afar: whoever would appear beside the player begins farther out on the same side.</summary>
    static void KeepAway(UnitCreateInfo order)
    {
        const float nearest = 1700f, overGround = 200f;
        if (!FightUnitsInfo.Instance.Player.Exists())
            return;
        Vector3 here = FightUnitsInfo.Instance.PlayerPosition, off = (order.position - here) with { Y = 0f };
        if (off.Length() >= nearest)
            return;
        Vector3 there = here + (off == Vector3.Zero ? Vector3.UnitZ : Space.Normal(off)) * nearest;
        order.position = there with { Y = MathF.Max(order.position.Y, Ground.HeightAt(there.X, there.Z) + overGround) };
    }

    /// <summary>Its marker tells who it is.</summary>
    protected static void Name(SceneObject unit, string text)
    {
        if (unit.Get<UnitWrap>()?.unitAction is not { } named)
            return;
        named.unitAlias = I18n.Translate(text);
        named.Tell();
    }

    /// <summary>A unit stands on the map and sleeps until its wave.</summary>
    protected virtual void OnWaiting(SceneObject unit, Configs.MapStroyCombatData row) { }

    /// <summary>A unit has entered the fight, now or out of its sleep.</summary>
    protected virtual void OnJoined(SceneObject unit, Configs.MapStroyCombatData row) { }

    protected virtual void PlaceUnitFixed(Configs.MapStroyCombatData row, int index, UnitCreateInfo order) =>
        PlaceUnitByTable(row, index, order);

    /// <summary>Within the reach that the row gives, around the middle of the map.</summary>
    protected virtual void PlaceUnitRandom(Configs.MapStroyCombatData row, int index, UnitCreateInfo order)
    {
        float x = World.Chance.Range(-row.posX[index], row.posX[index]);
        float y = World.Chance.Range(0f, row.posY[index]);
        float z = World.Chance.Range(-row.posZ[index], row.posZ[index]);
        order.position = new Vector3(x, y, z);
        order.rotation = Space.Look(FightUnitsInfo.Instance.PlayerPosition - order.position);
    }

    protected void ArmPreSpawnedUnit(SceneObject unit, Configs.MapStroyCombatData row, bool doAttack)
    {
        if (!unit.Exists())
            return;
        UnitsCreator.SetupUnit(unit, new UnitCreateInfo
        {
            specificType = (UnitSpecificType)row.unitSpecificType,
            grade = row.unitConfigId,
            camp = (Camps)row.camp,
            doAttack = doAttack,
            combatId = row.combatId,
        });
        OnJoined(unit, row);
    }

    /// <summary>Kind 0 has no time limit, kind 1 its own, kind 2 goes on with the time that is left.</summary>
    protected static void SetWaveTime(ref float timeLeft, Configs.MapStroyData row)
    {
        if (row.waveKind == 1)
            timeLeft = row.timeLimit;
        else if (row.waveKind == 0)
            timeLeft = -1f;
    }

    /// <summary>Plays a chain of dialogue lines, then whatever comes after them. Whoever shows a line goes on when it has been heard;
    /// when nobody does, it takes its time all the same.</summary>
    public IEnumerator<Wait> PlayStroy(IEnumerator<Wait>? then, int storyId)
    {
        if (StroyDataMgr.Instance.GetStoryRow(storyId) is not { } line)
        {
            // a line that is missing must not stop the mission
            if (then is not null)
                yield return Wait.For(then);
            yield break;
        }
        IEnumerator<Wait>? next = line.nextStoryId != 0 ? PlayStroy(then, line.nextStoryId) : then;
        if (Messenger.IsHeard(Constant.StroyTextUpdate))
        {
            Messenger.BroadcastEvent(Constant.StroyTextUpdate, line, next);
            yield return Wait.Frame;
            yield break;
        }
        yield return (float)line.duration;
        if (next is not null)
            yield return Wait.For(next);
    }

    void PlaceUnitByTable(Configs.MapStroyCombatData row, int index, UnitCreateInfo order)
    {
        if (At(row.posX) is { } x && At(row.posY) is { } y && At(row.posZ) is { } z
            && At(row.rotX) is { } pitch && At(row.rotY) is { } yaw && At(row.rotZ) is { } roll)
        {
            order.position = new Vector3(x, y, z);
            order.rotation = Space.Euler(pitch, yaw, roll);
            return;
        }
        Log.Error($"combat row {row.combatId} has no place for its unit {index}");

        float? At(float[] list) => index < list.Length ? list[index] : null;
    }
}
