namespace Saltwing.Battle;

/// <summary>Patience, carrier and ferry, puts to sea on time and under fire: drones first, then mines, and something long below her.</summary>
public sealed partial class MapCtl_Stroy_3 : StoryMission
{
    const int AllAboard = 10301, Drones = 10302, HoldOn = 10303, BelowUs = 10304, Mines = 10305, Seated = 10306, EightDoors = 10307;

    const float ShipTurnRate = 5f;

    /// <summary>She circles here until she may leave; then she sails east through the strait, and south past the mines.</summary>
    static readonly Vector3[] harbour =
        [new(-7280, 0, 3587), new(-6426, 0, 3622), new(-6006, 0, 3995), new(-6441, 0, 4504), new(-7200, 0, 4476), new(-7700, 0, 4008), new(-7500, 0, 3624)],
        strait = [new(-6200, 0, 3587), new(-2020, 0, 3805)], south = [new(-2020, 0, 3805), new(-215, 0, 3565), new(-6, 0, 1190)];

    SceneObject? ship;

    /// <summary>Shown while it brings her somewhere.</summary>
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

    /// <summary>Whatever comes, comes for the ship.</summary>
    protected override void PlaceAnchor() => waveAnchor.SetPose(ship.Exists() ? ship.Position : playerObject!.Position, Quaternion.Identity);

    /// <summary>She is there before the radio speaks of her.</summary>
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

    /// <summary>Without the ship there is nobody to escort.</summary>
    protected override void OnFriendLost() => Lose(Defeat.Friend);

    /// <summary>Her way is what is to be done in two waves.</summary>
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

    /// <summary>The rest of the way, if there is any.</summary>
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
