namespace Saltwing.Battle;

/// <summary>Night escort. In each wave a drone carries a letter along a fixed route, and the wave is won when it arrives.</summary>
public sealed class MapCtl_Stroy_8 : StoryMission
{
    /// <summary>Seconds until a lost drone is replaced by another one with a copy of the letter.</summary>
    const float NextCopy = 4f;

    static readonly Vector3[] route = [new(-7280, 500, 3587), new(-2020, 300, 3805), new(2020, 1500, 3805), new(2020, 500, -3805), new(2020, 700, 805)];

    /// <summary>Area around the drone in which its hunters fight.</summary>
    static readonly Vector3 around = new(2500f, 2500f, 0f);

    /// <summary>Combat rows of the enemies that hunt the drone. All others attack the player.</summary>
    static readonly int[] huntingRows = [8012, 8023, 8032];

    readonly List<SceneObject> hunters = [];
    Configs.MapStroyCombatData? letterRow;
    SceneObject? pathDrone;

    /// <summary>No kill counts here, only the arrival of the drone.</summary>
    protected override bool Counts(Configs.MapStroyData task, UnitBehaviour unit) => false;

    protected override void OnJoined(SceneObject unit, Configs.MapStroyCombatData row)
    {
        if (row is { camp: (int)Camps.Blue, unitSpecificType: (int)UnitSpecificType.Pilotless })
        {
            letterRow = row;
            base.OnJoined(unit, row);
            Send(unit);
            return;
        }
        base.OnJoined(unit, row);
        if (huntingRows.Contains(row.combatId))
            Hunt(unit);
    }

    protected override void OnFriendLost()
    {
        // a drone that has delivered its letter is no goal any more
        if (pathDrone?.Get<UnitWrap>() is not { unitAction.isGoal: true })
            return;
        Tip.Show(NextCopy, "mission8/lost");
        After(NextCopy, SendCopy);
    }

    protected override void ShowObjectives() => ShowObjective(waveDone ? Wave.shownMax : 0);

    /// <summary>Share of the drone's route that it has flown.</summary>
    protected override float Progress() => pathDrone.Exists() && pathDrone.Get<MoveByBezierControl>() is { } way ? way.posPercentage / 100f : 0f;

    void Send(SceneObject drone)
    {
        // only the newest drone is on its way
        if (pathDrone.Exists())
            pathDrone.Get<UnitWrap>()?.Clear();
        pathDrone = drone;
        if (drone.Get<PlaneAICtrl>() is { } pilot)
            pilot.Enabled = false;
        drone.Add<MoveByBezierControl>().InitPoint(new Route(route) { Unit = drone.Get<UnitWrap>(), FromStart = true, AtEnd = OnMoveEnd });
        hunters.RemoveAll(static hunter => !hunter.Exists());
        hunters.ForEach(Hunt);
    }

    void SendCopy()
    {
        if (isRunning && !waveDone && letterRow is not null)
            SpawnCombatUnit(letterRow, 0);
    }

    void Hunt(SceneObject hunter)
    {
        if (!hunters.Contains(hunter))
            hunters.Add(hunter);
        if (!pathDrone.Exists() || hunter.Get<PlaneAICtrl>() is not { } pilot)
            return;
        pilot.SetSpecificTarget(pathDrone);
        pilot.SetRangeToTarget(pathDrone, around, 0f);
    }

    void OnMoveEnd()
    {
        if (pathDrone.Exists() && pathDrone.Get<UnitWrap>()?.unitAction is { } delivered)
        {
            delivered.isGoal = false;
            delivered.Tell();
        }
        EndWave();
        ShowObjectives();
    }
}
