namespace Saltwing.Battle;

/// <summary>The units of a wave, their places and their markers.</summary>
public abstract partial class StoryMission
{
    /// <summary>Seconds before the first units are created, so that the player's plane has left its starting place.</summary>
    const float FirstPause = 1f;

    /// <summary>Seconds between two units of a group. Groups have many units, which are therefore created one after the other.</summary>
    const float GroupPause = 0.1f;

    /// <summary>Origin of the places in some rows: the position of the player when the wave began.</summary>
    protected SceneObject waveAnchor { get; private set; } = null!;

    /// <summary>True while the player has been shot down and is not back yet.</summary>
    protected bool IsPlayerMissingAtWave() => !playerObject.Exists();

    /// <summary>Moves the player's plane while the screen is dark. This also ends an automatic return into the area.</summary>
    protected void PutPlayer(Vector3 place, Quaternion rotation)
    {
        playerObject!.Get<PlayerPlaneFlightRange>()!.LetGo();
        playerObject.Get<UnitWrap>()!.Jump(place, rotation);
    }

    protected static IEnumerable<Configs.MapStroyCombatData> RowsOf(Configs.MapStroyData wave) =>
        wave.spawnCombatIds.Where(static id => id != 0).Select(MapStroyCombatMgr.Instance.GetById);

    /// <summary>Creates the units that are on the map from the start, then begins the first wave.</summary>
    protected virtual IEnumerator<Wait> CreatorAllAI()
    {
        yield return Wait.Until(() => playerObject.Exists());
        PlaceAnchor();
        yield return FirstPause;
        foreach (MapWaveData task in steps.Values.Distinct().SelectMany(static tasks => tasks))
        {
            foreach (Configs.MapStroyCombatData row in RowsOf(task.data).Where(static row => row.preSpawn != 0))
            {
                for (int i = 0; i < row.unitCount; i++)
                {
                    task.aIList.Add(new MapLockObject { obj = SpawnCombatUnit(row, i), data = row });
                    if (inGroups)
                        yield return GroupPause;
                }
            }
        }
        yield return Wait.While(static () => Fight.playEnterVideo);
        NextWave();
    }

    protected IEnumerator<Wait> CreateWave()
    {
        foreach (MapWaveData task in Tasks)
        {
            PlaceAnchor();
            foreach (MapLockObject waiting in task.aIList)
                Arm(waiting);
            foreach (Configs.MapStroyCombatData row in RowsOf(task.data).Where(static row => row.preSpawn != 1))
            {
                for (int i = 0; i < row.unitCount; i++)
                {
                    SpawnCombatUnit(row, i);
                    if (inGroups)
                        yield return GroupPause;
                }
            }
            if (task.data.spawnStoryId != 0)
                Run(TalkInFight(task.data.spawnStoryId));
        }
        MarkGoals();
        passiveEvents.BuildGroupEvents(Tasks);
    }

    /// <summary>Dialogue that is played when the fight has begun.</summary>
    protected virtual IEnumerator<Wait> TalkInFight(int story) => PlayStroy(null, story);

    protected void Arm(MapLockObject waiting)
    {
        if (waiting.obj is SceneObject unit)
            ArmPreSpawnedUnit(unit, waiting.data, doAttack: true);
    }

    protected virtual void PlaceAnchor() => waveAnchor.SetPose(playerObject!.Position, Space.Euler(0f, playerObject.LocalEulerAngles.Y, 0f));

    /// <summary>Places the unit relative to the anchor, along the axes of the world.</summary>
    protected override void PlaceUnitFixed(Configs.MapStroyCombatData row, int index, UnitCreateInfo order)
    {
        base.PlaceUnitFixed(row, index, order);
        order.position += waveAnchor.Position;
    }

    /// <summary>Places the unit relative to the anchor as the player sees it: right, up and ahead. Enemies face the player; friends face the same way
    /// as the player.</summary>
    protected void PlaceBeforePlayer(Configs.MapStroyCombatData row, int index, UnitCreateInfo order)
    {
        order.position = waveAnchor.ToWorld(new Vector3(row.posX[index], row.posY[index], row.posZ[index]));
        order.rotation = (Camps)row.camp == Camps.Blue ? waveAnchor.Rotation : Space.Look(waveAnchor.Position - order.position);
    }

    /// <summary>Moves a unit in a closed loop through the given places, starting at the first one.</summary>
    protected static void Circle(SceneObject unit, Vector3[] places, float turnRate = 60f) =>
        unit.GetOrAdd<MoveByBezierControl>().InitPoint(new Route([.. places, places[0]])
        {
            Unit = unit.Get<UnitWrap>(), TurnRate = turnRate, Loops = true, FromStart = true,
        });

