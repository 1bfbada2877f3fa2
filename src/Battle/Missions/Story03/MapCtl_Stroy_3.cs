namespace Saltwing.Battle;

/// <summary>Escort of the carrier Patience. Drones attack her first, then come mines and a submarine.</summary>
public sealed partial class MapCtl_Stroy_3 : StoryMission
{
    const int AllAboard = 10301, Drones = 10302, HoldOn = 10303, BelowUs = 10304, Mines = 10305, Seated = 10306, EightDoors = 10307;

    const float ShipTurnRate = 5f;

    /// <summary>Routes of the ship: circles in the harbour, then east through the strait, then south past the mines.</summary>
    static readonly Vector3[] harbour =
        [new(-7280, 0, 3587), new(-6426, 0, 3622), new(-6006, 0, 3995), new(-6441, 0, 4504), new(-7200, 0, 4476), new(-7700, 0, 4008), new(-7500, 0, 3624)],
        strait = [new(-6200, 0, 3587), new(-2020, 0, 3805)], south = [new(-2020, 0, 3805), new(-215, 0, 3565), new(-6, 0, 1190)];

    SceneObject? ship;

    /// <summary>Moves the ship. Its progress is shown as the objective of two waves.</summary>
    MoveByBezierControl? shipMover;

    bool hasArrived;

    protected override IEnumerator<Wait> Routine(int wave) => wave switch
    {
        AllAboard => Leave(),
        BelowUs => FourWave(),
        Mines => FiveWave(),
        Seated => SixWave(),
        EightDoors => SevenWave(),
        _ => FirstWave(),
    };

    /// <summary>Enemies appear around the ship instead of the player.</summary>
    protected override void PlaceAnchor() => waveAnchor.SetPose(ship.Exists() ? ship.Position : playerObject!.Position, Quaternion.Identity);

    /// <summary>Activates waiting units at once, because the ship has to be there before the dialogue mentions her.</summary>
    protected override void OnWaiting(SceneObject unit, Configs.MapStroyCombatData row) => ArmPreSpawnedUnit(unit, row, doAttack: true);

    protected override void OnJoined(SceneObject unit, Configs.MapStroyCombatData row)
    {
        base.OnJoined(unit, row);
        switch ((UnitSpecificType)row.unitSpecificType)
        {
            case UnitSpecificType.Ship: ship = unit; break;
            case UnitSpecificType.Pilotless: SendAgainstShip(unit); break;
            case UnitSpecificType.Submarine: submarine = unit.Get<UnitWrap>()!.unitAction as SubmarineUnitAction; break;
        }
    }

    protected override void CountWaveKill(SceneObject dead)
    {
        UnitBehaviour unit = dead.Get<UnitWrap>()!.unitAction;
        if (unit is { specificType: UnitSpecificType.Pilotless, camp: Camps.Red } && currentWave != EightDoors)
            Run(FirstWaveCreatorUAV(unit));
        base.CountWaveKill(dead);
    }

    /// <summary>The mission is lost when the ship is destroyed.</summary>
    protected override void OnFriendLost() => Lose(Defeat.Friend);

    /// <summary>In two waves, the objective is the ship's progress along her route.</summary>
    protected override void ShowObjectives()
    {
        if (currentWave is BelowUs or Seated)
            ShowObjective(waveDone || hasArrived ? Wave.shownMax : shipMover.Exists() ? shipMover.posPercentage : 0);
        else
            base.ShowObjectives();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (!isRunning || wavePaused)
            return;
        StepSubmarine();
        if (waveDone || currentWave is not (BelowUs or Seated) || !shipMover.Exists() || shipMover.posPercentage == shownShare)
            return;
        shownShare = shipMover.posPercentage;
        ShowObjectives();
    }

    int shownShare;

    IEnumerator<Wait> Leave()
    {
        yield return Wait.For(FirstWave());
        StartShipPatrol();
        NextWave();
    }

    void StartShipPatrol() =>
        ship!.GetOrAdd<MoveByBezierControl>().InitPoint(new Route(harbour) { Unit = ship!.Get<UnitWrap>(), TurnRate = ShipTurnRate, Loops = true });

    IEnumerator<Wait> FourWave()
    {
        yield return Wait.For(FirstWave());
        WakeSubmarine();
        Sail(strait);
    }

    IEnumerator<Wait> FiveWave()
    {
        yield return Wait.For(FirstWave());
        Sail(south);
    }

    /// <summary>Waits for the rest of the ship's route, or ends the wave at once if she has already arrived.</summary>
    IEnumerator<Wait> SixWave()
    {
        yield return Wait.Frame;
        wavePaused = false;
        if (hasArrived)
            EndWave();
    }

    void Sail(Vector3[] way)
    {
        hasArrived = false;
        shipMover = ship!.GetOrAdd<MoveByBezierControl>();
        shipMover.InitPoint(new Route([ship!.Position, .. way.SkipWhile(place => place.X < ship.Position.X)])
        {
            Unit = ship.Get<UnitWrap>(), TurnRate = ShipTurnRate, AtEnd = OnShopMoveEnd,
        });
    }

    void OnShopMoveEnd()
    {
        hasArrived = true;
        EndWave();
        ShowObjective(Wave.shownMax);
    }
}
