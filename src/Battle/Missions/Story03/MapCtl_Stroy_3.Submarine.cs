namespace Saltwing.Battle;

/// <summary>The submarine. It follows the ship, launches scouts, and surfaces in the last wave with its weak points open.</summary>
public sealed partial class MapCtl_Stroy_3
{
    const int Scouts = 3;
    const float DiveSeconds = 1.1f, LaunchDelay = 5f;

    /// <summary>Waypoints of the submarine, to the left and right of the ship's route.</summary>
    static readonly Vector2[] submarineWaypoints = [new(-4900, 2850), new(-3700, 4700), new(-2700, 2850), new(-1900, 4700)];

    /// <summary>Place where the submarine surfaces in the last wave.</summary>
    static readonly Vector3 last = new(-700f, 45f, 4700f);

    /// <summary>Doors along the submarine's deck, which are its weak points.</summary>
    static readonly Vector3[] weakPointOffsets =
    [
        new(0, -13, 230), new(28, -13, 91), new(28, -13, -66), new(19, -13, -212),
        new(-28, -13, 91), new(-28, -13, -66), new(-19, -13, -212), new(0, -13, -365),
    ];

    SubmarineUnitAction? submarine;
    Routine? leg;
    int liveUavs, nextWaypoint;

    protected override void OnStarted()
    {
        this.Listen(Constant.MSG_SubmarineCreatorUAV, OnUavLaunch);
        this.Listen(FightConst.UNIT_DEAD, unit => liveUavs -= unit.unitAction.specificType == UnitSpecificType.UAV ? 1 : 0);
        base.OnStarted();
    }

    /// <summary>Makes the submarine launch its first scouts. It cannot be destroyed yet.</summary>
    void WakeSubmarine()
    {
        if (submarine is null)
            return;
        submarine.SetLockHp(submarine.unitProperty.Hp);
        submarine.CreatorUAV(0f, Scouts, moveDownAfter: true);
        submarine.isInterrupt = true;
    }

    /// <summary>Moves the submarine to its next waypoint when all its scouts are lost.</summary>
    void StepSubmarine()
    {
        if (!submarine.Exists() || currentWave == EightDoors || liveUavs > 0 || leg is { Running: true })
            return;
        submarine.doAttack = false;
        if (!submarine.isCreatorUAV)
            leg = Run(SubmarineMove(submarine));
    }

    IEnumerator<Wait> SubmarineMove(SubmarineUnitAction boat)
    {
        boat.MoveDown();
        yield return DiveSeconds;
        Vector2 aim = submarineWaypoints[nextWaypoint];
        nextWaypoint = (nextWaypoint + 1) % submarineWaypoints.Length;
        while (boat.Exists() && new Vector3(aim.X, boat.Object.Position.Y, aim.Y) is var there && boat.Object.Position != there)
        {
            boat.Object.Rotation = Space.RotateTowards(boat.Object.Rotation, Space.Look(there - boat.Object.Position), ShipTurnRate * 4f * Clock.Delta);
            boat.Object.Position = Space.MoveTowards(boat.Object.Position, there, boat.unitProperty.MaxSpeed * Clock.Delta);
            yield return Wait.Frame;
        }
        if (boat.Exists())
            OnSubmarineMoveEnd(boat);
    }

    /// <summary>Surfaces, launches scouts, and dives again.</summary>
    static void OnSubmarineMoveEnd(SubmarineUnitAction boat) => boat.CreatorUAV(LaunchDelay, Scouts, moveDownAfter: true);

    /// <summary>Creates a scout. It does not attack; it only watches the ship and gives her as a target to the submarine.</summary>
    void OnUavLaunch(Vector3 place)
    {
        if (currentWave == EightDoors)
            return;
        var order = new UnitCreateInfo { specificType = UnitSpecificType.UAV, grade = 1, position = place, doAttack = false };
        if (UnitsCreator.CreateUnit(order)?.Get<UnitWrap>()?.unitAction is not UAVUnitAction uav)
            return;
        uav.SetScoutTrans(ship);
        uav.parentAction = submarine;
        liveUavs++;
    }

    /// <summary>The submarine dives while its last wave is announced. Then the player does not see it being moved, and its mark appears where it
    /// surfaces.</summary>
    protected override IEnumerator<Wait> WaveBegin(IEnumerator<Wait> routine)
    {
        if (currentWave == EightDoors)
            PrepareFinalWave();
        return base.WaveBegin(routine);
    }

    void PrepareFinalWave()
    {
        leg?.Stop();
        if (submarine is null)
            return;
        submarine.isInterrupt = submarine.doAttack = false;
        submarine.StopCreatorUAV();
        submarine.SetIsEtc(false);
        submarine.MoveDown();
    }

    IEnumerator<Wait> SevenWave()
    {
        foreach (UnitWrap enemy in FightUnitsInfo.Instance.enemyUnitMangerList.ToArray())
        {
            if (enemy.unitAction.specificType is UnitSpecificType.Pilotless or UnitSpecificType.UAV)
                enemy.Clear();
        }
        if (submarine.Exists())
            submarine.unitManager.Jump(last with { Y = submarine.Object.Position.Y }, Space.Euler(0f, 90f, 0f));
        yield return Wait.For(FirstWave());
        if (!submarine.Exists())
        {
            EndWave();
            yield break;
        }
        submarine.SetLockHp(UnitBehaviour.NoLock);
        submarine.MoveUp();
        yield return DiveSeconds;
        submarine.unitManager.targetManager!.targetType = MisTgtType.cantLock;
        submarine.SetWeakness(weakPointOffsets);
        submarine.doAttack = true;
        allyPlane?.Get<PlaneAICtrl>()?.SetSpecificTarget(submarine.Object);
    }
}
