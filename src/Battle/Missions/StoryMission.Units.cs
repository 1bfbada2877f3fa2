namespace Saltwing.Battle;

/// <summary>Who takes part in a wave, and where.</summary>
public abstract partial class StoryMission
{
    /// <summary>Until the player's plane has left the place where it began.</summary>
    const float FirstPause = 1f;

    /// <summary>Groups bring many units: one after the other.</summary>
    const float GroupPause = 0.1f;

    /// <summary>Places of some rows are told from here: where the player was when his wave began.</summary>
    protected SceneObject waveAnchor { get; private set; } = null!;

    /// <summary>The player has been shot down and is not back yet.</summary>
    protected bool IsPlayerMissingAtWave() => !playerObject.Exists();

    /// <summary>Behind a curtain. He flies on from there himself, also when he was being flown back into the area.</summary>
    protected void PutPlayer(Vector3 place, Quaternion rotation)
    {
        playerObject!.Get<PlayerPlaneFlightRange>()!.LetGo();
        playerObject.Get<UnitWrap>()!.Jump(place, rotation);
    }

    protected static IEnumerable<Configs.MapStroyCombatData> RowsOf(Configs.MapStroyData wave) =>
        wave.spawnCombatIds.Where(static id => id != 0).Select(MapStroyCombatMgr.Instance.GetById);

    /// <summary>Brings what stands on the map from the start, then the first wave.</summary>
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

    /// <summary>What is said when the fight has begun.</summary>
    protected virtual IEnumerator<Wait> TalkInFight(int story) => PlayStroy(null, story);

    protected void Arm(MapLockObject waiting)
    {
        if (waiting.obj is SceneObject unit)
            ArmPreSpawnedUnit(unit, waiting.data, doAttack: true);
    }

    protected virtual void PlaceAnchor() => waveAnchor.SetPose(playerObject!.Position, Space.Euler(0f, playerObject.LocalEulerAngles.Y, 0f));

    /// <summary>Off the anchor along the axes of the world.</summary>
    protected override void PlaceUnitFixed(Configs.MapStroyCombatData row, int index, UnitCreateInfo order)
    {
        base.PlaceUnitFixed(row, index, order);
        order.position += waveAnchor.Position;
    }

    /// <summary>As the player sees it: right, up, ahead. Enemies come toward the player, friends fly along.</summary>
    protected void PlaceBeforePlayer(Configs.MapStroyCombatData row, int index, UnitCreateInfo order)
    {
        order.position = waveAnchor.ToWorld(new Vector3(row.posX[index], row.posY[index], row.posZ[index]));
        order.rotation = (Camps)row.camp == Camps.Blue ? waveAnchor.Rotation : Space.Look(waveAnchor.Position - order.position);
    }

    /// <summary>Sends a unit round and round, from the first place on.</summary>
    protected static void Circle(SceneObject unit, Vector3[] places, float turnRate = 60f) =>
        unit.GetOrAdd<MoveByBezierControl>().InitPoint(new Route([.. places, places[0]])
        {
            Unit = unit.Get<UnitWrap>(), TurnRate = turnRate, Loops = true, FromStart = true,
        });

    protected override void OnJoined(SceneObject unit, Configs.MapStroyCombatData row)
    {
        base.OnJoined(unit, row);
        if ((Camps)row.camp == Camps.Red)
            KeepNear(unit);
        else if (row.mainTarget == 1)
            Guard(unit.Get<UnitWrap>()!.unitAction);
        MarkGoals();
    }

    /// <summary>The mission is about this friend: his marker tells how he is.</summary>
    static void Guard(UnitBehaviour friend)
    {
        friend.isGoal = true;
        friend.Tell();
    }

    /// <summary>Where not every enemy counts, or a task names those who do, they are marked. A main target always is, while it can be
    /// hurt.</summary>
    protected void MarkGoals()
    {
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList;
        bool mixed = Tasks.Exists(static task => task.data.countedCombatIds is not null) || enemies.Exists(enemy => !IsWanted(enemy));
        foreach (UnitWrap enemy in enemies)
        {
            UnitBehaviour unit = enemy.unitAction;
            bool goal = IsMarked(enemy, mixed);
            if (unit.isGoal == goal)
                continue;
            unit.isGoal = goal;
            unit.Tell();
        }
    }

    /// <param name="mixed">not every enemy counts</param>
    protected virtual bool IsMarked(UnitWrap enemy, bool mixed) =>
        (mixed && (IsWanted(enemy) || StandsForHull(enemy.unitAction))) || (enemy.Object == mainTargetUnit && !enemy.unitAction.isHpLocked);

    /// <summary>Missiles do not see the hull that counts: its guns are marked, which sink it.</summary>
    bool StandsForHull(UnitBehaviour gun) => gun is { isHitRelation: true, parentAction: { } hull } && IsWanted(hull.unitManager);

    /// <summary>The player is to go for this enemy.</summary>
    protected virtual bool IsWanted(UnitWrap enemy) => Tasks.Exists(task => Counts(task.data, enemy.unitAction));

    // ---- the battle goes where the player flies: enemies who drift away come back, and do not lure him out of the area ----

    /// <summary>How far from the middle enemies fight: to all sides, and in height above the sea.</summary>
    static readonly Vector3 fence = new(2500f, 2500f, 0f);

    /// <summary>The middle stays so far inside the area that a chase has room to end.</summary>
    const float Margin = 4000f;

    /// <summary>The middle stays so far below the ceiling: a player who circles up there is led down again.</summary>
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

    /// <summary>Enemies who join now fight below this height.</summary>
    protected virtual float CombatCeiling => fence.Y;

    protected void KeepNear(SceneObject enemy) => enemy.Get<PlaneAICtrl>()?.SetRangeToTarget(battleMiddle, fence, CombatCeiling - fence.Y);
}
