namespace Saltwing.Battle;

/// <summary>Night escort. In each wave a drone carries a letter along a fixed route, and the wave is won when it arrives.</summary>
public sealed class MapCtl_Stroy_8 : StoryMission
{
    /// <summary>Seconds until a lost drone is replaced by another one with a copy of the letter.</summary>
    const float NextCopy = 4f;

    static readonly Vector3[] route = [new(-7280, 500, 3587), new(-2020, 300, 3805), new(2020, 1500, 3805), new(2020, 500, -3805), new(2020, 700, 805)];

    /// <summary>Place to which a drone flies on after its delivery. It is so far outside of the battle area that nobody sees the drone vanish there.</summary>
    static readonly Vector3 faraway = new(2020, 1000, 12000);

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
        if (!CarriesLetter)
            return;
        Tip.Show(NextCopy, "mission8/lost");
        After(NextCopy, SendCopy);
    }

    protected override void ShowObjectives() => ShowObjective(waveDone ? Wave.shownMax : 0);

    /// <summary>Share of the way to its delivery that the drone has flown.</summary>
    protected override float Progress() =>
        CarriesLetter && pathDrone.Exists() && pathDrone.Get<MoveByBezierControl>() is { } way ? way.posPercentage / 100f : 0f;

    /// <summary>Whether the drone has still to deliver its letter.</summary>
    bool CarriesLetter => pathDrone?.Get<UnitWrap>() is { unitAction.isGoal: true };

    void Send(SceneObject drone)
    {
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
            UnitWrap drone = delivered.unitManager;
            pathDrone.Add<MoveByBezierControl>().InitPoint(new Route([pathDrone.Position, faraway]) { Unit = drone, AtEnd = drone.Clear });
        }
        EndWave();
        ShowObjectives();
    }
}