    /// <summary>Keeps a new friend at its place beside the player until a line about it has been heard.</summary>
    protected IEnumerator<Wait> FlyBeside(SceneObject friend, float seconds)
    {
        // The friend turns with the player, but at a limited rate, so that she does not whirl around when the player rolls. Near the ground she stays
        // level, because she would crash in a dive.
        const float LeastHeight = 120f, NearGround = 400f, TurnRate = 60f;
        Vector3 place = waveAnchor.ToLocal(friend.Position);
        Quaternion way = friend.Rotation;
        PlaneAICtrl pilot = friend.Get<PlaneAICtrl>()!;
        pilot.Enabled = false;
        for (double end = Clock.Time + seconds; Clock.Time < end && friend.Exists() && playerObject.Exists();)
        {
            Vector3 his = playerObject.Position;
            bool low = his.Y < Ground.HeightAt(his.X, his.Z) + NearGround;
            way = Space.RotateTowards(way, low ? Space.Euler(0f, playerObject.LocalEulerAngles.Y, 0f) : playerObject.Rotation, TurnRate * Clock.Delta);
            Vector3 there = his + Vector3.Transform(place, way);
            friend.SetPose(there with { Y = MathF.Max(there.Y, Ground.HeightAt(there.X, there.Z) + LeastHeight) }, way);
            yield return Wait.Frame;
        }
        if (friend.Exists())
            pilot.Enabled = true;
    }

    protected override void OnJoined(SceneObject unit, Configs.MapStroyCombatData row)
    {
        base.OnJoined(unit, row);
        if ((Camps)row.camp == Camps.Red)
            KeepNear(unit);
        else if (row.mainTarget == 1)
            Guard(unit.Get<UnitWrap>()!.unitAction);
        MarkGoals();
    }

    /// <summary>Marks the friendly unit that the mission is about.</summary>
    static void Guard(UnitBehaviour friend)
    {
        friend.isGoal = true;
        friend.Tell();
    }

    /// <summary>Marks the enemies that count if there are others that do not, or if a task names them. The main target is always marked while it can
    /// be damaged.</summary>
    /// <param name="onlyRemove">true while the enemies of a new task are still to come, so that no others keep a mark that promises something</param>
    protected void MarkGoals(bool onlyRemove = false)
    {
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList;
        bool mixed = Tasks.Exists(static task => task.data.countedCombatIds is not null) || enemies.Exists(enemy => !IsWanted(enemy));
        foreach (UnitWrap enemy in enemies)
        {
            UnitBehaviour unit = enemy.unitAction;
            bool goal = IsMarked(enemy, mixed);
            if (unit.isGoal == goal || (goal && onlyRemove))
                continue;
            unit.isGoal = goal;
            unit.Tell();
        }
    }

    /// <param name="mixed">true if not every enemy counts</param>
    protected virtual bool IsMarked(UnitWrap enemy, bool mixed) =>
        (mixed && (IsWanted(enemy) || StandsForHull(enemy.unitAction))) || (enemy.Object == mainTargetUnit && !enemy.unitAction.isHpLocked);

    /// <summary>True for a gun of a ship that counts. The guns are marked instead of the hull, because missiles cannot lock on the hull and the ship
    /// sinks with its guns.</summary>
    bool StandsForHull(UnitBehaviour gun) => gun is { isHitRelation: true, parentAction: { } hull } && IsWanted(hull.unitManager);

    /// <summary>Whether the player has to destroy this enemy.</summary>
    protected virtual bool IsWanted(UnitWrap enemy) => Tasks.Exists(task => Counts(task.data, enemy.unitAction));

    // ---- the battle follows the player: enemies that drift away come back, and do not lure the player out of the area ----

    /// <summary>Distances from the middle of the battle within which enemies fight: to all sides, and in height above the sea.</summary>
    static readonly Vector3 fence = new(2500f, 2500f, 0f);

    /// <summary>Metres that the middle of the battle stays away from the edge of the area, so that a chase has room to end.</summary>
    const float Margin = 4000f;

    /// <summary>Metres that the middle of the battle stays below the ceiling, so that a player who circles at the ceiling is led down again.</summary>
    const float BelowCeiling = 2500f;

    SceneObject battleMiddle = null!;

    void FollowPlayer()
    {
        if (!playerObject.Exists())
            return;
        Vector3 centre = TerrainFlyRange.aiCenterPoint, place = playerObject.Position;
        Vector2 half = Vector2.Max(TerrainFlyRange.aiHorizLImit - new Vector2(Margin), Vector2.Zero);
        battleMiddle.Position = new Vector3(Math.Clamp(place.X, centre.X - half.X, centre.X + half.X),
            MathF.Min(place.Y, TerrainFlyRange.aiMaxHeight - BelowCeiling), Math.Clamp(place.Z, centre.Z - half.Y, centre.Z + half.Y));
    }

    /// <summary>Height limit of the enemies that join now.</summary>
    protected virtual float CombatCeiling => fence.Y;

    protected void KeepNear(SceneObject enemy) => enemy.Get<PlaneAICtrl>()?.SetRangeToTarget(battleMiddle, fence, CombatCeiling - fence.Y);
}
